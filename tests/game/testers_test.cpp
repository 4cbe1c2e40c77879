/*
 * Drives the testers' tools in a running game: a free camera, a touch panel that adds items and
 * runs typed lines, and probes that write to the log or the screen. Commands switch a tool on,
 * frames pass, and the tests compare game state with what it was before. The camera test also
 * checks that leaving the tool restores what it changed.
 */
#include <glm/geometric.hpp>

#include "core/game_manager.h"
#include "core/managers.h"
#include "debug/touch_debug_add_item_to_storage.h"
#include "engine/cameras/camera.h"
#include "engine/input/devices.h"
#include "engine/math/rotations.h"
#include "engine/objects/scene.h"
#include "engine/objects/time.h"
#include "engine/render/material.h"
#include "engine/services/application.h"
#include "items/serializable_grid.h"
#include "saves/save_data.h"
#include "support/drive.h"

using namespace murkwell;
using testing::HasSubstr;

namespace {

const std::string screen = "/Testers' Tools/Testers' Screen/Panel";

// The first reply is dropped so that the returned text covers just the given frames. The probe
// test needs this, as it expects no depth line soon after one was logged.
std::string LogOf(Drive& game, int frames) {
    game("log");
    game("frames " + std::to_string(frames));
    return game("log");
}

} // namespace

TEST(FreeCamera, FliesFromTheViewAndGivesTheGameBack) {
    Drive game;
    game.BeginGame();
    const auto camera = Camera::Main();
    const Vector3 start = camera->Position();
    const Vector3 ahead = camera->transform->Forward();
    game("console debugcam 0.5");
    game("frames 20");
    // The screen still shows after 20 frames and is gone after 40, while the camera has stayed
    // within 0.1 of its start.
    EXPECT_EQ(game("get /Screen.CanvasGroup.alpha"), "1");
    game("frames 20");
    EXPECT_LT(glm::distance(camera->Position(), start), 0.1f);
    EXPECT_EQ(game("get /Screen.CanvasGroup.alpha"), "0");
    game("console debugcam.fog 0.25");
    game("frames 2");
    // The command takes the fog to keep and the shader gets the rest: 1 - 0.25 = 0.75, which a
    // float holds exactly.
    EXPECT_EQ(GlobalShaderValues().GetFloat("_FogRemove"), 0.75f);

    game("press W 2");
    game("frames 130");
    const Vector3 flown = camera->Position() - start;
    EXPECT_GT(glm::dot(flown, ahead), 10);
    // The dot product is the way flown along the first view, and taking that part off leaves the
    // drift. A flight of 12 ahead and 0.5 aside gives 12 and 0.5, which passes both checks.
    EXPECT_LT(glm::length(flown - ahead * glm::dot(flown, ahead)), 1);

    // The pointer gets a known place first, so the turn measured below comes from the move from
    // 300 to 500 alone.
    game("pointer 300 300");
    game("frames 5");
    const Vector3 before = camera->transform->Forward();
    game("pointer 500 300");
    game("frames 60");
    EXPECT_NEAR(SignedAngle(before, camera->transform->Forward(), up), 30, 5);

    game("console debugcam.maxspeed 0");
    const Vector3 rest = camera->Position();
    game("press W 1");
    game("frames 70");
    EXPECT_LT(glm::distance(camera->Position(), rest), 1);

    game("console debugcam");
    // Without a number the command ends the flight, and the way back takes time. Camera, screen,
    // physics step and frame rate must then all be as the game had them.
    game("frames 150");
    EXPECT_LT(glm::distance(camera->Position(), start), 1);
    EXPECT_EQ(game("get /Screen.CanvasGroup.alpha"), "1");
    EXPECT_EQ(Time::fixedDelta, 0.02f);
    EXPECT_EQ(Application::targetFrameRate, 300);
}

TEST(TestersScreen, StoresItemsBuildsAndRunsLinesByTouch) {
    Drive game;
    game.BeginGame(true);
    game("console debug.panel 1");
    game("frames 3");
    game.Tap(screen + "/Rods");
    game.Tap(screen + "/Item");
    game.Tap("'rod3'");
    game.Tap(screen + "/Add");
    EXPECT_EQ(Record().GetGridByKey(GridKey::STORAGE)->spatialItems.back()->id, "rod3");

    game.Tap(screen + "/Buildings");
    game.Tap(screen + "/Add");
    EXPECT_TRUE(Record().GetIsBuildingConstructed(BuildingTierId::BASE));

    game.Tap(screen + "/Command");
    Devices::TypeText("money.add 7");
    game("press M 0.1");
    game("frames 10");
    EXPECT_EQ(game("get MapWindow.isShowing"), "false") << "the letter is for the line";
    // Read after the typing and just before Run, so the difference is the typed line's 7 and
    // nothing earlier.
    const Decimal before = Record().Funds();
    game.Tap(screen + "/Run");
    EXPECT_EQ(Record().Funds(), before + Decimal(7));
    game.Tap(screen + "/Close");
    EXPECT_FALSE(Scenes::FindFirst<TouchDebugAddItemToStorage>());
}

TEST(Probes, TellOfFramesAndDepthWhileTheyAreOn) {
    Drive game;
    game.BeginGame();
    EXPECT_THAT(LogOf(game, 150), Not(HasSubstr("above depth")));
    game("console depth.monitor 1");
    EXPECT_THAT(LogOf(game, 2), HasSubstr("Player is above depth: "));
    game("console depth.monitor 0");
    EXPECT_THAT(LogOf(game, 150), Not(HasSubstr("above depth")));
    game("console fps 1");
    for (int part = 0; part < 3; ++part) game("frames 25");
    // The text ends inside the number, so a minimum of 50 or 58 matches alike.
    EXPECT_THAT(game("get /Figures/Frames.Text.text"), HasSubstr(" fps | min: 5"));
}
