/*
 * Drives the on-screen touch controls with a simulated finger and checks what they show and which
 * actions they complete. The fixture builds the controls and announces the game scene; a test then
 * offers actions on a layer, taps the middle of a control and reads sprites, fill, alpha or
 * callbacks. Input, game events and the control manager are shared, so an action has to be
 * registered and its layer active before a tap can reach it. Time moves on only when a test runs
 * frames or seconds, which makes fades and holds repeatable.
 */
#include "engine/canvas/button.h"
#include "engine/canvas/image.h"
#include "engine/canvas/slider.h"
#include "input/on_screen_control_manager.h"
#include "input/touch/action_layer_ui_window.h"
#include "support/saloon.h"

using namespace murkwell;

namespace {

// The touch controls of the game, in the middle of which a finger taps.
class TouchControlsTest : public testing::Test {
protected:
    // Members are built in the order they are declared, so the saloon has to stay above the
    // controls: the template is instantiated once the saloon exists, and both are ready when the
    // constructor body runs.
    Saloon saloon;
    Ref<SceneObject> controls = Instantiate(Assets::Get<ObjectTemplate>("ui/touch/controls"));

    TouchControlsTest() {
        // The controls get two frames of their own before they hear that the game scene has
        // loaded.
        saloon.engine.RunFrames(2);
        Scenes::loaded.Raise(Scenes::Make("game"));
    }

    OnScreenControlManager& Manager() { return *Game().OnScreenControlManager; }
    Ref<SceneObject> Find(const std::string& path) const { return controls->FindChild("Controls/" + path); }
    bool IsShown(const std::string& path) const { return Find(path)->IsActive(); }

    // The area holds two opposite corners, x and y for one, z and w for the other, so their mean
    // is the middle: edges at 100 and 300 give 200. The finger keeps its state until the next
    // call, which lets a test hold a button for seconds.
    void Finger(const Ref<SceneObject>& target, bool isDown) {
        const Vector4 area = RectTransform::Of(target.Get())->AreaOnScreen();
        Devices::SetTouch(1, {(area.x + area.z) / 2, (area.y + area.w) / 2}, isDown);
        saloon.engine.RunFrames(1);
    }
    // Press and release get a frame each, since both within one frame would leave the press
    // unseen. One more frame follows for the reactions.
    void Tap(const Ref<SceneObject>& target) {
        Finger(target, true);
        Finger(target, false);
        saloon.engine.RunFrames(1);
    }

    // The listener is added before its layer becomes active, and three frames pass so that the
    // controls have settled when the caller looks at them.
    template <class Action, class... Arguments>
    Shared<Action> Offer(ActionLayer layer, const std::string& prompt, Arguments&&... arguments) {
        const auto action = MakeShared<Action>(prompt, std::forward<Arguments>(arguments)...);
        action->showInControlArea = action->showInTooltip = true;
        Input().AddActionListener({action}, layer);
        Input().SetActiveActionLayer(layer, true);
        saloon.engine.RunFrames(3);
        return action;
    }
};

} // namespace

TEST_F(TouchControlsTest, GiveWayToOtherDevices) {
    const auto group = controls->FindChild("Controls")->Get<CanvasGroup>();
    // The second round starts with the controls hidden by the key of the first, so its tap also
    // proves that a finger brings them back on another layer.
    for (const auto layer : {ActionLayer::BASE, ActionLayer::UI_WINDOW}) {
        Input().SetActiveActionLayer(layer);
        Tap(Find("Sailing/Helm"));
        EXPECT_TRUE(Manager().IsShowingOnScreenControls());
        EXPECT_EQ(group->Alpha(), 1);
        saloon.Tap("Tab");
        saloon.engine.RunSeconds(0.7);
        EXPECT_FALSE(Manager().IsShowingOnScreenControls());
        EXPECT_FALSE(group->object->IsActive());
    }
}

