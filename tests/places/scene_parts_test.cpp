/*
 * Puts small scene components into a running game one at a time and checks what they do to the
 * objects around them. A test makes an object, fills in the component's fields, moves the boat or
 * the object, lets frames or seconds pass and then looks at positions, angles or whether the
 * object still exists. Where a component needs its fields at the start, its object stays inactive
 * until they are set.
 */
#include "boat/player.h"
#include "engine/cameras/camera.h"
#include "engine/math/rotations.h"
#include "engine/render/line_renderer.h"
#include "engine/render/particle_system.h"
#include "places/ambient_props.h"
#include "places/animation_curve_controller.h"
#include "places/followers.h"
#include "places/gives_way_to_boat.h"
#include "places/intermittent_look_at_player.h"
#include "places/monitors.h"
#include "places/particle_ends.h"
#include "places/scene_tools.h"
#include "places/smoke_column.h"
#include "support/sailing.h"

using namespace murkwell;

TEST(FollowPlayerInWorld, KeepsToItsAxes) {
    Sailing sailing;
    const auto rain = SceneObject::Make("Rain");
    const auto follower = rain->Add<FollowPlayerInWorld>();
    follower->transformToFollowPlayer = rain->transform;
    // With x alone switched on, the rain takes the boat's 30 but keeps its own z of 0, though the
    // boat is at 40.
    follower->x = true;
    sailing.Body().SetPosition({30, 0, 40});
    sailing.engine.RunFrames(2);
    EXPECT_NEAR(rain->transform->Position().x, 30, 0.1f);
    EXPECT_EQ(rain->transform->Position().z, 0);

    const auto buoy = SceneObject::Make("Buoy");
    buoy->SetActive(false);
    buoy->transform->SetPosition({-5, 0, 0});
    buoy->Add<FollowPlayerOverride>()->followPlayer = follower;
    // While the buoy is active the rain follows it to -5; once it is switched off the boat's 30
    // counts again.
    for (const auto& [isOn, x] : {std::pair{true, -5.0f}, std::pair{false, 30.0f}}) {
        buoy->SetActive(isOn);
        sailing.engine.RunFrames(1);
        EXPECT_NEAR(rain->transform->Position().x, x, 0.1f);
    }
}

TEST(PlayerProximityMonitor, LooksNowAndThen) {
    Sailing sailing;
    const auto place = SceneObject::Make("Place");
    const auto monitor = place->Add<PlayerProximityMonitor>();
    monitor->updateFrequencySec = 0.5f;
    sailing.Body().SetPosition({30, 0, 0});
    // With a look each 0.5 seconds, the first has happened by 0.6. At 0.8 the old distance of 30
    // still stands, and by 1.2 the next look has found 60.
    sailing.engine.RunSeconds(0.6);
    EXPECT_NEAR(monitor->CurrentProximity, 30, 0.1f);
    sailing.Body().SetPosition({60, 0, 0});
    sailing.engine.RunSeconds(0.2);
    EXPECT_NEAR(monitor->CurrentProximity, 30, 0.1f);
    sailing.engine.RunSeconds(0.4);
    EXPECT_NEAR(monitor->CurrentProximity, 60, 0.1f);
}

TEST(SafeParticleDestroyer, WaitsForTheLastParticle) {
    Harbour harbour;
    const auto flame = SceneObject::Make("Flame");
    const auto destroyer = flame->Add<SafeParticleDestroyer>();
    for (const float life : {2.0f, 5.0f}) {
        const auto system = SceneObject::Make("Sparks", flame)->Add<ParticleSystem>();
        // A particle lives between 1 second and the given life. The longest possible life among
        // the systems decides, so the flame is still there after 4.9 seconds and gone after 5.1.
        system->startLifetime = {1, life};
        destroyer->particlesToDestroy.push_back(system);
    }
    destroyer->Destroy();
    EXPECT_FALSE(destroyer->particlesToDestroy[0]->IsPlaying());
    harbour.engine.RunSeconds(4.9);
    EXPECT_TRUE(flame);
    harbour.engine.RunSeconds(0.2);
    EXPECT_FALSE(flame);
}

TEST(AnimationCurveController, MovesOnlyWhatHasACurve) {
    Harbour harbour;
    auto data = std::make_unique<AnimationCurveData>();
    // The key names the object and one coordinate. The curve takes y from 10 to 20 within a
    // second, so it is 15 at half a second, while x has no curve and must stay at 3.
    data->curves = {{"Mast/m_LocalPosition_y", Curve::Linear(0, 10, 1, 20)}};
    data->animationLength = 1;
    Assets::Add("rise", std::move(data));
    const auto mast = SceneObject::Make("Mast");
    mast->transform->SetPosition({3, 0, 4});
    mast->Add<AnimationCurveController>()->curveData = Assets::Get<AnimationCurveData>("rise");
    harbour.engine.RunSeconds(0.5);
    EXPECT_NEAR(mast->transform->Position().y, 15, 0.5f);
    EXPECT_EQ(mast->transform->Position().x, 3);
    // By now 1.25 seconds have passed on a curve of 1 second: it starts over, and 0.25 into it y
    // is 12.5.
    harbour.engine.RunSeconds(0.75);
    EXPECT_NEAR(mast->transform->Position().y, 12.5f, 0.7f);
}

