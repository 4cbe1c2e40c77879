/*
 * Gathers the corners of the ceiling's triangles by their rounded place and checks that those
 * which meet have nearly the same height, also where one ceiling borders on the next.
 */
#include "engine/render/cloud_ceiling.h"

#include <gtest/gtest.h>

#include <cmath>
#include <glm/common.hpp>
#include <map>
#include <utility>

using namespace engine;

TEST(CloudCeiling, HasNoSeams) {
    const Mesh ceiling = CloudCeiling::Make();
    std::map<std::pair<long, long>, float> heights;
    int shared = 0;
    for (const std::uint32_t index : ceiling.indices) {
        const Vector3& corner = ceiling.vertices[index].position;
        // Brings a place into one period, so a corner at side falls together with the one at 0.
        const auto wrapped = [](float place) {
            return std::lround(place - CloudCeiling::side * std::floor(place / CloudCeiling::side));
        };
        const auto [found, isNew] = heights.try_emplace({wrapped(corner.x), wrapped(corner.z)}, corner.y);
        shared += !isNew;
        EXPECT_NEAR(found->second, corner.y, 1) << corner.x << ' ' << corner.z;
    }
    // Six faces meet in a corner on average, also across the ends.
    EXPECT_NEAR(heights.size() * 5.0, shared, shared * 0.02);
}
