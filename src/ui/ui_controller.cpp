/*
 * Keeps the list of open windows and decides from it, and from game events, which action layer is
 * active and what can be seen or used. OnUIWindowToggled updates the list and announces the
 * change; OnGameWindowToggled then picks the layer from that list. Other handlers lock the game
 * canvas during pauses and forced passage of time, hide it under popups, fade the top bar and set
 * the marks for unseen things.
 */
#include "ui/ui_controller.h"

#include <algorithm>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/event_system.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_data.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {
namespace {

constexpr float topBarFadeSeconds = 0.35f;

void SetAlpha(const Ref<CanvasGroup>& group, bool showing) { group->SetAlpha(showing ? 1 : 0); }

// Small scenes do without some of the marks.
void Mark(const Ref<SceneObject>& icon, bool isUnseen) {
    if (icon) icon->SetActive(isUnseen);
}

} // namespace

void UIController::OnCreated() {
    CustomDebug::EditorLog("[UIController] OnCreated()");
    Game().UI = this;
    Console::Add(this, {{"ui", &UIController::ToggleUI, 1, 1, "'ui 0' turns the ui off, 'ui 1' turns the ui back on"}});
    auto& events = Events();
    // These are added once, on creation, while the Listen calls in OnEnabled run at each enabling.
    events.OnTimeForcefullyPassingChanged.Add(this, &UIController::OnTimeForcefullyPassingChanged);
    events.OnPauseChange.Add(this, &UIController::OnPauseChange);
    events.OnHasUnseenItemsChanged.Add(this, &UIController::OnHasUnseenItemsChanged);
    events.OnPopupWindowToggled.Add(this, &UIController::OnPopupWindowToggled);
    // The top bar stays invisible until OnTopUIToggleRequested fades it in.
    if (topUICanvasGroup) topUICanvasGroup->SetAlpha(0);
}

void UIController::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnUIWindowToggled, &UIController::OnUIWindowToggled);
    auto& events = Events();
    Listen(events.OnGameWindowToggled, &UIController::OnGameWindowToggled);
    Listen(events.OnPlayerDockedToggled, &UIController::CheckInventoryPanelTabShouldShow);
    Listen(events.OnCutsceneToggled, &UIController::OnCutsceneToggled);
    Listen(events.OnMaintenanceModeToggled, &UIController::OnMaintenanceModeToggled);
    Listen(events.OnTopUIToggleRequested, &UIController::OnTopUIToggleRequested);
    Listen(events.OnRadialMenuShowingToggled, &UIController::OnRadialMenuShowingToggled);
}

void UIController::OnFirstFrame() {
    // Sets the marks from the save at the start instead of waiting for the first change.
    if (Game().SaveData()) OnHasUnseenItemsChanged();
}

// The flag lasts until the late part of the frame, so code that runs earlier in it can tell that a
// window has just opened or closed.
void UIController::OnLateFrame() { showingWindowTypesChangedThisFrame = false; }

bool UIController::IsShowing(UIWindowType window) const { return std::ranges::count(showingWindowTypes, window) > 0; }

void UIController::OnUIWindowToggled(UIWindowType window, bool showing) {
    if (window == UIWindowType::NONE) return;
    // A repeated report of the same state is passed over, so a window stands in the list once at
    // most and no second event goes out.
    if (showing != IsShowing(window)) {
        if (showing) {
            showingWindowTypes.push_back(window);
        } else {
            std::erase(showingWindowTypes, window);
        }
        // The list has to be changed before the event below, because OnGameWindowToggled reads it.
        showingWindowTypesChangedThisFrame = true;
        // The settings may lie over everything and leave the game's windows as they are.
        if (window != UIWindowType::SETTINGS) Events().TriggerGameWindowToggled(showing);
    }
    CheckInventoryPanelTabShouldShow();
}

void UIController::OnGameWindowToggled() {
    // A talk has the controls before its first line opens the window.
    const auto& talks = Game().DialogueRunner;
    if (talks && talks->IsDialogueRunning()) return;
    auto& input = Input();
    // No window gives BASE and the dock alone gives DOCKED. With any other window open the layer
    // stays as it is.
    if (showingWindowTypes.empty()) return input.SetActiveActionLayer(ActionLayer::BASE);
    if (IsOnlyDockShowing()) input.SetActiveActionLayer(ActionLayer::DOCKED);
}

