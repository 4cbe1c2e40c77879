/*
 * Runs the panel in which the player fills or empties a quest's grid and then leaves. Show stores
 * the config that the later steps read, finds or makes the grid, sets size and texts and starts
 * the slide; OnShowFinish then lets the player leave and handle items. While the panel is shown,
 * game events lead to OnStateChanged, which checks the conditions against currentGrid. ExitEvent
 * only announces that the player is done: the methods that raise it do not hide the panel
 * themselves.
 */
#include "story/quest_grid_panel.h"

#include <algorithm>

#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/copying.h"
#include "engine/reflection/type_builder.h"
#include "hold/base_grid_mode_action_handler.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "hold/grid_ui.h"
#include "input/control_prompt_entry_ui.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"
#include "saves/save_data.h"
#include "story/quest_grid_config.h"
#include "texts/language_manager.h"
#include "ui/dialog_manager.h"
#include "ui/slide_panel.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr float helpDelay = 1; // seconds
constexpr float helpSeconds = 0.75f;
constexpr float helpHeight = 60; // how far it slides down from behind the panel

// Gives the full durability in days for the two kinds of item that have one. For others it gives
// -1, which the caller takes as a sign to leave the item alone.
float StartDurability(const SpatialItemData& item) {
    if (const auto* deployable = dynamic_cast<const DeployableItemData*>(&item)) return deployable->maxDurabilityDays;
    if (const auto* durable = dynamic_cast<const DurableItemData*>(&item)) return durable->maxDurabilityDays;
    return -1;
}

} // namespace

// Both actions share one prompt and one handler and differ only in their control, so either of
// them leaves the panel.
void QuestGridPanel::OnCreated() {
    const auto& controls = *Input().Controls;
    manualExitAction = MakeShared<MurkwellPlayerActionPress>("prompt.exit", controls.Back);
    manualExitActionSecondary = MakeShared<MurkwellPlayerActionPress>("prompt.exit", controls.BackSecondary);
    manualExitAction->OnPressComplete.Add(this, &QuestGridPanel::OnManualExit);
    manualExitActionSecondary->OnPressComplete.Add(this, &QuestGridPanel::OnManualExit);
}

void QuestGridPanel::OnEnabled() {
    Listen(SlidePanel->OnShowFinish, &QuestGridPanel::OnShowFinish);
    Listen(SlidePanel->OnHideStart, &QuestGridPanel::OnHideStart);
    Listen(SlidePanel->OnHideFinish, &QuestGridPanel::OnHideFinish);
}

void QuestGridPanel::Show(Asset<QuestGridConfig> questGridConfig, bool /*exitOnFulfilled*/) {
    currentQuestGridConfig = std::move(questGridConfig);
    const QuestGridConfig& config = *currentQuestGridConfig;
    // A panel shown again must not start with the outcome of the grid before it.
    result = QuestGridResult::INCOMPLETE;
    FollowGame();
    nameTextField->SetReference(config.titleString);
    nameTextField->object->SetActive(true);
    backgroundImage->object->SetActive(bool(config.backgroundImage));
    if (config.backgroundImage) {
        backgroundImage->SetSprite(config.backgroundImage);
        backgroundImage->SetNativeSize();
    }
    // Has to be set before gridUI shows it, and before an event reaches OnStateChanged, which
    // dereferences it.
    currentGrid = FindGrid();
    FitHeight();
    DropHelp();
    ShowTexts();
    gridUI->Show(config, currentGrid, *container);
    SlidePanel->Toggle(true, true, false);
}

// Listening ends before the slide starts, so a press during it raises no further exit. Afterwards
// result is INCOMPLETE again, so whoever needs the outcome has to read it before calling this.
void QuestGridPanel::Hide() {
    ListenForExit(false);
    gridUI->ClearGridHints();
    SlidePanel->Toggle(false, false, false);
    result = QuestGridResult::INCOMPLETE;
    whileShown.End();
}

void QuestGridPanel::FollowGame() {
    // Drops what an earlier Show subscribed to, or a second Show without a Hide would handle each
    // event twice.
    whileShown.End();
    GameEvents& events = Events();
    whileShown.Add(events.OnItemPlaceComplete, this, &QuestGridPanel::OnItemPlaceComplete);
    whileShown.Add(events.OnItemPickedUp, this, &QuestGridPanel::OnItemMoved);
    whileShown.Add(events.OnItemRemovedFromCursor, this, &QuestGridPanel::OnItemMoved);
    whileShown.Add(events.OnTimeForcefullyPassingChanged, this, &QuestGridPanel::OnTimeForcefullyPassingChanged);
}

// A saved grid keeps what lies in it from one showing to the next.
Shared<SerializableGrid> QuestGridPanel::FindGrid() const {
    const QuestGridConfig& config = *currentQuestGridConfig;
    if (!config.isSaved) return CreateGridWithConfig(config, false);
    const auto saved = Record().GetGridByKey(config.gridKey);
    // With createItemsIfEmpty, a saved grid that has been emptied counts as missing: a new one is
    // made and replaces it under the same key. Without the flag it stays empty.
    if (saved && !(config.createItemsIfEmpty && saved->spatialItems.empty())) return saved;
    return CreateGridWithConfig(config, true);
}

