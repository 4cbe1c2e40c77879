/*
 * Brings offerings to those who want them and checks what is taken, what is kept and what is given
 * in return. Pilgrim opens a place for offerings by its talk and counts what lies on the stone
 * from the save's grid, not from the screen. Two of the tests save and come back halfway, as a
 * gift or a trap must outlast that.
 */
#include "game/errand.h"
#include "story/quest_manager.h"

using namespace murkwell;

namespace {

// Lays out what is wanted of him at sea.
class Pilgrim : public Captain {
public:
    Pilgrim() {
        BeginOrGoOn();
        CastOff();
        game("console item.remove repair-boat");
    }
    void Open(const std::string& answer) {
        Press("F");
        Listen();
        Use("'" + answer + "'");
        // The grid slides in; items may be laid in only when it has come to rest, hence the
        // further frames.
        game("until 3 QuestGridPanel.slidePanel.isShowing");
        game("frames 30");
    }
    int Offered(const std::string& id) {
        return Record().GetNumItemInGridById(id, Record().GetGridByKey(GridKey::SHRINE_SHARK).Get());
    }
};

} // namespace

TEST(SingingStones, TeachForWhatTheyWantAndKeepWhatLiesThere) {
    Pilgrim pilgrim;
    pilgrim("console item.add firefly-squid 2");
    pilgrim("console item.add aurora-jellyfish");
    pilgrim.GoTo(-176, 630);
    pilgrim.Open("Lay something on the flat stone");
    pilgrim.LayIn("firefly-squid", 0, 1);
    EXPECT_EQ(pilgrim.Offered("firefly-squid"), 1);
    // Leaves with one squid of the two laid down. It must neither return to the hold nor vanish.
    pilgrim.Press("X");
    pilgrim.Listen();
    EXPECT_EQ(pilgrim.Offered("firefly-squid"), 1);

    pilgrim.SaveAndComeBack();
    EXPECT_EQ(pilgrim.Offered("firefly-squid"), 1);
    pilgrim.GoTo(-176, 630);
    pilgrim.Open("Lay something on the flat stone");
    pilgrim.LayIn("firefly-squid", 1, 1);
    pilgrim.LayIn("aurora-jellyfish", 3, 2);
    // Nothing is pressed to confirm: the second squid and the jellyfish complete the offering by
    // themselves, and the talk follows.
    pilgrim.Listen();
    pilgrim("frames 40");
    EXPECT_EQ(pilgrim.Offered("firefly-squid"), 0);
    EXPECT_EQ(pilgrim.Owned("aurora-jellyfish"), 0);
    EXPECT_THAT(Record().unlockedAbilities, testing::Contains("banish"));

    pilgrim.ChooseAbility("Banish");
    // A longer press than the 0.1 that lights the lamps.
    pilgrim("press Mouse.Right 2");
    pilgrim("frames 100");
    EXPECT_EQ(pilgrim("get BanishAbility.isActive"), "true");
}

TEST(HoodedFigures, GiveTheirBooksToWhoeverLetThemWait) {
    Errand errand;
    errand.CastOff();
    for (const auto& [figure, book] :
         {std::pair("1", "book-barter-1"), {"2", "book-fishing-2"}, {"3", "book-speed-2"}, {"4", "book-equip-2"}}) {
        errand.Hear(std::string("HoodedFigure") + figure + "_Failed");
        EXPECT_TRUE(Record().GetNonSpatialItemInstance(book)) << figure;
    }
}

TEST(Mortar, FiresAtTheBaitOnce) {
    Pilgrim pilgrim;
    pilgrim("console quest.start old_mortar");
    pilgrim("console quest.step old_mortar_ask");
    pilgrim("console item.add sprat 8");
    pilgrim.GoTo(-600, -5);
    pilgrim.Open("Hang fish on the hook");
    // Four in a row, two rows: fish 5 goes to column 1 of row 1.
    for (int fish = 0; fish < 8; ++fish) pilgrim.LayIn("sprat", fish % 4, fish / 4);
    pilgrim.Listen();
    EXPECT_EQ(pilgrim.Owned("sprat"), 0);
    // Asked before the wait below, for the step is completed by the time the talk has ended.
    EXPECT_TRUE(Game().QuestManager->GetIsQuestStepActive("old_mortar_fire"));
    pilgrim("until 13 MurkwellDialogueRunner.IsDialogueRunning = false"); // one watches
    EXPECT_TRUE(Game().QuestManager->GetIsQuestStepCompleted("old_mortar_fire"));
    EXPECT_EQ(Runner().GetActiveTrapState(1), 2);

    // State 1 is baited and 2 is fired. Coming back to a 1 must finish the shot and take the raft
    // away.
    Runner().SetActiveTrapState(1, 1); // as if the game had been left before the shot
    pilgrim.SaveAndComeBack();
    EXPECT_EQ(Runner().GetActiveTrapState(1), 2);
    EXPECT_FALSE(engine::Scenes::FindObject("/Knotwood/Finds/Mortar/Trap/Raft", true)->IsActive());
}
