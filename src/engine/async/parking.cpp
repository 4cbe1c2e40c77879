/*
 * Keeps suspended coroutines in three lists, one for each point of the frame at which they can go
 * on. Park adds an entry, and the Run methods go through their list and resume what is due. A
 * routine is resumed and stopped through its run, which also deals with errors and its end; a
 * task's coroutine is handled directly.
 */
#include "engine/async/parking.h"

#include <vector>

#include "engine/async/routine.h"
#include "engine/console/log.h"
#include "engine/objects/time.h"

namespace engine {
namespace {

struct Parked {
    Wait::Kind kind;
    std::function<bool()> condition;
    double due;
    std::uint64_t beganInFrame;
    std::coroutine_handle<> coroutine;
    std::shared_ptr<RoutineRun> run;
};

std::vector<Parked> frameWaits;
std::vector<Parked> fixedStepWaits;
std::vector<Parked> endOfFrameWaits;

std::vector<Parked>& PlaceOf(Wait::Kind kind) {
    if (kind == Wait::FIXED_STEP) return fixedStepWaits;
    return kind == Wait::END_OF_FRAME ? endOfFrameWaits : frameWaits;
}

double Now(Wait::Kind kind) { return kind == Wait::REAL_TIME ? Time::realNow : Time::now; }

bool IsMet(const Parked& parked) {
    switch (parked.kind) {
        case Wait::CONDITION:
            return parked.condition();
        case Wait::FIXED_STEP:
        case Wait::END_OF_FRAME:
            return true;
        default:
            // A timed wait lasts at least until the next frame, even with zero seconds. Half a
            // second begun at 2.0 is due at 2.5: a frame at 2.4 leaves it, one at 2.6 resumes it.
            return Time::frame > parked.beganInFrame && Now(parked.kind) >= parked.due;
    }
}

// The parked coroutine may be an inner one. Stopping the run destroys the outermost, which owns
// those inside, whereas destroying just the inner one would leave the outer with a dead handle.
void Abandon(const Parked& parked) {
    if (parked.run) {
        RoutineHandle(parked.run).Stop();
    } else {
        parked.coroutine.destroy();
    }
}

// What waits may be gone afterwards: the condition can stop it, and one that fails would fail in every frame.
bool IsOver(const Parked& parked, bool& isGone) {
    bool isOver = false;
    try {
        isOver = IsMet(parked);
    } catch (...) {
        Log::Caught("A wait's condition failed");
        Abandon(parked);
        isGone = true;
    }
    isGone = isGone || (parked.run && parked.run->isOver);
    return isOver;
}

void Resume(const Parked& parked) {
    if (parked.run) {
        Routines::Step(parked.run, parked.coroutine);
    } else {
        parked.coroutine.resume();
    }
}

void RunWaits(std::vector<Parked>& waits) {
    std::vector<Parked> asItStood;
    // Resumed code may park again while this loop runs. Such waits go into the emptied list, which
    // keeps the loop valid and leaves them for the next pass. Those not yet due are put back in
    // their turn, so the order holds.
    asItStood.swap(waits);
    waits.reserve(asItStood.size());
    for (Parked& parked : asItStood) {
        // An entry resumed earlier in this pass may have stopped this routine, and its coroutine
        // is then already destroyed.
        bool isGone = parked.run && parked.run->isOver;
        const bool isOver = !isGone && IsOver(parked, isGone);
        if (isGone) continue;
        if (isOver) {
            Resume(parked);
        } else {
            waits.push_back(std::move(parked));
        }
    }
}

} // namespace

void Parking::Park(Wait&& wait, std::coroutine_handle<> coroutine, const std::shared_ptr<RoutineRun>& run) {
    // Measured on the clock that IsMet compares with: real time for REAL_TIME, the scaled one
    // otherwise.
    const double due = Now(wait.kind) + wait.seconds;
    PlaceOf(wait.kind).emplace_back(wait.kind, std::move(wait.condition), due, Time::frame, coroutine, run);
}

void Parking::RunFrameWaits() { RunWaits(frameWaits); }
void Parking::RunFixedStepWaits() { RunWaits(fixedStepWaits); }
void Parking::RunEndOfFrameWaits() { RunWaits(endOfFrameWaits); }

void Parking::Clear() {
    for (auto* waits : {&frameWaits, &fixedStepWaits, &endOfFrameWaits}) {
        while (!waits->empty()) {
            const Parked parked = std::move(waits->back());
            // Removed before it is destroyed, because destructors of the coroutine's locals run
            // then and may reach this list.
            waits->pop_back();
            Abandon(parked);
        }
    }
}

} // namespace engine
