/*
 * Drives a real camera through a CameraBrain and checks where it ends up and what it sees. The
 * fixture puts both on one object and makes a boat for the shots to follow or look at; Make adds
 * further shots, and the brain picks one by priority and blends to it over one second. Tests
 * change the shots, run frames of a sixtieth of a second and then read the camera, since nothing
 * reaches it before a frame has run. Settings such as priorities, time scale, sea values and input
 * are thus made before the frames they should affect.
 */
#include <glm/geometric.hpp>

#include "engine/cameras/best_shot_camera.h"
#include "engine/cameras/camera.h"
#include "engine/cameras/camera_brain.h"
#include "engine/cameras/camera_target_group.h"
#include "engine/cameras/dolly.h"
#include "engine/cameras/free_look_camera.h"
#include "engine/cameras/impulse.h"
#include "engine/math/rotations.h"
#include "engine/objects/scene_object.h"
#include "engine/physics/collider.h"
#include "engine/render/material.h"
#include "engine/render/screen.h"
#include "engine/render/sea.h"
#include "support/test_game.h"

using namespace engine;

namespace {

class VirtualCameras : public testing::Test {
protected:
    VirtualCameras() {
        const auto object = SceneObject::Make("Camera");
        camera = object->Add<Camera>();
        brain = object->Add<CameraBrain>();
        brain->blendSeconds = 1;
        boat = SceneObject::Make("Boat")->transform;
    }
    // The time scale is shared by the whole program, and a test that leaves it at 0 would stop the
    // clock for the next ones.
    ~VirtualCameras() override { Time::scale = 1; }

    template <class Kind = VirtualCamera>
    Ref<Kind> Make(const Vector3& place, int priority = 10) {
        const auto object = SceneObject::Make("Shot");
        object->transform->SetPosition(place);
        const auto made = object->Add<Kind>();
        made->priority = priority;
        return made;
    }
    // Measures the camera the brain moves, not the shot, so a blend under way shows up here.
    float Away(const Vector3& place) const { return glm::distance(camera->Position(), place); }

    // Declared before the references, so that they are let go while the engine still exists.
    TestEngine game;
    Ref<Camera> camera;
    Ref<CameraBrain> brain;
    Ref<Transform> boat;
};

} // namespace

TEST_F(VirtualCameras, TheHighestPriorityHasTheViewAndOfEqualsTheLatest) {
    const auto sailing = Make({1, 0, 0}), dock = Make({2, 0, 0}), speaker = Make({3, 0, 0}),
               scene = Make({4, 0, 0}, 20);
    const auto live = [&] {
        game.RunFrames(1);
        return brain->Live();
    };
    EXPECT_EQ(live(), scene);
    scene->object->SetActive(false);
    EXPECT_EQ(live(), speaker);
    // Switching off and on makes it the latest again, ahead of the speaker, although it was made
    // earlier.
    dock->SetEnabled(false);
    dock->SetEnabled(true);
    EXPECT_EQ(live(), dock);
    DestroyNow(dock->object);
    EXPECT_EQ(live(), speaker);
    speaker->SetEnabled(false);
    EXPECT_EQ(live(), sailing);
}

TEST_F(VirtualCameras, NarrowScreensShowAsMuchFromSideToSide) {
    Make({0, 0, 0});
    for (const auto& [width, height, place] : {std::tuple{1280, 720, 0.75f}, {1024, 768, 0.75f}, {1440, 720, 0.72f}}) {
        Screen::width = width;
        Screen::height = height;
        game.RunFrames(1);
        // Half of the half width that a 40 degree lens shows at 16:9, one unit away, so it belongs
        // at 0.75. A 4:3 screen must widen its view to keep it there. At 2:1 the height rules
        // instead: 0.5 + 0.25 * (16 / 9) / 2 = 0.72.
        const float side = std::tan(glm::radians(20.0f)) * 16 / 9 / 2;
        const float seen = camera->WorldToScreen({side, 0, 1}).x / static_cast<float>(width);
        EXPECT_NEAR(seen, place, 0.003f) << width;
    }
}

