/*
 * Draws random numbers from one generator and one queue of scripted values, shared by the whole
 * program. Value and the integer Range take from the script first and turn to the generator when
 * it is empty; the other draws are built on these two. Seeding leaves a waiting script in place.
 */
#include "engine/math/random.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <numbers>
#include <optional>
#include <random>

namespace engine {
namespace {

std::mt19937 generator(std::random_device{}());
std::deque<float> script;

std::optional<float> TakeScripted() {
    if (script.empty()) return std::nullopt;
    const float next = script.front();
    script.pop_front();
    return next;
}

} // namespace

void Random::Seed(std::uint64_t seed) {
    std::seed_seq numbers{static_cast<std::uint32_t>(seed), static_cast<std::uint32_t>(seed >> 32)};
    generator.seed(numbers);
}

void Random::Script(std::vector<float> values) { script.assign(values.begin(), values.end()); }

float Random::Value() {
    if (const auto scripted = TakeScripted()) return *scripted;
    constexpr int bits = 24; // as many as a float has
    // This is the highest number of 24 bits, so a draw with all bits set gives exactly 1.
    constexpr float largest = (1 << bits) - 1;
    return static_cast<float>(generator() >> (32 - bits)) / largest;
}

int Random::Range(int lowest, int top) {
    if (top <= lowest) return lowest;
    // Widened first, because the distance between two ints may not fit an int.
    const auto count = static_cast<std::uint64_t>(std::int64_t{top} - lowest);
    const auto scripted = TakeScripted();
    // For a count of 4, a scripted 0.5 gives 2, while 1 would give 4 and is held at 3. The
    // generator's 32 bits are scaled by the count, and the shift keeps the result below it.
    const std::uint64_t index = scripted ? std::min(static_cast<std::uint64_t>(*scripted * double(count)), count - 1)
                                         : std::uint64_t{generator()} * count >> 32;
    return static_cast<int>(lowest + static_cast<std::int64_t>(index));
}

int Random::WeightedIndex(std::span<const float> weights) {
    if (weights.empty()) return -1;
    float sum = 0;
    int last = -1;
    for (int index = 0; const float weight : weights) {
        if (weight > 0) last = index;
        if (weight > 0 && std::isinf(weight)) return index;
        if (weight > 0) sum += weight;
        ++index;
    }
    const float drawn = Value();
    float passed = 0;
    // Weights 1, 0 and 3 end at 0.25, 0.25 and 1: a draw of 0.25 gives index 0 and 0.6 gives index
    // 2.
    for (int index = 0; const float weight : weights) {
        if (weight > 0) passed += weight / sum;
        if (weight > 0 && drawn <= passed) return index;
        ++index;
    }
    return last; // rounding may leave the whole just below 1
}

Vector2 Random::OnCircle() {
    const float angle = Value() * 2 * std::numbers::pi_v<float>;
    return {std::cos(angle), std::sin(angle)};
}

// The area grows with the square of the radius; without the root the points would crowd around the
// centre.
Vector2 Random::InDisc() { return OnCircle() * std::sqrt(Value()); }

Vector3 Random::OnSphere() {
    const Vector2 around = OnCircle();
    // Slices of a sphere with equal height have equal area, so an even height spreads the points
    // evenly.
    const float height = Range(-1.0f, 1.0f);
    const float width = std::sqrt(std::max(1 - height * height, 0.0f));
    return {around.x * width, height, around.y * width};
}

} // namespace engine
