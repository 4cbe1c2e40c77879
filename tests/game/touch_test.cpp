#include "game/captain.h"

using namespace murkwell;

TEST(Touch, IsAllThatACaptainNeeds) {
    Captain captain;
    captain.usesTouch = true;
    captain.BeginOrGoOn();
    captain.AskForWork();
    captain.CastOff();
    captain.SailTo(26, -76, 9);
    captain("shot /tmp/tch/s1.png");
    captain.CatchFish();
    captain("frames 60");
    captain("shot /tmp/tch/s2.png");
    captain.Use("/Front/Tooltip/Box/Buttons/Do");
    captain("frames 60");
    captain("shot /tmp/tch/s3.png");
    EXPECT_FALSE(captain.Game().GridManager->currentlyHeldObject);
    captain.Use(captain.WayBack());
    captain("frames 90");
    captain("shot /tmp/tch/s4.png");

    captain.SailTo(5, -60, 12);
    captain.HoldFingerOn(captain.TouchControl("Sailing/Interact Look"), "30 Player.IsDocked");
    captain.WaitForHarbour();
    const Decimal funds = captain.Save().Funds();
    captain.Visit("Fishmonger");
    captain("frames 60");
    captain("shot /tmp/tch/s5.png");
    captain.Use("/Screen/Cargo Panel/Tabs/Panels/Cargo/Cargo/Grid/Cells/[2, 1]/Look");
    captain("frames 60");
    captain("shot /tmp/tch/s6.png");
    captain.Use("/Front/Tooltip/Box/Buttons/Sell");
    captain("frames 30");
    captain("shot /tmp/tch/s7.png");
    EXPECT_GT(captain.Save().Funds(), funds);
}
