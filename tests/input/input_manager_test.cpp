/*
 * Checks how the input manager passes presses to layers of actions, tells which device is in use,
 * publishes prompts and looks after the cursor. A press goes to the active layer first, then to
 * PERSISTENT and SYSTEM, except that NONE leaves PERSISTENT out. An action may change the layer in
 * the middle of that pass. AllLayers makes the order visible: it puts one action for the same key
 * on each layer and joins the names of those that complete.
 */
#include "engine/input/cursor.h"
#include "input/helm.h"

using namespace murkwell;

namespace {

// An action on each layer, for the same key. They write down their layers.
class AllLayers {
public:
    explicit AllLayers(Helm& helm) {
        for (int place = 0; place < static_cast<int>(ActionLayer::COUNT); ++place) {
            const auto layer = static_cast<ActionLayer>(place);
            const auto action = MakeShared<MurkwellPlayerActionPress>("prompt", helm.Controls().Interact);
            action->OnPressComplete.Add(&helm, [this, layer] {
                // Written before react runs, so a reaction that stops the input still leaves its
                // own layer in the text.
                heard += NameOf(layer) + " ";
                if (react) react();
            });
            helm.input->AddActionListener({action}, layer);
        }
    }
    std::string Take() { return std::exchange(heard, {}); }
    std::function<void()> react;

private:
    std::string heard;
};

} // namespace

TEST(InputManager, UpdatesTheActiveLayerThenThoseThatAreAlwaysLive) {
    Helm helm;
    AllLayers layers(helm);
    // SYSTEM and PERSISTENT are named once even when they lead: a layer that is both active and
    // always live is not updated twice.
    const std::pair<ActionLayer, const char*> cases[] = {{ActionLayer::NONE, "NONE SYSTEM "},
                                                         {ActionLayer::SYSTEM, "SYSTEM "},
                                                         {ActionLayer::PERSISTENT, "PERSISTENT SYSTEM "},
                                                         {ActionLayer::DIALOGUE, "DIALOGUE PERSISTENT SYSTEM "}};
    for (const auto& [layer, updated] : cases) {
        helm.input->SetActiveActionLayer(layer);
        helm.engine.RunFrames(1);
        helm.Tap("F");
        EXPECT_EQ(layers.Take(), updated);
    }
}

TEST(InputManager, AnActionMayChangeTheLayer) {
    Helm helm;
    AllLayers layers(helm);
    helm.engine.RunFrames(1);
    // This runs for each of the three layers that hear the key. Changing the active layer does not
    // cut the pass short, but DisableGameInput does, so the second tap ends after DOCKED.
    layers.react = [&] { helm.input->SetActiveActionLayer(ActionLayer::DOCKED); };
    helm.Tap("F");
    EXPECT_EQ(layers.Take(), "BASE PERSISTENT SYSTEM ");
    layers.react = [&] { helm.input->DisableGameInput(); };
    helm.Tap("F");
    EXPECT_EQ(layers.Take(), "DOCKED ");
}

TEST(InputManager, APressIsHeardOnceByTheLayerThatLeads) {
    for (const auto layer : {ActionLayer::SYSTEM, ActionLayer::PERSISTENT}) {
        Helm helm;
        AllLayers layers(helm);
        helm.input->SetActiveActionLayer(layer);
        helm.engine.RunFrames(1);
        layers.react = [&] { helm.input->SetActiveActionLayer(ActionLayer::BASE); };
        helm.Tap("F");
        // BASE becomes active during the pass, yet must not hear the press that made it so.
        EXPECT_EQ(layers.Take(), layer == ActionLayer::SYSTEM ? "SYSTEM " : "PERSISTENT SYSTEM ");
    }
}

TEST(InputManager, PausesAndPassingTimeShareTheLayerToComeBackTo) {
    Helm helm;
    auto& events = Events();
    const auto layer = [&] { return helm.input->GetActiveActionLayer(); };
    events.TriggerPauseChange(true);
    events.TriggerTimeForcefullyPassingChanged(true, "sleep", TimePassageMode::SLEEP);
    EXPECT_EQ(layer(), ActionLayer::SYSTEM);
    // Both ask for SYSTEM, but the layer to return to is still BASE, not the SYSTEM that was
    // active when the second one began. The end of the pause brings it back though time is still
    // passing.
    events.TriggerPauseChange(false);
    EXPECT_EQ(layer(), ActionLayer::BASE);
    events.TriggerTimeForcefullyPassingChanged(false, "", TimePassageMode::NONE);
    EXPECT_EQ(layer(), ActionLayer::BASE);
    Game().EndGame();
    events.TriggerPauseChange(true);
    EXPECT_EQ(layer(), ActionLayer::BASE);
}

