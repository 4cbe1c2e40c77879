#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "docks/dock_enums.h"
#include "engine/assets/asset.h"
#include "engine/events/event.h"
#include "engine/math/decimal.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "points/poi_enums.h"
#include "sea/time_passage_mode.h"
#include "story/story_enums.h"
#include "ui/ui_enums.h"

namespace murkwell {

class AbilityData;
class BaseDestination;
class Dock;
class FishItemInstance;
class GridCell;
class GridObject;
class QuestData;
class QuestStepData;
class ResearchableItemInstance;
class SpatialItemData;
class SpatialItemInstance;
class SpeakerData;
class UpgradeData;

// The news of play: who learns or does something raises an event here, and whoever cares has added a handler. There is
// one hub for each loaded game; code that also runs without a game looks whether Instance is empty first.
class GameEvents final : public Component {
public:
    static constexpr int order = -1000;
    static inline Ref<GameEvents> Instance;

    // A game window opened (true) or closed (false).
    Event<bool> OnGameWindowToggled;
    void TriggerGameWindowToggled(bool showing) { OnGameWindowToggled.Raise(showing); }

    // The intro or a finale cutscene began (true).
    Event<bool> OnCutsceneToggled;
    void TriggerCutsceneToggled(bool showing) { OnCutsceneToggled.Raise(showing); }

    // The dialogue command that prepares the finale voyage ran.
    Event<> OnFinaleVoyageStarted;
    void TriggerFinaleVoyageStarted() { OnFinaleVoyageStarted.Raise(); }

    // The dialogue command that prepares the finale cutscene ran.
    Event<> OnFinaleCutsceneStarted;
    void TriggerFinaleCutsceneStarted() { OnFinaleCutsceneStarted.Raise(); }

    // A notification line is to be shown: its kind and its final, localised text.
    Event<NotificationType, std::string> OnNotificationTriggered;
    void TriggerNotification(NotificationType notificationType, std::string notificationString) {
        OnNotificationTriggered.Raise(notificationType, notificationString);
    }

    // The harvest view at a point of interest was entered (true) or left (false).
    Event<bool> OnHarvestModeToggled;
    void ToggleHarvestMode(bool showing) { OnHarvestModeToggled.Raise(showing); }

    // The ability radial menu was shown (true) or hidden (false).
    Event<bool> OnRadialMenuShowingToggled;
    void ToggleRadialMenuShowing(bool showing) { OnRadialMenuShowingToggled.Raise(showing); }

    // A harvest minigame started (true), or completed or was left (false).
    Event<bool> OnActivelyHarvestingChanged;
    void ToggleActivelyHarvesting(bool harvesting) { OnActivelyHarvestingChanged.Raise(harvesting); }

    // The boat docked at this dock, or undocked (null).
    Event<Ref<Dock>> OnPlayerDockedToggled;
    void TogglePlayerDocked(Ref<Dock> dock) { OnPlayerDockedToggled.Raise(dock); }

    // The hold-to-dock action began (true), or completed or was cancelled (false).
    Event<bool> OnPlayerIsDockingToggled;
    void TogglePlayerIsDocking(bool isDocking) { OnPlayerIsDockingToggled.Raise(isDocking); }

    // A tutorial step was completed: its identifier and name.
    Event<TutorialStepEnum, std::string> OnTutorialStepCompleted;
    void TriggerTutorialStepCompleted(TutorialStepEnum step, std::string stepName) {
        OnTutorialStepCompleted.Raise(step, stepName);
    }

    // An ability registered itself with the ability manager.
    Event<Asset<AbilityData>> OnPlayerAbilityRegistered;
    void TriggerPlayerAbilityRegistered(Asset<AbilityData> abilityData) {
        OnPlayerAbilityRegistered.Raise(abilityData);
    }

    // An ability was unlocked (its data), or a debug command locked abilities (null).
    Event<Asset<AbilityData>> OnPlayerAbilitiesChanged;
    void TogglePlayerAbilitiesChanged(Asset<AbilityData> abilityData) { OnPlayerAbilitiesChanged.Raise(abilityData); }