Shared<SerializableGrid> QuestGridPanel::CreateGridWithConfig(const QuestGridConfig& config, bool save) {
    const bool isPreset = config.presetGridMode == PresetGridMode::CREATE && config.presetGrid;
    // The copy keeps the player's changes out of the config's preset, from which later grids are
    // made.
    const auto grid = isPreset ? DeepCopy(*config.presetGrid) : MakeShared<SerializableGrid>();
    if (isPreset && config.createWithDurabilityValue) {
        for (const auto& item : grid->spatialItems) {
            const auto data = item->GetItemData<SpatialItemData>();
            const float days = data ? StartDurability(*data) : -1;
            // An item with 10 days at a proportion of 0.5 starts with 5; one without a maximum
            // keeps the durability it has in the preset.
            if (days >= 0) item->durability = days * config.startingDurabilityProportion;
        }
    }
    grid->Init(config.gridConfiguration, false);
    // The record gets the same shared grid as the panel, so what the player lays in it later needs
    // no separate saving step here.
    if (save) Record().grids[config.gridKey] = grid;
    return grid;
}

void QuestGridPanel::FitHeight() {
    const QuestGridConfig& config = *currentQuestGridConfig;
    // Zero means no override. An override replaces only the base height, and the rows still come
    // on top: 200 with 4 rows of 50 gives 400.
    const float height = config.gridHeightOverride != 0 ? config.gridHeightOverride : baseHeight;
    const auto rows = static_cast<float>(config.gridConfiguration->rows);
    static_cast<RectTransform&>(*SlidePanel->transform).SetHeight(height + Grids().CellSize() * rows);
}

void QuestGridPanel::DropHelp() {
    // Ends a tween left from an earlier showing, which would otherwise move the same container
    // alongside the new one.
    helpDropdownTween.Kill();
    helpDropdownTween = TweenAnchoredPosition(*helpContainer, {0, 0}, helpSeconds)
                            .From({0, helpHeight})
                            .Delay(helpDelay)
                            .Ease(Easing::OUT_EXPONENTIAL);
}

void QuestGridPanel::ShowTexts() {
    const QuestGridConfig& config = *currentQuestGridConfig;
    const auto choose = [](const LocalisedString& special, const LocalisedString& usual) {
        return special.IsEmpty() ? usual : special;
    };
    exitPromptContainer->SetActive(!OnScreenControlManager::IsInUse()); // fingers have a button of their own
    exitPromptLocalizedTextField->SetReference(choose(config.exitPromptOverride, exitPromptString));
    const Colour white{1, 1, 1, 1};
    switch (config.questGridExitMode) {
        case QuestGridExitMode::REVISITABLE:
            return ShowHelp(choose(config.helpStringOverride, revisitableString), white, 0, 0, 10);
        case QuestGridExitMode::CANNOT_EXIT_MANUALLY:
            return ShowHelp(choose(config.helpStringOverride, nonRevisitableString), white, 0.5f, 0.5f, 0);
        // Both modes show the same warning, though only RISK_ITEM_LOSS asks for confirmation in
        // OnManualExit.
        case QuestGridExitMode::RISK_ITEM_LOSS:
        case QuestGridExitMode::ITEM_DELIVER:
            const Colour warning = ColourOf(MurkwellColorTypeEnum::NEGATIVE);
            return ShowHelp(choose(config.helpStringOverride, riskItemLossString), warning, 0, 0, 10);
    }
}

void QuestGridPanel::ShowHelp(const LocalisedString& text, const Colour& colour, float anchorX, float pivotX, float x) {
    helpLocalizedTextField->SetReference(text);
    helpTextField->SetColour(colour);
    // Anchor and pivot decide where x is measured from: 0 and 0 put the left edge x units from the
    // left side, while 0.5 and 0.5 with x at 0 centre the text.
    helpTextContainer->SetAnchors({anchorX, 0}, {anchorX, 0});
    helpTextContainer->SetPivot({pivotX, 1});
    helpTextContainer->SetAnchoredPosition({x, 0});
}

void QuestGridPanel::OnShowFinish() {
    const QuestGridConfig& config = *currentQuestGridConfig;
    // In CANNOT_EXIT_MANUALLY mode nothing listens for the exit actions, so the grid is left only
    // by meeting its conditions.
    if (config.questGridExitMode != QuestGridExitMode::CANNOT_EXIT_MANUALLY) {
        AllowExit(true);
        ListenForExit(true);
        if (!OnScreenControlManager::IsInUse()) exitControlPromptUI->Init(manualExitAction, ControlPromptMode::CUSTOM);
    }
    GridManager& grids = Grids();
    if (config.allowEquipmentInstallation) grids.AddGridActionHandler(GridMode::EQUIPMENT);
    if (config.allowStorageAccess) grids.AddGridActionHandler(GridMode::STORAGE);
    grids.AddGridActionHandler(GridMode::DEFAULT);
    // What is missing lies on board.
    if (Input().IsUsingController() && currentGrid->spatialItems.empty())
        Screens().inventoryGrid->SelectFirstPlaceableCell();
}

