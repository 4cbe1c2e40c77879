/*
 * Builds meshes of shapes, lands, creatures and crags and judges them by their triangles: each run
 * of three indices names the corners of one face. Volumes, areas, normals and colours are worked
 * out from these lists, not taken from the meshes' own figures, so a face that is missing, doubled
 * or turned round shows in a sum. The other tests feed in unusable numbers, thin a mesh out for a
 * far view and cover it with blocks.
 */
#include "engine/render/shapes.h"

#include "engine/math/colours.h"
#include "engine/render/crag.h"
#include "engine/render/creature_mesh.h"
#include "engine/render/land.h"
#include "support/test_game.h"

using namespace engine;

// A face that looks inwards is not drawn.
TEST(ShapeMesh, FacesLookOutwardsWithinTheirSize) {
    for (const auto& [name, kind] : EnumTableOf<ShapeKind>().members) {
        // A plane encloses nothing, so the lower limit on the volume could not hold for it.
        if (kind == static_cast<int>(ShapeKind::PLANE)) continue;
        Shape shape;
        shape.kind = static_cast<ShapeKind>(kind);
        shape.size = {2, 3, 4};
        const ShapeMesh mesh({shape});
        float volume = 0;
        for (std::size_t face = 0; face < mesh.indices.size(); face += 3) {
            const auto corner = [&](int index) { return mesh.vertices[mesh.indices[face + index]].position; };
            // Each face and the origin span a tetrahedron with a signed volume. Over a closed mesh
            // these add up to the enclosed volume, and a face wound the wrong way takes its share
            // off instead of adding it.
            volume += glm::dot(corner(0), glm::cross(corner(1), corner(2))) / 6;
        }
        EXPECT_GT(volume, 3) << name;
        // A box of 2 by 3 by 4 fills its whole size, 24, and no other kind may exceed that.
        EXPECT_LE(volume, 24.01f) << name;
        // Extents are half sizes, hence 1, 1.5 and 2. The maximum with zero keeps only what sticks
        // out, so a smaller shape passes.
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
                // The third corner speaks for the whole face. Hills may not overhang at all, while
                // the other two forms may lean over until the normal's height reaches -0.8.
                ASSERT_GT(land.vertices[land.indices[face + 2]].normal.y, form == LandForm::HILLS ? 0 : -0.8f);
            }
        }
    }
}

TEST(Land, HasLevelPlotsAndPathsWithoutGaps) {
    const auto areaOf = [](const Land& land, const auto& counts) {
        float area = 0;
        for (std::size_t face = 0; face < land.indices.size(); face += 3) {
            const auto corner = [&](int index) -> const MeshVertex& {
                return land.vertices[land.indices[face + index]];
            };
            const Vector3 a = corner(0).position - corner(2).position, b = corner(1).position - corner(2).position;
            // Half the cross product's height is the face's area as seen from above. Faces that
            // look down count negative, so an overhang cancels out and the sum is the ground
            // covered.
            if (counts(Unpack(corner(2).colour))) area += glm::cross(a, b).y / 2;
        }
        return area;
    };
    const auto isGround = [](const Colour&) { return true; };
    // Settled land paints its earth pure blue, {0, 0, 1, 1}; the limits leave some room around
    // that colour.
    const auto isEarth = [](const Colour& colour) { return colour.b > 0.8f && colour.g < 0.1f; };
    Land wild, settled;
    settled.earth = {0, 0, 1, 1};
    settled.plots = {{.middle = {10, 7, -5}, .radius = 8}};
    // The middle point is given twice, so one stretch has neither length nor direction. Dividing
    // by its length would spoil the path there.
    settled.paths = {{{{-20, 3, 2}, {0, 3, 2}, {0, 3, 2}, {20, 3, 2}}}};
    wild.OnRead();
    settled.OnRead();
    EXPECT_NEAR(settled.GroundAt({10, -5}), 7, 0.01f);
    // Plots and paths are cut into the land, so a gap or an overlap along their edges would change
    // the total.
    EXPECT_NEAR(areaOf(settled, isGround), areaOf(wild, isGround), 1);
    EXPECT_NEAR(areaOf(settled, isEarth), 2 * 40.8f, 1);
}

