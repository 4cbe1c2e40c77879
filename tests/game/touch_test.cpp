#include "game/captain.h"

using namespace murkwell;

TEST(Touch, IsAllThatACaptainNeeds) {
    Captain captain;
    captain.usesTouch = true;
    captain.BeginOrGoOn();
    captain.AskForWork();
    captain.CastOff();
    captain.SailTo(26, -76, 9);
    captain.CatchFish();
    captain.Use("/Front/Tooltip/Box/Buttons/Do"); // puts it where it is shown
    captain("until 2 GridManager.currentlyHeldObject = null");
    captain.Use(captain.WayBack());
    captain("frames 90");

    captain.SailTo(5, -60, 12);
    captain.HoldFingerOn(captain.TouchControl("Sailing/Interact Look"), "30 Player.IsDocked");
    captain.WaitForHarbour();
    const Decimal funds = captain.Save().Funds();
    captain.Visit("Fishmonger");
    captain.Use("/Screen/Cargo Panel/Tabs/Panels/Cargo/Cargo/Grid/Cells/[2, 1]/Look");
    captain.Use("/Front/Tooltip/Box/Buttons/Sell");
    EXPECT_GT(captain.Save().Funds(), funds);
}
