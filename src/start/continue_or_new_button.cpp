/*
 * Runs the title's button that either continues or begins a game. RefreshUI sets mode and label
 * together, and OnClick follows the mode. Continuing goes through a chain of callbacks: the save
 * is loaded into memory, the title controller checks it, and only then does the game start.
 */
#include "start/continue_or_new_button.h"

#include "core/game_manager.h"
#include "engine/canvas/event_system.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_data.h"
#include "saves/save_manager.h"
#include "settings/settings_save_data.h"
#include "start/loading_screen.h"
#include "start/scene_loader.h"
#include "start/title_controller.h"
#include "ui/basic_button_wrapper.h"

namespace murkwell {

void ContinueOrNewButton::OnFirstFrame() {
    // Deleting a save can leave nothing to continue, so mode and label are worked out anew.
    Game().SaveManager->OnSaveDelete.Add(this, &ContinueOrNewButton::RefreshUI);
    RefreshUI();
    button->OnClick.Add(this, &ContinueOrNewButton::OnClick);
    // SuppressFocusGain is read only here, so it has to be set before this component's first
    // frame.
    if (Input().IsUsingController() && !SuppressFocusGain) StartRoutine(GainFocus());
}

Routine ContinueOrNewButton::GainFocus() {
    co_await EndOfFrame();
    EventSystem::Select(button->object);
    button->ManualOnSelect();
}

void ContinueOrNewButton::RefreshUI() {
    const bool canContinue = Game().SaveManager->CanLoadLast();
    currentMode = canContinue ? StartButtonMode::CONTINUE : StartButtonMode::NEW;
    localizedString->SetReference("Strings", canContinue ? "menu.continue" : "menu.new");
}

void ContinueOrNewButton::OnClick() {
    // Keeps a second click from starting another load while the first is under way. Only a refused
    // save clears the flag again.
    if (hasBeenClicked) return;
    hasBeenClicked = true;
    const GameManager& game = Game();
    if (currentMode == StartButtonMode::NEW) return game.Loader->LoadGameFromTitle(true);
    // The loading screen goes up before the load begins and stays during the check; OnChecked
    // takes it down if the save is refused.
    game.Loader->LoadingScreen->Fade(true, true);
    game.SaveManager->LoadIntoMemory(game.SettingsSaveData()->lastSaveSlot, {this, &ContinueOrNewButton::OnLoaded});
}

void ContinueOrNewButton::OnLoaded(Shared<SaveData> save) {
    titleController->CheckIsSaveAllowedToBeLoaded(save, selectable, {this, &ContinueOrNewButton::OnChecked});
}

void ContinueOrNewButton::OnChecked(bool isAllowed) {
    if (isAllowed) return Game().Loader->LoadGameFromTitle(false);
    hasBeenClicked = false;
    Game().Loader->LoadingScreen->Fade(false, false);
}

void ContinueOrNewButton::Describe(TypeBuilder<ContinueOrNewButton>& type) {
    type.Base<Component>();
    type.Fields<&ContinueOrNewButton::titleController, &ContinueOrNewButton::button, &ContinueOrNewButton::selectable,
                &ContinueOrNewButton::localizedString>();
}

} // namespace murkwell