TEST_F(VirtualCameras, TheViewMovesSmoothlyAlsoWhenItChangesHandsOnTheWay) {
    const auto sailing = Make({0, 0, 0});
    sailing->lens.fieldOfView = 60;
    game.RunFrames(1);
    EXPECT_EQ(Away({0, 0, 0}), 0);
    const auto dock = Make({10, 0, 0});
    float last = 0, longestStep = 0;
    const auto run = [&](double seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) {
            game.RunFrames(1);
            const float now = camera->Position().x;
            // The exchange hands back the previous place while storing the new one, so this is the
            // step of one frame.
            longestStep = std::max(longestStep, std::abs(now - std::exchange(last, now)));
        }
    };
    run(0.5);
    // Halfway through the second the blend is halfway in place and in lens: 50 is the middle of 60
    // and the default 40.
    EXPECT_NEAR(camera->Position().x, 5, 0.01);
    EXPECT_NEAR(camera->fieldOfView, 50, 0.1);
    dock->SetEnabled(false);
    run(1.1);
    EXPECT_EQ(Away({0, 0, 0}), 0);
    // An even blend would take steps of 10 / 60 = 0.17 and easing makes the middle ones longer,
    // but a cut on the way back would jump by about 5.
    EXPECT_LT(longestStep, 0.4);
    EXPECT_FALSE(brain->IsBlending());
}

TEST_F(VirtualCameras, AViewCanSwingRoundTheBoatAndKeepsItInSight) {
    const auto sailing = Make({0, 5, -20});
    sailing->lookAt = boat;
    sailing->blendsAround = true;
    game.RunFrames(1);
    const auto pier = Make({0, 5, 20});
    pier->lookAt = boat;
    for (const bool isDocked : {true, false}) {
        pier->SetEnabled(isDocked);
        for (int frame = 0; frame < 70; ++frame) {
            game.RunFrames(1);
            // A straight blend would go through the point above the boat, at distance 0. On the
            // circle the distance stays 20 both ways, though only one of the two shots asks to
            // blend around.
            EXPECT_NEAR(glm::distance(camera->Position(), {0, 5, 0}), 20, 0.1f);
            // The boat is at the origin, so the negated position is the direction towards it.
            EXPECT_LT(AngleBetween(camera->transform->Forward(), -camera->Position()), 1);
        }
        EXPECT_NEAR(camera->Position().z, isDocked ? 20 : -20, 0.01f);
    }
}

TEST_F(VirtualCameras, AViewFromFarAheadComesRoundTheBowAndOneFromNearbyTheShortWay) {
    const auto sailing = Make({-8, 5, -18});
    sailing->lookAt = boat;
    sailing->blendsAround = true;
    // Round the bow the first place is about 209 degrees from the sailing view and 151 round the
    // stern, and it still takes the bow. The second has 90 degrees round the stern and goes that
    // way.
    for (const auto& [place, passesBow] : {std::pair(Vector3(16, 5, 12), true), {Vector3(18, 5, -8), false}}) {
        const auto pier = Make(place);
        pier->lookAt = boat;
        game.RunFrames(70);
        // The blend under test is the way back; the 70 frames before it just let the view settle
        // at the pier.
        pier->SetEnabled(false);
        float foremost = -20;
        for (int frame = 0; frame < 70; ++frame) {
            game.RunFrames(1);
            foremost = std::max(foremost, camera->Position().z);
        }
        // Both views circle at a radius of nearly 20, so z passes 19 only if the camera crosses in
        // front of the bow.
        EXPECT_EQ(foremost > 19, passesBow) << place.x;
    }
}

