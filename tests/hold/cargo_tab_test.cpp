/*
 * Clicks the same cargo tab in the harbour and at sea. Docked, it opens the storage as a
 * destination, which has to be left before the boat can cast off; at sea it slides the cargo panel
 * in, and a second click slides it out again.
 */
#include "core/game_manager.h"
#include "docks/base_destination_ui.h"
#include "support/drive.h"
#include "ui/slide_panel.h"
#include "ui/ui_controller.h"

using namespace murkwell;

TEST(CargoTab, OpensTheStorageOfAHarbourAndTheCargoAtSea) {
    Drive game;
    const std::string tab = "/Screen/Cargo Panel/Cargo Tab/Tab";
    game.BeginGame();
    const UIController& screen = *Game().UI;
    game.Click(tab);
    ASSERT_TRUE(screen.currentDestinationUI);
    EXPECT_EQ(screen.currentDestinationUI, screen.storageDestinationUI);
    game.Click("'Back to the harbour'");
    game("until 5 'Cast off'.canBeClicked");
    game("press X 0.5");
    game("until 5 Player.IsDocked = false");
    game.Click(tab);
    game("frames 60"); // it slides in
    EXPECT_FALSE(screen.currentDestinationUI);
    EXPECT_TRUE(screen.inventorySlidePanel->isShowing);
    game.Click(tab);
    game("frames 60");
    EXPECT_FALSE(screen.inventorySlidePanel->isShowing);
}
