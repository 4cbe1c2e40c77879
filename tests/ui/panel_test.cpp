/*
 * Checks how panels share the screen. A ScreenSideSwitcher moves the focus between the left and
 * the right half and tells the responders registered for them; Side stands in for such a panel and
 * notes the calls. The slide panels are tested with their movement, their window events and their
 * marks on a half, and the safe area with edges that are covered. Screen::covered is shared by the
 * tests, so whoever sets it has to put it back.
 */
#include "engine/render/screen.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "support/deck.h"
#include "ui/safe_area.h"
#include "ui/screen_side_switcher.h"
#include "ui/slide_panel.h"

using namespace murkwell;
using testing::ElementsAre;

namespace {

// Notes what the switcher asks of it, so a test can count switches and see which half is active.
// With takesHeldItems off it refuses to be switched to while an item is held.
class Side final : public Trackable, public IScreenSideSwitchResponder, public IScreenSideActivationResponder {
public:
    int switches = 0;
    bool isActive = false;
    bool showsIcon = false;
    bool takesHeldItems = true;

    void SwitchToSide() override { ++switches; }
    void ToggleSwitchIcon(bool show) override { showsIcon = show; }
    bool GetCanSwitchToThisIfHoldingItem() override { return takesHeldItems; }
    void OnSideBecomeActive() override { isActive = true; }
    void OnSideBecomeInactive() override { isActive = false; }
};

class ScreenSides : public testing::Test {
protected:
    ScreenSides() {
        switcher->RegisterSwitchResponder(left, ScreenSide::LEFT);
        switcher->RegisterSwitchResponder(right, ScreenSide::RIGHT);
        switcher->RegisterActivationResponder(left, ScreenSide::LEFT);
        switcher->RegisterActivationResponder(right, ScreenSide::RIGHT);
        // Comes after the responders are registered, and the layer and the controller follow it,
        // since the sticks are to work as in an open window.
        ApplicationEvents::Instance->TriggerGameLoaded();
        Input().SetActiveActionLayer(ActionLayer::UI_WINDOW);
        deck.Tap("Pad.North");
    }
    void SelectLeft() { deck.Tap("Pad.LeftStick.Click"); }
    void SelectRight() { deck.Tap("Pad.RightStick.Click"); }

    Deck deck;
    Side left, right;
    // Sits on the game's object, so the deck has to exist before it.
    Ref<ScreenSideSwitcher> switcher = Game().object->Add<ScreenSideSwitcher>();
};

RectTransform& RectangleOf(const Component& component) { return static_cast<RectTransform&>(*component.transform); }

} // namespace

TEST_F(ScreenSides, AControllerSwitchesBetweenThem) {
    EXPECT_FALSE(Record().GetBoolVariable("has-used-side-switchers", false));
    SelectRight();
    // The right half is current after the first click, so the second must not switch again.
    SelectRight();
    EXPECT_EQ(right.switches, 1);
    EXPECT_TRUE(Record().GetBoolVariable("has-used-side-switchers", false));
    switcher->RefreshShowSwitchIcons();
    // The icon belongs to the half one could switch to, which is the one that isn't current.
    EXPECT_TRUE(left.showsIcon);
    EXPECT_FALSE(right.showsIcon);
    deck.Tap("W");
    EXPECT_FALSE(left.showsIcon) << "keyboards don't switch";

    // A half can also become active without a click, and the switcher has to take note of it, as
    // the next click on the left shows.
    switcher->OnSideBecomeActive(ScreenSide::LEFT);
    EXPECT_TRUE(left.isActive && !right.isActive);
    SelectLeft();
    EXPECT_EQ(left.switches, 0) << "it is there already";
}

TEST_F(ScreenSides, TheOneThatRefusesAHeldItemIsCurrentAllTheSame) {
    auto& held = Grids().currentlyHeldObject;
    held = deck.Make("Held")->Add<GridObject>();
    right.takesHeldItems = false;
    // The refusal keeps SwitchToSide of the panel from being called, but the right half becomes
    // current nevertheless. Therefore the click after the item is gone does nothing, and it takes
    // a detour over the left to switch.
    switcher->SwitchToSide(ScreenSide::RIGHT);
    held = nullptr;
    SelectRight();
    EXPECT_EQ(right.switches, 0);
    SelectLeft();
    SelectRight();
    EXPECT_EQ(right.switches, 1);
}

TEST_F(ScreenSides, OnlyTheLastPanelThatCameAnswers) {
    Side other;
    switcher->RegisterSwitchResponder(other, ScreenSide::RIGHT);
    // The newer panel has already replaced this one, so signing off late must not remove the newer
    // one.
    switcher->UnregisterSwitchResponder(right, ScreenSide::RIGHT);
    SelectRight();
    EXPECT_EQ(other.switches, 1);
    EXPECT_EQ(right.switches, 0);
}