TEST(InputManager, PublishesPromptsOnlyWhenTheyChange) {
    Helm helm;
    helm.engine.RunFrames(1);
    int published = 0;
    helm.input->OnPlayerActionSetChanged.Add(&helm, [&](const auto& /*set*/) { ++published; });
    const auto publishes = [&](auto change) {
        published = 0;
        change();
        helm.engine.RunFrames(2);
        // True for exactly one publication; the second frame is there to catch a repeat.
        return published == 1;
    };
    const auto shown = MakeShared<MurkwellPlayerActionPress>("prompt", helm.Controls().Interact);
    const auto silent = MakeShared<MurkwellPlayerActionPress>("prompt", helm.Controls().Interact);
    shown->showInTooltip = true;
    EXPECT_TRUE(publishes([&] { helm.input->AddActionListener({nullptr, shown}, ActionLayer::BASE); }));
    EXPECT_FALSE(publishes([&] { helm.input->AddActionListener({shown}, ActionLayer::BASE); }));
    EXPECT_FALSE(publishes([&] { helm.input->AddActionListener({silent}, ActionLayer::BASE); }));
    EXPECT_FALSE(publishes([&] { helm.input->AddActionListener({shown}, ActionLayer::DOCKED); }));
    // The last argument forces a publication for an action that is there already. The set still
    // counts two, so nothing is added a second time.
    EXPECT_TRUE(publishes([&] { helm.input->AddActionListener({silent}, ActionLayer::BASE, true); }));
    EXPECT_EQ(helm.input->GetActiveActionSet()->PlayerActions().size(), 2u);
    EXPECT_TRUE(publishes([&] { helm.input->RemoveActionListener({shown}, ActionLayer::BASE); }));
    EXPECT_FALSE(publishes([&] { helm.input->RemoveActionListener({shown}, ActionLayer::BASE); }));
}

TEST(InputManager, ForgetsAllActionsWithEveryScene) {
    Helm helm;
    helm.Offer<MurkwellPlayerActionPress>(helm.Controls().Interact);
    // Unloading a scene empties the layer of its actions but leaves it the active one.
    Scenes::Unload(Scenes::Make("harbour"));
    helm.engine.RunFrames(2);
    EXPECT_TRUE(helm.input->GetActiveActionSet()->PlayerActions().empty());
    EXPECT_EQ(helm.input->GetActiveActionLayer(), ActionLayer::BASE);
}

TEST(InputManager, KnowsTheDeviceInUse) {
    Helm helm;
    std::string heard;
    helm.input->OnInputChanged.Add(&helm, [&] {
        heard += NameOf(helm.input->CurrentBindingSource()) + "/" + NameOf(helm.input->CurrentDeviceStyle());
    });
    const auto take = [&] { return std::exchange(heard, {}); };
    EXPECT_TRUE(helm.input->IsUsingTouchInput());

    Devices::MovePointer({300, 200});
    helm.engine.RunFrames(1);
    EXPECT_EQ(take(), "MOUSE/GENERIC");
    // The source goes from MOUSE to KEY without an event, because listeners are told of mouse and
    // keyboard as one.
    helm.Tap("F");
    EXPECT_EQ(take(), "") << "a keyboard goes with the mouse";
    EXPECT_EQ(helm.input->CurrentBindingSource(), InputSourceKind::KEY);
    helm.Touch(true);
    EXPECT_EQ(take(), "DEVICE/TOUCH");
    helm.Touch(false);
    helm.engine.RunFrames(3);
    EXPECT_EQ(take(), "") << "a finger is no mouse";
    helm.Tap("Pad.South");
    EXPECT_EQ(take(), "DEVICE/XBOX_ONE");
    EXPECT_TRUE(helm.input->IsUsingController());
}

TEST(InputManager, StandsStillBehindTheFeedbackForm) {
    Helm helm;
    AllLayers layers(helm);
    helm.engine.RunFrames(1);
    int touches = 0;
    helm.input->OnNewTouchStarted.Add(&helm, [&] { ++touches; });
    ApplicationEvents::Instance->TriggerFeedbackFormToggled(true);
    helm.Tap("F");
    helm.Touch(true);
    EXPECT_EQ(layers.Take(), "");
    EXPECT_EQ(touches, 0);
    ApplicationEvents::Instance->TriggerFeedbackFormToggled(false);
    // The finger is still down when the form closes and counts as one new touch from then on, not
    // as one per frame.
    helm.engine.RunFrames(2);
    EXPECT_EQ(touches, 1);
}

TEST(InputManager, TheSettingsChooseThePicturesOfControls) {
    Helm helm;
    int told = 0;
    helm.input->OnInputChanged.Add(&helm, [&] { ++told; });
    // The last number is the running total of notices. Choice 7 yields no new style, so the former
    // one stays and nobody is told.
    const std::tuple<int, DeviceStyle, int> cases[] = {
        {2, DeviceStyle::PLAYSTATION_5, 1}, {7, DeviceStyle::PLAYSTATION_5, 1}, {0, DeviceStyle::GENERIC, 2}};
    for (const auto& [choice, style, toldSoFar] : cases) {
        helm.settings->controlIconStyle = choice;
        ApplicationEvents::Instance->TriggerSettingChanged(SettingType::CONTROL_ICON_STYLE);
        EXPECT_EQ(helm.input->deviceStyleOverride, style);
        EXPECT_EQ(told, toldSoFar);
    }
    // The chosen style does not replace the one for touch.
    EXPECT_EQ(helm.input->CurrentDeviceStyle(), DeviceStyle::TOUCH);
}

TEST(InputManager, KeepsTheCursorWhereTheInputNeedsIt) {
    Helm helm;
    helm.Tap("Pad.South");
    EXPECT_EQ(Cursor::lock, CursorLock::LOCKED);
    EXPECT_FALSE(Cursor::isVisible);
    helm.Tap("F");
    EXPECT_EQ(Cursor::lock, CursorLock::FREE);
    helm.settings->constrainCursor = 1;
    ApplicationEvents::Instance->TriggerSettingChanged(SettingType::CONSTRAIN_CURSOR);
    EXPECT_EQ(Cursor::lock, CursorLock::CONFINED);
}
