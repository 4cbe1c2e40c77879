#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/events/event.h"
#include "engine/localisation/localised_string.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace engine {
class Image;
class LocalisedText;
class Selectable;
class Sprite;
} // namespace engine

namespace murkwell {

class BasicButtonWrapper;
class SaveData;
class TitleController;
struct DialogButtonOptions;

// One slot of the title's list: goes on with the game in it or begins one, and deletes it.
class SaveSlotUI final : public Component {
public:
    Event<> SaveSlotClicked;
    Event<> SaveSlotUnableToLoad; // once the player has read why
    Event<> SaveSlotSelected;     // its game starts
    Event<> SaveSlotDeleteRequested;
    Event<> SaveSlotDeleteResolved; // deleted or kept

    void EnableButtons();
    void DisableButtons();

    static void Describe(TypeBuilder<SaveSlotUI>& type);

private:
    void OnCreated() override { EnableButtons(); }
    void OnEnabled() override { SetupUI(); }

    void SetupUI();

    void OnClicked();
    void OnLoaded(Shared<SaveData> loaded);
    void OnChecked(bool isAllowed);
    void TellUnableToLoad() { SaveSlotUnableToLoad.Raise(); }
    void DoContinueOrNew(bool canCreateNew);

    void OnDeleteClicked();
    void OnConfirmationResult(const DialogButtonOptions& answer);
    Routine TellUnableToDelete();
    Routine DeleteAndroidCloudSave();
    void ResolveDelete();

    Ref<TitleController> titleController;
    Ref<LocalisedText> localizedSaveSlotInfo;
    Ref<BasicButtonWrapper> selectSlotButton;
    Ref<BasicButtonWrapper> deleteSlotButton;
    Ref<Selectable> selectable;
    LocalisedString loadString;
    LocalisedString newString;
    LocalisedString infoString; // of the dock, the day and the relics handed in
    LocalisedString emptyString;
    Ref<Image> loadImage;
    Ref<Image> dlc1Image;
    Ref<Image> dlc2Image;
    Asset<Sprite> loadSprite;
    Asset<Sprite> newSprite;
    int slotNum = 0;
    bool hasSaveFile = false;
    bool hasBeenClicked = false;
    bool hasDeleteBeenClicked = false;
};

} // namespace murkwell
