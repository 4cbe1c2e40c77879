/*
 * Checks how the boat's place is turned into a zone, and how a trigger tells that the boat came
 * and went. Both tests move the physics body and then run the engine, since contacts are noticed
 * as it runs.
 */
#include "boat/player_detector.h"
#include "boat/player_zone_detector.h"
#include "engine/objects/scene_object.h"
#include "engine/physics/collider.h"
#include "support/sailing.h"

using namespace murkwell;
using enum ZoneEnum;

TEST(Zones, TellWhereTheBoatIs) {
    Sailing sailing;
    const auto cliffs = SceneObject::Make("Cliffs")->Add<ZoneCollider>();
    cliffs->zone = GALE_CLIFFS;
    cliffs->zoneRadius = 10;
    const PlayerZoneDetector& detector = *sailing.Boat().PlayerZoneDetector;
    const auto zoneAt = [&](float x) {
        sailing.Body().SetPosition({x, 3, 0});
        sailing.Body().SetVelocity({0, 0, 0});
        sailing.engine.RunSeconds(0.6);
        return detector.GetCurrentZone();
    };
    // The radius is 10, yet the zone is noticed from 10.1 and not from 10.2: the detector reaches
    // slightly beyond the boat's position.
    EXPECT_EQ(zoneAt(10.2f), OPEN_OCEAN);
    EXPECT_EQ(detector.GetZoneForPoint({0, 0, 0}), OPEN_OCEAN) << "only zones around the boat count";
    EXPECT_EQ(zoneAt(10.1f), GALE_CLIFFS);
    EXPECT_EQ(detector.GetZoneForPoint({0, 0, 9}), GALE_CLIFFS);
    EXPECT_EQ(detector.GetZoneForPoint({0, 0, 11}), OPEN_OCEAN);

    cliffs->SetEnabled(false);
    EXPECT_EQ(zoneAt(0), OPEN_OCEAN);
    cliffs->SetEnabled(true);
    EXPECT_EQ(zoneAt(0), OPEN_OCEAN) << "until the boat comes back";
    // Enabling the zone around the boat is not enough. The boat has to leave it and enter again.
    zoneAt(20);
    EXPECT_EQ(zoneAt(0), GALE_CLIFFS);
}

TEST(PlayerDetectors, NoticeTheBoatOnceAVisit) {
    Sailing sailing;
    const auto stern = SceneObject::Make("Stern", sailing.Boat().object);
    // A second collider that counts as the player, four behind the boat. It enters and leaves the
    // trigger later than the hull, which must not be heard as another visit.
    stern->tag = "Player";
    stern->transform->SetLocalPosition({0, 0, -4});
    stern->Add<BoxCollider>();
    const auto cave = SceneObject::Make("Cave");
    cave->transform->SetPosition({0, 0, 20});
    const auto trigger = cave->Add<BoxCollider>();
    trigger->isTrigger = true;
    const auto detector = cave->Add<PlayerDetector>();
    std::string heard;
    detector->OnPlayerDetected.Add(&sailing, [&] { heard += "in "; });
    detector->OnPlayerExitDetected.Add(&sailing, [&] { heard += "out "; });
    for (float z = 10; z <= 30; z += 0.5f) {
        sailing.Body().SetPosition({0, 0, z});
        sailing.engine.RunFrames(2);
    }
    EXPECT_EQ(heard, "in out ");
}
