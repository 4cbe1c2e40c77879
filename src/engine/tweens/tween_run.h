/*
 * Holds the state of one running change and the arithmetic that moves its value. Advance turns
 * frame time into calls of MoveTo, which in a ValueRun looks up the start once, eases the place
 * and sets the blended value through the getter and setter that ValueRunOf stores. MoveTo itself
 * tells nobody; calling onStep is up to whoever moves the run.
 */
#pragma once

#include <cstdint>
#include <glm/gtc/quaternion.hpp>
#include <optional>
#include <utility>

#include "engine/events/callback.h"
#include "engine/math/colours.h"
#include "engine/math/rotations.h"
#include "engine/tweens/easing.h"

namespace engine {

enum class TweenLoop { NONE, RESTART, PING_PONG };

// What stands behind a Tween: it moves along its length, forwards and in loops also backwards.
class TweenRun {
public:
    float delay = 0;
    Easing easing = Easing::OUT_QUAD;
    TweenLoop loop = TweenLoop::NONE;
    bool isUnscaled = false;
    // The one sign of an ended run, whether completed, killed or taken into a sequence; it stops
    // further steps.
    bool isOver = false;
    std::uint64_t madeInFrame = 0;
    Callback<> onStep;
    Callback<> onCompleted;

    virtual ~TweenRun() = default;
    virtual float Length() const = 0; // in seconds, without the delay
    virtual bool IsTargetAlive() const = 0;
    virtual bool Changes(const Trackable& target) const = 0;
    // To a place from 0 to its length.
    virtual void MoveTo(float place) = 0;
    // Back to the start without a trace, for another round.
    virtual void Rewind() {}

    void Advance(float seconds);
    void Finish();

private:
    void MoveInLoop(double passed);
    void Complete();

    // Counts the delay too, and in double, since a long loop would lose small frame times in a
    // float.
    double elapsed = 0;
    std::int64_t round = 0;
};

// The fraction may leave 0 to 1, as back and elastic curves overshoot: from 0 to 10 at 1.1 gives
// 11.
inline float Between(float from, float to, float fraction) { return from + (to - from) * fraction; }
inline Colour Between(const Colour& from, const Colour& to, float fraction) { return Blend(from, to, fraction); }
inline Quaternion Between(const Quaternion& from, const Quaternion& to, float fraction) {
    return glm::slerp(from, to, fraction);
}
template <class Vector>
Vector Between(const Vector& from, const Vector& to, float fraction) {
    return from + (to - from) * fraction;
}

template <class T>
class ValueRun : public TweenRun {
public:
    // Empty until From or the first MoveTo and kept after that, so that further rounds begin at
    // the same value.
    std::optional<T> from;

    ValueRun(Trackable& target, const T& to, float length) : target(target), to(to), length(length) {}

    virtual T Get() const = 0;
    virtual void Set(const T& value) = 0;

    float Length() const override { return length; }
    bool IsTargetAlive() const override { return bool(target); }
    bool Changes(const Trackable& other) const override { return target.Get() == &other; }
    void MoveTo(float place) override {
        KeepAlive running(*target);
        if (!from) from = Get();
        // At the end the exact final value is set, and a length of 0 isn't divided by. OUT_QUAD
        // from 10 to 20 sets 14.375 after a quarter of its length.
        const bool isAtEnd = place >= length;
        Set(isAtEnd ? to : Between(*from, to, Ease(easing, place / length)));
    }

private:
    Ref<Trackable> target;
    T to;
    float length;
};

template <class T, class Getter, class Setter>
class ValueRunOf final : public ValueRun<T> {
public:
    ValueRunOf(Trackable& target, Getter get, Setter set, const T& to, float length)
        : ValueRun<T>(target, to, length), get(std::move(get)), set(std::move(set)) {}
    T Get() const override { return get(); }
    void Set(const T& value) override { set(value); }

private:
    Getter get;
    Setter set;
};

} // namespace engine
