/*
 * Holds the shared state of the in-game interface and offers the calls that change it: which
 * windows are open, which destination the player is at, and whether harvesting, a cutscene or the
 * quest grid is on. ShowDestination picks a screen through ScreenOf and records it;
 * HideCurrentDestination clears that record and brings the dock back. The solo, storage and ad hoc
 * inventory calls pass through ToggleInventoryAll to one slide panel. Several of the flags meet in
 * CheckInventoryPanelTabShouldShow, which has to run again after they change. Notices don't hold
 * up their caller while their text is loaded.
 */
#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/console/console.h"
#include "engine/localisation/localised_string.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"
#include "sea/time_passage_mode.h"
#include "ui/dialog_options.h"
#include "ui/news_place.h"
#include "ui/ui_enums.h"

namespace murkwell {

// Names are enough here because the class holds these types only through Ref; code that calls
// their members needs the full headers.
class AbilityBarUI;
class BaseDestination;
class BaseDestinationUI;
class DockUI;
class GridUI;
class HarvestMinigameView;
class InteractPointUI;
class InventoryPanelTab;
class MurkwellDialogueView;
class NotificationsUI;
class OccasionalGridPanel;
class PopupWindow;
class QuestGridPanel;
class QuickHarvestGridPanel;
class ResearchWindow;
class SlidePanel;
class SpyglassUI;
class TabbedPanelContainer;
class TextBannerWithSubtitleUI;
class UpgradeGridPanel;

// Travels through the dialog as the int id of a button, RELOAD being 0 and MENU 1, and is cast
// back in OnConfirmationResult.
enum class GameOverDialogResult { RELOAD, MENU, CREDITS };

// The hub of a running game's screens. It knows which windows are open and gives the controls back when the last one
// closes; everybody reaches panels, windows and notices through it.
class UIController final : public Component {
public:
    static constexpr int order = -900;
    static constexpr float TRANSITION_IN_DURATION_SEC = 0.5f;
    static constexpr float TRANSITION_OUT_DURATION_SEC = 0.35f;

    // With {DOCK} alone the inventory tab may show in port; a second entry such as MARKET makes
    // IsOnlyDockShowing false.
    std::vector<UIWindowType> showingWindowTypes; // in the order in which they were opened
    bool showingWindowTypesChangedThisFrame = false;
    // While this is set, the boat doesn't count as at sea when the inventory tab is decided.
    bool IsHarvesting = false;
    // Change it through SetIsShowingQuestGrid, which also raises the event that tells listeners
    // about it.
    bool IsShowingQuestGrid = false;
    bool IsShowingRadialMenu = false;
    bool IsInCutscene = false;
    bool exitDestinationRequested = false;          // for the screens of docks
    // The type is qualified because the member has the same name and would otherwise hide it
    // inside the class.
    Ref<murkwell::InteractPointUI> InteractPointUI; // sets itself
    // This, currentDestinationUI and isAtDestination are set together in ShowDestination and
    // cleared together in HideCurrentDestination; changing one alone would put them at odds.
    Ref<BaseDestination> currentDestination;
    Ref<BaseDestinationUI> currentDestinationUI;

    // The references from here down to overflowStorageUI are registered in Describe; a new one has
    // to be added there too.
    Ref<CanvasGroup> gameCanvasGroup;
    Ref<CanvasGroup> photoModeCanvasGroup;
    Ref<CanvasGroup> topUICanvasGroup;
    std::vector<Ref<SceneObject>> hudElements;
    Ref<Image> HUDCoverScrim;
    Ref<RectTransform> tooltipAreaSingleGrid;
    Ref<RectTransform> tooltipAreaDoubleGrid;
    Ref<SceneObject> playerTabUnseenIcon;
    Ref<SceneObject> cabinPanelUnseenIcon;
    Ref<SceneObject> messagesUnseenIcon;
    Ref<SceneObject> questsUnseenIcon;
    Ref<SceneObject> mapUnseenIcon;
    Ref<SceneObject> encyclopediaUnseenIcon;

    Ref<GridUI> inventoryGrid;
    Ref<GridUI> storageGrid;
    Ref<SlidePanel> inventorySlidePanel;
    Ref<TabbedPanelContainer> playerTabbedPanel;
    Ref<InventoryPanelTab> inventoryPanelTab;
    Ref<DockUI> dockUI;
    Ref<MurkwellDialogueView> dialogueView;
    Ref<HarvestMinigameView> harvestMinigameView;
    Ref<OccasionalGridPanel> occasionalGridPanel;
    Ref<QuickHarvestGridPanel> quickHarvestGridPanel;
    Ref<QuestGridPanel> questGridPanel;
    Ref<UpgradeGridPanel> upgradeGridPanel;
    Ref<AbilityBarUI> abilityBarUI;
    Ref<SpyglassUI> spyglassUI;
    Ref<TextBannerWithSubtitleUI> repairModeBanner;
    Ref<NotificationsUI> notifications;
    Dictionary<NewsRoom, NewsPlace> newsPlaces;

