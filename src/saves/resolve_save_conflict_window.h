#pragma once

#include "engine/localisation/localised_string.h"
#include "engine/reflection/enum_table.h"
#include "saves/cloud_save_conflict_resolver.h"
#include "ui/popup_window.h"

namespace engine {
class LocalisedText;
class Text;
} // namespace engine

namespace murkwell {

class BasicButtonWrapper;

enum class ResolveSaveConflictResult { NONE, YES, CANCEL, LOCAL, CLOUD, DELETE, SKIP };
inline EnumTable Describe(ResolveSaveConflictResult) {
    using enum ResolveSaveConflictResult;
    return EnumTable::Of<NONE, YES, CANCEL, LOCAL, CLOUD, DELETE, SKIP>();
}

// Tells of one save, so that the player can choose it.
class SaveCardUI final : public Component {
public:
    void Show(const SaveData& save);

    static void Describe(TypeBuilder<SaveCardUI>& type);

private:
    Ref<LocalisedText> infoText;
    LocalisedString infoString; // of the dock, the day and the relics handed in
    Ref<Text> timeSinceLastChangeText;
    Ref<SceneObject> dlc1Image;
    Ref<SceneObject> dlc2Image;
};

// Asks which save of a slot to keep: this device's or the cloud's, side by side, or what to do with one that the cloud
// has no more.
class ResolveSaveConflictWindow final : public PopupWindow {
public:
    ResolveSaveConflictResult Result = ResolveSaveConflictResult::NONE; // until the player has answered

    void Ask(const ConflictToResolve& conflict);
    void Show() override;
    void Hide(WindowHideMode windowHideMode) override;

    static void Describe(TypeBuilder<ResolveSaveConflictWindow>& type);

private:
    void OnCreated() override;
    void OnLocalSaveButtonPressed() { Result = ResolveSaveConflictResult::LOCAL; }
    void OnCloudSaveButtonPressed() { Result = ResolveSaveConflictResult::CLOUD; }
    void OnSkipSaveButtonPressed() { Result = ResolveSaveConflictResult::SKIP; }

    Ref<SceneObject> ConflictPanel;
    Ref<SceneObject> MissingPanel;
    Ref<LocalisedText> SlotLocalizedString;
    Ref<SaveCardUI> LocalSave;
    Ref<SaveCardUI> CloudSave;
    Ref<SaveCardUI> MissingCloudSave;
    Ref<BasicButtonWrapper> LocalSaveButton;
    Ref<BasicButtonWrapper> CloudSaveButton;
    Ref<BasicButtonWrapper> MissingCloudUploadButton;
    Ref<BasicButtonWrapper> MissingCloudSkipButton;
};

} // namespace murkwell