TEST(Meshes, ReportNumbersThatNothingCanBeBuiltWith) {
    TestEngine game;
    // Taking the errors also clears them, so each count belongs to one mesh alone. The mesh must
    // still have faces after its bad numbers were reported.
    const auto errorsOf = [&](Mesh& mesh) {
        mesh.OnRead();
        EXPECT_FALSE(mesh.indices.empty());
        EXPECT_LT(mesh.bounds.Radius(), 1000); // and so it is a number
        return game.TakeErrors().size();
    };
    for (const LandForm form : {LandForm::HILLS, LandForm::CLIFFS, LandForm::COLUMNS}) {
        Land land;
        land.form = form;
        land.size = {0, std::numeric_limits<float>::infinity()};
        land.cell = 0;
        EXPECT_EQ(errorsOf(land), 3);
    }
    ShapeMesh shape({{.kind = ShapeKind::ROUNDED_BOX, .size = {0, 0, 0}}});
    shape.shapes[0].copies = shape.shapes[0].material = -1;
    EXPECT_EQ(errorsOf(shape), 2);

    CreatureMesh creature;
    creature.sides = creature.segments = 0;
    // Two rings share the place 4 and the third lies before them, so the places don't rise.
    creature.rings = {{.at = 4}, {.at = 4}, {.at = 0}};
    creature.rows = {{.count = 0}};
    EXPECT_EQ(errorsOf(creature), 4);
    creature.rings = {};
    creature.shapes = {Shape()};
    EXPECT_EQ(errorsOf(creature), 1);
}

TEST(Mesh, KeepsItsOutlineFromAfarAndLosesWhatIsTooSmall) {
    Shape large, small;
    large.size = {4, 4, 4};
    small.size = {0.3f, 0.3f, 0.3f};
    // The small box lies well inside the large one, so the bounds stay the same when it is
    // dropped.
    small.position = {0.5f, 0.5f, 0.5f};
    small.material = 1;
    const ShapeMesh mesh({small, large});
    ASSERT_EQ(mesh.parts.size(), 2);
    EXPECT_EQ(mesh.FromAfar(0.01f).indices.size(), mesh.indices.size());
    Mesh form = mesh.FromAfar(1);
    // Both shapes are of the same kind and have equally many indices; losing the small one leaves
    // exactly half.
    EXPECT_EQ(form.indices.size(), mesh.indices.size() / 2);
    form.Update();
    EXPECT_EQ(form.bounds, mesh.bounds);
}

// Else the water around a boat would be drawn as if its mast were a tower.
TEST(Mesh, HasBlocksAroundAllOfASlantedMastButLittleAir) {
    Shape mast;
    mast.size = {0.2f, 8, 0.2f};
    mast.rotation = {30, 0, 45};
    const ShapeMesh mesh({mast});
    // A product of half sizes is an eighth of the true volume, which doesn't matter as only such
    // products are compared.
    const auto volume = [](const Bounds& box) { return box.extents.x * box.extents.y * box.extents.z; };
    float filled = 0;
    for (const Bounds& block : mesh.Blocks()) filled += volume(block);
    EXPECT_LT(filled, 0.2f * volume(mesh.bounds));
    for (std::size_t face = 0; face < mesh.indices.size(); face += 3) {
        const auto corner = [&](int index) { return mesh.vertices[mesh.indices[face + index]].position; };
        for (float share = 0; share <= 1; share += 0.01f) {
            // Walks along the edge opposite the first corner in steps of a hundredth, drawn in by
            // a thousandth towards that corner so that the place lies on the face.
            const Vector3 place = glm::mix(corner(0), glm::mix(corner(1), corner(2), share), 0.999f);
            const auto holds = [&](const Bounds& block) { return block.DistanceTo(place) < 0.001f; };
            ASSERT_TRUE(std::ranges::any_of(mesh.Blocks(), holds)) << face << " " << share;
        }
    }
}

TEST(Crag, RisesToItsSummitAndCarriesGrassOnlyOnItsLedges) {
    for (const int seed : {1, 2, 3, 4, 5}) {
        Crag crag;
        crag.seed = seed;
        crag.grass = {0, 1, 0, 1};
        crag.OnRead();
        EXPECT_NEAR(crag.bounds.centre.y + crag.bounds.extents.y, crag.size.y, 2) << seed;
        int meadows = 0;
        for (std::size_t face = 0; face < crag.indices.size(); face += 3) {
            const MeshVertex& corner = crag.vertices[crag.indices[face + 2]];
            // The grass colour is the one without any red, which tells meadow from rock.
            const bool isMeadow = Unpack(corner.colour).r == 0;
            meadows += isMeadow;
            // Holds both ways: grass grows on no steep face, and no level face is bare. A normal
            // height of 0.6 is a slope of about 53 degrees.
            ASSERT_EQ(isMeadow, corner.normal.y > 0.6f);
        }
        // Without this a crag that had no ledges at all would pass the loop above.
        EXPECT_GT(meadows, crag.sides) << seed;
    }
}
