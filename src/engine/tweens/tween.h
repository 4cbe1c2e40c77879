#pragma once

#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/async/waits.h"
#include "engine/tweens/tween_run.h"

namespace engine {

// A change of a value over time:
//     fade = TweenValue(*group, &CanvasGroup::alpha, 0, 0.35f).Ease(Easing::OUT_EXPONENTIAL).Unscaled();
//     fade.OnCompleted(this, &Banner::Hide);
// It goes on while its target is switched off, and ends silently when the target is destroyed. Routines and tasks can
// wait for it with co_await. All copies speak of the same change; an empty one is over.
class Tween {
public:
    Tween() = default;
    explicit Tween(std::shared_ptr<TweenRun> run) : run(std::move(run)) {}

    // Before it begins, in seconds. The value that it starts from is looked up after that.
    Tween& Delay(float seconds);
    Tween& Ease(Easing easing);            // OUT_QUAD, unless told otherwise
    Tween& Unscaled(bool unscaled = true); // also while it runs
    Tween& Loop(TweenLoop loop);
    template <class Owner, class Operation>
    Tween& OnStep(Owner* owner, Operation operation) {
        if (run) run->onStep = Callback<>(owner, std::move(operation));
        return *this;
    }
    template <class Owner, class Operation>
    Tween& OnCompleted(Owner* owner, Operation operation) {
        if (run) run->onCompleted = Callback<>(owner, std::move(operation));
        return *this;
    }

    bool IsRunning() const { return run && !run->isOver; }
    // Stops where it stands. Nobody is told.
    void Kill();
    // Jumps to its end, which completes it.
    void Finish();

    operator Wait() const; // until it is over

private:
    friend class Tweens;
    std::shared_ptr<TweenRun> run;
};

template <class T>
class ValueTween : public Tween {
public:
    explicit ValueTween(std::shared_ptr<ValueRun<T>> run) : Tween(run), value(std::move(run)) {}
    // Sets the value at once, also before a delay.
    ValueTween& From(const T& start) {
        value->from = start;
        value->Set(start);
        return *this;
    }

private:
    std::shared_ptr<ValueRun<T>> value;
};

class Tweens {
public:
    static void Start(std::shared_ptr<TweenRun> run);
    // One after the other, each after its delay. The parts themselves are over then and can't be steered any more.
    static Tween Sequence(std::vector<Tween> parts);
    // Every one whose target it is; they stop where they stand.
    static void KillAll(const Trackable& target);

    static void Run(); // the frame's step
    static void Clear();
};

// The value is what get says and set takes: a number, a vector, a rotation or a colour of the target.
template <class Get, class Set, class T = std::remove_cvref_t<std::invoke_result_t<Get>>>
ValueTween<T> TweenValue(Trackable& target, Get get, Set set, const std::type_identity_t<T>& to, float seconds) {
    auto run = std::make_shared<ValueRunOf<T, Get, Set>>(target, std::move(get), std::move(set), to, seconds);
    Tweens::Start(run);
    return ValueTween<T>(std::move(run));
}
template <class Target, class Owner, class T>
requires std::is_base_of_v<Owner, Target> ValueTween<T> TweenValue(Target& target, T Owner::*field,
                                                                   const std::type_identity_t<T>& to, float seconds) {
    return TweenValue(
        target, [&target, field] { return target.*field; }, [&target, field](const T& value) { target.*field = value; },
        to, seconds);
}
// Nobody needs to keep the value: set gets it in each step.
template <class T, class Set>
ValueTween<T> TweenBetween(Trackable& target, const T& from, const std::type_identity_t<T>& to, float seconds,
                           Set set) {
    return TweenValue(
               target, [from] { return from; }, std::move(set), to, seconds)
        .From(from);
}

} // namespace engine
