/*
 * Checks what the hour and the boat's surroundings do to fog, water and things that are switched
 * by time. Each test builds a few objects by hand, moves the boat or sets the clock, runs a frame
 * or two and reads the result from the global shader values or from the objects. Places have a
 * radius of full effect and a wider one where the effect fades, and the tests put the boat in both
 * and outside. The frames in between matter, since the components publish their values as the game
 * runs.
 */
#include "engine/console/console.h"
#include "engine/render/environment.h"
#include "engine/render/material.h"
#include "engine/render/particle_system.h"
#include "sea/fog_controller.h"
#include "sea/time_responders.h"
#include "sea/water_controller.h"
#include "support/sailing.h"

using namespace murkwell;

TEST(Fog, FollowsTheHourAndTheStrongestPlaceAround) {
    Sailing sailing;
    const auto sky = SceneObject::Make("Sky");
    // The object stays off until its fields are filled in, so the controller doesn't start with
    // half of them.
    sky->SetActive(false);
    const auto fog = sky->Add<FogController>();
    fog->timeController = Game().Time;
    // Density and red both equal the fraction of the day, so at noon the default fog has 0.5 of
    // each.
    fog->defaultFogDensityOverDay = Curve::Linear(0, 0, 1, 1);
    fog->defaultFogHeight = 10;
    fog->defaultFogColorOverDay = Gradient({{0, {0, 0, 0, 1}}, {1, {1, 1, 1, 1}}});
    const auto addPlace = [](float x, float height) {
        const auto place = SceneObject::Make("Swamp")->Add<FogPropertyModifier>();
        place->transform->SetPosition({x, 0, 0});
        place->fullValueRadius = 10;
        place->partialValueRadius = 20;
        place->fogProperty = {Curve::Constant(1), height, Gradient({Gradient::Key{0, {1, 0, 0, 1}}})};
        return place;
    };
    addPlace(0, 30);
    addPlace(100, 50);
    // This place is in force for two frames and then destroyed, which shows that the controller
    // lets go of it. It would otherwise reach the boat at x = 15, just as far off as the first
    // place, with its height of 90.
    const auto gone = addPlace(30, 90);
    sky->SetActive(true);
    Console::Run("time.set 0.5");
    sailing.engine.RunFrames(2);
    DestroyNow(gone->object);

    // At x = 15 the boat is halfway between the radii 10 and 20 of the first place, so it gets
    // half of each: density 0.5 to 1 gives 0.75, height 10 to 30 gives 20. At 5 and 95 it is
    // within a full radius and the place's own values hold. At -50 no place reaches it.
    for (const auto& [x, density, height, red] :
         {std::array{-50.0f, 0.5f, 10.0f, 0.5f}, {15, 0.75f, 20, 0.75f}, {5, 1, 30, 1}, {95, 1, 50, 1}}) {
        sailing.Body().SetPosition({x, 0, 0});
        sailing.engine.RunFrames(2);
        EXPECT_NEAR(GlobalShaderValues().GetFloat("_FogDensity"), density, 0.01f) << x;
        EXPECT_NEAR(GlobalShaderValues().GetFloat("_FogHeight"), height, 0.4f) << x;
        EXPECT_NEAR(Environment::fogColour.r, red, 0.01f) << x;
    }
    // Switching the controller off puts the default height back, although the boat is still in the
    // place with 50.
    sky->SetActive(false);
    EXPECT_FLOAT_EQ(GlobalShaderValues().GetFloat("_FogHeight"), 10);
}

TEST(Fog, ClearsWhereItIsAskedTo) {
    Sailing sailing;
    const auto lamp = SceneObject::Make("Lamp");
    // Uneven coordinates, so that a swapped axis would show in the centre handed to the shader.
    lamp->transform->SetPosition({7, 8, 9});
    lamp->Add<FogClearRequester>()->fogClearAmount = 0.6f;
    sailing.engine.RunFrames(2);
    EXPECT_EQ(GlobalShaderValues().GetVector("_FogCenter"), Vector4(7, 8, 9, 0));
    EXPECT_FLOAT_EQ(GlobalShaderValues().GetFloat("_FogRemove"), 0.6f);
    // The amount must go back to 0 with the lamp, or the hole in the fog would stay behind.
    lamp->SetActive(false);
    sailing.engine.RunFrames(1);
    EXPECT_EQ(GlobalShaderValues().GetFloat("_FogRemove"), 0);
}

TEST(Water, IsColouredByThePlace) {
    Sailing sailing;
    const auto lagoon = SceneObject::Make("Lagoon")->Add<WaterPropertyModifier>();
    lagoon->fullValueRadius = 10;
    lagoon->partialValueRadius = 20;
    lagoon->waterProperty.waterDepth = 4;
    SceneObject::Make("Water")->Add<WaterController>()->defaultWaterProperties.waterDepth = 8;
    // Outside the lagoon the default depth of 8 holds, and inside its full radius 4. At 15,
    // halfway through the fading ring, it is 6.
    for (const auto& [x, depth] : {std::pair{50.0f, 8.0f}, {15.0f, 6.0f}, {0.0f, 4.0f}}) {
        sailing.Body().SetPosition({x, 0, 0});
        sailing.engine.RunFrames(2);
        EXPECT_NEAR(GlobalShaderValues().GetFloat("_Depth"), depth, 0.05f);
    }
}

TEST(TimeResponders, ShowWhatBelongsToTheHour) {
    Sailing sailing;
    const auto stars = SceneObject::Make("Stars"), lamps = SceneObject::Make("Lamps");
    const auto sky = SceneObject::Make("Sky");
    // Kept off while three responders are set up, so each starts with its target in place.
    sky->SetActive(false);
    const auto byNight = sky->Add<SceneTimeResponder>();
    byNight->objectToToggle = stars;
    byNight->onWhenNight = true;
    const auto inTheDark = sky->Add<SceneDarknessResponder>();
    inTheDark->objectToToggle = lamps;
    inTheDark->onWhenDark = true;
    const auto midges = sky->Add<ParticleSystem>();
    const auto hours = sky->Add<TimeOfDayParticles>();
    hours->particles = midges;
    // The start is later than the end, so the span runs over midnight: 0.95 and 0.05 are in it,
    // 0.5 and 0.8 are not.
    hours->particleStartTime = 0.9f;
    hours->particleEndTime = 0.1f;
    sky->SetActive(true);
    struct Case {
        const char* time;
        bool isNight, doFly;
    };
    // 0.8 is night but too early for the midges, which tells the particles' own hours apart from
    // the general night.
    for (const auto& [time, isNight, doFly] :
         {Case{"0.5", false, false}, {"0.8", true, false}, {"0.95", true, true}, {"0.05", true, true}}) {
        Console::Run(std::string("time.set ") + time);
        sailing.engine.RunFrames(2);
        EXPECT_EQ(stars->IsActive(), isNight) << time;
        EXPECT_EQ(lamps->IsActive(), isNight) << time;
        EXPECT_EQ(midges->IsPlaying(), doFly) << time;
    }
}
