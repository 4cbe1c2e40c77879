/*
 * Carries one harvest from a spot to a catch on the cursor, and keeps a side tray for catches. The
 * start press hands currentPOI and difficultyConfig to activeMinigame, whose progress is followed
 * frame by frame until it reaches 1; the catch in itemDataToHarvest is then landed. The start and
 * interact presses take turns on one input layer, and the tray answers the screen side switcher
 * while it is registered there.
 */
#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/localisation/localised_string.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "engine/render/texture.h"
#include "engine/tweens/tween.h"
#include "items/item_enums.h"
#include "ui/screen_side_responder.h"

namespace engine {
class Image;
class LocalisedText;
class ShineEffect;
class Text;
} // namespace engine

namespace murkwell {

class ControlPromptEntryUI;
class GridObject;
class GridUI;
class HarvestableItemData;
class HarvestableTypeTagUI;
class HarvestDifficultyConfigData;
class HarvestMinigame;
class HarvestPOI;
class MurkwellPlayerActionPress;
class QuestData;
class SerializableGrid;
class TutorialPopup;
class TutorialStepData;

// The harvest screen: what a spot holds, the game that lands the next catch, and a tray to put catches aside.
class HarvestMinigameView final : public Component,
                                  public IScreenSideSwitchResponder,
                                  public IScreenSideActivationResponder {
public:
    // Looked up by name when a game ends; while it is unset or not completed, CompleteGame does
    // not bring the tray in.
    Asset<QuestData> storageTrayUnlockQuest; // brings the tray
    Ref<SceneObject> sideSwitchIcon;
    Ref<SceneObject> storageTrayContainer;
    Ref<SceneObject> storageTrayHelpTextContainer;
    Ref<GridUI> storageTrayGridUI;
    std::vector<Ref<HarvestMinigame>> minigames; // one a type
    Ref<SceneObject> container;                  // slides in from the left
    Ref<LocalisedText> titleText;
    Ref<Text> stockText;
    Ref<LocalisedText> cannotStartText;
    Ref<Text> cannotStartTextField;
    Ref<SceneObject> controlPromptEntryUIContainer;
    Ref<ControlPromptEntryUI> controlPromptEntryUI;
    Ref<LocalisedText> controlPromptLocalizedTextField;
    LocalisedString startFishingString;
    LocalisedString startMurkwellingString;
    LocalisedString interactString;
    Ref<ShineEffect> controlPromptShiny;
    Ref<ShineEffect> typeTagShiny;
    Ref<HarvestableTypeTagUI> typeTagUI;
    Ref<Image> invalidEquipmentIndicator;
    Ref<Image> progressBar;
    Ref<Image> progressBarIcon;
    Ref<Image> hintImage;
    Asset<Sprite> fishSprite;
    Asset<Sprite> murkwellSprite;
    Asset<Sprite> hiddenSilhouetteSprite;
    Asset<Sprite> touchOverrideFishingSprite;
    Asset<Sprite> touchOverrideMurkwellingSprite;
    Ref<SceneObject> brokenEquipmentOverlay;
    Ref<SceneObject> oozeOverlay;
    float progressBarIconMinY = 0;
    float progressBarIconMaxY = 0;
    Dictionary<HarvestMinigameType, Asset<TutorialStepData>> tutorialDictionary;
    Ref<TutorialPopup> tutorialPopup;

    // True from ShowStorageTray to ResetStorageTray, which keeps later catches from registering
    // the tray and sliding it in again.
    bool IsStorageTrayShowing = false;

    void Show(Ref<HarvestPOI> harvestPOI);
    void Hide();
    Ref<HarvestMinigame> ShownMinigame() const;

    void SwitchToSide() override;
    void ToggleSwitchIcon(bool show) override;
    // A landed catch starts on the cursor, so the tray has to accept a switch while an item is
    // held.
    bool GetCanSwitchToThisIfHoldingItem() override { return true; }
    void OnSideBecomeActive() override {}
    void OnSideBecomeInactive() override {}

    static void Describe(TypeBuilder<HarvestMinigameView>& type);

private:
    void OnCreated() override;
    void OnFrame() override;

    void RefreshHarvestTarget();
    void RefreshStockLine();
    void RefreshReason(bool hasEquipment);
    void RefreshPrompt(bool canStart);
    void RefreshHarvestTypeInfo();
    void ShowItemToHarvest();
    Ref<HarvestMinigame> MinigameFor(HarvestMinigameType type) const;
    void PrepareGame();
    void ShowHint();
    void FormatStockText(std::string text, const std::string& colourCode);
    // Without it a harvest still runs, but shows no targets and takes no interact presses.
    bool HasUndamagedEquipment() const;

    void OnStartPressed();
    void StartGame();
    void ShowTutorial();
    void OnInteractPressed();
    void ShowProgress();
    void CompleteGame();
    void CompleteTutorial();
    void SpawnItem(bool isTrophy);

    void ListenToSpot();
    void OnItemPickedUp();
    void OnItemPlaceComplete(Ref<GridObject> gridObject, bool result);
    void OnProgressRemoved();
    void KeepTooltipsClear() const;
    void SlideTo(float x);
    void FinishHiding();

    // The tray for catches that the player puts aside.
    void ShowStorageTray();
    void ResetStorageTray();
    void OnStorageTrayChanged();
    void ToggleStorageTrayHelpText(bool show);
    // Also takes the view off the switcher's left side, undoing what ShowStorageTray registered;
    // ResetStorageTray alone leaves those registrations in place.
    void ResetStorageTrayHelpText();

    // Key of both tutorialDictionary and the saved played flag, so it has to agree with
    // activeMinigame for the right tutorial to appear.
    HarvestMinigameType activeMinigameType = HarvestMinigameType::FISHING_RADIAL;
    Ref<HarvestMinigame> activeMinigame;
    Shared<MurkwellPlayerActionPress> minigameInteractAction;
    Shared<MurkwellPlayerActionPress> startMinigameAction;
    // Null once SpawnItem has landed it, so a new one has to be chosen before another game can
    // land.
    Asset<HarvestableItemData> itemDataToHarvest; // the next catch
    Asset<HarvestDifficultyConfigData> difficultyConfig;
    // StartGame and SpawnItem rely on it, so it must stay set from the start press until the catch
    // has landed.
    Ref<HarvestPOI> currentPOI;
    Subscriptions atSpot;
    Tween transitionTween;
    bool isCurrentHarvestSpotInOoze = false;
    Tween storageTrayTween;
    Tween storageTrayHelpTextTween;
    Shared<SerializableGrid> storageTrayGrid;
    // The state the text is heading for, set before its slide ends, so a change in mid-slide is
    // judged against the new goal.
    bool isStorageTrayHelpTextShowing = false;
};

} // namespace murkwell
