/*
 * Keeps pending calls in one list and, once a frame, copies what is due into a second one, sorts
 * that by due time and runs it from there. So a running call may add others without disturbing the
 * loop.
 */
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
std::vector<TimedCall> dueNow;

} // namespace

void TimedCalls::Once(Callback<> call, double delay) { calls.push_back({std::move(call), Time::now + delay, 0}); }

void TimedCalls::Repeat(Callback<> call, double delay, double interval) {
    // The floor keeps an interval of 0 from meaning "once".
    calls.push_back({std::move(call), Time::now + delay, std::max(interval, 0.001)});
}

void TimedCalls::Cancel(const Callback<>& call) {
    std::erase_if(calls, [&](const TimedCall& timed) { return timed.call == call; });
    for (TimedCall& timed : dueNow) {
        if (timed.call == call) timed.call = {};
    }
}

void TimedCalls::Run() {
    for (TimedCall& timed : calls) {
        // Catches up after a long frame: due 1.0, interval 0.5 and now 2.1 give three calls, for
        // 1.0, 1.5 and 2.0.
        for (; timed.call && timed.due <= Time::now; timed.due += timed.interval) {
            dueNow.push_back(timed);
            if (timed.interval == 0) timed.call = {};
        }
    }
    std::erase_if(calls, [](const TimedCall& timed) { return !timed.call; });
    std::ranges::stable_sort(dueNow, {}, &TimedCall::due);
    for (const TimedCall& timed : dueNow) Guarded("A timed call failed", Callback<>(timed.call));
    dueNow.clear();
}

} // namespace engine