TEST_F(VirtualCameras, AViewFromTheBoatItselfComesStraight) {
    const auto sailing = Make({0, 5, -20});
    sailing->lookAt = boat;
    sailing->blendsAround = true;
    game.RunFrames(1);
    // Straight above the boat there is no side to swing from, as the level distance is 0.
    const auto mast = Make({0, 5, 0});
    for (const bool isAloft : {true, false}) {
        mast->SetEnabled(isAloft);
        for (int frame = 0; frame < 70; ++frame) {
            game.RunFrames(1);
            // The sailing view looks down by atan(5 / 20) = 14 degrees, and a straight blend never
            // turns much further than that. A swing would turn the view right away from forward.
            EXPECT_LT(AngleBetween(camera->transform->Forward(), forward), 20);
        }
    }
}

TEST_F(VirtualCameras, APausedGameCanStillMoveTheView) {
    Make({0, 0, 0});
    game.RunFrames(1);
    Make({10, 0, 0});
    Time::scale = 0;
    game.RunSeconds(2);
    // With the scale at 0 the blend has begun but gets no time, so the view rests at its start.
    EXPECT_EQ(Away({0, 0, 0}), 0);
    brain->ignoresTimeScale = true;
    game.RunSeconds(2);
    EXPECT_EQ(Away({10, 0, 0}), 0);
}

TEST_F(VirtualCameras, ACameraKeepsItsPlaceBesideWhatItFollows) {
    const auto shot = Make({0, 0, 0});
    shot->follow = boat;
    shot->offset = {0, 2, -10};
    boat->SetPosition({100, 0, 0});
    boat->SetEulerAngles({30, 90, 0});
    // Includes the pitch of 30 degrees. TARGET_UPRIGHT keeps just the heading: turned by 90
    // degrees, 10 behind becomes 10 less in x, hence 100 - 10 = 90.
    const auto tilted = boat->ToWorld(shot->offset);
    for (const auto& [binding, place] : {std::pair{CameraBinding::WORLD, Vector3(100, 2, -10)},
                                         {CameraBinding::TARGET_UPRIGHT, Vector3(90, 2, 0)},
                                         {CameraBinding::TARGET, tilted}}) {
        shot->binding = binding;
        game.RunFrames(1);
        EXPECT_LT(Away(place), 0.001) << NameOf(binding);
    }
}

TEST_F(VirtualCameras, LooksOverLowLandAndPastHighLand) {
    const auto shot = Make({0, 0, 0});
    shot->follow = shot->lookAt = boat;
    shot->offset = {0, 0, -20};
    shot->obstacles = LayerMask::Of("Default");
    const auto land = SceneObject::Make("Land");
    land->Add<BoxCollider>();
    land->transform->SetPosition({0, 0, -12});
    game.RunFrames(1);
    EXPECT_NEAR(Away({0, 0, 0}), 20, 1e-3f);
    // The edge of the box nearer to the boat is 0.5 high at 11.5 away. The line of sight over it
    // reaches 0.5 / 11.5 * 20 = 0.87 at the camera's distance.
    EXPECT_GT(camera->Position().y, 0.8f);
    EXPECT_LT(camera->Position().y, 3) << "no higher than it must";
    // Now the top is 45 high, so the way past leads sideways, at the old height and distance. The
    // loop also limits how fast the view may turn on the way.
    land->transform->SetLocalScale({1, 90, 1});
    float fastest = 0;
    for (int frame = 0; frame < 240; ++frame) {
        const Vector3 before = camera->transform->Forward();
        game.RunFrames(1);
        fastest = std::max(fastest, AngleBetween(before, camera->transform->Forward()) * 60);
    }
    EXPECT_LT(fastest, 65) << "degrees a second";
    EXPECT_NEAR(Away({0, 0, 0}), 20, 0.01f);
    EXPECT_NEAR(camera->Position().y, 0, 0.01f) << "nobody wants to look at a roof";
    EXPECT_LT(camera->Position().z, -19);
    // With the line of sight free again, the view returns to its plain offset.
    land->transform->SetPosition({5, 0, -12});
    game.RunSeconds(4);
    EXPECT_NEAR(Away({0, 0, -20}), 0, 0.01f);
    // A wall too wide and too high to pass, close to the boat. The view draws in, but stops at 8
    // even though the wall is still between them.
    land->transform->SetPosition({0, 0, -3});
    land->transform->SetLocalScale({90, 90, 1});
    game.RunSeconds(4);
    EXPECT_NEAR(Away({0, 0, 0}), 8, 0.01f) << "nearer it would be in the boat";
}

