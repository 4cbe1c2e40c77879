#include "core/game_manager.h"
#include "engine/objects/time.h"
#include "input/murkwell_input_manager.h"
#include "input/popup_controller_dropout.h"
#include "support/drive.h"
#include "ui/dialog_manager.h"

using namespace murkwell;

TEST(Dropout, FreezesTheGameUntilThereIsAController) {
    Drive game;
    game.BeginGame();
    game("until 20 'Shipwright'.canBeClicked");
    GameManager& manager = *GameManager::Instance;
    const auto waiting = manager.DialogManager->ShowPopupControllerDropoutDialog({.forceGamepad = true});
    game("frames 120");
    EXPECT_EQ(Time::scale, 0);
    EXPECT_EQ(manager.Input->GetActiveActionLayer(), ActionLayer::NONE);
    game("press Escape 0.1");
    game("frames 10");
    EXPECT_FALSE(manager.IsPaused);

    game("press Pad.LeftStick.Up 0.1");
    game("frames 30");
    EXPECT_EQ(Time::scale, 1);
    EXPECT_EQ(manager.Input->GetActiveActionLayer(), ActionLayer::DOCKED);
    game("press Escape 0.1");
    game("until 1 GameManager.IsPaused");
}
