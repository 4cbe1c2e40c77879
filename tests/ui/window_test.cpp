/*
 * Checks how windows, pauses and popups pass the controls and the canvas between them. Toggled
 * windows are kept in a list, and that list decides which action layer returns when one closes. A
 * pause shuts the game's canvas and remembers both its state and the selection, while a popup
 * hides the game's screen and stops time until it is closed. The tests send the same events as the
 * game and then read the layer, the list and the canvas.
 */
#include "core/application_events.h"
#include "engine/canvas/event_system.h"
#include "support/deck.h"
#include "ui/popup_window.h"

using namespace murkwell;
using testing::ElementsAre;

TEST(Windows, GiveTheControlsBackWhenOnlyTheSeaOrTheDockIsLeft) {
    Deck deck;
    int relays = 0;
    Events().OnGameWindowToggled.Add(&deck, [&](bool) { ++relays; });
    using enum UIWindowType;
    const auto kept = ActionLayer::UI_WINDOW;
    // The rows build on each other, since windows stay open from one to the next. Opening the
    // inventory a second time is not relayed, as it shows already. Closing the market leaves the
    // dialogue, so the layer is kept; closing the dialogue leaves only the dock and gives DOCKED;
    // closing the dock leaves nothing and gives BASE.
    const std::tuple<UIWindowType, bool, int, ActionLayer> cases[] = {{INVENTORY, true, 1, kept},
                                                                      {INVENTORY, true, 0, kept},
                                                                      {INVENTORY, false, 1, ActionLayer::BASE},
                                                                      {INVENTORY, false, 0, kept},
                                                                      {NONE, true, 0, kept},
                                                                      {SETTINGS, true, 0, kept},
                                                                      {SETTINGS, false, 0, kept},
                                                                      {DOCK, true, 1, ActionLayer::DOCKED},
                                                                      {DIALOGUE, true, 1, kept},
                                                                      {MARKET, true, 1, kept},
                                                                      {MARKET, false, 1, kept},
                                                                      {DIALOGUE, false, 1, ActionLayer::DOCKED},
                                                                      {DOCK, false, 1, ActionLayer::BASE}};
    for (const auto& [window, isShowing, relayed, layer] : cases) {
        // Set anew for each row, so that an unchanged layer proves that the toggle left it alone.
        Input().SetActiveActionLayer(kept);
        relays = 0;
        ApplicationEvents::Instance->TriggerUIWindowToggled(window, isShowing);
        const std::string what = NameOf(window) + (isShowing ? " opens" : " closes");
        EXPECT_EQ(relays, relayed) << what;
        EXPECT_EQ(deck.Layer(), layer) << what;
        // Settings are not relayed but still count as showing, whereas NONE never does.
        EXPECT_EQ(deck.Screens().IsShowing(window), isShowing && window != NONE) << what;
    }
    // No frame has run since the rows above, so the mark is still set; the next frame takes it
    // off.
    EXPECT_TRUE(deck.Screens().showingWindowTypesChangedThisFrame);
    deck.engine.RunFrames(1);
    EXPECT_FALSE(deck.Screens().showingWindowTypesChangedThisFrame);
}

TEST(GameCanvas, IsClosedWhileTheGamePausesAndOpensAgainWithItsSelection) {
    Deck deck;
    const auto& canvas = deck.Screens().gameCanvasGroup;
    const auto chosen = deck.Make("Chosen");
    // Both states are tried, because a resume that simply opened the canvas would pass with the
    // first alone.
    for (const bool wasOpen : {true, false}) {
        canvas->SetInteractable(wasOpen);
        EventSystem::Select(chosen);
        Events().TriggerPauseChange(true);
        EXPECT_FALSE(canvas->IsInteractable());
        // The selection is emptied during the pause, so the resume has to bring it back and cannot
        // just find it in place.
        EventSystem::Select({});
        Events().TriggerPauseChange(false);
        EXPECT_EQ(canvas->IsInteractable(), wasOpen);
        EXPECT_EQ(EventSystem::Selected(), chosen);
    }
    // The loop leaves the canvas closed. Unlike a pause, the end of forced time opens it without
    // regard to that.
    Events().TriggerTimeForcefullyPassingChanged(true, "sleep", TimePassageMode::SLEEP);
    Events().TriggerTimeForcefullyPassingChanged(false, "", TimePassageMode::NONE);
    EXPECT_TRUE(canvas->IsInteractable()) << "whatever it was before";
}

TEST(PopupWindows, CoverThePausedGameAndBringItsControlsBack) {
    Deck deck;
    auto& game = Game();
    const auto object = RectTransform::Make("Map")->object; // not on the game's canvas, which it hides
    const auto window = object->Add<PopupWindow>();
    window->container = RectTransform::Make("Container", object)->object;
    window->canvasGroup = window->container->Add<CanvasGroup>();
    window->windowType = UIWindowType::MAP;
    // Sets both flags, which account for the hidden screen and the stopped time below.
    window->toggleGameUI = window->pauseGame = true;
    // With the dock open beneath, closing the popup must lead back to DOCKED and not to BASE.
    ApplicationEvents::Instance->TriggerUIWindowToggled(UIWindowType::DOCK, true);
    ASSERT_EQ(deck.Layer(), ActionLayer::DOCKED);

    window->Show();
    EXPECT_EQ(deck.Layer(), ActionLayer::POPUP_WINDOW);
    EXPECT_FALSE(deck.screen->IsActive());
    EXPECT_THAT(deck.Screens().showingWindowTypes, ElementsAre(UIWindowType::DOCK, UIWindowType::MAP));
    EXPECT_EQ(window->canvasGroup->Alpha(), 0);
    // The window starts invisible and has to be fully faded in by now, although the game's time
    // stands still.
    deck.engine.RunSeconds(0.5);
    EXPECT_EQ(Time::scale, 0);
    EXPECT_EQ(window->canvasGroup->Alpha(), 1);

    // Another layer comes between and goes again; the popup must still hear Escape after that.
    game.Input->SetActiveActionLayer(ActionLayer::SYSTEM);
    game.Input->SetActiveActionLayer(ActionLayer::POPUP_WINDOW);
    deck.Tap("Escape");
    EXPECT_FALSE(window->isShowing);
    EXPECT_FALSE(window->container->IsActive());
    EXPECT_TRUE(deck.screen->IsActive());
    EXPECT_EQ(Time::scale, 1);
    EXPECT_EQ(deck.Layer(), ActionLayer::DOCKED);
}
