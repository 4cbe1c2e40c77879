/*
 * Tests two services of the device. The gallery saves pictures under free names and answers a
 * frame later through a callback. Adaptive performance moves scalers between levels, either when
 * told to or by watching how long frames take, and each scaler notes what it hears in a shared
 * list.
 */
#include "engine/render/texture.h"
#include "engine/services/adaptive_performance.h"
#include "engine/services/gallery.h"
#include "support/test_game.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Pictures : testing::Test {
    // What the gallery says in the next frame.
    std::string Save(const std::string& name) {
        Texture picture;
        picture.SetSize(3, 2);
        std::string answer;
        Gallery::SavePicture(picture, "ALBUM", name, {&owner, [&](bool isSaved, const std::string& path) {
                                                          answer = isSaved ? path : "failed";
                                                      }});
        // The answer must not come from inside the call, or callers would be called back before
        // they are ready.
        EXPECT_EQ(answer, "");
        engine.RunFrames(1);
        return answer;
    }

    TestEngine engine;
    Trackable owner;
    // Initialised from the engine, so it has to be declared after it.
    const std::string folder = (engine.dataFolder / "gallery" / "ALBUM").string();
};

} // namespace

TEST_F(Pictures, AreAllKept) {
    EXPECT_EQ(Save("dawn.png"), folder + "/dawn.png");
    // A name already taken gets a number; the first picture stays as it was.
    EXPECT_EQ(Save("dawn.png"), folder + "/dawn-2.png");
    const std::string bytes = *ReadFile(folder + "/dawn-2.png");
    Texture read;
    EXPECT_TRUE(ReadPicture({bytes.begin(), bytes.end()}, read));
    EXPECT_EQ(read.width, 3);
}

TEST_F(Pictures, TellWhenTheyCouldNotBeSaved) {
    // Troubles and the permission below are shared by the whole program, so each is put back after
    // use.
    fileTroubles = {{"full.png", FileTrouble::DISK_FULL}};
    EXPECT_EQ(Save("full.png"), "failed");
    fileTroubles.clear();
    EXPECT_EQ(engine.TakeErrors().size(), 1u);
    Gallery::permission = GalleryPermission::DENIED;
    EXPECT_EQ(Save("dawn.png"), "failed");
    Gallery::permission = GalleryPermission::GRANTED;
    // The failed write must not leave half a picture behind.
    EXPECT_TRUE(std::filesystem::is_empty(folder));
}

TEST_F(Pictures, LieWhereThePlayerKeepsHis) {
    const std::string home = engine.dataFolder.string();
    setenv("HOME", home.c_str(), 1);
    // This variable, if set, would lead the search for the settings away from the home folder made
    // here.
    unsetenv("XDG_CONFIG_HOME");
    EXPECT_EQ(Gallery::PicturesFolder(), home + "/Pictures");
    std::filesystem::create_directory(home + "/.config");
    // A remark and another folder come first, so the right line has to be found, its quotes
    // removed and $HOME filled in.
    WriteFile(home + "/.config/user-dirs.dirs", "# Folders\nXDG_MUSIC_DIR=\"/m\"\nXDG_PICTURES_DIR=\"$HOME/Bilder\"\n");
    Gallery::folder = Gallery::PicturesFolder();
    EXPECT_EQ(Save("dawn.png"), home + "/Bilder/ALBUM/dawn.png");
    // Later tests would otherwise save into this test's folder.
    Gallery::folder.clear();
}

namespace {

std::vector<std::string> heardOfLevels;

class Shadows final : public AdaptiveScaler {
public:
    Shadows() {
        // With two levels and a lower bound of 0.5 the scale goes from 1 to 0.75 and then to 0.5.
        maxLevel = 2;
        minBound = 0.5f;
    }

private:
    void OnCreated() override { heardOfLevels.push_back("created"); }
    void OnEnabled() override { heardOfLevels.push_back("enabled"); }
    void OnDisabled() override { heardOfLevels.push_back("disabled"); }
    void OnLevelIncrease() override { heardOfLevels.push_back("worse"); }
    void OnLevelDecrease() override { heardOfLevels.push_back("better"); }
    void OnLevel() override {
        // Four characters of "0.750000" are "0.75".
        if (ScaleChanged()) heardOfLevels.push_back(std::to_string(scale).substr(0, 4));
    }
};

} // namespace

TEST(AdaptivePerformance, MovesScalersLevelByLevel) {
    TestEngine engine;
    EXPECT_EQ(AdaptivePerformance::Instance(), nullptr);
    // Registered before Provide, which makes the scalers.
    AdaptivePerformance::AddScaler<Shadows>();
    AdaptivePerformance& device = AdaptivePerformance::Provide();
    AdaptiveScaler& shadows = *device.UnappliedScalers().at(0);
    // Level 7 is held to the highest, 2, and reached in two steps, each with its own call and
    // scale. The way back to 1 is a single step.
    device.SetLevel(shadows, 7);
    device.SetLevel(shadows, 1);
    EXPECT_THAT(device.AppliedScalers(), ElementsAre(&shadows));
    EXPECT_THAT(std::exchange(heardOfLevels, {}),
                ElementsAre("created", "enabled", "worse", "0.75", "worse", "0.50", "better", "0.75"));

    shadows.isEnabled = false;
    engine.RunFrames(2);
    EXPECT_THAT(device.DisabledScalers(), ElementsAre(&shadows));
    shadows.isEnabled = true;
    engine.RunFrames(2);
    device.Stop();
    engine.RunFrames(2);
    device.Start();
    EXPECT_THAT(std::exchange(heardOfLevels, {}), ElementsAre("disabled", "enabled", "disabled", "enabled"));
}

TEST(AdaptivePerformance, OfADesktopGoesByHowLongFramesTake) {
    TestEngine engine;
    AdaptivePerformance::AddScaler<Shadows>();
    // With false the device is provided but not started, so its scaler is found among the disabled
    // ones.
    AdaptivePerformance& device = AdaptivePerformance::Provide(false);
    const AdaptiveScaler& shadows = *device.DisabledScalers().at(0);
    const auto play = [&](int seconds, float frame) {
        // Runs one frame beyond the given time, so rounding in the sum can't leave the last second
        // unfinished.
        for (float passed = 0; passed < static_cast<float>(seconds) + frame; passed += frame)
            device.Watch(frame, 0.02f);
        return shadows.CurrentLevel();
    };
    EXPECT_EQ(play(9, 0.025f), 0) << "it doesn't run";
    device.Start();
    EXPECT_EQ(play(1, 0.025f), 0) << "one slow second is none";
    // Slow frames have to last for a second second before the level rises.
    EXPECT_EQ(play(1, 0.025f), 1);
    EXPECT_EQ(play(2, 0.04f), 2);
    // Getting better takes longer than getting worse: five good seconds change nothing, and the
    // level falls only in the four after them.
    EXPECT_EQ(play(5, 0.02f), 2);
    EXPECT_EQ(play(4, 0.02f), 1);
}
