/*
 * Builds a market's screen on top of the small harbour and works it as a player would. The
 * constructor wires the managers, the shelf and three grids together; a test then calls Enter for
 * a mode, Point to hover over a cell and Press to use a control, and reads Held or Offers to see
 * the result. Each of these steps runs some frames, so that the game has caught up before the
 * next.
 */
#pragma once

#include "docks/market_destination.h"
#include "docks/market_destination_ui.h"
#include "engine/input/devices.h"
#include "hold/buy_mode_action_handler.h"
#include "hold/cursor_proxy.h"
#include "hold/grid_cell.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "hold/grid_ui.h"
#include "hold/sell_mode_action_handler.h"
#include "input/murkwell_input_manager.h"
#include "story/quest_data.h"
#include "story/quest_manager.h"
#include "support/harbour.h"
#include "ui/tabbed_panel_container.h"
#include "ui/ui_controller.h"

// The small harbour with a screen that shows the hold, the storage and a shop's shelf side by side, for a player with
// a mouse and keys.
class Market : public Harbour {
public:
    engine::Ref<murkwell::GridUI> cargo, storage, shelf;
    engine::Ref<murkwell::MarketDestination> destination;

    Market() {
        using namespace murkwell;
        const auto crew = SceneObject::Make("Crew");
        murkwell::Game().Input = crew->Add<MurkwellInputManager>();
        // Takes the place of the quest manager that Harbour made, so quests in these tests go
        // through this one.
        murkwell::Game().QuestManager = crew->Add<QuestManager>();
        murkwell::Game().QuestManager->introQuest = Assets::Get<QuestData>("quests/lost_cargo");
        Kind<SpatialItemData>("engine")->moveMode = MoveMode::INSTALL;
        engine.RunFrames(1);
        murkwell::Input().SetActiveActionLayer(ActionLayer::UI_WINDOW);
        // Stocked before the screen exists, so the shelf has the shell from the start.
        Shelf().AddObjectToGridData(murkwell::Items().CreateItem<SpatialItemInstance>("shell"), {0, 0, 0}, false);

        GridManager& grids = murkwell::Grids();
        grids.cellSize = 40;
        grids.gridCellLayer = LayerMask(LayerMask::all);
        grids.gridObjectPrefab = Assets::Get<ObjectTemplate>("screens/item");
        const auto screen = SceneObject::Make("Screen");
        // Kept inactive while it is filled, so the grids don't come to life before the grid
        // manager knows its canvas, cursor and container.
        screen->SetActive(false);
        const auto market = Instantiate(Assets::Get<ObjectTemplate>("screens/market"), screen);
        // One canvas serves as both raycaster and scaler.
        grids.graphicRaycaster = grids.canvasScaler = market->Get<Canvas>();
        grids.cursorProxy = market->GetInChildren<CursorProxy>(true);
        grids.heldItemContainer = market->FindChild("Held");
        // The interface and the test share the same grid, so what the game does to it can be
        // checked through cargo.
        cargo = murkwell::Game().UI->inventoryGrid = market->FindChild("Cargo")->Get<GridUI>();
        storage = murkwell::Game().UI->storageGrid = market->FindChild("Storage")->Get<GridUI>();
        shelf = market->FindChild("Shelf")->Get<GridUI>();
        destination = market->Get<MarketDestination>();
        // Only now is everything wired; the frames that follow let the grids build their cells,
        // which Point needs.
        screen->SetActive(true);
        engine.RunFrames(2);
    }

    murkwell::SerializableGrid& Shelf() { return *murkwell::Record().GetGridByKey(murkwell::GridKey::FISHMONGER); }
    // Empty while nothing is held.
    engine::Ref<murkwell::GridObject> Held() { return murkwell::Grids().currentlyHeldObject; }

    // Where the screen sees it.
    template <class T = murkwell::SpatialItemInstance>
    engine::Shared<T> Put(const std::string& id, int x, int y) {
        // Hides the Put of Harbour and passes true in place of false, so that a grid already on
        // show takes notice of the item.
        const auto item = murkwell::Items().CreateItem<T>(id);
        murkwell::Hold().AddObjectToGridData(item, {x, y, 0}, true);
        return item;
    }

    // The mode, with all that a market's screen tells it.
    void Enter(murkwell::GridMode mode) {
        // The handler fits the mode, so at most one of the casts below is expected to succeed. In
        // other modes both give nothing, and no destination is set.
        const auto handler = murkwell::Grids().AddGridActionHandler(mode);
        if (const auto buying = handler.As<murkwell::BuyModeActionHandler>()) buying->SetDestination(destination);
        if (const auto selling = handler.As<murkwell::SellModeActionHandler>()) {
            selling->SetDestination(destination);
            selling->SetDestinationUI(destination->object->Get<murkwell::MarketDestinationUI>());
        }
        engine.RunFrames(2);
    }

    void Point(const engine::Ref<murkwell::GridUI>& grid, int x, int y) {
        // Aims at the middle of the cell, and leaves four frames for the game to notice what lies
        // under the pointer.
        engine::Devices::MovePointer(grid->GetCellAtPos(x, y)->Centre());
        engine.RunFrames(4);
    }
    // The control goes down for at least one frame even when seconds is 0, so a short press is
    // noticed. Longer values are for actions that must be held.
    void Press(std::string_view control, double seconds = 0) {
        const auto key = engine::Devices::FindControl(control);
        engine::Devices::SetValue(key, 1);
        engine.RunFrames(1);
        engine.RunSeconds(seconds);
        engine::Devices::SetValue(key, 0);
        engine.RunFrames(3);
    }

    // The actions that the player is offered now and can use, by the keys of their prompts.
    std::vector<std::string> Offers() {
        std::vector<std::string> keys;
        for (const auto& action : murkwell::Input().GetActiveActionSet()->PlayerActions()) {
            // Actions that are in the set but disabled are left out, so the list can be shorter
            // than the set. It keeps the order of the set.
            if (action->Enabled()) keys.push_back(action->promptString);
        }
        return keys;
    }
};
