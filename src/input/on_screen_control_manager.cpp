/*
 * Switches the sets of touch controls as the action layer, scene, credits or input device change,
 * and shows or fades them by what the fingers do. Events choose the enabled set and whether
 * canvases take pointer input, while OnFrame runs the idle timer and the fade.
 * isShowingOnScreenControls is the answer that other code gets through IsInUse, so it is changed
 * before listeners are told. Back buttons follow the active action set, and a change of set is
 * held until the late frame.
 */
#include "input/on_screen_control_manager.h"

#include <algorithm>
#include <array>
#include <string_view>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/event_system.h"
#include "engine/input/devices.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "input/murkwell_input_manager.h"
#include "input/touch/action_layer_base.h"
#include "input/touch/action_layer_photo_mode.h"
#include "input/touch/action_layer_ui_window.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr std::array<std::string_view, 4> waysBack{"prompt.back", "prompt.leave", "prompt.exit",
                                                   "prompt.return-to-town"};
constexpr std::string_view wayOutOfCargo = "alt-close-cargo-action";

// Compares prompt keys, so an action whose prompt key is changed to or from one of these also
// gains or loses the back button.
bool IsWayBack(const Shared<MurkwellPlayerActionBase>& action) {
    return std::ranges::count(waysBack, action->promptString) > 0;
}

// A missing grid manager counts as holding nothing. The action is looked for in the persistent
// set, because the active set that UpdateBackButtonVisibility gets is a different one.
bool CanCloseCargo() {
    const auto grids = Game().GridManager;
    return (!grids || !grids->IsCurrentlyHoldingObject()) &&
           std::ranges::any_of(Input().GetPersistentActionSet()->PlayerActions(),
                               [](const auto& action) { return action->promptString == wayOutOfCargo; });
}

} // namespace

// Gives an empty reference when the layer has no set, so callers test it before use.
template <class T>
Ref<T> OnScreenControlManager::SetFor(ActionLayer layer) const {
    const auto* set = actionLayerImplementations.Find(layer);
    return set ? set->As<T>() : Ref<T>();
}

// False until OnFirstFrame has registered the manager with the game.
bool OnScreenControlManager::IsInUse() {
    const auto manager = Game().OnScreenControlManager;
    return manager && manager->IsShowingOnScreenControls();
}

bool OnScreenControlManager::HasControlAt(const Vector2& place) {
    const auto manager = Game().OnScreenControlManager;
    return manager && manager->IsPointerOverUITouchControl(place);
}

void OnScreenControlManager::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnInputActionLayerChanged, &OnScreenControlManager::OnInputActionLayerChanged);
    Listen(ApplicationEvents::Instance->OnCreditsToggled, &OnScreenControlManager::OnCreditsToggled);
    Listen(ActionLayerImplementation::OnEnableTouchInputUpdated, &OnScreenControlManager::SetAllowTouchInput);
    Listen(Input().OnInputChanged, &OnScreenControlManager::OnInputChanged);
    Listen(Input().OnPlayerActionSetChanged, &OnScreenControlManager::OnActivePlayerActionSetChanged);
    Listen(Scenes::loaded, &OnScreenControlManager::OnSceneLoaded);
    Listen(Console::windowChanged, &OnScreenControlManager::SetTerminalAllowTouchInput);
}

void OnScreenControlManager::OnFirstFrame() {
    OnInputActionLayerChanged(ActionLayer::UI_WINDOW); // until there is news of a layer
    Game().OnScreenControlManager = this;
    for (const auto& button : backButtonObjects) button->SetActive(false);
}

// Disables the sets of all other layers and applies the touch and shortcut bar settings of the new
// one. If no set belongs to the new layer, all are disabled, but currentActionLayerImplementation
// and those two settings stay as they were.
void OnScreenControlManager::OnInputActionLayerChanged(ActionLayer newActionLayer) {
    Devices::ClearState();
    CustomDebug::LogWarning("Added ActionLayer: " + NameOf(newActionLayer));
    currentActionlayer = newActionLayer;
    for (const auto& [layer, set] : actionLayerImplementations) {
        if (layer != newActionLayer) {
            set->DisableActionLayerImplementation();
            continue;
        }
        currentActionLayerImplementation = set;
        set->EnableActionLayerImplementation();
        SetAllowTouchInput(set->enableTouchInput);
        SetShortcutBarActive(set->enableShortcutBar);
    }
}

// Mouse and touch are switched together, and for the whole event system rather than for one
// canvas.
void OnScreenControlManager::SetAllowTouchInput(bool allow) {
    EventSystem::acceptsMouse = EventSystem::acceptsTouch = allow;
}

void OnScreenControlManager::SetTerminalAllowTouchInput(ConsoleWindow window) {
    // An open console and the title both need pointer input whatever the layer says. Once neither
    // applies, the setting of the current set is restored, or input is turned off if there is no
    // set yet.
    const bool isOpenAnyway = window != ConsoleWindow::CLOSED || Scenes::Find("title");
    const auto& set = currentActionLayerImplementation;
    SetAllowTouchInput(isOpenAnyway || (set && set->enableTouchInput));
}