TEST_F(VirtualCameras, WhatItLooksAtStandsWhereItShouldOnTheScreen) {
    const auto shot = Make({3, 4, -5});
    shot->lookAt = boat;
    for (const Vector2 place : {Vector2(0.5f, 0.5f), Vector2(0.3f, 0.5f), Vector2(0.75f, 0.2f)}) {
        for (const Vector3 target : {Vector3(0, 0, 0), Vector3(-20, 1, -30), Vector3(3, 12, 0)}) {
            boat->SetPosition(target);
            shot->aim.screenPosition = place;
            // A single frame has to be enough, wherever the target was before: the aim has no
            // damping here.
            game.RunFrames(1);
            EXPECT_LT(glm::distance(Vector2(camera->WorldToViewport(target)), place), 0.001f);
        }
    }
}

TEST_F(VirtualCameras, AJumpOfTheTargetIsNoSweep) {
    const auto shot = Make({0, 0, 0});
    shot->follow = boat;
    shot->offset = {0, 0, -10};
    shot->followDamping = 2;
    game.RunFrames(1);
    EXPECT_EQ(Away({0, 0, -10}), 0); // at first it does not lag
    boat->SetPosition({0, 0, 5});
    game.RunFrames(1);
    // The goal moved by 5 to z = -5, and with damping a single frame covers less than 1 of that.
    EXPECT_GT(Away({0, 0, -5}), 4);
    const Vector3 jump{1000, 0, 0};
    const Vector3 before = camera->Position();
    // Told of the jump, the shot moves its own memory along, so the lag stays as it was instead of
    // growing by 1000.
    shot->TellWarped(*boat, jump);
    boat->SetPosition(boat->Position() + jump);
    game.RunFrames(1);
    EXPECT_LT(Away(before + jump), 0.5);
}

TEST_F(VirtualCameras, ThePlayerTurnsTheFreeLookRoundTheBoat) {
    Dictionary<std::string, float> input;
    CameraInput::Set(boat.Get(), [&](const std::string& axis) { return input.GetOr(axis, 0); });
    // A flat sea, as the lowest rig is at height 0 and waves would lift the view.
    GlobalShaderValues().SetFloat("_WaveSteepness", 0);
    const auto look = Make<FreeLookCamera>({0, 0, 0});
    look->follow = boat;
    // Height and radius of each rig, from the top one down, whereas the vertical value runs up: 0
    // is the last rig, 0.5 the middle one and 1 the first.
    look->rigs = {CameraRig{10, 1, {}}, CameraRig{5, 10, {}}, CameraRig{0, 4, {}}};
    look->horizontal.input = "Mouse X";
    look->horizontal.speed = 90;
    look->horizontal.smoothing = 0;
    for (const auto& [height, place] :
         {std::pair{0.0f, Vector3(0, 0, -4)}, {0.5f, Vector3(0, 5, -10)}, {1.0f, Vector3(0, 10, -1)}}) {
        look->vertical.value = height;
        game.RunFrames(1);
        EXPECT_LT(Away(place), 0.001f) << height;
    }
    look->vertical.value = 0;
    input["Mouse X"] = 1;
    game.RunSeconds(1);
    EXPECT_NEAR(look->horizontal.value, 90, 0.01);
    EXPECT_LT(Away({-4, 0, 0}), 0.001f);
    look->horizontal.isInverted = true;
    // Inverted, 3.5 seconds at 90 degrees each take 315 from 90. The result of -225 is wrapped to
    // 135.
    game.RunSeconds(3.5);
    EXPECT_NEAR(look->horizontal.value, 135, 0.01); // all the way round
}

