/*
 * Keeps what the grids on screen have in common: which are active or showing, how large their
 * cells are, and which action handlers and repair mode are in force. It makes itself known through
 * Game() when created and subscribes to the game's events when enabled. Adding a mode builds its
 * handler and connects that handler's place, pick-up and rotate callbacks to the manager, so that
 * the player's presses come back here. Removing a mode shuts the handler down and cuts these
 * connections.
 */
#include "hold/grid_manager.h"

#include <algorithm>
#include <cmath>

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/event_system.h"
#include "engine/reflection/type_builder.h"
#include "hold/buy_mode_action_handler.h"
#include "hold/cursor_proxy.h"
#include "hold/default_action_handler.h"
#include "hold/equipment_mode_action_handler.h"
#include "hold/grid_cell.h"
#include "hold/grid_object.h"
#include "hold/grid_ui.h"
#include "hold/repair_action_handler.h"
#include "hold/sell_mode_action_handler.h"
#include "hold/storage_mode_action_handler.h"
#include "input/murkwell_input_manager.h"
#include "items/serializable_grid.h"
#include "sea/time_controller.h"
#include "sound/vibration_data.h"
#include "ui/screen_side_switcher.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

// NONE has no handler and gives an empty result, which AddGridActionHandler passes on without
// keeping anything.
Shared<BaseGridModeActionHandler> MakeHandler(GridMode mode) {
    switch (mode) {
        case GridMode::DEFAULT:
            return MakeShared<DefaultActionHandler>();
        case GridMode::STORAGE:
            return MakeShared<StorageModeActionHandler>();
        case GridMode::SELL_TYPE:
            return MakeShared<TypeSellModeActionHandler>();
        case GridMode::SELL_SPECIFIC:
            return MakeShared<SpecificSellModeActionHandler>();
        case GridMode::BUY:
            return MakeShared<BuyModeActionHandler>();
        case GridMode::EQUIPMENT:
            return MakeShared<EquipmentModeActionHandler>();
        case GridMode::MAINTENANCE:
            return MakeShared<RepairActionHandler>();
        default:
            return {};
    }
}

} // namespace

void GridManager::OnCreated() {
    CustomDebug::EditorLog("[GridManager] OnCreated()");
    Game().GridManager = this;
}

void GridManager::OnEnabled() {
    // Input changes are followed only if the input manager is already there at this moment.
    if (Game().Input) Listen(Input().OnInputChanged, &GridManager::OnInputChanged);
    Listen(EventSystem::hasSelected, &GridManager::LeaveCellsFor);
    GameEvents& events = Events();
    Listen(events.OnPlayerDamageChanged, &GridManager::OnPlayerDamageChanged);
    Listen(events.OnItemPlaceComplete, &GridManager::OnItemPlaceComplete);
    Listen(events.OnItemPickedUp, &GridManager::OnItemPickedUp);
    Listen(events.OnItemAdded, &GridManager::OnItemAdded);
    Listen(events.OnItemDestroyed, &GridManager::OnItemDestroyed);
    Listen(events.OnEquipmentDamageChanged, &GridManager::OnEquipmentDamageChanged);
    Listen(events.OnItemRemovedFromCursor, &GridManager::OnItemRemovedFromCursor);
    Listen(events.OnUpgradePreviewed, &GridManager::OnUpgradePreviewed);
    Listen(events.OnTimeForcefullyPassingChanged, &GridManager::OnTimeForcefullyPassingChanged);
    AddTerminalCommands();
}

void GridManager::AddTerminalCommands() {
    // The two numbers are the fewest and the most arguments of a command. DebugMigrateAttempts
    // reads the first without a check, so it has to demand exactly one.
    Console::Add(this, {{"damage", &GridManager::DebugDamage, 0, 2,
                         "Adds damage at a random location. Optionally takes 2 int coordinates as parameters."},
                        {"infect", &GridManager::DebugInfect, 0, 2,
                         "Infects an item. Use no parameters for random, or 2 int coordinates."},
                        {"func.hullmigrate.attempts", &GridManager::DebugMigrateAttempts, 1, 1,
                         "Sets the number of times the hull migration function should attempt to lay out items."}});
}

