/*
 * Plays a whole trading day as one chain: a catch brings money, the money pays for repairs and an
 * engine, and a save and reload must keep both the funds and the engine. Later steps live on what
 * earlier ones have left, so their order matters.
 */
#include "game/captain.h"
#include "story/quest_manager.h"

using namespace murkwell;

TEST(RoundTrip, LeadsFromTheHarbourToTheFishAndBackWithoutAnyHelp) {
    Captain captain;
    captain.BeginOrGoOn();
    captain.AskForWork();
    captain.CastOff();
    captain.SailToFish();
    captain.CatchFish();
    captain.StowCatch();

    // Without damage made here, the count of zero damaged slots further down could pass with
    // nothing repaired.
    captain("console damage 0 1");
    captain.SailHome();

    const Decimal funds = Record().Funds();
    captain.Visit("Fishmonger");
    captain("press F 1.5"); // sells all fish
    captain("frames 100");
    EXPECT_GT(Record().Funds(), funds);
    EXPECT_GT(Record().RezazurAzerirRepayments(), 0);
    captain.Leave();

    captain.Visit("Shipwright");
    captain("press R 2"); // repairs everything
    captain("frames 130");
    captain.game.Click("/Screen/Destinations/Shipyard Panel/Slide/Tabs/Panels/Shelf/Grid/Cells[0]"); // buys an engine
    captain.PointAt(captain.HoldView(), 2, 6);
    captain("press Mouse.Left 2"); // installs it
    captain("frames 130");
    captain("until 20 TimeController.IsTimePassingForcefully = false");
    captain.Leave();

    EXPECT_EQ(captain.Owned("engine1"), 2);
    EXPECT_EQ(Record().GetNumberOfDamagedSlots(), 0);
    // Read after the last purchase, so it is the sum that the reloaded game must show.
    const Decimal left = Record().Funds();
    captain.Pause();
    captain.game.Click("'Save and quit to menu'");
    captain.game.Click("'Confirm'");
    captain.BeginOrGoOn();
    EXPECT_EQ(Record().Funds(), left);
    EXPECT_EQ(captain.Owned("engine1"), 2);
    EXPECT_TRUE(Game().QuestManager->IsQuestStarted("smokehouse_supper"));
}