TEST(SlidePanels, ComeInPastWhatCoversTheEdge) {
    // Coming from the left, a panel 400 wide has to pass the 80 that are covered there, which
    // makes 480. From the right it stops 30 before the edge, at -30. Outside they rest at 0 and
    // 400.
    for (const auto& [direction, out, in] :
         {std::tuple{ShowDirection::EXTEND_RIGHT, 0, 480}, std::tuple{ShowDirection::EXTEND_LEFT, 400, -30}}) {
        Deck deck;
        Screen::covered = {80, 0, 30, 0};
        const auto panel = deck.Make("Panel")->Add<SlidePanel>();
        panel->showDirection = direction;
        panel->windowType = UIWindowType::INVENTORY;
        panel->dispatchWindowEvents = true;
        RectangleOf(*panel).SetWidth(400);

        panel->Toggle(true, false, false);
        EXPECT_TRUE(deck.Screens().IsShowing(UIWindowType::INVENTORY));
        // A plain call to hide is ignored while the panel is still coming in.
        panel->Toggle(false, false, false);
        deck.engine.RunSeconds(0.6);
        EXPECT_TRUE(panel->isShowing) << "it was still on its way";
        EXPECT_EQ(RectangleOf(*panel).AnchoredPosition().x, in);

        panel->Toggle(false, false, false);
        // The window counts as closed as soon as the panel starts to leave, not when it has
        // arrived outside.
        EXPECT_FALSE(deck.Screens().IsShowing(UIWindowType::INVENTORY));
        deck.engine.RunSeconds(0.1);
        panel->Toggle(true, false, false);
        deck.engine.RunSeconds(0.1);
        EXPECT_TRUE(deck.Screens().IsShowing(UIWindowType::INVENTORY)) << "it was called back on its way out";
        // With the second argument set, a call takes effect in the middle of a movement. Two of
        // them in a row must still end at the right place.
        panel->Toggle(false, true, false);
        panel->Toggle(true, true, false);
        deck.engine.RunSeconds(0.6);
        EXPECT_EQ(RectangleOf(*panel).AnchoredPosition().x, in) << "it was interrupted";
        // Without arguments it turns the present state around, so the showing panel leaves.
        panel->Toggle();
        deck.engine.RunSeconds(0.6);
        EXPECT_EQ(RectangleOf(*panel).AnchoredPosition().x, out);
        // This value outlives the deck, so the next test would start with covered edges.
        Screen::covered = {0, 0, 0, 0};
    }
}

TEST(SlidePanels, AnswerForTheirHalfWhileTheyShow) {
    Deck deck;
    const auto switcher = Game().object->Add<ScreenSideSwitcher>();
    const auto make = [&](const std::string& name) {
        const auto panel = deck.Make(name)->Add<SlidePanel>();
        panel->screenSide = ScreenSide::LEFT;
        panel->sideSwitchIcon = deck.Make(name + "'s mark");
        panel->sideSwitchIcon->SetActive(false);
        return panel;
    };
    // Both panels use the left half, one after the other. The second can answer for it only if the
    // first has let go of it when it was hidden.
    const auto storage = make("Storage"), market = make("Market");
    // The marks are meant for a controller, so one has to be in use.
    deck.Tap("Pad.South");
    for (const auto& panel : {storage, market}) {
        panel->Toggle();
        deck.engine.RunSeconds(0.6);
        switcher->OnSideBecomeActive(ScreenSide::LEFT);
        // The right half is active last, which makes the left one the half to switch to and brings
        // up the panel's mark.
        switcher->OnSideBecomeActive(ScreenSide::RIGHT);
        EXPECT_TRUE(panel->sideSwitchIcon->IsActive());
        panel->Toggle();
        deck.engine.RunSeconds(0.6);
        EXPECT_FALSE(panel->sideSwitchIcon->IsActive());
    }
}

TEST(SafeArea, PanelsStayInsideAndBackgroundsReachTheEdge) {
    Deck deck;
    // The screen is 1280 wide, so 64 on the left move the anchor to 0.05 and 128 on the right move
    // the other to 1 - 0.1 = 0.9.
    Screen::covered = {64, 0, 128, 0};
    const auto panel = deck.Make("Panel")->Add<SafeAreaPanel>();
    const auto filler = deck.Make("Filler")->Add<SafeAreaFiller>();
    EXPECT_EQ(RectangleOf(*panel).AnchorMin(), Vector2(0.05f, 0));
    EXPECT_EQ(RectangleOf(*panel).AnchorMax(), Vector2(0.9f, 1));
    EXPECT_EQ(RectangleOf(*filler).Width(), 228);

    // From here on the filler leaves its width alone, so it keeps 228 although the covered area
    // goes. It still measures the area, which is then 0.
    filler->SuppressSafeArea(true);
    // The padding counts even where nothing is covered: 64 of 1280 make 0.05, which leaves 0.95.
    panel->SetNewSafeAreaPadding({.right = 64});
    Screen::covered = {0, 0, 0, 0};
    // The new edges are noticed in a frame and not at the moment they are set.
    deck.engine.RunFrames(1);
    EXPECT_EQ(RectangleOf(*panel).AnchorMin(), Vector2(0, 0));
    EXPECT_EQ(RectangleOf(*panel).AnchorMax(), Vector2(0.95f, 1));
    EXPECT_EQ(RectangleOf(*filler).Width(), 228) << "its owner sets it";
    EXPECT_EQ(filler->safeAreaSize, 0);
}
