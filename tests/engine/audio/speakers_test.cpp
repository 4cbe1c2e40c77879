/*
 * Plays a sine through an OpenAL loopback device and measures the loudest sample on either side.
 * The fixture opens the device, hands it to Speakers and sets up a camera and a source; Listen
 * then runs the game frame by frame and renders just as much sound after each one, so game time
 * and sound time stay in step. The define must come before alext.h, which otherwise does not
 * declare the loopback functions used here.
 */
#define AL_ALEXT_PROTOTYPES
#include "engine/audio/speakers.h"

#include <AL/alext.h>

#include <cmath>

#include "engine/audio/audio.h"
#include "engine/cameras/camera.h"
#include "engine/objects/frame.h"
#include "engine/objects/scene.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "support/test_game.h"

using namespace engine;

// Listens to what would leave the speakers.
class SpeakersTest : public testing::Test {
protected:
    struct Heard {
        double left = 0, right = 0; // the loudest samples, 1 at most
    };

    SpeakersTest() {
        Open();
        tone.rate = rate;
        tone.frames = 3 * rate;
        for (int frame = 0; frame < tone.frames; ++frame) {
            tone.samples.push_back(static_cast<std::int16_t>(16000 * std::sin(frame * 0.05)));
        }
        // The camera stays at the origin, so the places given to the source are also its distances
        // from the ear.
        const auto camera = SceneObject::Make("camera");
        camera->tag = "MainCamera";
        camera->Add<Camera>();
        source = SceneObject::Make("source")->Add<AudioSource>();
        source->clip = Asset<AudioClip>(&tone);
    }
    void Open() {
        // Pairs of a key and a value, closed by a zero. Listen relies on this format: stereo
        // floats at the same rate, with no HRTF filter to colour the two sides.
        const ALCint attributes[] = {ALC_FREQUENCY,
                                     rate,
                                     ALC_FORMAT_CHANNELS_SOFT,
                                     ALC_STEREO_SOFT,
                                     ALC_FORMAT_TYPE_SOFT,
                                     ALC_FLOAT_SOFT,
                                     ALC_HRTF_SOFT,
                                     ALC_FALSE,
                                     0};
        device = alcLoopbackOpenDeviceSOFT(nullptr);
        Speakers::Use(device, attributes);
    }
    // The loudest in the last of so many frames.
    Heard Listen(int frames) {
        Heard heard;
        // One game frame is 24000 / 60 = 400 sound frames, or 800 floats. Every round overwrites
        // them, so the last one counts. The sine repeats after about 126 frames, so its peak falls
        // into any such window.
        std::vector<float> samples(2 * rate / 60);
        for (int frame = 0; frame < frames; ++frame) {
            game.RunFrames(1);
            alcRenderSamplesSOFT(device, samples.data(), rate / 60);
        }
        for (std::size_t index = 0; index < samples.size(); index += 2) {
            heard.left = std::max<double>(heard.left, samples[index]);
            heard.right = std::max<double>(heard.right, samples[index + 1]);
        }
        return heard;
    }

    static constexpr int rate = 24000;
    // The source points at this clip without owning it. Declared before the engine, it is
    // destroyed after it.
    AudioClip tone;
    TestEngine game;
    ALCdevice* device = nullptr;
    Ref<AudioSource> source;
};

TEST_F(SpeakersTest, SoundsComeFromWhereTheirSourceIs) {
    source->spatialBlend = 1;
    source->minDistance = 20;
    source->Play();
    source->transform->SetPosition({10, 0, 0});
    const Heard atRight = Listen(10);
    EXPECT_GT(atRight.right, 0.3);
    EXPECT_LT(atRight.left, atRight.right * 0.3);
    // At 40 the source is twice its minDistance of 20 away, which halves the gain; at 10 it was
    // still within it and at full strength.
    source->transform->SetPosition({-40, 0, 0});
    const Heard farLeft = Listen(10);
    EXPECT_NEAR(farLeft.left, atRight.right / 2, 0.05);
    EXPECT_LT(farLeft.right, farLeft.left * 0.3);
    source->spatialBlend = 0;
    const Heard everywhere = Listen(10);
    EXPECT_NEAR(everywhere.left, everywhere.right, 0.01);
}

TEST_F(SpeakersTest, TwoChannelsKeepTheirPowerInOnePlace) {
    source->spatialBlend = 1;
    source->Play();
    const double one = Listen(10).left;
    tone.channels = 2;
    // The same 72000 samples now count as pairs, so half as many frames hold them. Neighbouring
    // samples are almost equal: two like channels, each at 1 / sqrt(2), add up to sqrt(2).
    tone.frames /= 2;
    source->Play();
    EXPECT_NEAR(Listen(20).left, one * std::sqrt(2), 0.02);
}

TEST_F(SpeakersTest, VolumePausesAndTheEndAreHeard) {
    source->Play();
    const double full = Listen(10).left;
    EXPECT_GT(full, 0.2);
    source->volume = 0.25f;
    EXPECT_NEAR(Listen(10).left, full / 4, 0.02);
    Audio::isListenerPaused = true;
    EXPECT_NEAR(Listen(10).left, 0, 1e-3);
    Audio::isListenerPaused = false;
    EXPECT_NEAR(Listen(10).left, full / 4, 0.02);
    // The rest of the three seconds is heard to its end, and no more.
    EXPECT_NEAR(Listen(145).left, full / 4, 0.02);
    EXPECT_NEAR(Listen(30).left, 0, 1e-3);
}

TEST_F(SpeakersTest, SoundsThatBeginEarlyInAFrameLackNothing) {
    tone.samples.assign(tone.frames, 0);
    std::fill_n(tone.samples.begin(), rate / 120, 16000);
    // Static, so that the lambda below can read it without a capture.
    static const auto begin = Time::frame + 20;
    Frame::Add(FramePhase::FIRST_FRAMES, [] {
        if (Time::frame == begin) Scenes::FindFirst<AudioSource>()->Play();
    });
    double loudest = 0;
    // The burst is 200 sound frames long, half a game frame. A start that skipped that much would
    // leave silence.
    for (int frame = 0; frame < 40; ++frame) loudest = std::max(loudest, Listen(1).left);
    EXPECT_GT(loudest, 0.2);
}

TEST_F(SpeakersTest, LongLoopsGoOnWithoutAGap) {
    source->isLooping = true;
    source->Play();
    const double full = Listen(10).left;
    // Eight seconds of a three second tone cross the seam twice, and no single game frame may drop
    // in loudness there.
    for (int frame = 0; frame < 60 * 8; ++frame) ASSERT_GT(Listen(1).left, full * 0.8) << frame;
    source->Stop();
    EXPECT_GT(Listen(1).left, full * 0.3) << "a sudden end would click";
    EXPECT_NEAR(Listen(15).left, 0, 1e-3);
}

TEST_F(SpeakersTest, SoundsGoOnWithAnotherDevice) {
    source->Play();
    const double full = Listen(10).left;
    source->PlayOnce(source->clip);
    Audio::LeaveSpeakers();
    game.RunFrames(60);
    Open();
    EXPECT_GT(Listen(10).left, full * 0.8);
    // By now 10 + 60 + 10 + 130 = 210 frames have passed, more than the tone's 180. Had the sounds
    // stood still during the 60 without a device, they would be at 150 and still audible.
    EXPECT_NEAR(Listen(130).left, 0, 1e-3) << "they end when they should";
}
