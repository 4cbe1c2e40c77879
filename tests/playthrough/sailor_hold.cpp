/*
 * Moves items between the grids of hold, storage, shop and quest panels by pointer and mouse, and
 * tells what room the hold has. The usual path is TakeAt, which picks a piece up, then PutInto,
 * which finds a place, turns the piece, brings the pointer there and lays it down. In between, the
 * piece is Grids().currentlyHeldObject, and both methods check it to see whether the click worked.
 * Methods that open the storage close it with Escape and wait for the dock, so they have to start
 * at one.
 */
#include "playthrough/sailor.h"

#include "engine/input/devices.h"
#include "hold/grid_object.h"
#include "items/item_manager.h"
#include "story/quest_grid_config.h"
#include "story/quest_grid_panel.h"

using namespace murkwell;

// Null when the grid has no such item; of several with the same id, the first in the grid's list.
Shared<SpatialItemInstance> Sailor::FindIn(const SerializableGrid& grid, const std::string& id) {
    const auto item = std::ranges::find(grid.spatialItems, id, [](const auto& one) { return one->id; });
    return item == grid.spatialItems.end() ? nullptr : *item;
}

int Sailor::OwnedAnywhere(const std::string& id) const {
    return Record().GetNumItemInGridById(id, &Hold()) + Record().GetNumItemInGridById(id, &Record().Storage());
}

// Counts cells one by one, wherever they lie, so four free cells need not take a piece of two by
// two. HasRoomFor asks about the real shape.
int Sailor::FreeCells() const {
    auto& hold = Hold();
    int free = 0;
    for (int y = 0; y < hold.GridConfiguration()->rows; ++y) {
        for (int x = 0; x < hold.GridConfiguration()->columns; ++x) {
            const auto* cell = hold.GetCell(x, y);
            free += !cell->IsHidden && !cell->ContainsObject() && cell->acceptedItemType == ItemType::GENERAL;
        }
    }
    return free;
}

bool Sailor::HasRoomFor(const std::string& id) const {
    IntVector3 place;
    const auto kind = Items().GetItemDataById<SpatialItemData>(id);
    return Hold().FindPositionForObject(kind.Get(), place);
}

bool Sailor::Take(const Ref<GridUI>& grid, const std::string& id) {
    const auto item = FindIn(*grid->linkedGrid, id);
    if (item) TakeAt(grid, *item);
    return bool(item);
}

void Sailor::PointAtItem(const Ref<GridUI>& grid, const SpatialItemInstance& item) {
    const auto& shape = item.GetItemData<SpatialItemData>()->dimensions;
    const auto* cell = grid->linkedGrid->GetCellsAffectedByObjectAtPosition(shape, item.GetPosition()).front();
    PointAt(grid, cell->x, cell->y);
}

void Sailor::TakeAt(const Ref<GridUI>& grid, const SpatialItemInstance& item) {
    PointAtItem(grid, item);
    // What is installed in the hold gets a long press and a long wait; the same piece on a shelf
    // or in storage comes with a short click.
    const bool isInstalled = grid == HoldView() && item.GetItemData<SpatialItemData>()->moveMode == MoveMode::INSTALL;
    game(isInstalled ? "press Mouse.Left 1.5" : "press Mouse.Left 0.1");
    Wait(isInstalled ? 120 : 20);
    if (!Grids().currentlyHeldObject) Fail("can't take " + item.id);
}

// That of whoever wants such a thing.
bool Sailor::FindOutline(const GridUI& grid, const SpatialItemData& kind, IntVector3& place) {
    // Only the wanted grid has outlines. The search stops at the first outline of this id that
    // TestPos accepts, so one that is refused gives way to the next of the same kind.
    const auto& config = Game().UI->questGridPanel->currentQuestGridConfig;
    if (&grid != WantedGrid().Get() || !config->presetGrid) return false;
    return std::ranges::any_of(config->presetGrid->spatialItems, [&](const auto& outline) {
        return outline->id == kind.id && grid.linkedGrid->TestPos(kind, outline->x, outline->y, outline->z, place);
    });
}

// Turned so that it fits.
void Sailor::PutInto(const Ref<GridUI>& grid) {
    // Needs something in hand. An outline goes before any other free place, and only when neither
    // is found does this fail.
    const auto held = Grids().currentlyHeldObject;
    const auto kind = held->ItemData();
    IntVector3 place;
    if (!FindOutline(*grid, *kind, place) &&
        !grid->linkedGrid->FindPositionForObject(kind.Get(), place, held->currentRotation))
        Fail("there is no room for " + kind->id);
    // place.z is the rotation to reach. Four turns at most, so a piece that doesn't turn can't
    // keep the loop going.
    for (int turn = 0; turn < 4 && held->currentRotation != place.z; ++turn) Press("Mouse.Right");
    // The pointer holds it somewhere, which shows over the middle of the grid.
    const IntVector2 middle{grid->gridConfiguration->columns / 2, grid->gridConfiguration->rows / 2};
    PointAt(grid, middle.x, middle.y);
    // The way is the difference in cells: if the piece shows at (2, 1) and belongs at (5, 3), the
    // pointer moves three columns right and two rows down.
    IntVector3 shown;
    if (held->GetCurrentRootPositionWithRotation(shown)) MoveBy(IntVector2(place) - IntVector2(shown));
    Nudge(*held);
    const bool installs = kind->moveMode == MoveMode::INSTALL && grid == HoldView();
    game(installs ? "press Mouse.Left 2" : "press Mouse.Left 0.1");
    Wait(installs ? 130 : 20);
    // Laying something down may make time pass; the check for an empty hand waits until that is
    // over.
    game("until 60 TimeController.IsTimePassingForcefully = false");
    if (Grids().currentlyHeldObject) Fail("can't lay down " + kind->id);
}

