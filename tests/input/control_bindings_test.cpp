/*
 * Checks how controls are bound to actions: loaded from the settings, changed while an action
 * listens, hidden when the build lacks a feature, and named for prompts. Bindings are loaded when
 * the device in use changes or an application event is raised, so the tests tap, touch or trigger
 * first and compare afterwards. Names lists an action's bindings in their order, each followed by
 * a space.
 */
#include "input/helm.h"

using namespace murkwell;

namespace {

std::string Names(const InputAction& action) {
    std::string names;
    for (const Binding& binding : action.Bindings()) names += binding.control.ToText() + " ";
    return names;
}

bool Hides(const MurkwellControlBindings& controls, const Shared<InputAction>& control) {
    return std::ranges::count(controls.hidden, control) == 1;
}

} // namespace

TEST(ControlBindings, ThePlayersOwnHoldForEverythingButTouch) {
    Helm helm;
    helm.Tap("F");
    const auto interact = helm.Controls().Interact;
    interact->ListenForBinding();
    helm.Tap("G");
    EXPECT_EQ(Names(*interact), "G Pad.South ");
    helm.settings->controlBindings = helm.Controls().SaveBindings();

    helm.Touch(true);
    EXPECT_EQ(Names(*interact), "F Pad.South ");
    helm.Touch(false);
    helm.input->SetCancelBindingReload(true);
    helm.Tap("W");
    EXPECT_EQ(Names(*interact), "F Pad.South ") << "the player is changing them";
    helm.input->SetCancelBindingReload(false);
    // Loading follows a change of device, so going over to touch and back is what brings G in from
    // the settings.
    helm.Touch(true);
    helm.Touch(false);
    helm.Tap("G");
    EXPECT_EQ(Names(*interact), "G Pad.South ");
    EXPECT_EQ(helm.Controls().Actions().size(), 75u);
}

TEST(ControlBindings, AreLoadedAsSoonAsThereAreSettings) {
    Helm helm;
    const auto saves = Game().SaveManager;
    saves->activeSettingsData = {};
    helm.Tap("F");
    helm.settings->controlBindings = "settings.binding.interact=G\n";
    saves->activeSettingsData = helm.settings;
    ApplicationEvents::Instance->TriggerSaveManagerInitialized();
    // The saved text replaces the whole list: it names no pad control for this action, so
    // Pad.South is gone.
    EXPECT_EQ(Names(*helm.Controls().Interact), "G ");
}

TEST(ControlBindings, WhatIsPressedWhileListeningIsTakenOrEndsIt) {
    Helm helm;
    // The taps switch between keyboard and pad, and loading the settings in between would wipe out
    // the bindings just taken.
    helm.input->SetCancelBindingReload(true);
    auto& controls = helm.Controls();
    // The cases build on each other. The first three end the listening and change nothing; then
    // Mouse.Left is added, Pad.North takes the place of Pad.South, and K joins an action that had
    // no key.
    const std::tuple<Shared<InputAction>, const char*, const char*> cases[] = {
        {controls.Interact, "Escape", "F Pad.South "},
        {controls.Interact, "Pad.East", "F Pad.South "},
        {controls.Interact, "Pad.Options", "F Pad.South "},
        {controls.Interact, "Mouse.Left", "F Pad.South Mouse.Left "},
        {controls.Interact, "Pad.North", "F Pad.North Mouse.Left "},
        {controls.SelectLeft, "K", "Pad.LeftStick.Click K "},
    };
    for (const auto& [control, pressed, bindings] : cases) {
        control->ListenForBinding();
        helm.Tap(pressed);
        EXPECT_FALSE(control->IsListening()) << pressed;
        EXPECT_EQ(Names(*control), bindings) << pressed;
    }
    controls.SelectRight->ListenForBinding();
    helm.Tap("Mouse.Left");
    EXPECT_TRUE(controls.SelectRight->IsListening());
}

TEST(ControlBindings, FeaturesThatTheBuildLacksAreHidden) {
    Helm helm;
    const auto build = std::make_unique<murkwell::BuildInfo>();
    Game().BuildInfo = Asset<murkwell::BuildInfo>(build.get());
    // The second false in a row raises the event with nothing changed, which must not hide an
    // action twice; Hides wants exactly one entry.
    for (const bool has : {false, true, false, false}) {
        build->advancedMap = build->photoMode = has;
        ApplicationEvents::Instance->TriggerBuildInfoChanged();
        EXPECT_EQ(Hides(helm.Controls(), helm.Controls().ZoomMapIn), !has);
        EXPECT_EQ(Hides(helm.Controls(), helm.Controls().TogglePhotoOverlay), !has);
    }
    // The build info belongs to the test, so the game's pointer is cleared before it is destroyed.
    Game().BuildInfo = {};
}

TEST(ControlBindings, AreNamedForPrompts) {
    Helm helm;
    const auto& buying = *helm.Controls().BuyItem; // no key buys
    EXPECT_FALSE(helm.input->GetHasBindingForAction(buying, InputSourceKind::KEY, false));
    EXPECT_EQ(helm.input->GetBindingForAction(buying, InputSourceKind::NONE, true)->control.ToText(), "Mouse.Left");
    EXPECT_EQ(helm.input->GetControlStringForAction(buying, InputSourceKind::KEY), "-");
    EXPECT_EQ(helm.input->GetControlStringForAction(*helm.Controls().PhotoCameraZoomIn, InputSourceKind::KEY),
              "Up Arrow");
    EXPECT_EQ(helm.Controls().GetPlayerAction(MurkwellControlEnum::REEL), helm.Controls().Reel);
}
