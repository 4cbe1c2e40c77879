/*
 * Runs work in turn on other threads and reports each end on the thread that calls RunFrame or
 * Finish. The queue is in order of starting, and only its front is looked at.
 */
#include "engine/async/background.h"

#include <chrono>
#include <deque>
#include <future>

namespace engine {
namespace {

struct Work {
    std::shared_future<void> end;
    TaskSource<void> source;
};
std::deque<Work> begun;

void TellOfFirst() {
    Work work = std::move(begun.front());
    // Off the queue before its end is told, as those who waited may start more work.
    begun.pop_front();
    try {
        work.end.get();
    } catch (...) {
        return work.source.Fail(std::current_exception());
    }
    work.source.Finish();
}

} // namespace

Task<void> Background::Run(std::function<void()> work) {
    const auto previous = begun.empty() ? std::shared_future<void>() : begun.back().end;
    auto inTurn = [previous, work = std::move(work)] {
        // Waiting does not rethrow, so work that failed does not hold up the next.
        if (previous.valid()) previous.wait();
        work();
    };
    const auto how = isInPlace ? std::launch::deferred : std::launch::async;
    begun.push_back({std::async(how, std::move(inTurn)).share(), {}});
    const Task<void> task = begun.back().source.GetTask();
    // Deferred work runs only when its end is asked for and never counts as ready in RunFrame, so
    // it is finished here.
    if (isInPlace) Finish();
    return task;
}

void Background::Finish() {
    FinishUntil([] { return false; });
}

void Background::FinishUntil(const std::function<bool()>& isEnough) {
    while (!begun.empty() && !isEnough()) TellOfFirst();
}

void Background::RunFrame() {
    while (!begun.empty() && begun.front().end.wait_for(std::chrono::seconds(0)) == std::future_status::ready) {
        TellOfFirst();
    }
}

} // namespace engine
