#include "engine/canvas/image.h"
#include "state/item_instance.h"
#include "ui/saloon.h"

using namespace murkwell;

TEST(Status, ShowsMoneyAndDamage) {
    Saloon saloon;
    auto& game = saloon.Game();
    game.PlayerStats->DamageThreshold = 3;
    const auto status = saloon.Put("ui/status");
    game.SaveData()->SetFunds(10);
    game.AddFunds(*Decimal::Parse("1224.5"));
    EXPECT_EQ(Saloon::TextOf(status, "Funds/Amount"), "$1,234.50");

    const auto notches = [&] {
        std::string names;
        for (const auto& notch : status->FindChild("Hull")->GetAllInChildren<Image>()) {
            names += notch->GetSprite()->name + " ";
        }
        return names;
    };
    EXPECT_EQ(notches(), "notch_empty notch_empty notch_empty ");
    const auto damage = game.ItemManager->CreateItem<SpatialItemInstance>("dmg");
    game.SaveData()->Inventory().AddObjectToGridData(damage, {1, 1, 0}, true);
    GameEvents::Instance->TriggerOnPlayerDamageChanged();
    EXPECT_EQ(notches(), "notch_filled notch_empty notch_empty ");
}
