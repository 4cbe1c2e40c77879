/*
 * Shows what a slot holds and takes the player's presses on it. A press on the slot loads its save
 * and, when there is one, has it checked before the game starts; an empty slot goes straight on. A
 * press on delete asks first, then deletes and draws the slot anew. Both paths run through
 * callbacks and routines, so hasBeenClicked and hasDeleteBeenClicked stay set across them and keep
 * a second press out. The events raised along the way let the window hold back its other input.
 */
#include "saves/save_slot_ui.h"

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/canvas/image.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "platform/sign_in_manager.h"
#include "saves/save_manager.h"
#include "saves/save_meta_data.h"
#include "settings/settings_save_data.h"
#include "start/loading_screen.h"
#include "start/scene_loader.h"
#include "start/title_controller.h"
#include "ui/basic_button_wrapper.h"
#include "ui/dialog_manager.h"

namespace murkwell {
namespace {

// With a mouse or a finger nothing is selected.
void FocusWithController(const BasicButtonWrapper& wrapper) {
    if (Input().IsUsingController()) wrapper.button->Select();
}

void ShowCover(bool show, bool animate) { Game().Loader->LoadingScreen->Fade(show, animate); }

} // namespace

void SaveSlotUI::EnableButtons() {
    selectSlotButton->OnClick.Add(this, &SaveSlotUI::OnClicked);
    deleteSlotButton->OnClick.Add(this, &SaveSlotUI::OnDeleteClicked);
}

// The window calls this while SaveSlotClicked is raised, so the clicked slot takes off its own
// handler while that handler still runs.
void SaveSlotUI::DisableButtons() {
    selectSlotButton->OnClick.Remove(this, &SaveSlotUI::OnClicked);
    deleteSlotButton->OnClick.Remove(this, &SaveSlotUI::OnDeleteClicked);
}

// Tells three cases apart: no file, a file whose data can be read, and a file whose data can't.
// The last still looks like a save and can be deleted, but shows no information.
void SaveSlotUI::SetupUI() {
    const SaveManager& saves = *Game().SaveManager;
    hasSaveFile = saves.HasSaveFile(slotNum);
    const auto info = hasSaveFile ? saves.GetSaveMetaData(slotNum) : std::nullopt; // none when it can't be read
    deleteSlotButton->object->SetActive(hasSaveFile);
    loadImage->SetSprite(hasSaveFile ? loadSprite : newSprite);
    selectSlotButton->localizedString->SetReference(hasSaveFile ? loadString : newString);
    // Off only for the unreadable file: there info is empty and hasSaveFile true, so both sides
    // are false.
    localizedSaveSlotInfo->object->SetActive(info || !hasSaveFile);
    dlc1Image->object->SetActive(info && info->hasDLC1);
    dlc2Image->object->SetActive(info && info->hasDLC2);
    localizedSaveSlotInfo->SetReference(info ? infoString.With(info->Arguments()) : emptyString);
}

void SaveSlotUI::OnClicked() {
    if (hasBeenClicked || hasDeleteBeenClicked) return;
    hasBeenClicked = true;
    // Raised before the loading starts, so the window has already taken the buttons off all slots.
    SaveSlotClicked.Raise();
    ShowCover(true, true);
    Game().SaveManager->LoadIntoMemory(slotNum, {this, &SaveSlotUI::OnLoaded});
}

void SaveSlotUI::OnLoaded(Shared<SaveData> loaded) {
    // Without a file there is nothing to check, and the true lets a new game be made.
    if (!hasSaveFile) return DoContinueOrNew(true);
    titleController->CheckIsSaveAllowedToBeLoaded(loaded, selectable, {this, &SaveSlotUI::OnChecked},
                                                  {this, &SaveSlotUI::TellUnableToLoad});
}

void SaveSlotUI::OnChecked(bool isAllowed) {
    if (isAllowed) return DoContinueOrNew(false);
    // The slot can be pressed again, but its handlers come back only once SaveSlotUnableToLoad has
    // reached the window.
    hasBeenClicked = false;
    ShowCover(false, false);
}

void SaveSlotUI::DoContinueOrNew(bool canCreateNew) {
    SaveSlotSelected.Raise();
    Settings().lastSaveSlot = slotNum;
    Game().Loader->LoadGameFromTitle(canCreateNew);
}

void SaveSlotUI::OnDeleteClicked() {
    if (hasBeenClicked || hasDeleteBeenClicked) return;
    hasDeleteBeenClicked = true;
    SaveSlotDeleteRequested.Raise();
    const DialogOptions question{.text = "popup.confirm-delete-save", .buttonOptions = CancelOrConfirm()};
    Game().DialogManager->ShowDialog(question, {this, &SaveSlotUI::OnConfirmationResult});
}

void SaveSlotUI::OnConfirmationResult(const DialogButtonOptions& answer) {
    // Any answer but the confirming one keeps the save. Nothing has changed then, so the slot
    // isn't drawn anew.
    if (answer.id != confirmButton) {
        FocusWithController(*deleteSlotButton);
        return ResolveDelete();
    }
    try {
        Game().SaveManager->DeleteSaveFile(slotNum);
    } catch (const std::exception& failure) {
        CustomDebug::LogError("[SaveSlotUI] " + std::string(failure.what()));
        // The deletion isn't resolved yet: the flag stays set until the note has been answered,
        // which leads back into this method.
        StartRoutine(TellUnableToDelete());
        return;
    }
    // The routine does the remaining steps itself after its wait, hence the return.
    if (SignInManager::IsSignedIn()) {
        StartRoutine(DeleteAndroidCloudSave());
        return;
    }
    // SetupUI hides the delete button once the file is gone, so the focus goes to the slot's own
    // button.
    FocusWithController(*selectSlotButton);
    SetupUI();
    ResolveDelete();
}

Routine SaveSlotUI::TellUnableToDelete() {
    co_await NextFrame(); // the question has still to go
    const DialogOptions note{.text = "popup.delete-failed", .buttonOptions = {{"prompt.confirm", 0, true, true}}};
    Game().DialogManager->ShowDialog(note, {this, &SaveSlotUI::OnConfirmationResult}); // as if the player kept it
}

// The cloud gets a moment to follow.
Routine SaveSlotUI::DeleteAndroidCloudSave() {
    ShowCover(true, true);
    co_await RealSeconds(0.75);
    ShowCover(false, true);
    SetupUI();
    FocusWithController(*selectSlotButton);
    ResolveDelete();
}

void SaveSlotUI::ResolveDelete() {
    // Cleared before the event, so that its listeners find the slot ready for another press.
    hasDeleteBeenClicked = false;
    SaveSlotDeleteResolved.Raise();
}

// hasSaveFile and the two click flags are left out, being state of the running game.
void SaveSlotUI::Describe(TypeBuilder<SaveSlotUI>& type) {
    type.Base<Component>();
    type.Fields<&SaveSlotUI::titleController, &SaveSlotUI::localizedSaveSlotInfo, &SaveSlotUI::selectSlotButton,
                &SaveSlotUI::deleteSlotButton, &SaveSlotUI::selectable, &SaveSlotUI::loadString, &SaveSlotUI::newString,
                &SaveSlotUI::infoString, &SaveSlotUI::emptyString, &SaveSlotUI::loadImage, &SaveSlotUI::dlc1Image,
                &SaveSlotUI::dlc2Image, &SaveSlotUI::loadSprite, &SaveSlotUI::newSprite, &SaveSlotUI::slotNum>();
}

} // namespace murkwell
