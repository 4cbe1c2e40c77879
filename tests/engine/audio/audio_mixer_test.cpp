/*
 * Checks how decibels become gains, how a group's gain includes its parent's, and how snapshots
 * blend on top. The fixture builds a mixer in which music lies under master; quiet turns music
 * down to -80, while loud sets no volume.
 */
#include "engine/audio/audio_mixer.h"

#include <limits>

#include "engine/objects/time.h"
#include "support/test_game.h"

using namespace engine;

class AudioMixerTest : public testing::Test {
protected:
    AudioMixerTest() {
        master.name = "master";
        master.volumeParameter = "masterVolume";
        music.name = "music";
        music.volumeParameter = "musicVolume";
        music.parent = Asset<AudioGroup>(&master);
        mixer.groups = {Asset<AudioGroup>(&master), Asset<AudioGroup>(&music)};
        quiet.mixer = loud.mixer = Asset<AudioMixer>(&mixer);
        quiet.volumes["music"] = -80;
    }
    AudioGroup master, music;
    AudioMixer mixer;
    AudioSnapshot quiet, loud;
    // Declared last, so it is destroyed first, while the mixer and its snapshots still exist.
    TestEngine game;
};

TEST_F(AudioMixerTest, ParametersAreDecibels) {
    struct Case {
        float decibels, gain;
    };
    // Twenty decibels are a factor of ten: -20 gives 0.1. At -80 there is silence, and a value
    // that is no number is kept as -80.
    for (const auto& [decibels, gain] :
         {Case{0, 1}, Case{-20, 0.1f}, Case{6.0206f, 2}, Case{-80, 0}, Case{-std::numeric_limits<float>::infinity(), 0},
          Case{std::numeric_limits<float>::quiet_NaN(), 0}}) {
        EXPECT_TRUE(mixer.SetParameter("musicVolume", decibels));
        EXPECT_NEAR(music.Gain(), gain, 1e-3) << decibels;
    }
    EXPECT_EQ(mixer.GetParameter("musicVolume"), -80);
    mixer.SetParameter("musicVolume", -20);
    mixer.SetParameter("masterVolume", -20);
    // Music at 0.1 under master at 0.1 gives 0.01.
    EXPECT_NEAR(music.Gain(), 0.01, 1e-4);
    EXPECT_FALSE(mixer.SetParameter("noVolume", 0));
    EXPECT_FALSE(mixer.GetParameter("noVolume"));
}

TEST_F(AudioMixerTest, SnapshotsBlendInRealTimeAndLeaveThePlayersVolumeAlone) {
    mixer.SetParameter("musicVolume", -20);
    Time::scale = 0;
    quiet.TransitionTo(1);
    game.RunSeconds(0.5);
    // Half way from 1 to silence the snapshot gives 0.5, times 0.1 from the parameter. The blend
    // is even in gain, not in decibels.
    EXPECT_NEAR(music.Gain(), 0.05, 0.003);
    EXPECT_EQ(master.Gain(), 1);
    loud.TransitionTo(1);
    game.RunSeconds(0.5);
    // The new blend starts from the 0.5 reached so far, and half way back to 1 is 0.75.
    EXPECT_NEAR(music.Gain(), 0.075, 0.003);
    quiet.TransitionTo(0);
    EXPECT_EQ(music.Gain(), 0);
    EXPECT_EQ(mixer.GetParameter("musicVolume"), -20);
    Time::scale = 1;
}
