#include "engine/async/timed_calls.h"

#include <algorithm>
#include <vector>

#include "engine/console/log.h"
#include "engine/objects/time.h"

namespace engine {
namespace {

struct TimedCall {
    Callback<> call;
    double due;
    double interval; // 0 when it comes only once
};
std::vector<TimedCall> calls;

void CallSafely(const Callback<>& call) {
    try {
        call();
    } catch (const std::exception& error) {
        Log::Exception(std::string("A timed call failed: ") + error.what());
    }
}

} // namespace

void TimedCalls::Once(Callback<> call, double delay) { calls.push_back({std::move(call), Time::now + delay, 0}); }

void TimedCalls::Repeat(Callback<> call, double delay, double interval) {
    calls.push_back({std::move(call), Time::now + delay, std::max(interval, 0.001)});
}

void TimedCalls::Cancel(const Callback<>& call) {
    std::erase_if(calls, [&](const TimedCall& timed) { return timed.call == call; });
}

void TimedCalls::Run() {
    std::vector<Callback<>> due;
    for (TimedCall& timed : calls) {
        for (; timed.call && timed.due <= Time::now; timed.due += timed.interval) {
            due.push_back(timed.call);
            if (timed.interval > 0) continue;
            timed.call = {};
            break;
        }
    }
    std::erase_if(calls, [](const TimedCall& timed) { return !timed.call; });
    for (const auto& call : due) CallSafely(call);
}

} // namespace engine
