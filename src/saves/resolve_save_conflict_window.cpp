/*
 * Puts a save conflict before the player and keeps the answer in Result. Ask clears the last
 * answer, chooses a panel by whether there is a cloud save and fills its cards. The buttons do no
 * more than set Result, so whoever asked has to watch for it to leave NONE, act on it and hide the
 * window. Showing and hiding also raise an application event, with true and false.
 */
#include "saves/resolve_save_conflict_window.h"

#include "core/application_events.h"
#include "core/game_manager.h"
#include "core/time_helper.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "saves/save_manager.h"
#include "saves/save_meta_data.h"
#include "ui/basic_button_wrapper.h"

namespace murkwell {

void SaveCardUI::Show(const SaveData& save) {
    const SaveMetaData info = SaveMetaData::Of(save);
    infoText->SetReference(infoString.With(info.Arguments()));
    timeSinceLastChangeText->SetText(TimeHelper::FormattedDateTimeString(save.lastSavedTime));
    dlc1Image->SetActive(info.hasDLC1);
    dlc2Image->SetActive(info.hasDLC2);
}

void SaveCardUI::Describe(TypeBuilder<SaveCardUI>& type) {
    type.Base<Component>();
    type.Fields<&SaveCardUI::infoText, &SaveCardUI::infoString, &SaveCardUI::timeSinceLastChangeText,
                &SaveCardUI::dlc1Image, &SaveCardUI::dlc2Image>();
}

void ResolveSaveConflictWindow::OnCreated() {
    // The save manager gets hold of the window here, so it has none before this has run.
    Game().SaveManager->ResolveSaveConflictWindow = this;
    PopupWindow::OnCreated();
    // Comes after the base's OnCreated, so that this value is the one that stays. Closing the
    // window without a button would leave Result at NONE.
    canBeClosedByPlayer = false;
    LocalSaveButton->OnClick.Add(this, &ResolveSaveConflictWindow::OnLocalSaveButtonPressed);
    // Uploading a game that the cloud lacks means keeping this device's save, so it gives the same
    // answer, LOCAL, as the button in the other panel.
    MissingCloudUploadButton->OnClick.Add(this, &ResolveSaveConflictWindow::OnLocalSaveButtonPressed);
    CloudSaveButton->OnClick.Add(this, &ResolveSaveConflictWindow::OnCloudSaveButtonPressed);
    MissingCloudSkipButton->OnClick.Add(this, &ResolveSaveConflictWindow::OnSkipSaveButtonPressed);
}

void ResolveSaveConflictWindow::Ask(const ConflictToResolve& conflict) {
    // An answer left from the last conflict would otherwise pass for the answer to this one.
    Result = ResolveSaveConflictResult::NONE;
    const bool isMissing = !conflict.CloudSave;
    ConflictPanel->SetActive(!isMissing);
    MissingPanel->SetActive(isMissing);
    Show();
    // Slots count from 0 but are shown from 1, so SlotId 0 reads as 1.
    SlotLocalizedString->SetArguments({conflict.SlotId + 1});
    SlotLocalizedString->Refresh();
    (isMissing ? MissingCloudSave : LocalSave)->Show(*conflict.LocalSave);
    // With no cloud save there is nothing to dereference, and this card lies in the hidden panel.
    if (!isMissing) CloudSave->Show(*conflict.CloudSave);
}

void ResolveSaveConflictWindow::Show() {
    ApplicationEvents::Instance->TriggerResolveSaveConflictToggled(true);
    PopupWindow::Show();
}

void ResolveSaveConflictWindow::Hide(WindowHideMode windowHideMode) {
    ApplicationEvents::Instance->TriggerResolveSaveConflictToggled(false);
    PopupWindow::Hide(windowHideMode);
}

void ResolveSaveConflictWindow::Describe(TypeBuilder<ResolveSaveConflictWindow>& type) {
    type.Base<PopupWindow>();
    type.Fields<&ResolveSaveConflictWindow::ConflictPanel, &ResolveSaveConflictWindow::MissingPanel,
                &ResolveSaveConflictWindow::SlotLocalizedString, &ResolveSaveConflictWindow::LocalSave,
                &ResolveSaveConflictWindow::CloudSave, &ResolveSaveConflictWindow::MissingCloudSave,
                &ResolveSaveConflictWindow::LocalSaveButton, &ResolveSaveConflictWindow::CloudSaveButton,
                &ResolveSaveConflictWindow::MissingCloudUploadButton,
                &ResolveSaveConflictWindow::MissingCloudSkipButton>();
}

} // namespace murkwell
