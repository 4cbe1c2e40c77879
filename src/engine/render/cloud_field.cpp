#include "engine/render/cloud_field.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <utility>

#include "engine/math/noise.h"
#include "engine/objects/time.h"

namespace engine {
namespace {

constexpr int seed = 29;                                      // leaves the sun free in most places on the first days
constexpr int across = 11;                                    // clouds, whether they show or not
constexpr float spacing = 800, fieldSide = across * spacing;  // metres
constexpr float height = 330, farthest = fieldSide / 2 - 100; // where haze has swallowed them
const Vector2 breeze{2.6f, 1.1f};                             // metres a second

// From -half a field to half a field: who leaves on one side comes back on the other.
Vector2 Wrapped(const Vector2& way) { return way - fieldSide * glm::round(way / fieldSide); }

// How far they have sailed. Another wind changes only how they go on.
Vector2 Drift(float wind) {
    static double last = 0;
    static Vector2 way{0, 0};
    const double seconds = Time::now - std::exchange(last, Time::now);
    if (seconds > 0) way = Wrapped(way + breeze * ((1 + 5 * wind) * static_cast<float>(seconds)));
    return way;
}

Cloud CloudAt(int number, const Vector3& eye, const Vector2& drift, float share) {
    const auto chance = [&](int what) { return Speckle(what + seed, number); };
    const Vector2 square(number % across, number / across);
    const Vector2 home = (square + 0.15f + 0.7f * Vector2(chance(1), chance(2))) * spacing;
    const Vector2 way = Wrapped(home + drift - Vector2(eye.x, eye.z));
    const float away = glm::length(way);
    const float size = std::clamp((share - chance(3)) * 12, 0.0f, 1.0f); // they grow out of nothing
    const float inSight = glm::smoothstep(farthest, farthest * 0.88f, away) * glm::smoothstep(900.0f, 1100.0f, away);
    const float bank = glm::smoothstep(2000.0f, 3800.0f, away); // over the horizon they lie low and wide
    const float width = std::min(380 + 1700 * chance(5) * chance(5) * chance(5), away * 0.3f) * (1 + 0.8f * bank);
    Cloud cloud{.place = {way.x, height * (0.6f + 1.1f * chance(4)) * (1 - 0.3f * bank) - std::abs(eye.y), way.y},
                .width = width * size,
                .tallness = 0.6f + 0.7f * chance(8),
                .opacity = std::min(size * 4, 1.0f) * inSight,
                .form = number % CloudField::forms,
                .isMirrored = chance(6) < 0.5f};
    if (chance(9) < 0.25f) { // a thin streak high above
        cloud.place.y += height * 2.2f;
        cloud.width *= 2;
        cloud.tallness *= 0.2f;
        cloud.opacity *= 0.6f;
    }
    return cloud;
}

} // namespace

float CloudField::Cover(float cloudiness) { return glm::smoothstep(0.7f, 0.95f, cloudiness); }

std::span<const Cloud> CloudField::Around(const Vector3& eye, float cloudiness, float wind) {
    static std::vector<Cloud> clouds; // keeps its room from frame to frame
    clouds.clear();
    const float share = std::min(0.15f + 1.5f * cloudiness, 0.5f);
    const Vector2 drift = Drift(wind);
    for (int number = 0; number < across * across; ++number) {
        Cloud cloud = CloudAt(number, eye, drift, share);
        cloud.opacity *= 1 - 0.25f * Cover(cloudiness); // they melt into it
        if (cloud.opacity > 0) clouds.push_back(cloud);
    }
    std::ranges::sort(clouds, std::greater(), [](const Cloud& cloud) { return glm::length(cloud.place); });
    return clouds;
}

std::vector<Shape> CloudField::Puffs(int form) {
    std::vector<Shape> puffs;
    const auto chance = [&](int what) { return Speckle(form * 100 + what, 7); };
    const auto add = [&](float x, float y, float radius) {
        const int number = static_cast<int>(puffs.size());
        puffs.push_back(
            {.kind = ShapeKind::SPHERE,
             .position = {x, y, (chance(number * 5) - 0.5f) * 0.12f},
             .rotation = Vector3(chance(number * 5 + 1), chance(number * 5 + 2), chance(number * 5 + 3)) * 360.0f,
             .size = Vector3(radius * 2),
             .roughness = 0.25f,
             .sides = 9,
             .seed = number + form * 20});
    };
    const float peak = (chance(90) - 0.5f) * 0.36f;
    constexpr int row = 6;
    for (int index = 0; index < row; ++index) {
        const float x = -0.38f + 0.76f * index / (row - 1);
        const float tall = std::exp(-(x - peak) * (x - peak) * 14);
        add(x, 0.02f + 0.05f * tall, 0.08f + 0.09f * tall + 0.03f * chance(60 + index));
    }
    const float higher = 0.16f + 0.06f * chance(91);
    add(peak, higher, 0.13f + 0.03f * chance(92));
    add(peak + (chance(93) < 0.5f ? -0.15f : 0.15f), higher * 0.75f, 0.1f + 0.02f * chance(94));
    return puffs;
}

} // namespace engine