    Ref<PopupWindow> mapWindow;
    Ref<PopupWindow> journalWindow;
    Ref<PopupWindow> messagesWindow;
    Ref<PopupWindow> encyclopediaWindow;
    Ref<PopupWindow> upgradeWindow;
    Ref<ResearchWindow> researchWindow;

    // One screen for each kind of destination. A new kind needs a reference here, a line in
    // Describe and a case in ScreenOf, or ShowDestination finds no screen for it.
    Ref<BaseDestinationUI> characterDestinationUI;
    Ref<BaseDestinationUI> restDestinationUI;
    Ref<BaseDestinationUI> storageDestinationUI;
    Ref<BaseDestinationUI> marketDestinationUI;
    Ref<BaseDestinationUI> shipyardDestinationUI;
    Ref<BaseDestinationUI> researchDestinationUI;
    Ref<BaseDestinationUI> upgradeDestinationUI;
    Ref<BaseDestinationUI> constructableDestinationUI;
    Ref<BaseDestinationUI> overflowStorageUI;

    bool IsShowing(UIWindowType window) const;
    void CheckInventoryPanelTabShouldShow();
    Ref<RectTransform> GetTooltipAreaForShowingGrids() const;
    NewsPlace PlaceForNews() const;

    void DisableGameCanvas();
    void EnableGameCanvas(bool forceEnable);
    void ToggleGameCanvasShow(bool showing);
    void TogglePhotoModeCanvasShow(bool showing);
    void ToggleGameUI(bool enabled);
    void ToggleHUDCoverScrim(bool enabled, float durationSec);

    // The tabs of the player's panel that may show are given by their places in it.
    void ToggleInventory(bool show);
    void ToggleInventorySolo(bool showing);
    void ToggleInventoryAndStorage(bool showing);
    void ToggleInventoryAdHoc(bool showing, const std::vector<int>& showablePanels);
    // The tab list counts only when showing; on closing it is ignored, so callers may pass the
    // same list both times.
    void ToggleInventoryAll(bool showing, bool canInterrupt, const std::vector<int>& playerTabsToShow);
    void SetIsShowingQuestGrid(bool val);

    void ShowDestination(Ref<BaseDestination> destination);
    // dockDelay is handed to the dock's own Show, so it bears on the dock's return and not on the
    // hiding.
    void HideCurrentDestination(float dockDelay);

    void HideDialogueView();
    void ShowDialoguePortrait(const std::string& id);
    void HideDialoguePortrait();
    void ClearDialogue();
    void ClearDialogueViewListener();

    // The keys name texts of the table "Strings". A notice shows as soon as its text is there.
    void ShowNotification(NotificationType notificationType, const std::string& key,
                          std::vector<TextArgument> arguments = {});
    // Colours the whole text, unlike the variant with an item name, which colours only the name
    // put into it.
    void ShowNotificationWithColor(NotificationType notificationType, const std::string& key,
                                   MurkwellColorTypeEnum color);
    void ShowNotificationWithSubstitution(NotificationType notificationType, const std::string& key,
                                          const std::string& substitutionKey);
    void ShowNotificationWithItemName(NotificationType notificationType, const std::string& key,
                                      const LocalisedString& itemNameKey, const Colour& itemNameColor);
    // A debtRepaymentAmount above zero chooses the text about debt, even when isRefund is true.
    void PrepareItemNameForSellNotification(NotificationType notificationType, const LocalisedString& itemNameKey,
                                            const Decimal& incomeAmount, const Decimal& debtRepaymentAmount,
                                            bool isRefund);
    void ShowGameOverDialog();

    static void Describe(TypeBuilder<UIController>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnLateFrame() override;

    void OnUIWindowToggled(UIWindowType window, bool showing);
    void OnGameWindowToggled();
    void OnCutsceneToggled(bool showing);
    void OnMaintenanceModeToggled(bool enabled);
    void OnTopUIToggleRequested(bool show);
    void OnRadialMenuShowingToggled(bool showing) { IsShowingRadialMenu = showing; }
    void OnTimeForcefullyPassingChanged(bool isPassing, std::string reasonKey, TimePassageMode mode);
    void OnPauseChange(bool isPaused);
    void OnPopupWindowToggled(bool showing);
    void OnHasUnseenItemsChanged();
    void ToggleUI(const ConsoleArguments& arguments);
    // The size is tested first because front() on an empty vector is undefined.
    bool IsOnlyDockShowing() const {
        return showingWindowTypes.size() == 1 && showingWindowTypes.front() == UIWindowType::DOCK;
    }
    void OnConfirmationResult(const DialogButtonOptions& chosen);
    NewsRoom RoomForNews() const;
    Ref<BaseDestinationUI> ScreenOf(const Ref<BaseDestination>& destination) const; // there may be none
    Routine RemoveWindow(UIWindowType windowType);                                  // at the end of the frame

    Ref<SceneObject> cachedSelectedObject; // while the game's canvas takes no input
    bool cachedWasGameCanvasActive = true;
    // Keeps the inventory tab hidden as long as a destination's screen is up.
    bool isAtDestination = false;
};

} // namespace murkwell