TEST(ObjectRecenter, LeavesItsChildrenWhereTheyAre) {
    Harbour harbour;
    const auto group = SceneObject::Make("Group");
    const auto recenter = group->Add<ObjectRecenter>();
    // A group without children has no middle to go to, and the call has to cope with that.
    recenter->Recenter();
    for (const float x : {10.0f, 20.0f}) SceneObject::Make("Rock", group)->transform->SetPosition({x, 0, 0});
    recenter->Recenter();
    // The middle of 10 and 20. The group moves there, and its children must keep their places in
    // the world.
    EXPECT_EQ(group->transform->Position(), Vector3(15, 0, 0));
    EXPECT_EQ(group->Child(0)->transform->Position(), Vector3(10, 0, 0));
}

TEST(SmokeColumn, BendsWhenItsSourceMoves) {
    Harbour harbour;
    const auto chimney = SceneObject::Make("Chimney");
    chimney->SetActive(false);
    const auto line = chimney->Add<LineRenderer>();
    Assets::Add("smoke", std::make_unique<Material>());
    line->materials = {Assets::Get<Material>("smoke")};
    line->SetPointCount(10);
    chimney->Add<SmokeColumn>()->line = line;
    chimney->SetActive(true);
    EXPECT_EQ(line->Point(9), Vector3(0, 9, 0));
    // The foot follows the chimney to x = 10 at once and the top lags behind. Height isn't
    // delayed: the top goes from 9 to 9 + 2 = 11.
    chimney->transform->SetPosition({10, 2, 0});
    harbour.engine.RunFrames(1);
    EXPECT_NEAR(line->Point(0).x, 10, 0.01f);
    EXPECT_LT(line->Point(9).x, 3);
    EXPECT_FLOAT_EQ(line->Point(9).y, 11);
}

TEST(IntermittentLookAtPlayer, LooksAsFarAsItCan) {
    struct Case {
        const char* name;
        Vector3 watcher;
        float turn;
    };
    // From the origin, a watcher at (10, 0, 10) is 45 degrees to the right and 14 metres off,
    // within both limits. The one behind is at 180 degrees, over the 90 allowed; the last is also
    // at 45 degrees but 141 metres away, over the 50.
    for (const auto& [name, watcher, turn] : {Case{"ahead to the right", {10, 0, 10}, 45},
                                              Case{"behind", {0, 0, -10}, 0}, Case{"far away", {100, 0, 100}, 0}}) {
        Harbour harbour;
        const auto eye = SceneObject::Make("Eye");
        eye->transform->SetPosition(watcher);
        eye->tag = "MainCamera";
        eye->Add<Camera>();
        const auto dog = SceneObject::Make("Dog");
        dog->SetActive(false);
        const auto head = dog->Add<IntermittentLookAtPlayer>();
        // Longer than the test runs, so the dog doesn't change its mind during the 2 seconds.
        head->timeUntilLookMin = head->timeUntilLookMax = 100;
        head->maxDistance = 50;
        head->maxAngle = 90;
        head->speed = 10;
        dog->SetActive(true);
        harbour.engine.RunSeconds(2);
        EXPECT_NEAR(AngleBetween(dog->transform->Rotation(), FromEuler({0, turn, 0})), 0, 0.5f) << name;
    }
}

TEST(GivesWayToBoat, IsNeverInsideTheHull) {
    Harbour harbour;
    const auto crate = SceneObject::Make("Crate");
    crate->transform->SetPosition({0.5f, 0, 20});
    const auto manners = crate->Add<GivesWayToBoat>();
    manners->hullLength = 10;
    manners->hullWidth = 5;
    // With the boat at 0 or 40 the crate is 20 metres from its middle, beyond half the hull's
    // length, and rests at 0.5. With the boat at 20 it is pushed out to half the width, 2.5.
    for (const auto& [boat, aside] : {std::pair{0.0f, 0.5f}, {20.0f, 2.5f}, {40.0f, 0.5f}}) {
        Game().Player->transform->SetPosition({0, 0, boat});
        harbour.engine.RunFrames(2);
        EXPECT_NEAR(crate->transform->Position().x, aside, 0.1f) << boat;
    }
}
