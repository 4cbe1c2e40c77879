/*
 * Drives one boat through several speeds and monster counts and checks pitch and volume of its
 * engine and of the gnawing. A single frame lies between setting and reading, so the sound has to
 * follow within it.
 */
#include "sound/boat_audio.h"
#include "support/sailing.h"

using namespace murkwell;

TEST(EngineSound, FollowsTheSpeedUntilMonstersHoldTheBoat) {
    Sailing sailing;
    const auto engine = SceneObject::Make("Engine");
    engine->SetActive(false);
    const auto source = engine->Add<AudioSource>(), gnawing = SceneObject::Make("Gnawing")->Add<AudioSource>();
    const auto sound = engine->Add<PlayerEngineAudio>();
    sound->playerControllerRef = sailing.Boat().Controller;
    sound->audioSource = source;
    sound->attachedMonsterLoopingAudioSource = gnawing;
    sound->velocityModifier = 0.1f;
    sound->minPitch = 0.5f, sound->maxPitch = 1.5f;
    sound->minVolume = 0.2f, sound->maxVolume = 0.6f;
    engine->SetActive(true);
    struct Case {
        float speed;
        int monsters;
        float pitch, volume;
    };
    // Speed times 0.1 is the way from minimum to maximum: 5 gives 0.5, hence pitch 1 and volume
    // 0.4, while 30 gives 3 and stops at the maximum. A monster means full pitch without volume;
    // the last case shows that the engine recovers.
    for (const auto& [speed, monsters, pitch, volume] :
         {Case{0, 0, 0.5f, 0.2f}, {5, 0, 1, 0.4f}, {30, 0, 1.5f, 0.6f}, {5, 1, 1.5f, 0}, {0, 0, 0.5f, 0.2f}}) {
        sailing.Stats().AttachedMonsterCount = monsters;
        sailing.Body().SetVelocity({0, 0, speed});
        sailing.engine.RunFrames(1);
        EXPECT_NEAR(source->pitch, pitch, 0.05f) << speed;
        EXPECT_NEAR(source->volume, volume, 0.02f) << speed;
        EXPECT_EQ(gnawing->volume, monsters > 0 ? 1 : 0);
    }
}
