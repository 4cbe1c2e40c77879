/*
 * Brings a player to the dock with the boatyard and the research open to him, and lets tests lay
 * items into grids and buy upgrades. Put and Fill write to the record's grids without touching the
 * screen, while OpenGrid, CloseGrid and Buy work the interface and wait for the materials panel. A
 * purchase therefore runs from Put to OpenGrid to Buy, and LaidIn, Belongings and Owns tell what
 * became of it.
 */
#pragma once

#include "docks/dock_ui.h"
#include "game/captain.h"
#include "items/item_manager.h"
#include "upgrades/upgrade_manager.h"

// Makes more of his boat.
class Builder : public Captain {
public:
    const std::string research = "/Screen/Dock Screen/Destinations/Boat Actions/Buttons/Research";

    explicit Builder(bool byTouch = false) {
        usesTouch = byTouch;
        BeginOrGoOn();
        // The two places must be in the record before the dock is shown again below, since the
        // harbour was already open without them.
        for (const char* place : {"destination.upgrade", "destination.research"}) {
            murkwell::Record().availableDestinations.Add(place);
        }
        murkwell::Game().UI->dockUI->Show(murkwell::Game().Player->CurrentDock, 0);
        game("frames 20");
    }

    static std::string Node(const std::string& tab, const std::string& name) {
        return "/Screen/Upgrades/Window/Tabs/Panels/" + tab + "/Content/" + name;
    }
    engine::Ref<murkwell::GridUI> Materials() { return GridAt("/Screen/Materials Panel/Slide/Content/Grid"); }
    static engine::Ref<murkwell::GridUI> GridAt(const std::string& path) {
        return engine::Scenes::FindObject(path, true)->Get<murkwell::GridUI>();
    }
    // In the order in which the grid keeps its items, on which a comparison with ElementsAre
    // relies.
    std::vector<std::string> LaidIn(murkwell::GridKey key) { return IdsIn(*murkwell::Record().GetGridByKey(key)); }
    static std::vector<std::string> IdsIn(const murkwell::SerializableGrid& grid) {
        std::vector<std::string> ids;
        for (const auto& item : grid.spatialItems) ids.push_back(item->id);
        return ids;
    }
    // In the hold, in storage and left behind.
    std::vector<std::string> Belongings() {
        std::vector<std::string> all;
        for (const auto* grid :
             {&murkwell::Hold(), &murkwell::Record().Storage(), &murkwell::Record().OverflowStorage()}) {
            for (auto& id : IdsIn(*grid)) all.push_back(std::move(id));
        }
        return all;
    }
    void Put(murkwell::SerializableGrid& grid, const std::string& id, int x, int y) {
        grid.AddObjectToGridData(murkwell::Items().CreateItem<murkwell::SpatialItemInstance>(id), {x, y, 0}, true);
    }
    void Fill(murkwell::SerializableGrid& grid, const std::string& id) {
        // Adds one after another until the grid refuses, so there is no room for one more of this
        // kind, though a smaller item may still fit.
        const auto kind = murkwell::Items().GetItemDataById<murkwell::SpatialItemData>(id);
        while (grid.FindSpaceAndAddObjectToGridData(kind.Get(), false)) continue;
    }

    void OpenGrid(const std::string& tab, const std::string& name) {
        Use("'Boatyard'");
        Use(Node(tab, name));
        game("until 5 /Screen/Materials Panel/Slide.SlidePanel.isShowing");
        game("frames 10");
    }
    void CloseGrid() {
        // Only waits. What closes the panel, such as Escape or a purchase, has to come before.
        game("until 5 /Screen/Materials Panel/Slide.SlidePanel.isShowing = false");
        game("frames 10");
    }
    void Buy() {
        Use("/Screen/Materials Panel/Slide/Content/Buy");
        CloseGrid();
    }
    bool Owns(const std::string& id) {
        return murkwell::Record().GetIsUpgradeOwned(*murkwell::Game().UpgradeManager->GetUpgradeDataById(id));
    }
};
