/*
 * Runs a particle system by the clock and checks how many particles live, where they are and what
 * shape they give to a camera. The fixture's smoke emits 20 particles a second that live for
 * exactly one second, so the expected counts follow from the time that has passed. Most tests then
 * set speed, size or radius to zero to make places exact.
 */
#include "engine/render/particle_system.h"

#include "engine/cameras/camera.h"
#include "engine/math/random.h"
#include "engine/objects/scene_object.h"
#include "engine/render/drawing.h"
#include "engine/render/environment.h"
#include "engine/render/viewing.h"
#include "support/test_game.h"

using namespace engine;

namespace {

class Particles : public testing::Test {
protected:
    Particles() {
        smoke = SceneObject::Make("Smoke")->Add<ParticleSystem>();
        smoke->startLifetime = {1, 1};
        smoke->emissionRate = 20;
    }

    TestEngine game;
    Ref<ParticleSystem> smoke;
};

} // namespace

TEST_F(Particles, ComeAtTheirRateForAsLongAsTheSystemLasts) {
    smoke->isLooping = false;
    smoke->duration = 0.5f;
    game.RunSeconds(0.45);
    EXPECT_TRUE(smoke->IsPlaying());
    game.RunSeconds(0.3);
    EXPECT_FALSE(smoke->IsPlaying());
    // Half a second at 20 a second makes 10.
    EXPECT_EQ(smoke->ParticleCount(), 10);
    // After 1.55 seconds the last of them, born at 0.5, has outlived its second.
    game.RunSeconds(0.8);
    EXPECT_EQ(smoke->ParticleCount(), 0);
    smoke->Play();
    game.RunSeconds(0.3);
    EXPECT_GT(smoke->ParticleCount(), 0);
}

TEST_F(Particles, StopClearAndEmitDoWhatTheySay) {
    game.RunSeconds(0.5);
    const int before = smoke->ParticleCount();
    // Stopping ends the supply but leaves the living particles alone, and Emit still works
    // afterwards.
    smoke->Stop();
    game.RunFrames(1);
    EXPECT_EQ(smoke->ParticleCount(), before);
    smoke->Emit(3);
    EXPECT_EQ(smoke->ParticleCount(), before + 3);
    smoke->Clear();
    EXPECT_EQ(smoke->ParticleCount(), 0);
    smoke->isEmitting = false;
    smoke->Play();
    game.RunSeconds(0.5);
    EXPECT_EQ(smoke->ParticleCount(), 0);
}

TEST_F(Particles, TheGameCanShortenTheLivesOfThoseThatAreTooMany) {
    smoke->startLifetime = {2, 4};
    smoke->startLifetimeMultiplier = 2;
    // The longest start of 4 seconds times the multiplier of 2.
    EXPECT_EQ(smoke->MaxStartLifetime(), 8);
    smoke->maxParticles = 8;
    game.RunSeconds(1);
    ASSERT_EQ(smoke->ParticleCount(), 8);
    // A lower limit removes nobody by itself. The three surplus particles get 0.2 seconds to live:
    // after 0.15 all 8 are still there, after 0.25 they are gone, and the limit keeps new ones
    // from replacing them.
    smoke->maxParticles = 5;
    for (int surplus = 5; surplus < 8; ++surplus) smoke->SetRemainingLife(surplus, 0.2f);
    game.RunSeconds(0.15);
    EXPECT_EQ(smoke->ParticleCount(), 8);
    game.RunSeconds(0.1);
    EXPECT_EQ(smoke->ParticleCount(), 5);
    // The shortest life is 2 times 2 seconds, of which 1.25 are over.
    EXPECT_GT(smoke->RemainingLife(0), 2);
    smoke->speedFactor = 10;
    game.RunSeconds(0.3);
    EXPECT_LT(smoke->RemainingLife(4), 8);
}

TEST_F(Particles, StayBehindInTheWorldOrGoWithTheirObject) {
    smoke->shape.radius = 0;
    // With no spread, speed or size, the bounds shrink to the very point where the particle is.
    smoke->startSpeed = smoke->startSize = {0, 0};
    for (const bool isInWorld : {false, true}) {
        smoke->transform->SetPosition({0, 0, 0});
        smoke->Clear();
        smoke->isInWorld = isInWorld;
        smoke->Emit(1);
        smoke->Stop();
        smoke->transform->SetPosition({50, 0, 0});
        EXPECT_EQ(smoke->WorldBounds().centre.x, isInWorld ? 0 : 50);
    }
}