TEST_F(VirtualCameras, TheFreeLookStaysAboveTheWaves) {
    GlobalShaderValues().SetFloat("_WaveSteepness", 0.25f);
    GlobalShaderValues().SetFloat("_WaveLength", 40);
    const auto look = Make<FreeLookCamera>({0, 0, 0});
    look->follow = boat;
    look->rigs.fill({2, 12, {}});
    float highest = 0;
    for (int second = 0; second < 30; ++second) {
        GlobalShaderValues().SetFloat("_GameTime", static_cast<float>(second));
        game.RunFrames(1);
        const float water = Sea::Height(look->Position());
        EXPECT_GT(look->Position().y, water + 1) << second;
        highest = std::max(highest, water);
    }
    // Proves that the waves rose above the rigs' height of 2, without which the check in the loop
    // would say little.
    EXPECT_GT(highest, 2);
}

TEST_F(VirtualCameras, TheFreeLookComesBackBehindTheBoatAndThenLeavesThePlayerAlone) {
    float input = 0;
    CameraInput::Set(boat.Get(), [&](const std::string&) { return input; });
    boat->SetEulerAngles({0, 200, 0});
    const auto look = Make<FreeLookCamera>({0, 0, 0});
    look->follow = boat;
    look->horizontal.input = "Mouse X";
    look->horizontal.smoothing = 0;
    look->recentering.waitSeconds = 1;
    look->recentering.seconds = 1;
    // Behind the boat is 0 when angles count from its heading. In the world it is 200 degrees,
    // written as 200 - 360 = -160.
    for (const auto& [binding, centre] : {std::pair{CameraBinding::TARGET_UPRIGHT, 0}, {CameraBinding::WORLD, -160}}) {
        look->binding = binding;
        look->horizontal.value = 100;
        // Needed in each round, because recentering switches itself off once it is done.
        look->recentering.isEnabled = true;
        game.RunSeconds(0.9);
        EXPECT_EQ(look->horizontal.value, 100);
        // Too small to move the value noticeably, yet enough to count as the player's hand and
        // restart the wait.
        input = 0.0001f;
        game.RunFrames(1); // the wait begins anew
        input = 0;
        game.RunSeconds(0.9);
        EXPECT_NEAR(look->horizontal.value, 100, 0.01);
        // Together with the 0.9 before, 2.1 seconds cover one of waiting and one of turning.
        game.RunSeconds(1.2);
        EXPECT_NEAR(look->horizontal.value, centre, 0.01) << NameOf(binding);
        EXPECT_FALSE(look->recentering.isEnabled);
    }
}

TEST_F(VirtualCameras, AimingByAnglesCountsFromTheHeadingOfWhatCarriesIt) {
    boat->SetEulerAngles({20, 90, 10});
    const auto spyglass = Make({0, 0, 0});
    spyglass->object->SetParent(boat->object);
    spyglass->aimsByAngles = true;
    spyglass->horizontal.value = 30;
    spyglass->vertical.value = -10;
    game.RunFrames(1);
    // The heading adds up to 90 + 30 = 120 and the pitch of -10 reads as 350. The boat's own pitch
    // and roll are left out.
    EXPECT_LT(glm::distance(camera->transform->EulerAngles(), {350, 120, 0}), 0.01f);
}

TEST_F(VirtualCameras, AGroupIsSeenAsAWhole) {
    const auto group = SceneObject::Make("Group")->Add<CameraTargetGroup>();
    const auto shot = Make({0, 0, 0});
    shot->follow = shot->lookAt = group->transform;
    // About 1.4 from the group, far too near to show two targets 67 apart, so the shot must make
    // room by the size of the group.
    shot->offset = {0, 1, -1};
    const auto spot = SceneObject::Make("Spot")->transform;
    spot->SetPosition({60, 0, 30});
    group->Add(boat);
    group->Add(spot, 1, 2);
    game.RunFrames(1);
    for (const auto& target : {boat, spot}) {
        const Vector3 seen = camera->WorldToViewport(target->Position());
        EXPECT_TRUE(seen.x > 0 && seen.x < 1 && seen.y > 0 && seen.y < 1 && seen.z > 0) << seen.x << " " << seen.y;
    }
}

