/*
 * Turns the share of time that has passed into the share of a change that is done. A family of
 * curves is stored as its slow start alone, and Ease derives the other two forms by mirroring it
 * or by joining two halves. The table's order and the enumeration's must therefore match.
 */
#include "engine/tweens/easing.h"

#include <array>
#include <cmath>
#include <numbers>

namespace engine {
namespace {

constexpr float pi = std::numbers::pi_v<float>;

// Four arcs that meet at height 1: steepness is width squared, so the second, around 1.5 of 2.75,
// reaches 0.25 + 0.75 = 1 at both ends. A t of 0.5 falls into it and gives about 0.766.
float Bounce(float t) {
    constexpr float steepness = 7.5625f, width = 2.75f;
    for (const auto [end, centre, lowest] :
         {std::array{1.0f, 0.0f, 0.0f}, {2.0f, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}, {width, 2.625f, 0.984375f}}) {
        const float away = t - centre / width;
        if (t <= end / width) return steepness * away * away + lowest;
    }
    return 1;
}

// The families in the order of the enumeration, each as its slow start.
constexpr std::array<float (*)(float), 10> starts{
    [](float t) { return 1 - std::cos(t * pi / 2); },
    [](float t) { return t * t; },
    [](float t) { return t * t * t; },
    [](float t) { return t * t * t * t; },
    [](float t) { return t * t * t * t * t; },
    [](float t) { return (std::exp2(10 * t) - 1) / 1023; },
    [](float t) { return 1 - std::sqrt(1 - t * t); },
    [](float t) { return t * t * (2.70158f * t - 1.70158f); },
    [](float t) { return -std::exp2(10 * t - 10) * std::sin((10 * t - 10.75f) * 2 * pi / 3); },
    [](float t) { return 1 - Bounce(1 - t); },
};

} // namespace

float Ease(Easing easing, float time) {
    // The ends are answered here, because the elastic start would give about -0.0005 at time 0.
    if (easing == Easing::LINEAR || time <= 0 || time >= 1) return time <= 0 ? 0 : time >= 1 ? 1 : time;
    const int index = static_cast<int>(easing) - 1;
    // LINEAR has no family, hence the 1 taken off above. OUT_QUAD is 5, so index 4 means family 1
    // and form 1: at time 0.25 that is 1 - 0.75 * 0.75 = 0.4375.
    const auto start = starts.at(static_cast<std::size_t>(index / 3));
    switch (index % 3) {
        case 0:
            return start(time);
        case 1:
            return 1 - start(1 - time);
        default:
            return time < 0.5f ? start(2 * time) / 2 : 1 - start(2 - 2 * time) / 2;
    }
}

EnumTable Describe(Easing) {
    return EnumTable::Of<Easing::LINEAR, Easing::IN_SINE, Easing::OUT_SINE, Easing::IN_OUT_SINE, Easing::IN_QUAD,
                         Easing::OUT_QUAD, Easing::IN_OUT_QUAD, Easing::IN_CUBIC, Easing::OUT_CUBIC,
                         Easing::IN_OUT_CUBIC, Easing::IN_QUART, Easing::OUT_QUART, Easing::IN_OUT_QUART,
                         Easing::IN_QUINT, Easing::OUT_QUINT, Easing::IN_OUT_QUINT, Easing::IN_EXPONENTIAL,
                         Easing::OUT_EXPONENTIAL, Easing::IN_OUT_EXPONENTIAL, Easing::IN_CIRCLE, Easing::OUT_CIRCLE,
                         Easing::IN_OUT_CIRCLE, Easing::IN_BACK, Easing::OUT_BACK, Easing::IN_OUT_BACK,
                         Easing::IN_ELASTIC, Easing::OUT_ELASTIC, Easing::IN_OUT_ELASTIC, Easing::IN_BOUNCE,
                         Easing::OUT_BOUNCE, Easing::IN_OUT_BOUNCE>();
}

} // namespace engine
