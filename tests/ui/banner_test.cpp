#include "boat/player.h"
#include "items/item_instance.h"
#include "support/saloon.h"
#include "ui/banner_ui.h"

using namespace murkwell;

TEST(Banners, AnnounceNewSpeciesOneAfterTheOther) {
    Saloon saloon;
    auto& game = Game();
    const auto boat = SceneObject::Make("Boat");
    boat->SetActive(false);
    game.Player = boat->Add<Player>();
    const auto banner = saloon.Put("ui/shell")->FindChild("Banner");
    const auto title = [&] { return banner->Get<BannerUI>()->isShowing ? Saloon::TextOf(banner, "Box/Title") : ""; };
    for (const char* id : {"cod", "cod", "eel", "scrap"}) {
        const auto item = game.ItemManager->CreateItem<SpatialItemInstance>(id);
        if (const auto fish = item.As<FishItemInstance>()) fish->size = 0.5f; // no trophy
        game.ItemManager->SetItemSeen(item);
    }
    EXPECT_EQ(Record().LastUnseenCaughtSpecies(), "eel");
    Time::scale = 0;
    for (const char* expected : {"Cod", "Lantern Eel", ""}) {
        EXPECT_EQ(title(), expected);
        saloon.engine.RunSeconds(4.9);
        EXPECT_EQ(title(), expected);
        saloon.engine.RunSeconds(0.8);
    }
}