void OnScreenControlManager::OnSceneLoaded(Ref<Scene> scene) {
    if (scene->name == "title") {
        SetAllowTouchInput(true);
        isInGame = false;
    } else if (scene->name == "intro_cutscene") {
        OnIntroSceneLoaded();
    } else if (scene->name == "game") {
        OnGameSceneLoaded();
    }
}

void OnScreenControlManager::OnIntroSceneLoaded() {
    CustomDebug::Log("Started intro cutscene");
    for (const auto& [layer, set] : actionLayerImplementations) {
        set->OnIntroCutsceneLoaded();
        // Only the window set stays enabled during the intro, whichever layer was current before.
        set.As<ActionLayerUIWindow>() ? set->EnableActionLayerImplementation()
                                      : set->DisableActionLayerImplementation();
    }
    isInGame = false;
}

void OnScreenControlManager::OnGameSceneLoaded() {
    Events().OnCutsceneToggled.Add(this, &OnScreenControlManager::OnCutsceneToggled);
    Events().OnSpyglassToggled.Add(this, &OnScreenControlManager::OnSpyglassToggled);
    for (const auto& [layer, set] : actionLayerImplementations) {
        // Each set hears that the intro is over before it hears of the game scene.
        set->OnIntroCutsceneFinished();
        set->OnGameSceneLoaded();
    }
    SetShortcutBarActive(true);
    // From here on IsSailing can be true, and ShowControls may mark the controls as shown.
    isInGame = true;
}

void OnScreenControlManager::OnCreditsToggled(bool creditsVisibility) {
    if (creditsVisibility) {
        CustomDebug::LogWarning("Started credits");
        // The credits use the same calls on the sets as the intro cutscene does.
        for (const auto& [layer, set] : actionLayerImplementations) set->OnIntroCutsceneLoaded();
        isInGame = false;
    } else {
        for (const auto& [layer, set] : actionLayerImplementations) set->OnIntroCutsceneFinished();
        // Applies the latest layer again, which enables its set and restores its touch and
        // shortcut bar settings.
        OnInputActionLayerChanged(currentActionlayer);
    }
}

void OnScreenControlManager::OnCutsceneToggled(bool showing) {
    // The end of a cutscene doesn't bring the bar back by itself; a later layer change or another
    // caller does.
    if (showing) SetShortcutBarActive(false);
}
void OnScreenControlManager::OnSpyglassToggled(bool enabled) { SetShortcutBarActive(!enabled); }

bool OnScreenControlManager::IsSailing() const {
    return isInGame && Input().GetActiveActionLayer() == ActionLayer::BASE;
}

void OnScreenControlManager::OnFrame() {
    const bool isUsingTouch = Input().IsUsingTouchInput();
    onScreenObject->SetActive(isUsingTouch);
    // The touch that comes after keys works none of them.
    if (const auto canvas = object->Get<Canvas>()) canvas->acceptsPointers = isUsingTouch;
    const bool isTouched = !Devices::Touches().empty();
    if (isTouched) ShowControls();
    // Counts only at sea with no finger down; a touch or another layer puts it back to 0. With a
    // limit of 5 and frames of 0.5 seconds, the tenth frame without a touch reaches 5 and starts
    // the fade.
    timeSinceLastTap = IsSailing() && !isTouched ? timeSinceLastTap + Time::delta : 0;
    const bool isIdle = timeSinceLastTap >= timeBeforeControlFadeOut;
    // A change to another device doesn't wait for the timer. The flag stays true until a fade has
    // ended, so the check of the tween keeps a running fade from being started again in each
    // frame.
    if ((isIdle || !isUsingTouch) && isShowingOnScreenControls && !fade.IsRunning()) FadeOutOnScreenControls();
}

// In the game, all who show something else for fingers hear of it.
void OnScreenControlManager::ShowControls() {
    // Runs in each frame with a finger down, so a touch during a fade stops it and brings back
    // full alpha at once.
    fade.Kill();
    controls->SetAlpha(1);
    // During a fade the flag is still true, so a touch then raises no event; listeners hear only
    // when hidden controls come back.
    if (!isInGame || isShowingOnScreenControls) return;
    // Set before the calls below, so that listeners who ask IsInUse get the new answer.
    isShowingOnScreenControls = true;
    Input().RefreshCursorLockState();
    Input().OnInputChanged.Raise();
}

void OnScreenControlManager::FadeOutOnScreenControls() {
    // Away from the sea there is no tween; the controls vanish at once.
    if (!IsSailing()) return OnFadeoutComplete();
    fade = TweenAlpha(*controls, 0, controlFadeOutLength);
    fade.OnCompleted(this, &OnScreenControlManager::OnFadeoutComplete);
}