    // The selected ability of the radial menu changed, the first selection included.
    Event<Asset<AbilityData>> OnPlayerAbilitySelected;
    void SelectPlayerAbility(Asset<AbilityData> abilityData) { OnPlayerAbilitySelected.Raise(abilityData); }

    // An ability was activated (true) or deactivated (false).
    Event<Asset<AbilityData>, bool> OnPlayerAbilityToggled;
    void TogglePlayerAbility(Asset<AbilityData> abilityData, bool active) {
        OnPlayerAbilityToggled.Raise(abilityData, active);
    }

    // The selected ability switched to its next usable item.
    Event<Asset<SpatialItemData>, int> OnAbilityItemCycled;
    void TriggerAbilityItemCycled(Asset<SpatialItemData> spatialItemData, int totalNumItemTypes) {
        OnAbilityItemCycled.Raise(spatialItemData, totalNumItemTypes);
    }

    // The items of a grid changed (pick-up, placement, addition, destruction, damage, sale, repair, an item deployed).
    Event<Asset<SpatialItemData>> OnItemInventoryChanged;
    void TriggerItemInventoryChanged(Asset<SpatialItemData> spatialItemData) {
        OnItemInventoryChanged.Raise(spatialItemData);
    }

    // A grid object was picked up onto the cursor.
    Event<Ref<GridObject>> OnItemPickedUp;
    void TriggerItemPickupEvent(Ref<GridObject> gridObject) { OnItemPickedUp.Raise(gridObject); }

    // An attempt to place the held object ended.
    Event<Ref<GridObject>, bool> OnItemPlaceComplete;
    void TriggerItemPlaceCompleteEvent(Ref<GridObject> gridObject, bool result) {
        OnItemPlaceComplete.Raise(gridObject, result);
    }

    // A grid object was moved between storage and inventory in one step.
    Event<Ref<GridObject>> OnItemQuickMoved;
    void TriggerItemQuickMoved(Ref<GridObject> gridObject) { OnItemQuickMoved.Raise(gridObject); }

    // A new non-spatial (cabin) item joined the owned items.
    Event<std::string, bool> OnCabinItemAdded;
    void TriggerCabinItemAdded(std::string itemId, bool isBook) { OnCabinItemAdded.Raise(itemId, isBook); }

    // An item instance was added to a grid.
    Event<Shared<SpatialItemInstance>, bool> OnItemAdded;
    void TriggerItemAddedEvent(Shared<SpatialItemInstance> spatialItemInstance, bool belongsToPlayer) {
        OnItemAdded.Raise(spatialItemInstance, belongsToPlayer);
    }

    // The grid object under the cursor changed (null when there is none).
    Event<Ref<GridObject>> OnItemHoveredChanged;
    void TriggerItemHoveredChanged(Ref<GridObject> gridObject) { OnItemHoveredChanged.Raise(gridObject); }

    // The held object was rotated.
    Event<Ref<GridObject>> OnItemRotated;
    void TriggerItemRotated(Ref<GridObject> gridObject) { OnItemRotated.Raise(gridObject); }

    // The focused grid cell changed.
    Event<Ref<GridCell>> OnFocusedGridCellChanged;
    void TriggerFocusedGridCellChanged(Ref<GridCell> gridCell) { OnFocusedGridCellChanged.Raise(gridCell); }

    // One or all damaged items were repaired.
    Event<> OnItemsRepaired;
    void TriggerItemsRepaired() { OnItemsRepaired.Raise(); }

    // A grid object that was held or hovered left the cursor.
    Event<Ref<GridObject>> OnItemRemovedFromCursor;
    void TriggerItemRemovedFromCursor(Ref<GridObject> gridObject) { OnItemRemovedFromCursor.Raise(gridObject); }

    // An item was destroyed: discarded by the player (true), or lost to damage or left behind in the harvest tray
    // (false).
    Event<Asset<SpatialItemData>, bool> OnItemDestroyed;
    void TriggerItemDestroyed(Asset<SpatialItemData> spatialItemData, bool playerDestroyed) {
        OnItemDestroyed.Raise(spatialItemData, playerDestroyed);
    }

    // An item was bought at a shop.
    Event<Asset<SpatialItemData>> OnItemPurchased;
    void TriggerItemPurchased(Asset<SpatialItemData> spatialItemData) { OnItemPurchased.Raise(spatialItemData); }

