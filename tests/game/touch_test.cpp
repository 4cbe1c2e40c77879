/*
 * Plays the game by touch, from the first work to selling fish, turning cargo, hauling nets and
 * mending the boat, and mixes in mouse, keyboard and pad where a change of device matters. A
 * Captain does the larger steps, and raw touch commands with finger numbers serve where the timing
 * of down and up is the point. Those fingers stay down until an up command, so the frames between
 * belong to the gesture.
 */
#include <glm/geometric.hpp>

#include "docks/speaker_button.h"
#include "game/captain.h"
#include "hold/grid_object.h"
#include "items/item_manager.h"

using namespace murkwell;

namespace {

// Gives the object's middle as " x y". The leading space lets it be put straight between "touch 1"
// and " down".
std::string PlaceOf(const engine::Ref<engine::SceneObject>& object) {
    const auto place = driving::MiddleOf(*object);
    return " " + std::to_string(place.x) + " " + std::to_string(place.y);
}

} // namespace

TEST(Touch, IsAllThatACaptainNeeds) {
    Captain captain;
    // Set before the game begins, so that the beginning goes by touch as well.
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
    // Read after the way home and just before the sale, so that what happened at sea doesn't
    // count.
    const Decimal funds = Record().Funds();
    captain.Visit("Fishmonger");
    // The cell is fixed, so the fish must lie over [2, 1] of the hold for this to find it.
    captain.Use("/Screen/Cargo Panel/Tabs/Panels/Cargo/Cargo/Grid/Cells/[2, 1]/Look");
    captain.Use("/Front/Tooltip/Box/Buttons/Sell");
    EXPECT_GT(Record().Funds(), funds);
}

TEST(Touch, PutsDownWhatItTookUpAndTurned) {
    Captain captain;
    captain.usesTouch = true;
    captain.BeginOrGoOn();
    captain("console item.add mackerel");
    // The fish was added just now, so it is the last in the list. Its x and y tell which cell to
    // touch.
    const auto fish = Hold().spatialItems.back();
    captain.Visit("Storage");
    captain.Use(driving::PathTo(*captain.HoldView()->GetCellAtPos(fish->x, fish->y)->object));
    // Presses a button of the tooltip and checks whether something is in hand afterwards. "Do"
    // both takes up and puts down, so its expected outcome alternates.
    const auto press = [&](const std::string& button, bool isHeld) {
        captain.Use("/Front/Tooltip/Box/Buttons/" + button);
        captain("frames 20");
        EXPECT_EQ(bool(Grids().currentlyHeldObject), isHeld);
    };
    press("Do", true);
    press("Do", false);
    press("Do", true);
    const engine::Vector3 place = Grids().currentlyHeldObject->Position();
    // Four turns make a full circle, so the fish must hang within 1 of where it was. The single
    // turn after them is what must change its z once it is put down.
    for (int turn = 0; turn < 4; ++turn) press("Turn", true);
    EXPECT_LT(glm::distance(Grids().currentlyHeldObject->Position(), place), 1);
    const int before = fish->z;
    press("Turn", true);
    press("Do", false);
    EXPECT_NE(fish->z, before);

    press("Do", true);
    // A touch away from the grids comes between taking up and putting down, and the button must
    // still work after it.
    captain("touch 1 600 30 down"); // beside all grids
    captain("frames 5");
    captain("touch 1 600 30 up");
    captain("frames 20");
    press("Do", false);
}

TEST(Touch, TakesTheNetsCatchOnBoard) {
    Captain captain;
    captain.usesTouch = true;
    captain.BeginOrGoOn();
    for (const char* command : {"upgrade.add tier-1-net-1", "item.add net1", "item.addnet sprat"}) {
        captain(std::string("console ") + command);
    }
    captain.CastOff();
    captain.Use("'Cargo'");
    captain("frames 60"); // it slides in
    captain.Use("/Screen/Cargo Panel/Tabs/Top Bar/Tabs/Net");
    const auto net = Grids().FindShowingGrid(GridKey::TRAWL_NET);
    // This refers into the grid's own list, which Move changes, so it isn't used after that.
    const auto& fish = net->linkedGrid->spatialItems.front();
    captain.Use(driving::PathTo(*net->GetCellAtPos(fish->x, fish->y)->object));
    captain.Use("/Front/Tooltip/Box/Buttons/Move");
    EXPECT_EQ(captain.Owned("sprat"), 1);
}

TEST(Touch, GoesOnWithATalkAfterAnAnswerByMouse) {
    Captain captain;
    captain.usesTouch = true;
    captain.BeginOrGoOn();
    captain.Use("SpeakerButton");
    captain.Listen();
    // The answer is given by mouse on purpose. The touch after it must bring the talk's touch
    // arrow back to where it can be clicked.
    captain.game.Click("'Is there any work for me?'");
    captain("frames 30");
    captain("touch 1 600 100 down");
    captain("frames 5");
    captain("touch 1 600 100 up");
    captain("until 5 " + Captain::TouchControl("Talk/Continue/Arrow") + ".canBeClicked");
}

