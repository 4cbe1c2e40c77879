/*
 * Loads a packed scene and checks that its radio plays at once, obeys the mixer and its snapshot,
 * and falls silent when its clip is over.
 */
#include "engine/audio/audio_source.h"
#include "engine/objects/scene_object.h"
#include "support/test_game.h"

using namespace engine;

TEST(AudioContent, FilesBecomeClipsThatScenesPlayInGroups) {
    TestEngine game("sounds");
    Scenes::Load("scenes/room");
    game.RunFrames(2);
    const auto radio = Scenes::FindObject("Radio")->Get<AudioSource>();
    EXPECT_TRUE(radio->IsPlaying());
    EXPECT_NEAR(radio->GainAt(15.5f), 0.5, 1e-3);
    Assets::Get<AudioMixer>("mixer")->SetParameter("masterVolume", -20);
    Assets::Get<AudioSnapshot>("quiet")->TransitionTo(0);
    // As a factor of amplitude, 0.01 is -40 dB.
    EXPECT_NEAR(radio->group->Gain(), 0.01, 1e-4);
    game.RunSeconds(0.6);
    EXPECT_FALSE(radio->IsPlaying());
}
