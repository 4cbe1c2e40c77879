/*
 * Pulls out the controller in a running game and checks that a popup stops time and input until
 * the player goes on with some device. Drive takes its commands as text, and the frames between
 * them leave popup, layers and dialogs time to change. The popup concerns a controller that is in
 * use, which is why pad input comes before each unplugging that should open it.
 */
#include "core/game_manager.h"
#include "engine/objects/time.h"
#include "input/murkwell_input_manager.h"
#include "input/popup_controller_dropout.h"
#include "support/drive.h"
#include "ui/dialog_manager.h"

using namespace murkwell;

TEST(Dropout, FreezesTheGameUntilThereIsAControllerOrAnotherDeviceIsUsed) {
    Drive game;
    game.BeginGame();
    game("until 20 'Shipwright'.canBeClicked");
    const GameManager& manager = Game();
    // The ways on are the pad again, a key and a click. Escape must close the popup without
    // pausing the game, so IsPaused is checked too.
    for (const char* wayOn : {"press Pad.LeftStick.Up 0.1", "press Escape 0.1", "pointer 900 90 click"}) {
        game("press Pad.LeftStick.Up 0.1");
        game("frames 10");
        AttachedDevices::Detach(AttachedDevices::First(DeviceClass::CONTROLLER));
        game("frames 30");
        // Moving the pointer alone is no answer; time still has to stand after it.
        game("pointer 700 600");
        game("frames 90");
        EXPECT_EQ(Time::scale, 0) << wayOn;
        EXPECT_EQ(manager.Input->GetActiveActionLayer(), ActionLayer::NONE);

        game(wayOn);
        game("frames 30");
        EXPECT_EQ(Time::scale, 1) << wayOn;
        EXPECT_EQ(manager.Input->GetActiveActionLayer(), ActionLayer::DOCKED);
        EXPECT_FALSE(manager.IsPaused) << wayOn;
    }
    game("press Pad.LeftStick.Up 0.1");
    game("frames 10");
    game("press W 0.1");
    game("frames 10");
    AttachedDevices::Detach(AttachedDevices::First(DeviceClass::CONTROLLER));
    game("frames 90");
    EXPECT_FALSE(PopupControllerDropout::Open) << "the player uses the keyboard";
}

TEST(Dropout, AndAQuestionAreAnsweredInTurn) {
    Drive game;
    game.BeginGame();
    game("until 20 'Cast off'.canBeClicked");
    game("press X 2");
    game("until 5 Player.IsDocked = false");
    const auto unplug = [&] {
        AttachedDevices::Detach(AttachedDevices::First(DeviceClass::CONTROLLER));
        game("frames 60");
    };
    const auto expectToSail = [&] {
        game("frames 30");
        EXPECT_EQ(Input().GetActiveActionLayer(), ActionLayer::BASE);
        EXPECT_EQ(Time::scale, 1);
    };
    game("press Pad.LeftStick.Up 0.1");
    game("frames 10");
    unplug();
    game("close");
    game("hover 'Cancel'");
    game("press Mouse.Left 0.2");
    expectToSail();

    game("press Pad.LeftStick.Up 0.1");
    game("frames 10");
    game("close");
    unplug();
    // Question and popup are both open, and each Escape answers one of them.
    for (int answer = 0; answer < 2; ++answer) {
        game("press Escape 0.1");
        game("frames 30");
    }
    expectToSail();

    // The close request comes 1 to 11 frames after the key that dismisses the popup, so the
    // question is raised at different points of its closing.
    for (int frames = 1; frames < 12; ++frames) {
        SCOPED_TRACE(frames);
        game("press Pad.LeftStick.Up 0.1");
        game("frames 10");
        unplug();
        game("press W 0.02");
        game("frames " + std::to_string(frames));
        game("close");
        game("frames 30");
        game("press Escape 0.1");
        expectToSail();
    }
}

TEST(Dropout, LeavesTheWayToTheSettingsToAGameThatIsJustFadingIn) {
    Drive game;
    game.ReachTitle();
    for (const char* button : {"Down", "Up", "South"}) {
        game("press Pad." + std::string(button) + " 0.1");
        game("frames 12");
    }
    game("until 20 GameSceneInitializer.IsDone");
    game("frames 50");
    // The pad goes while the new game is still fading in. Pausing has to be possible once play
    // begins, or the settings would be out of reach.
    AttachedDevices::Detach(AttachedDevices::First(DeviceClass::CONTROLLER));
    game("frames 200");
    game("press W 0.1");
    game("until 20 GameManager.IsPlaying");
    game("frames 30");
    EXPECT_TRUE(Game().CanPause);
}
