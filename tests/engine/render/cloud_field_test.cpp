/*
 * Checks how the clouds around the viewer change with cloudiness, wind and time, and in which
 * order they are given. Time::now is global, so the test that moves it has to set it back.
 */
#include "engine/render/cloud_field.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <glm/geometric.hpp>
#include <utility>

#include "engine/objects/time.h"

using namespace engine;

namespace {

// How much of the sky they fill at noon, roughly.
float Fullness(float cloudiness) {
    float fullness = 0;
    for (const Cloud& cloud : CloudField::Around(cloudiness)) {
        // Width divided by distance is roughly how large a cloud looks, and its opacity weighs
        // that.
        if (!cloud.needsLowLight) fullness += cloud.opacity * cloud.width / glm::length(cloud.place);
    }
    return fullness;
}

} // namespace

TEST(CloudField, FillsAndClearsWithoutLeaps) {
    constexpr float most = 0.2f; // for a single cloud can be four times as wide
    float before = Fullness(0);
    for (float cloudiness = 0; cloudiness <= 1; cloudiness += 0.0002f) {
        const float now = Fullness(cloudiness);
        // The exchange hands out the previous fullness while storing the new one, so after the
        // loop before holds the last value.
        EXPECT_LT(std::abs(now - std::exchange(before, now)), most) << cloudiness;
    }
    EXPECT_EQ(before, 0); // now one ceiling hides the sky
    EXPECT_GT(Fullness(0.6f), 1.5f * Fullness(0.05f));
}

TEST(CloudField, SailsFasterInMoreWind) {
    const auto wayIn = [](float wind) {
        // Follows one cloud by picking the widest each time, which works as long as the same one
        // is widest a moment later.
        const auto widest = [&] { return std::ranges::max(CloudField::Around(0.6f, wind), {}, &Cloud::width).place; };
        const Vector3 before = widest();
        Time::now += 0.1;
        return glm::distance(widest(), before);
    };
    const float calm = wayIn(0);
    // Even without wind the clouds have to move.
    EXPECT_GT(calm, 0);
    EXPECT_GT(wayIn(1), 3 * calm);
    Time::now = 0;
}

TEST(CloudField, GivesTheFarthestFirst) {
    const auto clouds = CloudField::Around(0.6f);
    EXPECT_GT(clouds.size(), 10u);
    EXPECT_TRUE(std::ranges::is_sorted(clouds, std::greater(), [](const Cloud& c) { return glm::length(c.place); }));
}