TEST(Touch, VisitsNobodyOnceTheBoatCastsOff) {
    Captain captain;
    captain.usesTouch = true;
    captain.BeginOrGoOn();
    captain("frames 60");
    // Both places are worked out before any finger goes down, since casting off may change what is
    // on the screen.
    const std::string speaker = PlaceOf(Scenes::FindFirst<SpeakerButton>()->object);
    const std::string sail = PlaceOf(Scenes::FindObject(Captain::TouchControl("Moored/Cast Off"), true));
    captain("touch 1" + sail + " down");
    captain("touch 2" + speaker + " down");
    // The first finger stays down until the boat is free, while the second already rests on the
    // speaker. Lifting that one afterwards must start no visit, so the layer is still BASE.
    captain("until 5 Player.IsDocked = false");
    captain("touch 1" + sail + " up");
    captain("touch 2" + speaker + " up");
    captain("frames 60");
    EXPECT_EQ(captain("get MurkwellInputManager.activeActionLayer"), "\"BASE\"");
}

TEST(Touch, BringsHiddenControlsBackBeforeItWorksThem) {
    Captain captain;
    captain.usesTouch = true;
    captain.BeginOrGoOn();
    captain.CastOff();
    const auto anchor = Scenes::FindObject(Captain::TouchControl("Sailing/Interact Look"), true);
    const auto place = driving::MiddleOf(*anchor);
    const std::string finger = "touch 1 " + std::to_string(place.x) + " " + std::to_string(place.y);
    // The order matters. A key press hides the controls, so the first touch, though held for 120
    // frames, just brings them back and the boat stays at sea. The second round finds them shown
    // and the same touch moors it.
    for (const bool isHidden : {true, false}) {
        if (isHidden) {
            captain("press W 0.1");
            captain("until 2 OnScreenControlManager.isShowingOnScreenControls = false");
        }
        captain(finger + " down");
        captain("frames 120");
        EXPECT_EQ(captain("get Player.IsDocked"), isHidden ? "false" : "true");
        captain(finger + " up");
        captain("frames 10");
    }
}

TEST(Touch, ChoosesAnAbilityWhileAnotherFingerHoldsTheHelm) {
    Captain captain;
    captain.usesTouch = true;
    captain.BeginOrGoOn();
    captain("console ability.add haste");
    captain.CastOff();
    // This finger is never lifted, so the ability has to be chosen while it is down.
    captain("touch 7 190 225 down");
    captain("frames 5");
    captain.ChooseAbility("Haste", touch);
    EXPECT_EQ(Record().LastSelectedAbility(), "haste");
}

TEST(Touch, LeavesNoWheelOfAbilitiesToTheKeyboard) {
    Captain captain;
    captain.usesTouch = true;
    captain.BeginOrGoOn();
    captain.CastOff();
    captain.Use("'Abilities'");
    captain("until 2 AbilityRadial.isShowing");
    captain("press W 0.3");
    captain("frames 30");
    // A key takes over from touch, and the wheel that was opened by touch must close with it.
    EXPECT_EQ(captain("get AbilityRadial.isShowing"), "false");
}

TEST(Touch, MendsTheBoatAwayFromHomeToo) {
    Captain captain;
    captain.usesTouch = true;
    captain.BeginOrGoOn();
    captain.CastOff();
    captain("console node.visit Smith_FirstSight");
    // The damage comes first, or the count of zero at the end would prove nothing.
    captain("console damage");
    captain.GoTo(306, 90);
    captain.HoldUntil("F", "30 Player.IsDocked");
    captain("until 9 'Market'.canBeClicked");
    captain.Visit("Market");
    captain.HoldFor("/Screen/Destinations/Market Panel/Slide/Panel/Content/Repairs/Repair All", 90);
    EXPECT_EQ(Record().GetNumberOfDamagedSlots(), 0);
}

TEST(Touch, HasWaysBackAfterButtonsThatTheTitleGotTooLate) {
    Captain captain;
    captain.game.ReachTitle();
    // The presses follow each other without waiting for the menu. The pad begins the game here,
    // and touch takes over only once the harbour is ready.
    for (const std::string button : {"Down", "Up", "South", "Down", "South"}) captain.Press("Pad." + button);
    captain("until 20 GameManager.IsPlaying");
    captain("console node.visit Keeper_Welcome");
    captain.WaitForHarbour();
    captain.usesTouch = true;
    captain.Visit("Storage");
}
