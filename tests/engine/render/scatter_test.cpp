/*
 * Scatters shells over an island of each land form and checks each against the ground. Land gives
 * both the collider and the heights, so a ray and HeightAt can be held against the places chosen.
 */
#include "engine/render/scatter.h"

#include "engine/objects/transform.h"
#include "engine/physics/mesh_collider.h"
#include "engine/physics/physics.h"
#include "support/test_game.h"

using namespace engine;

TEST(Scatter, PutsThingsOnTheGroundWhereItMay) {
    for (const LandForm form : {LandForm::HILLS, LandForm::CLIFFS, LandForm::COLUMNS}) {
        TestEngine game("reef");
        Scenes::Make("test");
        Land land;
        land.form = form;
        land.OnRead();
        const auto island = SceneObject::Make("Island");
        // The island stays inactive until its parts have their values, so that they start with the
        // land in place.
        island->SetActive(false);
        island->Add<MeshCollider>()->mesh = Asset<Mesh>(&land);
        const auto scatter = island->Add<Scatter>();
        scatter->land = Asset<Land>(&land);
        // One of the two templates is null, and still the fixed place and the 60 scattered ones
        // must make 61 children.
        scatter->growths = {{.templates = {nullptr, Assets::Get<ObjectTemplate>("shell")},
                             .places = {{3, 4, 90}},
                             .count = 60,
                             .heights = {9, 15}}};
        island->SetActive(true);
        game.RunFrames(2);

        ASSERT_EQ(island->ChildCount(), 61);
        EXPECT_EQ(island->Child(0)->transform->EulerAngles().y, 90);
        for (std::size_t index = 0; index < island->ChildCount(); ++index) {
            const Vector3 place = island->Child(index)->transform->Position();
            const auto ground = Physics::Cast({.origin = {place.x, 100, place.z}, .direction = -up, .length = 200});
            ASSERT_TRUE(ground);
            EXPECT_NEAR(ground->point.y, place.y, 0.01f);
            const float height = land.HeightAt({place.x, place.z});
            // The first child has a fixed place, so the range of heights does not bind it.
            EXPECT_TRUE(index == 0 || (height >= 9 && height <= 15)) << height;
        }
    }
}