TEST_F(VirtualCameras, TheBestShotIsOneThatNothingHides) {
    const auto best = Make<BestShotCamera>({0, 0, 0}, 20);
    const auto front = Make({0, 0, -20}, 12), side = Make({20, 0, 0}, 11);
    for (const auto& shot : {front, side}) {
        shot->object->SetParent(best->object);
        // The shots came to life before they had a parent; this enables them anew beneath the best
        // shot camera.
        shot->SetEnabled(false);
        shot->SetEnabled(true);
        shot->lookAt = boat;
    }
    // The boat's own collider must not count as something that hides it.
    boat->object->Add<BoxCollider>();
    game.RunFrames(1);
    EXPECT_EQ(brain->Live(), front);
    const auto rock = SceneObject::Make("Rock");
    rock->transform->SetPosition({0, 0, -10});
    rock->Add<BoxCollider>();
    game.RunFrames(2);
    EXPECT_EQ(brain->Live(), side);
    DestroyNow(rock);
    game.RunFrames(2);
    // The front shot is clear again and has the higher priority, but the view does not hurry back
    // to it.
    EXPECT_EQ(brain->Live(), side);
}

TEST_F(VirtualCameras, ACartRunsEvenlyAlongItsTrack) {
    const auto track = SceneObject::Make("Track")->Add<DollyTrack>();
    track->points = {{0, 0, 0}, {0, 0, 10}, {10, 0, 10}};
    const auto cart = boat->object->Add<DollyCart>();
    cart->track = track;
    cart->speed = 5;
    game.RunFrames(1);
    Vector3 last = boat->Position();
    for (int second = 0; second < 3; ++second) {
        game.RunSeconds(1);
        // Measured in a straight line, which is a little shorter than the way along a bend, hence
        // the wide tolerance.
        EXPECT_NEAR(glm::distance(std::exchange(last, boat->Position()), boat->Position()), 5, 0.6);
    }
    game.RunSeconds(10);
    EXPECT_LT(glm::distance(boat->Position(), {10, 0, 10}), 0.001f);
    // At speed 5 the cart would have gone some 65 by now; it stops at the end of the track and
    // faces along it.
    EXPECT_EQ(cart->position, track->Length());
    EXPECT_GT(boat->Forward().x, 0.9f);
}

TEST_F(VirtualCameras, ABlowShakesTheViewByTheListenersGain) {
    Make({0, 0, 0});
    const auto listener = camera->object->Add<ImpulseListener>();
    const auto source = boat->object->Add<ImpulseSource>();
    source->range = 100;
    const auto shake = [&](float gain, float metres) {
        listener->gain = gain;
        boat->SetPosition({metres, 0, 0});
        source->FireWith({0, 1, 0});
        float most = 0;
        for (int frame = 0; frame < 60; ++frame) {
            game.RunFrames(1);
            most = std::max(most, camera->Position().y);
        }
        // The shake must be over within its 60 frames, or it would add to the next one.
        EXPECT_EQ(Away({0, 0, 0}), 0);
        return most;
    };
    const float near = shake(1, 0);
    EXPECT_GT(near, 0.5f);
    EXPECT_NEAR(shake(0.5f, 0), near / 2, 0.01);
    // Strength falls evenly with distance: at 50 of a range of 100 half is left, at 100 nothing.
    EXPECT_NEAR(shake(1, 50), near / 2, 0.01);
    EXPECT_EQ(shake(0, 0), 0);
    EXPECT_EQ(shake(1, 100), 0);
}
