/*
 * Starts, steps and ends the routines of components. A run owns the outermost coroutine from Start
 * until End, and runsOf lists it under its owner so that StopAll can find it. Stop only marks a
 * run whose code is running; Step ends it at the next wait.
 */
#include "engine/async/routine.h"

#include <unordered_map>
#include <vector>

#include "engine/objects/component.h"
#include "engine/objects/lifecycle.h"

namespace engine {
namespace {

std::unordered_map<const Component*, std::vector<std::shared_ptr<RoutineRun>>> runsOf;

void Forget(const RoutineRun& run) {
    const auto found = runsOf.find(run.owner);
    if (found == runsOf.end()) return;
    std::erase_if(found->second, [&](const auto& one) { return one.get() == &run; });
    if (found->second.empty()) runsOf.erase(found);
}

} // namespace

RoutineHandle Routines::Start(Component& owner, Routine routine) {
    auto run = std::make_shared<RoutineRun>();
    // The run takes over the coroutine, which the Routine's destructor would otherwise destroy
    // when Start returns.
    const auto coroutine = std::exchange(routine.coroutine, nullptr);
    run->owner = &owner;
    run->outermost = coroutine;
    coroutine.promise().run = run;
    runsOf[&owner].push_back(run);
    Step(run, coroutine);
    return RoutineHandle(run);
}

void Routines::Step(const std::shared_ptr<RoutineRun>& run, std::coroutine_handle<> coroutine) {
    // The coroutine to resume may be an inner one, but error and end are judged by the outermost.
    const auto outermost = std::coroutine_handle<Routine::promise_type>::from_address(run->outermost.address());
    const bool wasStepping = std::exchange(run->isStepping, true);
    coroutine.resume();
    run->isStepping = wasStepping;
    if (outermost.done() && outermost.promise().error) {
        Guarded(*run->owner, "routine", [&] { std::rethrow_exception(outermost.promise().error); });
    }
    if (outermost.done() || run->isStopped) End(*run);
}

void Routines::End(RoutineRun& run) {
    if (run.isOver) return;
    // Marked and forgotten before the coroutine is destroyed, so that destructors in it which stop
    // the routine again find it over.
    run.isOver = true;
    Forget(run);
    std::exchange(run.outermost, nullptr).destroy();
}

void Routines::StopAll(Component& owner) {
    const auto found = runsOf.find(&owner);
    if (found == runsOf.end()) return;
    // Goes through a copy, since Stop can remove runs from the list itself.
    for (const auto& run : std::vector(found->second)) RoutineHandle(run).Stop();
}

void RoutineHandle::Stop() {
    if (!IsRunning()) return;
    run->isStopped = true;
    if (!run->isStepping) Routines::End(*run);
}

} // namespace engine