void UIController::OnCutsceneToggled(bool showing) {
    IsInCutscene = showing;
    CheckInventoryPanelTabShouldShow();
}

void UIController::OnTopUIToggleRequested(bool show) {
    if (!topUICanvasGroup) return;
    // An earlier fade would otherwise pull alpha the other way at the same time.
    Tweens::KillAll(*topUICanvasGroup);
    TweenAlpha(*topUICanvasGroup, show ? 1 : 0, topBarFadeSeconds);
}

void UIController::OnTimeForcefullyPassingChanged(bool isPassing, std::string, TimePassageMode) {
    isPassing ? DisableGameCanvas() : EnableGameCanvas(true);
}

void UIController::OnPauseChange(bool isPaused) { isPaused ? DisableGameCanvas() : EnableGameCanvas(false); }

void UIController::OnPopupWindowToggled(bool showing) {
    if (gameCanvasGroup) gameCanvasGroup->object->SetActive(!showing);
    // Popups don't enter the list of windows, yet they count as a change in this frame.
    showingWindowTypesChangedThisFrame = true;
}

void UIController::DisableGameCanvas() {
    if (!gameCanvasGroup) return;
    // Both values must be read before the canvas is locked; afterwards IsInteractable would be
    // false, and the end of a pause would not unlock it.
    cachedSelectedObject = EventSystem::Selected();
    cachedWasGameCanvasActive = gameCanvasGroup->IsInteractable();
    gameCanvasGroup->SetInteractable(false);
    gameCanvasGroup->SetBlocksRaycasts(false);
}

void UIController::EnableGameCanvas(bool forceEnable) {
    if (!gameCanvasGroup) return;
    // If the canvas was already locked when a pause began, the cached value is false and it stays
    // locked afterwards. The end of forced time passes true and unlocks it regardless. The
    // selection comes back in both cases.
    if (forceEnable || cachedWasGameCanvasActive) {
        gameCanvasGroup->SetInteractable(true);
        gameCanvasGroup->SetBlocksRaycasts(true);
    }
    EventSystem::Select(cachedSelectedObject);
}

// Changes alpha alone, so the canvas stays active; photo mode's canvas is switched on and off as
// well.
void UIController::ToggleGameCanvasShow(bool showing) { SetAlpha(gameCanvasGroup, showing); }
void UIController::TogglePhotoModeCanvasShow(bool showing) {
    photoModeCanvasGroup->object->SetActive(showing);
    SetAlpha(photoModeCanvasGroup, showing);
}

void UIController::ToggleGameUI(bool enabled) {
    for (const auto& element : hudElements) element->SetActive(enabled);
}

void UIController::ToggleHUDCoverScrim(bool enabled, float durationSec) {
    // Enabled before fading in so that the fade can be seen, and disabled only when a fade out has
    // completed. From() starts at the opposite end, so a new call doesn't continue from a
    // half-finished fade.
    if (enabled) HUDCoverScrim->SetEnabled(true);
    Tweens::KillAll(*HUDCoverScrim);
    auto fade = TweenAlpha(*HUDCoverScrim, enabled ? 1 : 0, durationSec).From(enabled ? 0 : 1);
    if (!enabled) fade.OnCompleted(this, [this] { HUDCoverScrim->SetEnabled(false); });
}

void UIController::OnHasUnseenItemsChanged() {
    const auto& save = Record();
    const bool messages = save.GetHasUnseenMessages(-1);
    const bool quests = save.GetHasUnseenQuestEntries();
    const bool markers = save.GetHasUnseenMapMarkers();
    const bool species = !save.LastUnseenCaughtSpecies().empty();
    // Unseen spatial items have no mark of their own and show only here. Unseen quests alone light
    // the quest mark, the cabin panel's and the player tab's.
    const bool any = messages || quests || markers || species || save.GetHasUnseenSpatialItems();
    Mark(messagesUnseenIcon, messages);
    Mark(questsUnseenIcon, quests);
    Mark(mapUnseenIcon, markers);
    Mark(encyclopediaUnseenIcon, species);
    Mark(cabinPanelUnseenIcon, any);
    Mark(playerTabUnseenIcon, any);
}

void UIController::ToggleUI(const ConsoleArguments& arguments) {
    // Only 1 turns the ui on; any other number turns it off.
    ApplicationEvents::Instance->TriggerUIDebugToggled(arguments.front().Int() == 1);
}

} // namespace murkwell