void OnScreenControlManager::OnFadeoutComplete() {
    // Needed for the path that skips the tween; after a full fade the alpha is there already.
    controls->SetAlpha(0);
    isShowingOnScreenControls = false;
    // An idle fade while touch is still the input device raises nothing; the event is for a player
    // who has moved to another device.
    if (!Input().IsUsingTouchInput()) Input().OnInputChanged.Raise();
    Input().RefreshCursorLockState();
    const auto grids = Game().GridManager;
    if (isInGame && grids) grids->TrySelectCellUnderCursor();
}

void OnScreenControlManager::OnInputChanged() { UpdateBackButtonVisibility(*Input().GetActiveActionSet()); }

void OnScreenControlManager::OnActivePlayerActionSetChanged(Shared<MurkwellPlayerActionSet> set) {
    // Several changes within one frame overwrite each other, so only the last set is looked at in
    // OnLateFrame.
    actionSetToUpdateTo = std::move(set);
}

void OnScreenControlManager::OnLateFrame() {
    // Emptied before it is used, so each set is handled once and isn't kept alive here any longer.
    if (const auto set = std::exchange(actionSetToUpdateTo, {})) UpdateBackButtonVisibility(*set);
}

// With touch in use and the title settings closed, one action with the prompt "prompt.leave" is
// enough to show the buttons. Without such an action they still show if the cargo can be closed.
void OnScreenControlManager::UpdateBackButtonVisibility(const MurkwellPlayerActionSet& set) {
    const bool isShown = Input().IsUsingTouchInput() && !titleSettingsOpen &&
                         (std::ranges::any_of(set.PlayerActions(), IsWayBack) || CanCloseCargo());
    for (const auto& button : backButtonObjects) button->SetActive(isShown);
}

bool OnScreenControlManager::IsPointerOverUITouchControl(const Vector2& pointerPos) const {
    // Uses the layer this class was last told of, so in other layers the answer is false even if a
    // control lies there.
    if (currentActionlayer != ActionLayer::UI_WINDOW) return false;
    const auto set = SetFor<ActionLayerUIWindow>(ActionLayer::UI_WINDOW);
    return set && set->IsPointerOverUITouchControl(pointerPos);
}

bool OnScreenControlManager::IsUsingPointerInput() const {
    const auto screens = Game().UI;
    // Without a UI controller no window can be open, so the answer is false.
    return currentActionlayer == ActionLayer::UI_WINDOW && screens &&
           std::ranges::any_of(pointerWindowTypes, [&](auto window) { return screens->IsShowing(window); });
}

void OnScreenControlManager::SetShortcutBarActive(bool enabled) {
    if (shortcutBar) shortcutBar->SetActive(enabled);
}

void OnScreenControlManager::UpdateInteractPointVisibility(bool isVisible, InteractPointType interactPointType) {
    // Looked up by layer rather than taken from the current set, so the points can be updated
    // while another layer is active.
    const auto set = SetFor<ActionLayerBase>(ActionLayer::BASE);
    if (set) set->UpdateInteractPointVisibility(isVisible, interactPointType);
}

void OnScreenControlManager::SetDeployButtonVisibility(bool isVisible) {
    const auto set = SetFor<ActionLayerBase>(ActionLayer::BASE);
    if (set) set->SetDeployButtonVisibility(isVisible);
}

void OnScreenControlManager::SetRetrieveButtonVisibility(bool isVisible) {
    const auto set = SetFor<ActionLayerBase>(ActionLayer::BASE);
    if (set) set->SetRetrieveButtonVisibility(isVisible);
}

void OnScreenControlManager::SetPhotoModeSliders(float rollValue, float zoomValue) {
    // Does nothing without a photo mode set; otherwise both sliders are moved to the given values.
    const auto set = SetFor<ActionLayerPhotoMode>(ActionLayer::PHOTO_MODE);
    if (!set) return;
    set->SetRollSliderValue(rollValue);
    set->SetZoomSliderValue(zoomValue);
}

void OnScreenControlManager::PlayCameraFlash() {
    const auto set = SetFor<ActionLayerPhotoMode>(ActionLayer::PHOTO_MODE);
    if (set) set->PlayCameraFlash();
}

void OnScreenControlManager::PhotoModeToggleGrid(bool enabled) {
    const auto set = SetFor<ActionLayerPhotoMode>(ActionLayer::PHOTO_MODE);
    if (set) set->ToggleOverlay(enabled);
}

void OnScreenControlManager::Describe(TypeBuilder<OnScreenControlManager>& type) {
    using Manager = OnScreenControlManager;
    type.Base<Component>();
    // Running state such as the fade, the timer and the current layer is left out of the
    // description.
    type.Fields<&Manager::actionLayerImplementations, &Manager::onScreenObject, &Manager::controls,
                &Manager::shortcutBar, &Manager::backButtonObjects, &Manager::pointerWindowTypes,
                &Manager::timeBeforeControlFadeOut, &Manager::controlFadeOutLength, &Manager::TooltipManager,
                &Manager::StoreTooltipButtonControllers>();
    // Offered through its getter only, so the description gives no way to set the flag without the
    // steps that go with it.
    type.Property<&Manager::IsShowingOnScreenControls>("isShowingOnScreenControls");
}

} // namespace murkwell
