#include "engine/render/cloud_field.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <utility>
#include <vector>

#include "engine/math/noise.h"
#include "engine/objects/time.h"

namespace engine {
namespace {

// Where banks stand, as angles from north: they compose calm skies around the first harbour.
constexpr std::array bearings{0.1f, 0.9f, 2.4f, 3.7f, 4.93f};
constexpr float height = 235;      // metres
constexpr double breeze = 0.00059; // radians a second

struct CloudMember {
    float aside;      // of its bank's middle, as an angle
    float away;       // metres
    float width;      // as an angle
    float cloudiness; // that it comes with
};
// The bank, who trails off behind it, and who fills the gaps above them when the sky clouds over.
constexpr std::array members{CloudMember{0, 2700, 0.68f, 0},         CloudMember{0.46f, 3000, 0.22f, 0.05f},
                             CloudMember{0.61f, 3300, 0.14f, 0.1f},  CloudMember{0.72f, 3600, 0.09f, 0.15f},
                             CloudMember{0.44f, 1500, 0.24f, 0.35f}, CloudMember{0.6f, 1100, 0.2f, 0.45f}};

Cloud CloudAt(int group, int number, float drift, float cloudiness) {
    const auto chance = [&](int what) { return Speckle(what, group, number); };
    const CloudMember& member = members[number];
    const float angle = bearings[group] + member.aside + drift;
    const float away = member.away * (0.9f + 0.2f * chance(1));
    const float size = std::clamp((cloudiness - member.cloudiness) * 12 + 1, 0.0f, 1.0f);
    const bool isBank = number == 0;
    return {.place = {away * std::sin(angle), height, away * std::cos(angle)},
            .width = away * member.width * (0.85f + 0.3f * chance(2)) * size,
            .tallness = 0.9f + 0.3f * chance(3),
            .form = isBank ? group % CloudField::banks : CloudField::banks + (group + number) % CloudField::smallForms,
            .isMirrored = isBank ? group > 2 : chance(4) < 0.5f};
}

// Long thin ones that come out between the banks when the sun is low or the moon shines, some partly before these.
struct Stray {
    float bearing, rise; // of its underside, as angles from north and above the horizon
    float width;         // as an angle
};
constexpr std::array strays{Stray{1.72f, 0.05f, 0.5f},  Stray{1.34f, 0.15f, 0.62f}, Stray{1.95f, 0.22f, 0.5f},
                            Stray{4.59f, 0.06f, 0.4f},  Stray{4.34f, 0.18f, 0.6f},  Stray{4.85f, 0.23f, 0.4f},
                            Stray{3.0f, 0.115f, 0.36f}, Stray{3.2f, 0.27f, 0.4f},   Stray{2.65f, 0.2f, 0.5f},
                            Stray{5.6f, 0.25f, 0.5f}};

Cloud StrayAt(int number, float drift) {
    constexpr float away = 2500;
    const Stray& stray = strays[number];
    const float angle = stray.bearing + drift;
    return {.place = Vector3(std::sin(angle), stray.rise, std::cos(angle)) * away,
            .width = away * stray.width,
            .tallness = 0.45f,
            .form = CloudField::banks + number % CloudField::smallForms,
            .isMirrored = number % 2 == 1,
            .needsLowLight = true};
}

} // namespace

float CloudField::Cover(float cloudiness) { return glm::smoothstep(0.6f, 0.95f, cloudiness); }

float CloudField::Drift(float wind) {
    static double last = 0, way = 0;
    const double seconds = Time::now - std::exchange(last, Time::now);
    if (seconds > 0) way = std::fmod(way + breeze * (1 + 5 * wind) * seconds, glm::two_pi<double>());
    return static_cast<float>(way);
}

std::span<const Cloud> CloudField::Around(float cloudiness, float wind) {
    static std::vector<Cloud> clouds; // keeps its room from frame to frame
    clouds.clear();
    const float opacity = 1 - 2.6f * Cover(cloudiness); // else they would show through a thin cover
    if (opacity <= 0) return clouds;
    const float drift = Drift(wind);
    for (size_t group = 0; group < bearings.size(); ++group) {
        for (size_t number = 0; number < members.size(); ++number) {
            Cloud cloud = CloudAt(group, number, drift, cloudiness);
            cloud.opacity = opacity;
            if (cloud.width > 0) clouds.push_back(cloud);
        }
    }
    for (size_t number = 0; number < strays.size(); ++number) {
        clouds.push_back(StrayAt(number, drift));
        clouds.back().opacity = opacity;
    }
    std::ranges::sort(clouds, std::greater(), [](const Cloud& cloud) { return glm::length(cloud.place); });
    return clouds;
}

} // namespace engine
