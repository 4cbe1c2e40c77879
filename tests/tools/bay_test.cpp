/*
 * Plays the bay scene through text commands, as a player would with keys and clicks, and checks
 * the outcome by asking for fields or looking into the scene directly. Each test gets a fresh
 * Drive, which waits for the Hunter before the test starts. Sailing, hunting, talking, sound and
 * drawing each have a test, so a failure hints at the service concerned.
 */
#include "tools/bay.h"

#include "engine/objects/scene.h"
#include "engine/render/drawing.h"
#include "engine/render/land.h"
#include "support/drive.h"

using namespace engine;

namespace {

// A scene made of content alone, in which all services of the engine work together.
struct Bay : testing::Test {
    Bay() { game("until 1 Hunter"); }

    // Throws if the answer does not begin with a number, which fails the test.
    float Number(const std::string& path) { return std::stof(game("get " + path)); }
    static Vector3 PlaceOf(std::string_view object) { return Scenes::FindObject(object)->transform->Position(); }

    // Known before the content is read.
    struct Types {
        // Members are made in the order of their declaration, so this one has to stay above game.
        Types() { bay::AddTypes(); }
    } types;
    Drive game{"bay"};
};

// Counts texels that are clearly greener than blue and at least somewhat greener than red. The
// right and bottom edges are left out.
int GreenTexels(const Texture& picture, int left, int top, int right, int bottom) {
    int count = 0;
    for (int y = top; y < bottom; ++y) {
        for (int x = left; x < right; ++x) {
            const Colour colour = picture.Texel(x, y);
            count += colour.g > colour.b + 0.1f && colour.g > colour.r;
        }
    }
    return count;
}

} // namespace

TEST_F(Bay, TheBoatRidesTheWavesAndObeysTheKeys) {
    const Vector3 start = PlaceOf("Boat");
    EXPECT_NEAR(glm::distance(PlaceOf("Camera"), start), 18, 1); // from the first frame on
    float lowest = 0, highest = 0;
    for (int second = 0; second < 10; ++second) {
        game("frames 60");
        const Vector3 place = PlaceOf("Boat");
        // Each of Floater's four corners carries a quarter of the weight when it is one draught
        // deep, which puts the boat's origin level with the water at rest. Half a metre is left
        // for lagging behind the waves.
        EXPECT_NEAR(place.y, Sea::Height(place), 0.5f);
        lowest = std::min(lowest, place.y);
        highest = std::max(highest, place.y);
    }
    EXPECT_GT(highest - lowest, 0.2f);
    // No key was pressed so far, so the waves may lift the boat but hardly carry it away.
    EXPECT_LT(glm::distance(PlaceOf("Boat"), start), 2);

    game("press W 3");
    game("frames 180");
    EXPECT_GT(PlaceOf("Boat").z, start.z + 8);
    const float heading = Number("/Boat.transform.rotation.y");
    game("press D 1");
    game("frames 60");
    EXPECT_GT(Number("/Boat.transform.rotation.y"), heading + 5);
}

TEST_F(Bay, TheSerpentSwimsAroundTheIslandAndBites) {
    const auto island = Assets::Get<Land>("models/island");
    // Looks once a second until the serpent has come past z = -60. The ground below it must be
    // deeper than -1 each time, so a path across the island fails, and so does one that takes a
    // minute.
    for (int second = 0; PlaceOf("Serpent").z > -60; ++second) {
        ASSERT_LT(second, 60);
        game("frames 60");
        const Vector3 place = PlaceOf("Serpent");
        EXPECT_LT(island->HeightAt({place.x, place.z}), -1) << place.x << " " << place.z;
    }
    EXPECT_EQ(game("get Hunter.bites"), "0");
    game("until 20 Hunter.bites = 1");
    // A bite changes the boat's velocity at once, so a few frames are enough to see it, before the
    // water slows the boat.
    game("frames 5");
    EXPECT_GT(glm::length(Scenes::FindObject("Boat")->Get<RigidBody>()->Velocity()), 2);
}

TEST_F(Bay, TheKeeperTalksAndDoesWhatIsChosen) {
    // Sailing ahead takes the boat into the keeper's trigger, which starts the talk.
    game("press W 8");
    game("until 15 TalkPanel.line.isTyping");
    game("press Return 0.1"); // shows the whole line
    // 12 frames are 0.2 seconds, longer than the key is held, so the next press counts as a new
    // one.
    game("frames 12");
    game("press Return 0.1");
    game("until 1 /Talk/Panel/Options/Option 3.active");
    EXPECT_EQ(game("get /Talk/Panel/Options/Option 2/Label.Text.text"), "\"Could you light the lamp?\"");
    // The panel selects the offered options from last to first, which leaves the first one
    // selected. One step down reaches the second, the lamp.
    game("press DownArrow 0.1");
    game("frames 12");
    EXPECT_EQ(game("get /Jetty/Lamp.active"), "false");
    game("press Return 0.1");
    game("until 1 /Jetty/Lamp.active");

    game("until 1 TalkPanel.line.isTyping");
    // A click during typing would just complete the line, so this waits for the end and one click
    // goes on.
    game("until 5 TalkPanel.line.isTyping = false");
    game.Click("/Talk/Panel");
    game("until 1 /Talk/Panel/Options/Option 3.active");
    // The lamp is lit by now, so the talk no longer offers to light it.
    EXPECT_EQ(game("get /Talk/Panel/Options/Option 2.active"), "false");
    game.Click("/Talk/Panel/Options/Option 3");
    game("until 5 TalkPanel.line.isTyping");
    // This click comes while the line is typed and completes it; the one after the pause ends the
    // talk.
    game.Click("/Talk/Panel");
    game("frames 12");
    game.Click("/Talk/Panel");
    game("until 1 DialogueRunner.IsDialogueRunning = false");
    EXPECT_EQ(game("get /Talk/Panel.active"), "false");
}

TEST_F(Bay, TheBellIsLouderNearItsBuoy) {
    game("frames 60");
    const float loudness = Number("AudioSource.loudness");
    EXPECT_GT(loudness, 0);
    game("press W 4");
    game("frames 240");
    EXPECT_GT(Number("AudioSource.loudness"), loudness + 0.1f);
    // Going astern must take the boat out of earshot, where the loudness is exactly 0 and not just
    // small.
    game("press S");
    game("until 30 AudioSource.loudness = 0");
}

TEST_F(Bay, PicturesShowTheIslandInTheMovingSea) {
    game("frames 90");
    const Texture early = Drawing::Shot();
    int blue = 0; // between the clouds
    for (int x = 0; x < 1280; ++x) blue += early.Texel(x, 20).b > early.Texel(x, 20).r + 0.1f;
    EXPECT_GT(blue, 100) << "the sky";
    const Colour sea = early.Texel(200, 650);
    EXPECT_GT(sea.b, sea.r + 0.1f);
    // At least a quarter of the 500 × 120 texels, 15000, must be green, which leaves room for
    // rocks, trees and sky.
    EXPECT_GT(GreenTexels(early, 100, 180, 600, 300), 500 * 120 / 4) << "the island's meadows";
    game("frames 30");
    const Texture late = Drawing::Shot();
    int changed = 0;
    // Compares one row of water half a second apart. More than a third of its 300 texels must
    // differ, so a still sea fails.
    for (int x = 0; x < 300; ++x) changed += early.Texel(x, 500) != late.Texel(x, 500);
    EXPECT_GT(changed, 100);
}