TEST_F(Particles, AreCarriedAlongByTheirSource) {
    smoke->shape.radius = 0;
    smoke->startSpeed = smoke->startSize = {0, 0};
    smoke->isInWorld = true;
    smoke->carriedAlong = 0.5f;
    for (int frame = 1; frame <= 60; ++frame) {
        smoke->transform->SetPosition({0.1f * static_cast<float>(frame), 0, 0}); // 6 metres a second
        game.RunFrames(1);
    }
    // Removes the particles born along the way, so that the bounds hold just the one emitted at x
    // = 6.
    smoke->Clear();
    smoke->Emit(1);
    smoke->Stop();
    game.RunSeconds(0.5);
    // Half of the source's 6 metres a second is 3, which makes 1.5 metres in half a second.
    EXPECT_NEAR(smoke->WorldBounds().centre.x, 6 + 1.5f, 0.1f);
}

TEST_F(Particles, EndsMakeSplashesByChance) {
    const auto splash = SceneObject::Make("Splash")->Add<ParticleSystem>();
    // The splash makes no particles of its own, so each one counted comes from an ended smoke
    // particle.
    splash->emissionRate = 0;
    splash->startSpeed = splash->startSize = {0, 0};
    splash->isInWorld = true;
    smoke->subEmitters = {{splash, 0}};
    smoke->shape.radius = 0;
    smoke->startSpeed = {0, 0};
    smoke->transform->SetPosition({0, 9, 0});
    // Long enough for particles to have ended from the first second on, all of them with a chance
    // of 0.
    game.RunSeconds(1.5);
    EXPECT_EQ(splash->ParticleCount(), 0);
    smoke->subEmitters[0].chance = 1;
    game.RunSeconds(0.5);
    // Particles end as fast as they come, 20 a second, give or take one at the edges of the half
    // second.
    EXPECT_NEAR(splash->ParticleCount(), 10, 1);
    EXPECT_EQ(splash->WorldBounds().centre.y, 9);
}

TEST_F(Particles, LeaveTheGamesChanceAlone) {
    // The scripted number must still be next in line after 100 particles, so they have to draw
    // their chance from elsewhere.
    Random::Script({0.25f});
    smoke->Emit(100);
    EXPECT_EQ(Random::Value(), 0.25f);
}

TEST_F(Particles, AreDrawnInOneGoAndSeen) {
    const auto camera = SceneObject::Make("Camera")->Add<Camera>();
    camera->clear = CameraClear::COLOUR;
    smoke->transform->SetPosition({0, 0, 10});
    smoke->startColour = {1, 0.5f, 0, 1};
    smoke->startSpeed = {0.5f, 1};
    smoke->emissionRate = 200;
    game.RunSeconds(1);
    const Texture shot = Drawing::Shot();
    EXPECT_GT(shot.Sample({0.5f, 0.5f}).r, 0.8f);
    EXPECT_LT(shot.Sample({0.5f, 0.5f}).b, 0.1f);
    EXPECT_EQ(shot.Sample({0.05f, 0.05f}).r, 0);
    // A single part means that all particles go out in one draw call.
    EXPECT_EQ(smoke->Shape(View(*camera))->parts.size(), 1u);
}

TEST_F(Particles, ThickSmokeGoesWithTheWind) {
    const auto camera = SceneObject::Make("Camera")->Add<Camera>();
    smoke->transform->SetPosition({0, 0, 20});
    smoke->facing = ParticleFacing::SMOKE;
    game.RunSeconds(2);
    const auto farthestRight = [&] {
        float farthest = 0;
        for (const MeshVertex& corner : smoke->Shape(View(*camera))->vertices)
            farthest = std::max(farthest, corner.position.x);
        return farthest;
    };
    const float still = farthestRight();
    // No frame runs between the two measurements, so the wind must bend the shape of the very same
    // particles.
    Environment::wind = 20;
    EXPECT_GT(farthestRight(), still + 2);
}

TEST_F(Particles, ThickSmokeNeverHidesTheView) {
    const auto camera = SceneObject::Make("Camera")->Add<Camera>();
    smoke->facing = ParticleFacing::SMOKE;
    smoke->startSpeed = {0, 0};
    smoke->Emit(1);
    // A puff two metres from the camera gives no corners at all; at twenty metres it is drawn.
    for (auto [distance, isSeen] : {std::pair{2.0f, false}, std::pair{20.0f, true}}) {
        camera->transform->SetPosition(smoke->Position() - forward * distance);
        EXPECT_EQ(!smoke->Shape(View(*camera))->vertices.empty(), isSeen) << distance;
    }
}