// The pending object matters during a swap, when the next item is chosen but not yet on the
// cursor.
bool GridManager::IsCurrentlyHoldingObject() const { return currentlyHeldObject || pendingHeldObject; }

bool GridManager::IsAtWork() const { return IsCurrentlyHoldingObject() || Clock().IsTimePassingForcefully(); }

Ref<GridObject> GridManager::GetCurrentlyFocusedObject() const {
    return currentlyHeldObject ? currentlyHeldObject : currentlyHoveredObject;
}

// Items move between all grids, so that all have the same cells. Those of the cargo stand half a cell low.
float GridManager::CellSize() const {
    // Without a limit, or before there is a cargo to measure, the size set in the scene applies.
    if (cargoRoom == Vector2(0)) return cellSize;
    const auto cargo = Hold().GridConfiguration();
    if (!cargo) return cellSize;
    // The extra row leaves space for the cargo standing low. With room for 600 by 400 and a cargo
    // of 10 columns and 7 rows, 60 fits across and 400 / 8 = 50 down, so cells become 50, or stay
    // at cellSize if that is smaller. Rounding down keeps the whole grid inside.
    const Vector2 fitting = cargoRoom / Vector2(cargo->columns, cargo->rows + 1);
    return std::min(cellSize, std::floor(std::min(fitting.x, fitting.y)));
}

Vector2 GridManager::GridScaleFactor() const { return Vector2(canvasScaler->transform->LocalScale()); }

void GridManager::AddActiveGrid(Ref<GridUI> grid) {
    // A grid that is added twice is kept once, so that GetNumActiveGrids stays right and one
    // removal is enough.
    if (std::find(activeGrids.begin(), activeGrids.end(), grid) == activeGrids.end()) activeGrids.push_back(grid);
}

void GridManager::RemoveActiveGrid(Ref<GridUI> grid) { std::erase(activeGrids, grid); }

bool GridManager::HasAnyActiveGridsOnLeftSideOfScreen() const {
    return std::any_of(activeGrids.begin(), activeGrids.end(),
                       [](const auto& grid) { return grid->screenSide == ScreenSide::LEFT; });
}

void GridManager::ReportGridShowing(Ref<GridUI> grid, bool showing) {
    // Taking the grid out first serves both cases: it ends a showing, and it keeps a repeated
    // report from entering the grid twice. A grid that is reported again moves to the end of the
    // list.
    std::erase(gridsShowing, grid);
    if (showing) gridsShowing.push_back(grid);
}

bool GridManager::GetIsGridShowing(const Ref<GridUI>& grid) const {
    return std::find(gridsShowing.begin(), gridsShowing.end(), grid) != gridsShowing.end();
}

Ref<GridUI> GridManager::FindShowingGrid(GridKey key) const {
    // If two showing grids have the same key, the one nearer the front of the list is found, which
    // is the one whose last report is older.
    const auto found = std::ranges::find(gridsShowing, key, [](const auto& grid) { return grid->gridKey; });
    return found == gridsShowing.end() ? Ref<GridUI>() : *found;
}

void GridManager::SetLastActiveGrid(Ref<GridUI> grid) {
    lastActiveGrid = std::move(grid);
    const auto switcher = Game().ScreenSideSwitcher;
    // An empty grid is remembered as well, but leaves the active side of the screen as it was.
    if (switcher && lastActiveGrid) switcher->OnSideBecomeActive(lastActiveGrid->screenSide);
}

// What has been installed meanwhile lies below the cursor.
void GridManager::OnTimeForcefullyPassingChanged(bool isPassing, std::string, TimePassageMode) {
    if (!isPassing) TrySelectCellUnderCursor();
}

void GridManager::OnUpgradePreviewed(Asset<UpgradeData> upgradeData) { CurrentUpgradePreviewData = upgradeData; }

