#include "engine/render/shapes.h"

#include <gtest/gtest.h>

#include "engine/render/land.h"

using namespace engine;

// A face that looks inwards is not drawn.
TEST(ShapeMesh, FacesLookOutwardsWithinTheirSize) {
    for (const auto& [name, kind] : EnumTableOf<ShapeKind>().members) {
        if (kind == static_cast<int>(ShapeKind::PLANE)) continue;
        Shape shape;
        shape.kind = static_cast<ShapeKind>(kind);
        shape.size = {2, 3, 4};
        const ShapeMesh mesh({shape});
        float volume = 0;
        for (std::size_t face = 0; face < mesh.indices.size(); face += 3) {
            const auto corner = [&](int index) { return mesh.vertices[mesh.indices[face + index]].position; };
            volume += glm::dot(corner(0), glm::cross(corner(1), corner(2))) / 6;
        }
        EXPECT_GT(volume, 3) << name;
        EXPECT_LE(volume, 24.01f) << name;
        EXPECT_LE(glm::length(glm::max(mesh.bounds.extents - Vector3(1, 1.5f, 2), Vector3(0))), 0.001f) << name;
    }
}

TEST(Land, IsDryInTheMiddleAndEndsOnTheSeaFloor) {
    for (const LandForm form : {LandForm::HILLS, LandForm::CLIFFS, LandForm::COLUMNS}) {
        for (const int seed : {1, 2, 3, 4, 5}) {
            Land land;
            land.form = form;
            land.seed = seed;
            land.OnRead();
            EXPECT_GT(land.HeightAt({0, 0}), 1) << seed;
            EXPECT_LT(land.HeightAt({59, 59}), -5) << seed;
            for (std::size_t face = 0; face < land.indices.size(); face += 3) {
                ASSERT_GT(land.vertices[land.indices[face + 2]].normal.y, form == LandForm::HILLS ? 0 : -0.8f);
            }
        }
    }
}
