#include "engine/render/cloud_field.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <utility>
#include <vector>

#include "engine/math/noise.h"
#include "engine/objects/time.h"

namespace engine {
namespace {

constexpr int seed = 15;                                      // composes calm skies around the first harbour
constexpr int across = 9;                                     // clouds, whether they show or not
constexpr float spacing = 1000, fieldSide = across * spacing; // metres
constexpr float height = 310, farthest = fieldSide / 2 - 100; // where haze has swallowed them
const Vector2 breeze{2.6f, 1.1f};                             // metres a second

// From -half a field to half a field: who leaves on one side comes back on the other.
Vector2 Wrapped(const Vector2& way) { return way - fieldSide * glm::round(way / fieldSide); }

Cloud CloudAt(int number, const Vector3& eye, const Vector2& drift, float share) {
    const auto chance = [&](int what) { return Speckle(what + seed, number); };
    const Vector2 square(number % across, number / across);
    const Vector2 home = (square + 0.15f + 0.7f * Vector2(chance(1), chance(2))) * spacing;
    const Vector2 way = Wrapped(home + drift - Vector2(eye.x, eye.z));
    const float away = glm::length(way);
    // They grow out of nothing, and none shows through another.
    const float inSight = glm::smoothstep(farthest, farthest * 0.85f, away) * glm::smoothstep(1200.0f, 1700.0f, away);
    const float size = std::clamp((share - chance(3)) * 12, 0.0f, 1.0f) * inSight;
    const float width = 500 + 1200 * chance(5) * chance(5);                                  // few are large
    const int look = (number % across + number / across * 3) % (2 * CloudField::largeForms); // unlike all neighbours'
    return {.place = {way.x, height * (0.85f + 0.3f * chance(4)) - std::abs(eye.y), way.y},
            .width = std::min(width, away * 0.32f) * size,
            .tallness = 0.9f + 0.3f * chance(8),
            .form = look % CloudField::largeForms + (width < 800 ? CloudField::largeForms : 0),
            .isMirrored = look >= CloudField::largeForms};
}

struct Sight {
    Vector3 direction;
    float width; // one metre ahead
};

// What share of its size a cloud keeps beside another: the smaller one gives way.
float Room(const Sight& cloud, const Sight& other) {
    const float widths = cloud.width + other.width;
    const Vector3 apart = glm::abs(cloud.direction - other.direction);
    const float free = std::max(glm::length(Vector2(apart.x, apart.z)) / 0.4f, apart.y / 0.13f) / widths;
    const float givesWay = glm::smoothstep(0.48f, 0.56f, other.width / widths);
    return 1 - givesWay * glm::smoothstep(0.95f, 0.7f, free);
}

// Two in one place would look like a broken one.
void KeepApart(std::vector<Cloud>& clouds) {
    static std::vector<Sight> sights;
    sights.clear();
    for (const Cloud& cloud : clouds) {
        const float away = glm::length(cloud.place);
        sights.push_back({cloud.place / away, cloud.width / away});
    }
    for (size_t number = 0; number < clouds.size(); ++number) {
        for (size_t other = 0; other < clouds.size(); ++other) {
            if (other != number) clouds[number].width *= Room(sights[number], sights[other]);
        }
    }
    std::erase_if(clouds, [](const Cloud& cloud) { return cloud.width <= 0; });
}

} // namespace

float CloudField::Cover(float cloudiness) { return glm::smoothstep(0.6f, 0.95f, cloudiness); }

Vector2 CloudField::Drift(float wind) {
    static double last = 0;
    static glm::dvec2 way{0, 0};
    const double seconds = Time::now - std::exchange(last, Time::now);
    if (seconds > 0) way += glm::dvec2(breeze) * ((1 + 5 * wind) * seconds);
    return way;
}

std::span<const Cloud> CloudField::Around(const Vector3& eye, float cloudiness, float wind) {
    static std::vector<Cloud> clouds; // keeps its room from frame to frame
    clouds.clear();
    const float opacity = 1 - 2.6f * Cover(cloudiness); // else they would show through a thin cover
    if (opacity <= 0) return clouds;
    const float share = std::min(0.15f + 1.5f * cloudiness, 0.5f);
    const Vector2 drift = Drift(wind);
    for (int number = 0; number < across * across; ++number) {
        Cloud cloud = CloudAt(number, eye, drift, share);
        cloud.opacity = opacity;
        if (cloud.width > 0) clouds.push_back(cloud);
    }
    KeepApart(clouds);
    std::ranges::sort(clouds, std::greater(), [](const Cloud& cloud) { return glm::length(cloud.place); });
    return clouds;
}

} // namespace engine