Shared<BaseGridModeActionHandler> GridManager::AddGridActionHandler(GridMode mode) {
    for (const auto& handler : activeActionHandlers) {
        // An empty result also means that the mode is already on. Whoever needs the running
        // handler gets it from GetActionHandlerOfType.
        if (handler->mode == mode) return {};
    }
    auto handler = MakeHandler(mode);
    if (!handler) return {};
    // The handlers only report presses; the manager carries them out. ShutDown has to clear each
    // callback that is added here.
    handler->OnPlacePressedCallback.Add(this, &GridManager::OnPlacePressed);
    handler->OnPickUpPressedCallback.Add(this, &GridManager::OnPickUpPressed);
    handler->OnRotatePressedCallback.Add(this, &GridManager::OnRotatePressed);
    activeActionHandlers.push_back(handler);
    return handler;
}

void GridManager::RemoveGridActionHander(GridMode mode) {
    const auto place = std::find_if(activeActionHandlers.begin(), activeActionHandlers.end(),
                                    [mode](const auto& handler) { return handler->mode == mode; });
    if (place == activeActionHandlers.end()) return;
    // This copy keeps the handler alive: erasing may drop the last other reference, and the
    // iterator is no longer valid after that.
    const auto handler = *place;
    activeActionHandlers.erase(place);
    ShutDown(*handler);
}

void GridManager::ClearActionHandlers() {
    // The list is emptied before the first handler shuts down, so code that runs during a shutdown
    // can add modes without disturbing this loop. The old list lives until the loop ends.
    for (const auto& handler : std::exchange(activeActionHandlers, {})) ShutDown(*handler);
}

// The handler leaves the game's events first and then loses its callbacks. AddGridActionHandler
// also gives handlers to its callers, so one may outlive its place in the list, and must then no
// longer reach the manager.
void GridManager::ShutDown(BaseGridModeActionHandler& handler) {
    handler.Shutdown();
    handler.OnPlacePressedCallback.Clear();
    handler.OnPickUpPressedCallback.Clear();
    handler.OnRotatePressedCallback.Clear();
}

void GridManager::SetRepairMode(bool isActive, bool selectPreviousCell) {
    CustomDebug::EditorLog("[GridManager] ToggleRepairMode(" + Written(isActive) + ")");
    // Listeners hear only of real changes; asking for the current mode again moves no selection.
    if (IsInRepairMode == isActive) return;
    // Set before the event, so that listeners who read it see the new mode.
    IsInRepairMode = isActive;
    Events().TriggerMaintenanceModeToggled(isActive);
    // Switching on takes the player to the first damage in the cargo. Switching off touches the
    // selection only on request, which ToggleRepairMode makes and a caller of SetRepairMode can
    // decline.
    if (isActive) {
        Screens().inventoryGrid->SelectFirstCellContainingItemType(ItemType::DAMAGE);
    } else if (selectPreviousCell) {
        RefreshCurrentlySelectedCell();
    }
}

// Besides what the scene sets, a few values that change during play are listed, such as the held
// and hovered items. The lists of grids and handlers are left out.
void GridManager::Describe(TypeBuilder<GridManager>& type) {
    type.Base<Component>();
    type.Fields<&GridManager::gridObjectPrefab, &GridManager::heldItemContainer, &GridManager::graphicRaycaster,
                &GridManager::canvasScaler, &GridManager::cursorProxy, &GridManager::cellSize, &GridManager::cargoRoom,
                &GridManager::gridCellLayer, &GridManager::shipwrightDestinationKey, &GridManager::darkSplashItemData,
                &GridManager::darkSplashVibrationData, &GridManager::darkSplashSpawnVFX,
                &GridManager::darkSplashSpawnVFXContainer, &GridManager::currentlyHeldObject,
                &GridManager::currentlyHoveredObject, &GridManager::lastSelectedCell, &GridManager::IsInRepairMode>();
}

} // namespace murkwell
