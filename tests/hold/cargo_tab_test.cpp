#include "core/game_manager.h"
#include "docks/base_destination_ui.h"
#include "support/drive.h"
#include "ui/slide_panel.h"
#include "ui/ui_controller.h"

using namespace murkwell;

TEST(CargoTab, OpensTheStorageOfAHarbourAndTheCargoAtSea) {
    Drive game;
    const auto click = [&](const char* place) {
        game(std::string("pointer ") + place);
        game("frames 5");
        game("press Mouse.Left 0.1");
        game("frames 60");
    };
    game("until 30 /Menu");
    game("until 5 LoadingScreen.HasAnimatedLoadingScreen");
    game("pointer 236 438 click");
    game("until 20 GameManager.IsPlaying");
    game("frames 60");
    const UIController& screen = *GameManager::Instance->UI;
    click("1205 560");
    ASSERT_TRUE(screen.currentDestinationUI);
    EXPECT_EQ(screen.currentDestinationUI, screen.storageDestinationUI);
    game("press Escape 0.1");
    game("frames 90");

    game("press X 0.5"); // casts off
    game("frames 90");
    click("1205 560");
    EXPECT_FALSE(screen.currentDestinationUI);
    EXPECT_TRUE(screen.inventorySlidePanel->isShowing);
    click("760 560"); // the tab has moved along with the cargo
    EXPECT_FALSE(screen.inventorySlidePanel->isShowing);
}