    // An item was sold (one item, sell-all, or a sale made by dialogue).
    Event<Asset<SpatialItemData>> OnItemSold;
    void TriggerItemSold(Asset<SpatialItemData> spatialItemData) { OnItemSold.Raise(spatialItemData); }

    // The day counter advanced.
    Event<int> OnDayChanged;
    void TriggerDayChanged(int day) { OnDayChanged.Raise(day); }

    // A quest was offered (`OFFERED`), started (`STARTED`) or completed (`COMPLETED`).
    Event<std::string, QuestState> OnQuestStateChanged;
    void TriggerQuestStateChanged(std::string questId, QuestState newState) {
        OnQuestStateChanged.Raise(questId, newState);
    }

    // A quest step was completed.
    Event<Asset<QuestStepData>> OnQuestStepCompleted;
    void TriggerQuestStepCompleted(Asset<QuestStepData> questStepCompleted) {
        OnQuestStepCompleted.Raise(questStepCompleted);
    }

    // A quest was completed with this resolution.
    Event<Asset<QuestData>, int> OnQuestCompleted;
    void TriggerQuestCompleted(Asset<QuestData> questCompleted, int resolutionIndex) {
        OnQuestCompleted.Raise(questCompleted, resolutionIndex);
    }

    // The boat's stats were recomputed (equipment or researched benefits).
    Event<> OnPlayerStatsChanged;
    void TriggerPlayerStatsChanged() { OnPlayerStatsChanged.Raise(); }

    // The damage state of an equipment item changed.
    Event<Asset<SpatialItemData>> OnEquipmentDamageChanged;
    void TriggerEquipmentDamageChanged(Asset<SpatialItemData> spatialItemData) {
        OnEquipmentDamageChanged.Raise(spatialItemData);
    }

    // Whether the held equipment can be installed where it is held (`valid`) and whether the cells under it are
    // undamaged.
    Event<bool, bool> OnCanInstallHoveredItemChanged;
    void TriggerCanInstallHoveredItemChanged(bool valid, bool freeOfDamage) {
        OnCanInstallHoveredItemChanged.Raise(valid, freeOfDamage);
    }

    // Hull damage was added or repaired.
    Event<> OnPlayerDamageChanged;
    void TriggerOnPlayerDamageChanged() { OnPlayerDamageChanged.Raise(); }

    // The boat took damage (after it was applied).
    Event<> OnPlayerDamaged;
    void TriggerPlayerDamaged() { OnPlayerDamaged.Raise(); }

    // Forced passage of time began (true, the localisation key of its reason, its mode) or ended (false, empty text,
    // `NONE`).
    Event<bool, std::string, TimePassageMode> OnTimeForcefullyPassingChanged;
    void TriggerTimeForcefullyPassingChanged(bool isPassing, std::string reasonKey, TimePassageMode mode) {
        OnTimeForcefullyPassingChanged.Raise(isPassing, reasonKey, mode);
    }

    // The game paused with the settings shown (true) or resumed (false).
    Event<bool> OnPauseChange;
    void TriggerPauseChange(bool isPaused) { OnPauseChange.Raise(isPaused); }

    // The top bar of the game UI is to be hidden (false) or shown again (true).
    Event<bool> OnTopUIToggleRequested;
    void TriggerTopUIToggleRequest(bool show) { OnTopUIToggleRequested.Raise(show); }

    // Repair mode of the grids was switched on or off.
    Event<bool> OnMaintenanceModeToggled;
    void TriggerMaintenanceModeToggled(bool isActive) { OnMaintenanceModeToggled.Raise(isActive); }

    // The UI started or stopped showing a quest grid.
    Event<> OnQuestGridViewChange;
    void TriggerQuestGridViewChange() { OnQuestGridViewChange.Raise(); }

    // A popup window was shown (true) or hidden (false).
    Event<bool> OnPopupWindowToggled;
    void TriggerPopupWindowToggled(bool showing) { OnPopupWindowToggled.Raise(showing); }

    // A dialogue node finished and was recorded as visited.
    Event<std::string> OnNodeVisited;
    void TriggerNodeVisited(std::string nodeName) { OnNodeVisited.Raise(nodeName); }

