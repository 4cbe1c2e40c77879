/*
 * Turns four shortcuts into the opening and closing of windows, of which at most one is to show at
 * a time. Each press ends in TryToggleWindow, which closes the window if it is showing, and
 * otherwise tests whether the game leaves room for it, closes its rivals and shows it. Events keep
 * the photo mode flag current and close the windows when the player dies. The actions listen only
 * while the component is enabled.
 */
#include "ui/shortcut_responder.h"

#include <algorithm>

#include "abilities/ability_data.h"
#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "core/managers.h"
#include "docks/base_destination_ui.h"
#include "docks/destination.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "story/murkwell_dialogue_runner.h"
#include "ui/popup_window.h"
#include "ui/slide_panel.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

// Accepts null, so the list of competing windows may have gaps.
bool IsOpen(const Ref<PopupWindow>& window) { return window && window->isShowing; }

} // namespace

void ShortcutResponder::OnCreated() {
    Game().Shortcuts = this;
    const auto& screens = Screens();
    competingWindows = {screens.mapWindow, screens.journalWindow, screens.encyclopediaWindow, screens.messagesWindow};
    const auto& controls = *Input().Controls;
    AddShortcut("prompt.open-map", controls.OpenMap, &ShortcutResponder::OnMapShortcutPressed);
    AddShortcut("prompt.open-journal", controls.OpenJournal, &ShortcutResponder::OnJournalShortcutPressed);
    AddShortcut("prompt.open-encyclopedia", controls.OpenEncyclopedia,
                &ShortcutResponder::OnEncyclopediaShortcutPressed);
    AddShortcut("prompt.open-messages", controls.OpenMessages, &ShortcutResponder::OnMessagesShortcutPressed);
}

void ShortcutResponder::AddShortcut(const char* promptString, const Shared<InputAction>& control,
                                    void (ShortcutResponder::*pressed)()) {
    const auto shortcut = MakeShared<MurkwellPlayerActionPress>(promptString, control);
    // A window can pause the game while it shows, and the same shortcut has to be heard then to
    // close it.
    shortcut->evaluateWhenPaused = true;
    shortcut->OnPressComplete.Add(this, pressed);
    shortcuts.push_back(shortcut);
}

void ShortcutResponder::OnEnabled() {
    Input().AddActionListener(shortcuts, ActionLayer::PERSISTENT);
    Listen(Events().OnPlayerAbilityToggled, &ShortcutResponder::OnPlayerAbilityToggled);
    Listen(Events().OnPlayerDeath, &ShortcutResponder::OnPlayerDeath);
}

void ShortcutResponder::OnDisabled() { Input().RemoveActionListener(shortcuts, ActionLayer::PERSISTENT); }

void ShortcutResponder::OnPlayerAbilityToggled(Asset<AbilityData> ability, bool enabled) {
    // Abilities are compared by name. Without camera data the flag stays false, and photo mode
    // holds nothing back.
    if (cameraAbilityData && ability->name == cameraAbilityData->name) isInPhotoMode = enabled;
}

// A window may have opened in the same frame.
void ShortcutResponder::OnPlayerDeath() { CloseWindows(); }

void ShortcutResponder::OnMapShortcutPressed() { TryToggleWindow(Screens().mapWindow); }
void ShortcutResponder::OnJournalShortcutPressed() { TryToggleWindow(Screens().journalWindow); }
void ShortcutResponder::OnEncyclopediaShortcutPressed() { TryToggleWindow(Screens().encyclopediaWindow); }
void ShortcutResponder::OnMessagesShortcutPressed() { TryToggleWindow(Screens().messagesWindow); }

void ShortcutResponder::TryToggleWindow(Ref<PopupWindow> window) {
    const bool isLoading = !Game().Player;
    // The order matters: IsControllerBusy reads the player, who is missing while the game loads.
    if (!window || isLoading || IsControllerBusy()) return;
    // Comes before CanOpenWindow, so that what forbids opening a window doesn't keep an open one
    // from being closed.
    if (window->isShowing) return window->Hide(WindowHideMode::CLOSE);
    if (!CanOpenWindow()) return;
    // The rivals must be gone before Show, which remembers the active layer. Hiding one afterwards
    // would set the layer back under the new window, and the new one would have remembered
    // POPUP_WINDOW.
    CloseWindows();
    window->Show();
}

void ShortcutResponder::CloseWindows() {
    for (const auto& window : competingWindows) {
        if (IsOpen(window)) window->Hide(WindowHideMode::SWITCH);
    }
}

// Its few buttons have other uses there.
bool ShortcutResponder::IsControllerBusy() const {
    const auto& game = Game();
    if (!game.Input->IsUsingController()) return false;
    // An open window counts as busy too. With a controller these shortcuts therefore only open
    // windows, and closing is left to the window's own back actions.
    return game.GridManager->IsShowingGrid() || game.Player->IsDocked || Screens().inventorySlidePanel->isShowing ||
           Screens().IsShowingRadialMenu || std::ranges::any_of(competingWindows, IsOpen);
}

bool ShortcutResponder::CanOpenWindow() const {
    const auto& game = Game();
    // Checked only for opening, and one reason is enough to refuse.
    const bool isBusy = isInPhotoMode || Screens().IsInCutscene || IsDestinationInTheWay() ||
                        game.DialogueRunner->IsDialogueRunning() || game.GridManager->currentlyHeldObject ||
                        game.Player->IsFishing;
    return !isBusy;
}

// Storages leave room for a window once they are open.
bool ShortcutResponder::IsDestinationInTheWay() const {
    const auto& screens = Screens();
    if (!screens.currentDestination) return false;
    // Any destination but a storage blocks the windows for as long as it is current. A storage
    // does so only until its UI has finished loading, which is why that flag is read last.
    return !screens.currentDestination.As<StorageDestination>() || !screens.currentDestinationUI->hasFinishedLoading;
}

void ShortcutResponder::Describe(TypeBuilder<ShortcutResponder>& type) {
    type.Base<Component>();
    type.Fields<&ShortcutResponder::cameraAbilityData>();
}

} // namespace murkwell