void QuestGridPanel::OnHideStart() {
    Game().Player->CanMoveInstalledItems = false;
    Grids().ClearActionHandlers();
}

// Waits for the end of the slide, or the panel would vanish at once instead of moving out.
void QuestGridPanel::OnHideFinish() { container->SetActive(false); }

void QuestGridPanel::ListenForExit(bool listen) {
    const MurkwellInputManager::Actions actions{manualExitAction, manualExitActionSecondary};
    if (listen) {
        Input().AddActionListener(actions, ActionLayer::UI_WINDOW, true);
    } else {
        Input().RemoveActionListener(actions, ActionLayer::UI_WINDOW);
    }
}

// To install equipment takes time, and the end of that tells of it.
void QuestGridPanel::OnItemPlaceComplete(Ref<GridObject> gridObject, bool /*success*/) {
    // Only an INSTALL item laid into the INVENTORY grid is left for
    // OnTimeForcefullyPassingChanged. Anything else is checked at once, also when gridObject is
    // null.
    const bool isInstalled = gridObject && gridObject->parentGrid && gridObject->ItemData() &&
                             gridObject->ItemData()->moveMode == MoveMode::INSTALL &&
                             gridObject->parentGrid->gridKey == GridKey::INVENTORY;
    if (!isInstalled) OnStateChanged();
}

void QuestGridPanel::OnTimeForcefullyPassingChanged(bool isPassing, std::string, TimePassageMode) {
    if (!isPassing) OnStateChanged();
}

void QuestGridPanel::OnStateChanged() {
    AllowExit(!Grids().IsAtWork());
    const auto& conditions = currentQuestGridConfig->completeConditions;
    // Without conditions result stays at the INCOMPLETE set by Show, so such a grid does not end
    // by itself.
    if (!conditions.empty()) {
        // This is worked out afresh at each change, so taking a needed item back out turns
        // COMPLETE into INCOMPLETE again.
        const bool isComplete =
            std::ranges::all_of(conditions, [&](const auto& condition) { return condition->Evaluate(*currentGrid); });
        result = isComplete ? QuestGridResult::COMPLETE : QuestGridResult::INCOMPLETE;
    }
    // While the grids are at work result is already up to date, but the exit waits for a later
    // state change.
    if (result != QuestGridResult::COMPLETE || !exitOnComplete || Grids().IsAtWork()) return;
    ExitEvent.Raise(static_cast<int>(QuestGridResult::COMPLETE));
    gridUI->SetLinkedGrid(currentGrid); // shows nothing of it any more
    ListenForExit(false);
}

void QuestGridPanel::AllowExit(bool allow) {
    for (const auto& action : {manualExitAction, manualExitActionSecondary}) {
        allow ? action->Enable() : action->Disable(false);
    }
}

void QuestGridPanel::OnManualExit() {
    if (Grids().IsAtWork()) return; // else what he holds would lie in no grid
    // Keeps a second press from raising ExitEvent twice or opening another dialog. If the player
    // decides to stay, OnExitAnswered starts the listening again.
    ListenForExit(false);
    if (currentQuestGridConfig->questGridExitMode != QuestGridExitMode::RISK_ITEM_LOSS) {
        return ExitEvent.Raise(static_cast<int>(QuestGridResult::INCOMPLETE));
    }
    const DialogOptions options{.text = "popup.confirm-grid-exit", .buttonOptions = CancelOrConfirm()};
    Game().DialogManager->ShowDialog(options, {this, &QuestGridPanel::OnExitAnswered});
}

void QuestGridPanel::OnExitAnswered(const DialogButtonOptions& chosen) {
    if (chosen.id == confirmButton) return ExitEvent.Raise(static_cast<int>(QuestGridResult::INCOMPLETE));
    // Any answer but the confirmation keeps the panel open, so both the selection and the exit
    // actions have to be restored.
    gridUI->SelectFirstPlaceableCell();
    ListenForExit(true);
}

void QuestGridPanel::Describe(TypeBuilder<QuestGridPanel>& type) {
    using Me = QuestGridPanel;
    type.Base<Component>();
    // The name is given by hand because it differs from the member's, which begins with a capital.
    type.Field<&Me::SlidePanel>("slidePanel");
    type.Fields<&Me::revisitableString, &Me::nonRevisitableString, &Me::riskItemLossString, &Me::exitPromptString,
                &Me::exitControlPromptUI, &Me::helpContainer, &Me::helpTextContainer, &Me::exitPromptContainer,
                &Me::helpLocalizedTextField, &Me::helpTextField, &Me::exitPromptLocalizedTextField, &Me::container,
                &Me::gridUI, &Me::nameTextField, &Me::backgroundImage, &Me::baseHeight, &Me::exitOnComplete>();
    type.Property<&Me::result>("result");
}

} // namespace murkwell