    // A monster or world event was driven off by the banish ability.
    Event<bool> OnThreatBanished;
    void TriggerThreatBanished(bool countForAchievement) { OnThreatBanished.Raise(countForAchievement); }

    // A harvest spot ran out of stock.
    Event<> OnFishingSpotDepleted;
    void TriggerFishingSpotDepleted() { OnFishingSpotDepleted.Raise(); }

    // The same moment, with the spot's id.
    Event<std::string> OnFishingSpotDepletedWithID;
    void TriggerFishingSpotDepletedWithID(std::string id) { OnFishingSpotDepletedWithID.Raise(id); }

    // Something was caught: by the harvest minigame, a crab pot, quick harvest, the trawl net or a waterspout.
    Event<> OnFishCaught;
    void TriggerFishCaught() { OnFishCaught.Raise(); }

    // An item came out of a crab pot.
    Event<Shared<SpatialItemInstance>> OnPotCatch;
    void TriggerPotCatch(Shared<SpatialItemInstance> itemInstance) { OnPotCatch.Raise(itemInstance); }

    // A waterspout put an item into the inventory.
    Event<Shared<SpatialItemInstance>> OnWaterspoutCatch;
    void TriggerWaterspoutCatch(Shared<SpatialItemInstance> item) { OnWaterspoutCatch.Raise(item); }

    // The quick-harvest panel opened with these items in this mode.
    Event<std::vector<Shared<SpatialItemInstance>>, QuickHarvestGridMode> OnQuickHarvest;
    void TriggerQuickHarvest(std::vector<Shared<SpatialItemInstance>> items, QuickHarvestGridMode mode) {
        OnQuickHarvest.Raise(items, mode);
    }

    // The harvest minigame produced this item at the harvest spot with this id.
    Event<Shared<SpatialItemInstance>, std::string> OnHarvestZoneCatch;
    void TriggerHarvestZoneCatch(Shared<SpatialItemInstance> item, std::string zoneId) {
        OnHarvestZoneCatch.Raise(item, zoneId);
    }

    // The trawl net caught an item (an ooze canister included).
    Event<Shared<SpatialItemInstance>> OnTrawlNetCatch;
    void TriggerTrawlNetCatch(Shared<SpatialItemInstance> item) { OnTrawlNetCatch.Raise(item); }

    // The funds changed: the new total, rounded to two decimals, and the change.
    Event<Decimal, Decimal> OnPlayerFundsChanged;
    void TriggerPlayerFundsChanged(Decimal total, Decimal change) { OnPlayerFundsChanged.Raise(total, change); }

    // Something that carries an unseen marker changed (quests, map markers, cabin items, species).
    Event<> OnHasUnseenItemsChanged;
    void TriggerHasUnseenItemsChanged() { OnHasUnseenItemsChanged.Raise(); }

    // A research book became the active one.
    Event<Shared<ResearchableItemInstance>> OnBookReadStarted;
    void TriggerBookReadStarted(Shared<ResearchableItemInstance> researchableItemInstance) {
        OnBookReadStarted.Raise(researchableItemInstance);
    }

    // The active book advanced.
    Event<Shared<ResearchableItemInstance>> OnBookReadProgressed;
    void TriggerBookReadProgressed(Shared<ResearchableItemInstance> researchableItemInstance) {
        OnBookReadProgressed.Raise(researchableItemInstance);
    }

    // The active book was finished.
    Event<Shared<ResearchableItemInstance>> OnBookReadCompleted;
    void TriggerBookReadCompleted(Shared<ResearchableItemInstance> researchableItemInstance) {
        OnBookReadCompleted.Raise(researchableItemInstance);
    }

    // An upgrade was marked owned or not owned.
    Event<Asset<UpgradeData>> OnUpgradesChanged;
    void TriggerUpgradesChanged(Asset<UpgradeData> upgradeData) { OnUpgradesChanged.Raise(upgradeData); }

    // The boat model finished loading and was attached to the boat.
    Event<> OnBoatModelChanged;
    void TriggerBoatModelChangedEvent() { OnBoatModelChanged.Raise(); }

    // Dialogue asked for an immediate restock of the shops.
    Event<> OnShopRestockRequested;
    void TriggerShopRestockRequested() { OnShopRestockRequested.Raise(); }