TEST_F(TouchControlsTest, FadeAtSeaWhileNobodyTouchesThemAndStillWork) {
    const auto group = controls->FindChild("Controls")->Get<CanvasGroup>();
    const auto act = Offer<MurkwellPlayerActionPress>(ActionLayer::BASE, "prompt.fish", Input().Controls->Interact);
    int acted = 0;
    act->OnPressComplete.Add(&saloon, [&] { ++acted; });
    Manager().UpdateInteractPointVisibility(true, InteractPointType::FISH);
    const auto button = Find("Sailing/Interact");
    Finger(button, true);
    // Six seconds are longer than the wait that hides untouched controls, so a resting finger must
    // be what keeps them visible.
    saloon.engine.RunSeconds(6);
    EXPECT_EQ(group->Alpha(), 1) << "the finger rests there";
    Finger(button, false);
    // The wait counts from the lifting of the finger: still opaque after 4.8 seconds, gone after
    // 4.8 + 0.8 = 5.6.
    saloon.engine.RunSeconds(4.8);
    EXPECT_EQ(group->Alpha(), 1);
    saloon.engine.RunSeconds(0.8);
    EXPECT_EQ(group->Alpha(), 0);
    // Forgets what the long press above completed, so that the count of 1 below belongs to the tap
    // on the invisible button alone.
    acted = 0;
    Tap(button);
    EXPECT_EQ(acted, 1);
    EXPECT_EQ(group->Alpha(), 1);

    Input().SetActiveActionLayer(ActionLayer::UI_WINDOW);
    // Far longer than the wait at sea, to show that the controls do not fade on a window layer.
    saloon.engine.RunSeconds(20);
    EXPECT_EQ(group->Alpha(), 1);
}

TEST_F(TouchControlsTest, OfferAWayBackWhereThereIsOne) {
    const std::pair<const char*, bool> cases[] = {
        {"prompt.back", true}, {"prompt.leave", true}, {"prompt.return-to-town", true}, {"prompt.confirm", false}};
    // All four actions use the same control, so the prompt alone decides whether the back button
    // appears. Each action is removed at the end of its round, or it would still be there for the
    // next prompt.
    for (const auto& [prompt, isWayBack] : cases) {
        const auto action =
            Offer<MurkwellPlayerActionPress>(ActionLayer::UI_WINDOW, prompt, Input().Controls->BackSecondary);
        EXPECT_EQ(IsShown("Window/Back"), isWayBack) << prompt;
        int completed = 0;
        action->OnPressComplete.Add(&saloon, [&] { ++completed; });
        if (isWayBack) Tap(Find("Window/Back"));
        EXPECT_EQ(completed, isWayBack) << prompt;
        action->OnPressComplete.Clear();
        Input().RemoveActionListener({action}, ActionLayer::UI_WINDOW);
    }
}

TEST_F(TouchControlsTest, OneControlDoesWhatTheButtonUnderTheFingerSays) {
    // Both buttons press the same pad control and differ in their prompt key and place. They stand
    // 400 apart, so a tap in the middle of one does not touch the other.
    const auto place = [&](const char* prompt, float x) {
        const auto button = RectTransform::Make(prompt, saloon.canvas);
        button->SetAnchoredPosition({x, 0});
        button->object->Add<Image>();
        button->object->Add<TouchButton>()->target = Devices::FindControl("Pad.South");
        button->object->Add<UIElementActionActivator>()->promptKeys = {prompt};
        return button->object;
    };
    const auto first = place("prompt.pickup", -200), second = place("prompt.place", 200);
    std::string heard;
    for (const char* prompt : {"prompt.pickup", "prompt.place", "prompt.repair"}) {
        const auto action =
            Offer<MurkwellPlayerActionPress>(ActionLayer::DOCKED, prompt, Input().Controls->PickUpPlace);
        // An action that asks for accurate touch is completed just by the button that carries its
        // prompt. The repair action does not ask for it and is heard after either button.
        action->requireAccurateTouchInput = std::string(prompt) != "prompt.repair";
        action->OnPressComplete.Add(&saloon, [&heard, prompt] { heard += std::string(prompt) + " "; });
    }
    Tap(first);
    // Reads the record and empties it in one step, so the second tap starts afresh.
    EXPECT_EQ(std::exchange(heard, ""), "prompt.pickup prompt.repair ");
    Tap(second);
    EXPECT_EQ(heard, "prompt.place prompt.repair ");
}

TEST_F(TouchControlsTest, ARingFillsWhileAButtonIsHeldAndDrainsAfterwards) {
    const auto castOff =
        Offer<MurkwellPlayerActionHold>(ActionLayer::DOCKED, "destination.undock", Input().Controls->Undock, 1.0f);
    const auto button = Find("Moored/Cast Off");
    const auto ring = button->FindChild("Progress")->Get<Image>();
    Finger(button, true);
    // Half of the one-second hold has passed, but the ring is expected near 0.65, not 0.5: its
    // fill is not the plain share of time held.
    saloon.engine.RunSeconds(0.5);
    EXPECT_EQ(button->Get<Image>()->GetSprite()->name, "button_down");
    EXPECT_NEAR(ring->FillAmount(), 0.65f, 0.03f);
    Finger(button, false);
    // From about 0.65 to 0.25 in 0.2 seconds: the ring drains gradually and faster than it filled.
    saloon.engine.RunSeconds(0.2);
    EXPECT_EQ(button->Get<Image>()->GetSprite()->name, "button");
    EXPECT_NEAR(ring->FillAmount(), 0.25f, 0.05f);
    // No frame runs before the next check, so the sprite has to change within this call.
    castOff->Disable(false);
    EXPECT_EQ(button->Get<Image>()->GetSprite()->name, "button_off");
}

