/*
 * Asks a skyline, centred to one side of a smooth hill, which boxes the hill hides from there.
 * Nothing is hidden until the land has been added.
 */
#include "engine/render/skyline.h"

#include <gtest/gtest.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/land.h"

using namespace engine;

TEST(Skyline, HidesOnlyWhatLiesBehindALandAndLower) {
    Land land;
    land.height = 30;
    land.roughness = 0;
    land.OnRead();
    Skyline skyline;
    const auto hides = [&](const Vector3& place) { return skyline.Hides({place, {2, 2, 2}}); };
    // The centre lies at x -150 and the land around 0, so places with a large positive x are
    // behind the land.
    skyline.CentreOn({-150, 5, 0});
    EXPECT_FALSE(hides({100, 2, 0}));

    skyline.Add(land, glm::translate(glm::mat4(1), Vector3(0)));
    const struct {
        Vector3 place;
        bool isHidden;
    } cases[] = {
        {{100, 2, 0}, true},   {{400, 20, 0}, true},   // behind it
        {{100, 80, 0}, false}, {{100, 2, 150}, false}, // above and beside it
        {{-60, 2, 0}, false},  {{0, 25, 0}, false},    // before and on it
        {{-250, 2, 0}, false},                         // on the other side
    };
    for (const auto& [place, isHidden] : cases) EXPECT_EQ(hides(place), isHidden) << place.x << ' ' << place.y;
}
