#include "game/captain.h"
#include "story/quest_manager.h"

using namespace murkwell;

TEST(RoundTrip, LeadsFromTheHarbourToTheFishAndBackWithoutAnyHelp) {
    Captain captain;
    captain.BeginOrGoOn();
    captain.AskForWork();
    captain("press X 0.5"); // casts off
    captain("frames 60");
    captain.SailTo(26, -76, 9);
    captain.CatchFish();
    captain("press Mouse.Right 0.1"); // turns the catch
    captain.Click(968, 338);
    captain("press X 0.1");
    captain("frames 90");

    captain.SailTo(5, -60, 5); // too near: the jetty leaves its mark
    captain("press F");
    captain("until 30 Player.IsDocked");
    captain("release F");
    captain.WaitForHarbour();

    const Decimal funds = captain.Save().Funds();
    captain.Click(434, 396); // the fishmonger
    captain("frames 60");
    captain("press F 1.5"); // sells all fish
    captain("frames 60");
    EXPECT_GT(captain.Save().Funds(), funds);
    captain.Leave();

    captain.Click(750, 398); // the shipwright
    captain("frames 60");
    captain("press R 2"); // repairs everything
    captain("frames 60");
    captain.Click(130, 412); // buys an engine
    captain("pointer 1020 154");
    captain("frames 20");
    captain("press Mouse.Left 2"); // installs it
    captain("frames 130");
    captain("until 20 TimeController.IsTimePassingForcefully = false");
    captain.Leave();

    EXPECT_EQ(captain.Owned("engine1"), 2);
    EXPECT_EQ(captain.Save().GetNumberOfDamagedSlots(), 0);
    const Decimal left = captain.Save().Funds();
    captain("press Escape 0.1");
    captain("frames 60");
    captain.Click(648, 86);  // saves and quits
    captain.Click(772, 314); // yes
    captain("until 20 /Menu");

    captain.game.Restart();
    captain.BeginOrGoOn();
    EXPECT_EQ(captain.Save().Funds(), left);
    EXPECT_EQ(captain.Owned("engine1"), 2);
    EXPECT_TRUE(captain.Game().QuestManager->IsQuestAvailable("smokehouse_supper"));
}
