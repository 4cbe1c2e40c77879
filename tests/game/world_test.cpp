/*
 * Checks that the surroundings answer to the boat and to the record: distant places are switched
 * off and work again on return, smoke rises after a certain conversation, a buoy rings when it is
 * pushed. The last test goes through the meshes of all generated lands. Objects are looked up by
 * their path in the scene, with a flag that also finds inactive ones, since several are expected
 * to be switched off.
 */
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_source.h"
#include "engine/render/mesh_renderer.h"
#include "game/captain.h"
#include "places/mesh_generator.h"

using namespace murkwell;

TEST(FarAway, WhatIsLeftBehindGoesOnWhenTheBoatComesBack) {
    Captain captain;
    captain.BeginOrGoOn();
    captain.CastOff();
    Game().Player->transform->SetPosition({-30, 0, -890});
    captain("frames 120");
    const auto land = engine::Scenes::FindObject("/Harbour/Town/Harbour Island", true);
    const auto spot = engine::Scenes::FindObject("/Harbour/Fishing Spots/Jetty Shoal", true);
    EXPECT_FALSE(land->IsActive());
    EXPECT_FALSE(spot->IsActive());

    captain("console tp spot.jetty");
    captain("frames 60");
    EXPECT_TRUE(land->IsActive());
    // A catch that lands in the hold shows that the spot works again, which being active alone
    // would not.
    captain.CatchFish();
    captain.StowCatch();
    EXPECT_EQ(captain.Owned("mackerel"), 1);
    captain.SailHome(5);
}

TEST(Smokehouse, SmokesOnceMartaHasHerFish) {
    Captain captain;
    captain.BeginOrGoOn();
    const auto smoke = engine::Scenes::FindObject("/Harbour/Harbour Life/Smokehouse/Smoke", true);
    EXPECT_FALSE(smoke->IsActive());
    // Put straight into the record in place of the conversation; the smoke is looked at again
    // after casting off.
    Record().visitedNodes.Add("Fishmonger_Reward");
    captain.CastOff();
    EXPECT_TRUE(smoke->IsActive());
}

TEST(BellBuoy, RingsWhenTheBoatPushesItAndLetsItPass) {
    Captain captain;
    captain.BeginOrGoOn();
    captain.CastOff();
    const auto buoy = engine::Scenes::FindObject("/Harbour/Harbour Life/Bell Buoy", true);
    const auto isRinging = [] {
        return std::ranges::any_of(engine::Scenes::FindAll<engine::AudioSource>(), [](const auto& source) {
            // A source may have no clip, so this is checked before its name is read.
            return source->IsPlaying() && source->clip && source->clip->name == "buoy_bell";
        });
    };
    // Nine units before the buoy along z, so that holding W drives the boat into it.
    Game().Player->transform->SetPose(buoy->transform->Position() - engine::Vector3(0, 0, 9), {1, 0, 0, 0});
    captain("frames 30");
    EXPECT_FALSE(isRinging());
    captain("press W");
    // Looks every 10 frames, for 180 at most, and stops at the first ring.
    for (int look = 0; look < 18 && !isRinging(); ++look) captain("frames 10");
    EXPECT_TRUE(isRinging());
    // W is still held, so the boat gets beyond the buoy unless the buoy blocks it.
    captain("until 4 Player.transform.position.z > " + std::to_string(buoy->transform->Position().z));
}

// A model with more materials than parts would be missing.
TEST(Lands, AreWholeFromAfar) {
    Captain captain;
    captain.BeginOrGoOn();
    const auto lands = engine::Scenes::FindAll<MeshGenerator>(true);
    // With an empty list the loops below would pass without checking anything.
    EXPECT_GT(lands.size(), 6u);
    for (const auto& land : lands) {
        for (const auto& thing : land->object->GetAllInChildren<engine::MeshRenderer>(true)) {
            // A renderer without a mesh is compared with itself and passes; three materials on a
            // mesh of two parts would fail.
            const std::size_t parts = thing->GetMesh() ? thing->GetMesh()->parts.size() : thing->materials.size();
            EXPECT_LE(thing->materials.size(), parts) << thing->object->Path();
        }
    }
}
