/*
 * Plays silent clips of known length and measures in simulated frames how long a source goes on,
 * where it stands and how loud it is at a distance. Playback follows real time and the pitch, not
 * Time::scale. The clips are members of the fixture, and sources refer to them through Asset, so a
 * test can swap them freely.
 */
#include "engine/audio/audio_source.h"

#include <cmath>

#include "engine/audio/audio.h"
#include "engine/objects/scene_object.h"
#include "engine/tweens/tween.h"
#include "support/test_game.h"

using namespace engine;

class AudioSourceTest : public testing::Test {
protected:
    // Makes a clip of zeros with 1000 samples a second; only its length matters here.
    static void SetUpClip(AudioClip& clip, double seconds) {
        clip.rate = 1000;
        clip.frames = std::lround(seconds * clip.rate);
        clip.samples.resize(static_cast<std::size_t>(clip.frames));
    }
    AudioSourceTest() {
        SetUpClip(second, 1);
        SetUpClip(long_, 10);
        source = SceneObject::Make("source")->Add<AudioSource>();
        source->clip = Asset<AudioClip>(&second);
    }
    // How long the source goes on playing, in seconds.
    double TimeUntilSilence() {
        int frames = 0;
        // Gives up after 6000 frames, or 100 seconds, so a source that never ends fails the test
        // instead of hanging it.
        for (; source->IsPlaying() && frames < 6000; ++frames) game.RunFrames(1);
        return frames / 60.0;
    }

    AudioClip second, long_;
    TestEngine game;
    Ref<AudioSource> source;
};

TEST_F(AudioSourceTest, ClipsEndOnTimeWhateverTheGamesTimeDoes) {
    // A clip of one second takes 1 / pitch seconds: 0.5 at pitch 2, and 2 at pitch 0.5. The
    // tolerance is a little more than one frame.
    for (const auto& [pitch, seconds] : {std::pair(1.0f, 1.0), std::pair(2.0f, 0.5), std::pair(0.5f, 2.0)}) {
        source->pitch = pitch;
        source->Play();
        EXPECT_NEAR(TimeUntilSilence(), seconds, 0.02) << pitch;
    }
    Time::scale = 0;
    source->pitch = 1;
    source->Play();
    EXPECT_NEAR(TimeUntilSilence(), 1, 0.02);
    Time::scale = 1;
}

TEST_F(AudioSourceTest, LoopsUntilItIsStoppedOrLoopsNoMore) {
    source->isLooping = true;
    source->Play();
    game.RunSeconds(5.25);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_NEAR(source->PlaybackPosition(), 0.25, 0.02);
    // Turning the loop off lets the current round finish: from 0.25 there are 0.75 seconds left.
    source->isLooping = false;
    EXPECT_NEAR(TimeUntilSilence(), 0.75, 0.02);
    source->Play();
    source->Stop();
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(AudioSourceTest, APausedListenerFreezesAllButThoseThatIgnoreIt) {
    const auto music = SceneObject::Make("music")->Add<AudioSource>();
    music->clip = Asset<AudioClip>(&long_);
    music->ignoresListenerPause = true;
    music->Play();
    source->Play();
    game.RunSeconds(0.5);
    Audio::isListenerPaused = true;
    game.RunSeconds(3);
    // A source held by the pause still counts as playing and keeps its place at 0.5, while the
    // music has gone on to 3.5.
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_NEAR(source->PlaybackPosition(), 0.5, 0.01);
    EXPECT_NEAR(music->PlaybackPosition(), 3.5, 0.01);
    Audio::isListenerPaused = false;
    EXPECT_NEAR(TimeUntilSilence(), 0.5, 0.02);
}

TEST_F(AudioSourceTest, StartsWhereItsPositionWasSet) {
    source->SetPlaybackPosition(0.6f);
    source->Play();
    EXPECT_NEAR(source->PlaybackPosition(), 0.6, 1e-3);
    EXPECT_NEAR(TimeUntilSilence(), 0.4, 0.02);
    // The position that was set counts for one Play; the next starts from 0.
    source->Play();
    EXPECT_EQ(source->PlaybackPosition(), 0);

    // A running loop goes on in another source.
    game.RunSeconds(0.3);
    const auto other = SceneObject::Make("other")->Add<AudioSource>();
    other->clip = source->clip;
    other->Play();
    other->SetPlaybackPosition(source->PlaybackPosition());
    game.RunSeconds(0.2);
    EXPECT_EQ(other->PlaybackPosition(), source->PlaybackPosition());
}

TEST_F(AudioSourceTest, SoundsPlayedOnceLeaveTheClipAlone) {
    source->PlayOnce(Asset<AudioClip>(&long_), 0.5f);
    // Sounds played once don't make the source count as playing, so the ten seconds started above
    // don't lengthen the one second measured below.
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    source->PlayOnce(Asset<AudioClip>(&second));
    // An empty clip is passed over without an error.
    source->PlayOnce({});
    EXPECT_EQ(source->clip.Get(), &second);
    EXPECT_NEAR(TimeUntilSilence(), 1, 0.02);
}

TEST_F(AudioSourceTest, SwitchedOffItIsSilentAndSwitchedOnItMayBeginAgain) {
    source->Play();
    game.RunSeconds(0.5);
    source->object->SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
    // Play on an inactive object is ignored and not made up for, so the source is still silent
    // when the object is switched on again.
    source->Play();
    EXPECT_FALSE(source->IsPlaying());
    source->object->SetActive(true);
    EXPECT_FALSE(source->IsPlaying());
    source->playsWhenEnabled = true;
    source->object->SetActive(false);
    source->object->SetActive(true);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(source->PlaybackPosition(), 0);
    source->clip = {};
    source->Play();
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(AudioSourceTest, GetsQuieterWithDistance) {
    struct Case {
        AudioRolloff rolloff;
        float distance, gain;
    };
    source->minDistance = 10;
    source->maxDistance = 50;
    source->customRolloff = Curve::Linear(0, 1, 1, 0.5f);
    // Linear falls from 1 at 10 to 0 at 50, so 30 gives 0.5. Logarithmic is 10 / distance, 0.5 at
    // 20, and stays at 10 / 50 = 0.2 beyond the maximum. The custom curve is read at distance /
    // maximum: 25 / 50 lies half way between 1 and 0.5, which is 0.75.
    for (const auto& [rolloff, distance, gain] :
         {Case{AudioRolloff::LINEAR, 5, 1}, Case{AudioRolloff::LINEAR, 30, 0.5f}, Case{AudioRolloff::LINEAR, 60, 0},
          Case{AudioRolloff::LOGARITHMIC, 5, 1}, Case{AudioRolloff::LOGARITHMIC, 20, 0.5f},
          Case{AudioRolloff::LOGARITHMIC, 1000, 0.2f}, Case{AudioRolloff::CUSTOM, 25, 0.75f}}) {
        source->rolloff = rolloff;
        EXPECT_NEAR(source->GainAt(distance), gain, 1e-3) << static_cast<int>(rolloff) << " at " << distance;
    }
}