    // An item or recipe became researched.
    Event<Asset<SpatialItemData>> OnResearchCompleted;
    void TriggerResearchCompleted(Asset<SpatialItemData> spatialItemData) {
        OnResearchCompleted.Raise(spatialItemData);
    }

    // An item instance was marked seen.
    Event<Shared<SpatialItemInstance>> OnItemSeen;
    void TriggerItemSeen(Shared<SpatialItemInstance> spatialItemInstance) { OnItemSeen.Raise(spatialItemInstance); }

    // A fish of trophy size was marked seen.
    Event<Shared<FishItemInstance>> OnTrophyFishCaught;
    void TriggerTrophyFishCaught(Shared<FishItemInstance> fishItemInstance) {
        OnTrophyFishCaught.Raise(fishItemInstance);
    }

    // A teleport began.
    Event<> OnTeleportBegin;
    void TriggerTeleportBegin() { OnTeleportBegin.Raise(); }

    // A teleport ended.
    Event<> OnTeleportComplete;
    void TriggerTeleportComplete() { OnTeleportComplete.Raise(); }

    // A dialogue node was started.
    Event<> OnDialogueStarted;
    void TriggerDialogueStarted() { OnDialogueStarted.Raise(); }

    // A dialogue ended.
    Event<> OnDialogueCompleted;
    void TriggerDialogueCompleted() { OnDialogueCompleted.Raise(); }

    // A building tier was constructed.
    Event<BuildingTierId> OnBuildingConstructed;
    void TriggerBuildingConstructed(BuildingTierId tierId) { OnBuildingConstructed.Raise(tierId); }

    // Dialogue asks the scene animation or timeline with this id to play.
    Event<std::string> OnAnimationStartRequested;
    void TriggerAnimationStartRequested(std::string animationId) { OnAnimationStartRequested.Raise(animationId); }

    // The scene animation or timeline with this id finished.
    Event<std::string> OnAnimationCompleted;
    void TriggerAnimationCompleted(std::string animationId) { OnAnimationCompleted.Raise(animationId); }

    // The icebreaker was fitted or removed.
    Event<> OnIcebreakerEquipChanged;
    void TriggerIcebreakerEquipChanged() { OnIcebreakerEquipChanged.Raise(); }

    // A monster hit the boat.
    Event<> OnPlayerHitByMonster;
    void TriggerPlayerHitByMonster() { OnPlayerHitByMonster.Raise(); }

    // An upgrade is being previewed (null when the preview closes).
    Event<Asset<UpgradeData>> OnUpgradePreviewed;
    void TriggerUpgradePreviewed(Asset<UpgradeData> upgradeData) { OnUpgradePreviewed.Raise(upgradeData); }

    // Day turned to night or night to day.
    Event<> OnDayNightChanged;
    void TriggerDayNightChanged() { OnDayNightChanged.Raise(); }

    // The banish machine was switched on or off.
    Event<bool> OnBanishMachineToggled;
    void TriggerBanishMachineToggled(bool isActive) { OnBanishMachineToggled.Raise(isActive); }

    // The player completed an interaction with a point of interest.
    Event<> OnPlayerInteractedWithPOI;
    void TriggerPlayerInteractedWithPOI() { OnPlayerInteractedWithPOI.Raise(); }

    // The story's world phase changed.
    Event<int> OnWorldPhaseChanged;
    void TriggerWorldPhaseChanged(int worldPhase) { OnWorldPhaseChanged.Raise(worldPhase); }

    // The second expansion's world phase changed.
    Event<int> OnVEXWorldPhaseChanged;
    void TriggerVEXWorldPhaseChanged(int vexWorldPhase) { OnVEXWorldPhaseChanged.Raise(vexWorldPhase); }

    // A harvest zone became active.
    Event<> OnHarvestZoneBecomeActive;
    void TriggerHarvestZoneBecomeActive() { OnHarvestZoneBecomeActive.Raise(); }

    // A dock destination was opened (it, true) or closed (null, false).
    Event<Ref<BaseDestination>, bool> OnDestinationVisited;
    void TriggerDestinationVisited(Ref<BaseDestination> destination, bool visited) {
        OnDestinationVisited.Raise(destination, visited);
    }

