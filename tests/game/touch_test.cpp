#include "game/captain.h"

using namespace murkwell;

TEST(Touch, IsAllThatACaptainNeeds) {
    Captain captain;
    captain.usesTouch = true;
    captain.BeginOrGoOn();
    captain.AskForWork();
    captain.CastOff();
    captain.SailToFish();
    captain.CatchFish();
    captain.Use("/Front/Tooltip/Box/Buttons/Do"); // puts it where it is shown
    captain("until 2 GridManager.currentlyHeldObject = null");
    captain.Use(captain.WayBack());
    captain("frames 90");

    captain("console player.immune 1"); // a bump at the jetty may cost the fish
    captain.SailHome();
    const Decimal funds = captain.Save().Funds();
    captain.Visit("Fishmonger");
    captain.Use("/Screen/Cargo Panel/Tabs/Panels/Cargo/Cargo/Grid/Cells/[2, 1]/Look");
    captain.Use("/Front/Tooltip/Box/Buttons/Sell");
    EXPECT_GT(captain.Save().Funds(), funds);
}

TEST(Touch, GoesOnWithATalkAfterAnAnswerByMouse) {
    Captain captain;
    captain.usesTouch = true;
    captain.BeginOrGoOn();
    captain.Use("SpeakerButton");
    captain.Listen();
    captain.game.Click("'Is there any work for me?'");
    captain("frames 30");
    captain("touch 1 600 100 down");
    captain("frames 5");
    captain("touch 1 600 100 up");
    captain("until 5 " + Captain::TouchControl("Talk/Continue/Arrow") + ".canBeClicked");
}
