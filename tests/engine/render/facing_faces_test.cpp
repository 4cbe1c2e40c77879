/*
 * Counts the corners of those faces of a box that an eye can see, two triangles and thus six
 * corners to a side.
 */
#include "engine/render/facing_faces.h"

#include <gtest/gtest.h>

#include "engine/render/shapes.h"

using namespace engine;

TEST(FacingFaces, AreThoseThatAnEyeCanSee) {
    const ShapeMesh box({Shape()}); // of one metre
    const FacingFaces faces(box);
    // A fourth number of 1 marks a point, 0 a direction. At x = 0.2 the eye is still within the
    // half metre of the front side and sees one side; at x = 2 it sees two.
    for (const auto& [eye, sides] : {std::pair(Vector4(0, 0, -3, 1), 1),
                                     {{0.2f, 0, -3, 1}, 1},
                                     {{2, 0, -3, 1}, 2},
                                     {{2, 3, -3, 1}, 3},
                                     {{0, 0, 0, 1}, 0},
                                     {{0, 1, 0, 0}, 1},
                                     {{1, 1, 1, 0}, 3}}) {
        EXPECT_EQ(faces.Find(box, box.parts.front(), eye).size(), 6 * sides) << eye.x << " " << eye.y << " " << eye.z;
    }
}