// Even over the edge, as what is held may reach back from there.
void Sailor::MoveBy(const IntVector2& cells) {
    // With cells of 50 pixels, two columns right and one row down come to +100 in x and -50 in y.
    const float size = Grids().ScaledCellSize();
    const engine::Vector2 step(size, -size); // rows are counted downwards
    const engine::Vector2 place = engine::Devices::PointerPosition() + engine::Vector2(cells) * step;
    game("pointer " + std::to_string(place.x) + " " + std::to_string(place.y));
    Wait(20);
}

// Until all of it lies over free cells.
void Sailor::Nudge(GridObject& held) {
    // Tries the spot itself, then 14 pixels to each of the four sides of it, always from the start
    // and not from the last try. If none is valid the pointer stays at the last one, and PutInto
    // notices after its click that the piece is still held.
    const engine::Vector2 start = engine::Devices::PointerPosition();
    constexpr float step = 14; // pixels
    for (const engine::Vector2 side : {engine::Vector2(0, 0), {0, step}, {0, -step}, {step, 0}, {-step, 0}}) {
        const engine::Vector2 place = start + side;
        game("pointer " + std::to_string(place.x) + " " + std::to_string(place.y));
        Wait(20);
        if (held.GetPlacementState(held.GetPlacementResult()) == CellState::VALID) return;
    }
}

Ref<GridUI> Sailor::ShownShelfWith(const std::string& id) {
    for (const auto& grid : engine::Scenes::FindAll<GridUI>()) {
        const bool isShelf = grid->defaultGridObjectState == GridObjectState::IN_SHOP;
        if (isShelf && grid->linkedGrid && FindIn(*grid->linkedGrid, id)) return grid;
    }
    return {};
}

// Moves what is installed beside the rods together, so that the next one fits.
void Sailor::CloseUpRods() {
    Use("'Storage'");
    Wait(90);
    auto& hold = Hold();
    const auto isInTheWay = [&](const auto& item) {
        const auto* cell = hold.GetCell(item->x, item->y);
        return !cell->DoesCellAcceptItem(*item->template GetItemData<SpatialItemData>());
    };
    // Searches from the start each time, as taking and laying down changes the list that the
    // iterator points into.
    for (auto item = std::ranges::find_if(hold.spatialItems, isInTheWay); item != hold.spatialItems.end();
         item = std::ranges::find_if(hold.spatialItems, isInTheWay)) {
        TakeAt(HoldView(), **item);
        PutInto(HoldView());
    }
    auto gear = hold.GetAllItemsOfType(ItemType::EQUIPMENT, ItemSubtype::ROD);
    for (auto& crane : hold.GetAllItemsOfType(ItemType::EQUIPMENT, ItemSubtype::MURKWELL)) gear.push_back(crane);
    // In order of rows, so that the upper pieces are laid anew before the lower ones follow.
    std::ranges::sort(gear, {}, [](const auto& item) { return item->y; });
    for (const auto& item : gear) {
        TakeAt(HoldView(), *item);
        PutInto(HoldView());
    }
    Press("Escape");
    AwaitDock();
}

void Sailor::Store(const std::string& id) {
    Use("'Storage'");
    Wait(90);
    if (Take(HoldView(), id)) PutInto(Game().UI->storageGrid);
    Press("Escape");
    AwaitDock();
}

// What only takes room at sea.
void Sailor::StoreParts() {
    // A reference to the hold's own list, so the loop below sees each piece leave and ends when no
    // part is left.
    const auto& items = Hold().spatialItems;
    const auto isPart = [](const auto& item) {
        return item->id == "research-item" || item->id.starts_with("quest-icebreaker");
    };
    if (std::ranges::none_of(items, isPart)) return;
    Use("'Storage'");
    Wait(90);
    for (auto part = items.begin(); (part = std::ranges::find_if(items, isPart)) != items.end();) {
        PointAtItem(HoldView(), **part);
        Press("Mouse.Middle");
        // A middle click sends the piece straight over; if it hangs on the pointer instead, it
        // found no place.
        if (Grids().currentlyHeldObject) Fail("the storage is full");
    }
    Press("Escape");
    AwaitDock();
}

void Sailor::Fetch(const std::string& id, int count) {
    Use("'Storage'");
    Wait(90);
    const auto storage = Game().UI->storageGrid;
    for (; count > 0; --count) {
        const auto item = FindIn(Record().Storage(), id);
        if (!item) Fail("there is no " + id + " in storage");
        PointAtItem(storage, *item);
        Press("Mouse.Middle");
        // When the middle click leaves the piece in hand, PutInto looks for a place and turns it
        // to fit.
        if (Grids().currentlyHeldObject) PutInto(HoldView());
    }
    Press("Escape");
    AwaitDock();
}

// False when it went overboard, for want of room.
bool Sailor::Stow() {
    // Needs something in hand. The kind is kept from the start, as the note is written when the
    // piece itself is gone.
    const auto kind = Grids().currentlyHeldObject->ItemData();
    IntVector3 place;
    const bool hasRoom = Hold().FindPositionForObject(kind.Get(), place);
    if (hasRoom) {
        PutInto(HoldView());
    } else {
        game("press Z 1.2");
        Wait(90);
        Note("threw away " + kind->id);
    }
    return hasRoom;
}
