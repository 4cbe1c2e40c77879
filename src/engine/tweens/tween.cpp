/*
 * Keeps the list of running tweens and moves them once per frame. Run hands each its time, Advance
 * takes off the delay and moves the value, in loops or up to completion, and the callbacks follow
 * the move. Ending a tween sets its isOver flag, and Run drops it from the list after the walk.
 * Callbacks may start or end tweens meanwhile, which is why ended ones keep their slots until
 * then.
 */
#include "engine/tweens/tween.h"

#include <algorithm>
#include <cmath>

#include "engine/console/log.h"
#include "engine/objects/time.h"

namespace engine {
namespace {

std::vector<std::shared_ptr<TweenRun>> runs; // empty where one has ended during the frame's step

class SequenceRun final : public TweenRun {
public:
    explicit SequenceRun(const std::vector<std::shared_ptr<TweenRun>>& runsInOrder) {
        easing = Easing::LINEAR;
        for (const auto& run : runsInOrder) {
            const float start = length + run->delay;
            length = start + run->Length();
            parts.push_back({run, start, length});
        }
    }

    float Length() const override { return length; }
    bool IsTargetAlive() const override {
        return std::all_of(parts.begin(), parts.end(), [](const Part& part) { return part.run->IsTargetAlive(); });
    }
    bool Changes(const Trackable& target) const override {
        return std::any_of(parts.begin(), parts.end(), [&](const Part& part) { return part.run->Changes(target); });
    }
    void MoveTo(float place) override {
        place >= last ? MoveForwards(place) : MoveBackwards(place);
        last = place;
    }
    void Rewind() override {
        for (Part& part : parts) part.progress = Part::BEFORE;
        last = 0;
    }

private:
    struct Part {
        std::shared_ptr<TweenRun> run;
        float start;
        float end;
        enum { BEFORE, WITHIN, BEHIND } progress = BEFORE;
    };

    // A long step may pass several parts. They are brought to their ends in order, so that a later
    // one looks up its start value after the earlier ones are done.
    void MoveForwards(float place) {
        for (Part& part : parts) {
            if (part.progress == Part::BEHIND) continue;
            if (place < part.start) return;
            const bool isAtEnd = place >= part.end;
            part.progress = isAtEnd ? Part::BEHIND : Part::WITHIN;
            part.run->MoveTo(isAtEnd ? part.run->Length() : place - part.start);
            part.run->onStep();
            if (isAtEnd) part.run->onCompleted();
        }
    }
    // Goes from the last part to the first, so that parts changing the same value are undone in
    // reverse. Completion isn't told on the way back.
    void MoveBackwards(float place) {
        for (auto part = parts.rbegin(); part != parts.rend(); ++part) {
            if (part->progress == Part::BEFORE) continue;
            if (place >= part->end) return;
            part->progress = place <= part->start ? Part::BEFORE : Part::WITHIN;
            part->run->MoveTo(std::max(place - part->start, 0.0f));
            part->run->onStep();
        }
    }

    std::vector<Part> parts;
    float length = 0;
    float last = 0;
};

} // namespace

void TweenRun::Advance(float seconds) {
    if (!IsTargetAlive()) isOver = true;
    if (isOver) return;
    elapsed += seconds;
    const double passed = elapsed - delay;
    if (passed < 0) return;
    if (loop != TweenLoop::NONE) {
        MoveInLoop(passed);
        onStep();
    } else if (passed >= Length()) {
        Complete();
    } else {
        MoveTo(static_cast<float>(passed));
        onStep();
    }
}

void TweenRun::MoveInLoop(double passed) {
    const double length = std::max(Length(), 0.001f);
    const auto newRound = static_cast<std::int64_t>(passed / length);
    const auto isBackwards = [&] { return loop == TweenLoop::PING_PONG && round % 2 == 1; };
    // The old round is first brought to its end, whichever way it ran, since a step may jump past
    // it. With length 2, a ping-pong at 3.5 is in round 1 at place 1.5, and so moves to 0.5.
    if (newRound != round) {
        MoveTo(isBackwards() ? 0 : Length());
        if (loop == TweenLoop::RESTART) Rewind();
        round = newRound;
    }
    const auto place = static_cast<float>(passed - static_cast<double>(round) * length);
    MoveTo(isBackwards() ? Length() - place : place);
}

void TweenRun::Complete() {
    MoveTo(Length());
    onStep();
    // The step's callback may have killed the tween, and then completion isn't told.
    if (isOver) return;
    isOver = true;
    onCompleted();
}

void TweenRun::Finish() {
    if (!isOver && IsTargetAlive()) Complete();
    isOver = true;
}

Tween& Tween::Delay(float seconds) {
    if (run) run->delay = seconds;
    return *this;
}

Tween& Tween::Ease(Easing easing) {
    if (run) run->easing = easing;
    return *this;
}

Tween& Tween::Unscaled(bool unscaled) {
    if (run) run->isUnscaled = unscaled;
    return *this;
}

Tween& Tween::Loop(TweenLoop loop) {
    if (run) run->loop = loop;
    return *this;
}

void Tween::Kill() {
    if (run) run->isOver = true;
}

void Tween::Finish() {
    // The copy keeps the run alive while its callbacks may replace or drop this handle.
    if (const auto finished = run) finished->Finish();
}

Tween::operator Wait() const {
    return Until([tween = *this] { return !tween.IsRunning(); });
}

void Tweens::Start(std::shared_ptr<TweenRun> run) {
    run->madeInFrame = Time::frame;
    runs.push_back(std::move(run));
}

Tween Tweens::Sequence(std::vector<Tween> parts) {
    std::vector<std::shared_ptr<TweenRun>> inOrder;
    for (Tween& part : parts) {
        if (!part.IsRunning()) continue;
        // The parts are in the list since they were made. Their slots are emptied, not erased,
        // because a callback may come here while Run walks the list by index. Marking a part as
        // over also skips it if it is given twice.
        std::replace(runs.begin(), runs.end(), part.run, std::shared_ptr<TweenRun>());
        part.run->isOver = true;
        inOrder.push_back(part.run);
    }
    const auto sequence = std::make_shared<SequenceRun>(inOrder);
    Start(sequence);
    return Tween(sequence);
}

// A sequence with one part that changes the target is stopped as a whole.
void Tweens::KillAll(const Trackable& target) {
    for (const auto& run : runs) {
        if (run && run->Changes(target)) run->isOver = true;
    }
}

void Tweens::Run() {
    const std::size_t count = runs.size(); // those that are added meanwhile wait for the next frame
    for (std::size_t at = 0; at < count; ++at) {
        // A copy, because a callback may add tweens and so move the list's storage, or empty this
        // very slot.
        const auto run = runs[at];
        if (!run) continue;
        const float delta = run->isUnscaled ? Time::unscaledDelta : Time::delta;
        try {
            // A tween made earlier in this frame gets no time yet, so that its first step shows
            // its start.
            run->Advance(run->madeInFrame == Time::frame ? 0 : delta);
        } catch (const std::exception& error) {
            run->isOver = true;
            Log::Exception(std::string("A tween failed: ") + error.what());
        }
    }
    std::erase_if(runs, [](const auto& run) { return !run || run->isOver; });
}

void Tweens::Clear() { runs.clear(); }

} // namespace engine
