#include "abilities/player_ability_manager.h"
#include "game/captain.h"

using namespace murkwell;

namespace {

// Calls at the stones that hold the dark off.
class Pilgrim : public Captain {
public:
    Pilgrim() {
        BeginOrGoOn();
        game("console item.remove repair-boat");
    }
    void GoToStones() {
        CastOff();
        Game().Player->transform->SetPosition({-176, 0, 630});
        game("frames 60");
    }
    void SaveAndComeBack() {
        Game().Player->transform->SetPosition({11, 0, -75});
        game("frames 60");
        SailTo(11, -62, 4);
        game("press F");
        game("until 30 Player.IsDocked");
        game("release F");
        CastOff(); // which saves the game
        game.Restart();
        BeginOrGoOn();
    }
    void OpenOffering() {
        Press("F");
        Listen();
        Use("'Lay something on the flat stone'");
        game("until 3 QuestGridPanel.slidePanel.isShowing");
        game("frames 30");
    }
    void Offer(const std::string& id, int x, int y) {
        const auto& items = Save().Inventory().spatialItems;
        const auto item = std::ranges::find(items, id, [](const auto& one) { return one->id; });
        ASSERT_NE(item, items.end());
        ClickOn(Hold(), (*item)->x, (*item)->y);
        ClickOn(engine::Scenes::FindObject("/Screen/Quest Grid Panel/Slide/Content/Grid")->Get<GridUI>(), x, y);
        game("frames 10");
    }
    int Offered(const std::string& id) {
        return Save().GetNumItemInGridById(id, Save().GetGridByKey(GridKey::SHRINE_SHARK).Get());
    }
};

} // namespace

TEST(SingingStones, TeachForWhatTheyWantAndKeepWhatLiesThere) {
    Pilgrim pilgrim;
    pilgrim("console item.add firefly-squid 2");
    pilgrim("console item.add aurora-jellyfish");
    pilgrim.GoToStones();
    pilgrim.OpenOffering();
    pilgrim.Offer("firefly-squid", 0, 1);
    EXPECT_EQ(pilgrim.Offered("firefly-squid"), 1);
    pilgrim.Press("X");
    pilgrim.Listen();
    EXPECT_EQ(pilgrim.Offered("firefly-squid"), 1);

    pilgrim.SaveAndComeBack();
    EXPECT_EQ(pilgrim.Offered("firefly-squid"), 1);
    pilgrim.GoToStones();
    pilgrim.OpenOffering();
    pilgrim.Offer("firefly-squid", 1, 1);
    pilgrim.Offer("aurora-jellyfish", 3, 2);
    pilgrim.Listen();
    pilgrim("frames 40");
    EXPECT_EQ(pilgrim.Offered("firefly-squid"), 0);
    EXPECT_EQ(pilgrim.Owned("aurora-jellyfish"), 0);
    EXPECT_THAT(pilgrim.Save().unlockedAbilities, testing::Contains("banish"));
}