TEST_F(TouchControlsTest, AButtonThatLeftSwitchedOffComesBackSwitchedOn) {
    const auto button = saloon.Put("ui/touch/sell_all");
    // The first visit leaves the button switched off and hidden. The second offers a new, enabled
    // action, and the button must not keep the old state when it is shown again.
    for (int visit = 0; visit < 2; ++visit) {
        const auto sellAll = Offer<MurkwellPlayerActionHold>(ActionLayer::UI_WINDOW, "prompt.sell-all-fish",
                                                             Input().Controls->SellItem, 0.5f);
        button->SetActive(true);
        EXPECT_TRUE(button->Get<Button>()->IsInteractable());
        sellAll->Disable(true);
        EXPECT_FALSE(button->Get<Button>()->IsInteractable());
        button->SetActive(false);
        Input().RemoveActionListener({sellAll}, ActionLayer::UI_WINDOW);
    }
}

TEST_F(TouchControlsTest, WindowsSayWhetherTheCanvasesAreOpen) {
    const auto window = Find("Window")->Get<ActionLayerUIWindow>();
    const auto layout = Find("Window/Any Window")->Get<OnScreenButtonLayout>();
    Input().SetActiveActionLayer(ActionLayer::UI_WINDOW);
    auto& open = Game().UI->showingWindowTypes;
    // With a window open, the canvases accept touch just as the layout says, while the layout
    // itself is shown in both cases.
    for (const bool isOpen : {false, true}) {
        layout->enableTouchInput = isOpen;
        open = {UIWindowType::MARKET};
        Events().TriggerGameWindowToggled(true);
        EXPECT_EQ(EventSystem::acceptsTouch, isOpen);
        EXPECT_TRUE(layout->object->IsActive());
    }
    // The list is emptied before the event goes out, the same order as when the window was opened
    // above.
    open.clear();
    Events().TriggerGameWindowToggled(false);
    EXPECT_TRUE(EventSystem::acceptsTouch);
    EXPECT_FALSE(layout->object->IsActive());
}

TEST_F(TouchControlsTest, ShowWhatThereIsToDoAtSea) {
    Input().SetActiveActionLayer(ActionLayer::BASE);
    Manager().UpdateInteractPointVisibility(true, InteractPointType::DOCK);
    EXPECT_TRUE(IsShown("Sailing/Interact Look/Icons/Dock"));
    EXPECT_TRUE(IsShown("Sailing/Interact Look/Wheel"));
    Manager().UpdateInteractPointVisibility(true, InteractPointType::FISH);
    EXPECT_FALSE(IsShown("Sailing/Interact Look/Icons/Dock"));
    EXPECT_TRUE(IsShown("Sailing/Interact Look/Icons/Fish"));
    // Pointers to members let both events share one body. Raising true hides the interact button,
    // raising false brings it back, and no frame is needed for either.
    for (const auto toggle : {&GameEvents::OnRadialMenuShowingToggled, &GameEvents::OnSpyglassToggled}) {
        (Events().*toggle).Raise(true);
        EXPECT_FALSE(IsShown("Sailing/Interact"));
        (Events().*toggle).Raise(false);
        EXPECT_TRUE(IsShown("Sailing/Interact"));
    }
    Manager().UpdateInteractPointVisibility(false, InteractPointType::FISH);
    // Unlike the changes above, this one is checked after some time has passed.
    saloon.engine.RunSeconds(0.3);
    EXPECT_FALSE(IsShown("Sailing/Interact Look"));
}

TEST_F(TouchControlsTest, FlashWhenAPictureIsTaken) {
    Input().SetActiveActionLayer(ActionLayer::PHOTO_MODE);
    Manager().SetPhotoModeSliders(0.25f, 0.75f);
    // The zoom slider takes the second of the two values.
    EXPECT_EQ(Find("Photo/Zoom")->Get<Slider>()->Value(), 0.75f);
    Manager().PlayCameraFlash();
    EXPECT_TRUE(IsShown("Photo/Flash"));
    saloon.engine.RunSeconds(0.3);
    EXPECT_FALSE(IsShown("Photo/Flash"));
}