    // A conversation with a dock speaker began (the speaker, true) or ended (null, false).
    Event<Asset<SpeakerData>, bool> OnSpeakerVisited;
    void TriggerSpeakerVisited(Asset<SpeakerData> speakerData, bool visited) {
        OnSpeakerVisited.Raise(speakerData, visited);
    }

    // A monster attached itself to the boat.
    Event<> OnMonsterAttachedToPlayer;
    void TriggerMonsterAttachedToPlayer() { OnMonsterAttachedToPlayer.Raise(); }

    // The small monsters leave and stay away for this duration (raised when the big monster lunges).
    Event<float> OnDismissAndSuppressDSLittleMonsters;
    void TriggerDismissAndSuppressDSLittleMonsters(float duration) {
        OnDismissAndSuppressDSLittleMonsters.Raise(duration);
    }

    // Dialogue changed the foghorn's style.
    Event<> OnFoghornStyleChanged;
    void TriggerFoghornStyleChanged() { OnFoghornStyleChanged.Raise(); }

    // Dialogue changed a boat colour: the area (0 the roof, 1 the hull) and the colour index.
    Event<int, int> OnBoatColorsChanged;
    void TriggerBoatColorsChanged(int area, int index) { OnBoatColorsChanged.Raise(area, index); }

    // Dialogue switched the bunting on or off.
    Event<bool> OnBoatBuntingChanged;
    void TriggerBoatBuntingChanged(bool enabled) { OnBoatBuntingChanged.Raise(enabled); }

    // Dialogue changed the flag; its index.
    Event<int> OnBoatFlagChanged;
    void TriggerBoatFlagChanged(int index) { OnBoatFlagChanged.Raise(index); }

    // The teleport anchor was removed.
    Event<> OnTeleportAnchorRemoved;
    void TriggerTeleportAnchorRemoved() { OnTeleportAnchorRemoved.Raise(); }

    // A teleport anchor was placed in the world.
    Event<> OnTeleportAnchorAdded;
    void TriggerTeleportAnchorAdded() { OnTeleportAnchorAdded.Raise(); }

    // A discarded item has a special discard action to run.
    Event<Asset<SpatialItemData>> OnSpecialItemHandlerRequested;
    void TriggerSpecialItemHandlerRequest(Asset<SpatialItemData> itemData) {
        OnSpecialItemHandlerRequested.Raise(itemData);
    }

    // A message or quest detail popup was shown (true) or hidden (false).
    Event<bool> OnDetailPopupShowChange;
    void TriggerDetailPopupShowChange(bool isShowing) { OnDetailPopupShowChange.Raise(isShowing); }

    // Dialogue asks the tentacles of the rig (second expansion) to appear.
    Event<> OnShowRigTentacles;
    void TriggerShowRigTentacles() { OnShowRigTentacles.Raise(); }

    // The boat entered ooze.
    Event<> OnPlayerEnteredOoze;
    void TriggerPlayerEnteredOoze() { OnPlayerEnteredOoze.Raise(); }

    // The boat was lost (not in god mode).
    Event<> OnPlayerDeath;
    void TriggerPlayerDeath() { OnPlayerDeath.Raise(); }

    // A message was opened; its id.
    Event<std::string> OnMessageRead;
    void TriggerMessageRead(std::string messageName) { OnMessageRead.Raise(messageName); }

    // A world event was started; its name.
    Event<std::string> OnWorldEvent;
    void TriggerWorldEvent(std::string worldEventName) { OnWorldEvent.Raise(worldEventName); }

    // The spyglass view was switched on or off.
    Event<bool> OnSpyglassToggled;
    void TriggerSpyglassToggled(bool enabled) { OnSpyglassToggled.Raise(enabled); }

    // Dialogue options were shown (true) or hidden (false).
    Event<bool> OnDialogueOptionsToggled;
    void TriggerDialogueOptionsToggled(bool enabled) { OnDialogueOptionsToggled.Raise(enabled); }

    // An achievement's state was set.
    Event<std::string> OnAchievementUnlocked;
    void TriggerAchievementUnlocked(std::string achievement) { OnAchievementUnlocked.Raise(achievement); }

    static void Describe(TypeBuilder<GameEvents>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
