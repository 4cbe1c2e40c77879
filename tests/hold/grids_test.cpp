/*
 * Plays with the hold's grid by pointer, mouse buttons and pad, and checks where items may be put
 * down, how the view follows the grid data, and which cells react to a held item. Cargo opens the
 * grid with an engine already in (0, 0) and (1, 0), and the tests add items around it. Input takes
 * effect through frames, so a test points or presses, lets frames run, and then reads the held
 * object, the data or the events. Expected places rely on four columns and three rows with (3, 2)
 * hidden.
 */
#include "boat/player.h"
#include "support/market.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::UnorderedElementsAreArray;

namespace {

std::vector<std::pair<int, int>> Coords(const std::vector<Ref<GridCell>>& cells) {
    std::vector<std::pair<int, int>> coords;
    for (const auto& cell : cells) coords.emplace_back(cell->Coord.x, cell->Coord.y);
    return coords;
}

class Cargo : public Market {
public:
    Cargo() { Enter(GridMode::DEFAULT); }

    // Clicks the cell. With empty hands this lifts the item there; with something held the same
    // click puts that down first, which the test of changing places depends on.
    void PickUp(int x, int y) {
        Point(cargo, x, y);
        Press("Mouse.Left");
    }
    CellState StateBelowHeld() { return Held()->GetPlacementState(Held()->GetPlacementResult()); }
    std::string IdAt(int x, int y) {
        const auto item = Hold().GetItemAtPosition({x, y, 0});
        return item ? item->id : "";
    }
};

} // namespace

// A held item lies around the pointer: one of two cells is over both when it points between them.
TEST(Placement, DependsOnWhatLiesBelow) {
    struct Case {
        const char* what;
        // Counted in cells from the centre of (0, 0), with y growing downwards. A half means
        // between two cells: (0.5, 1) lies between (0, 1) and (1, 1), and the two-cell cod is over
        // both.
        Vector2 cell;
        CellState state;
    };
    const Case cases[] = {{"free", {0.5f, 1}, CellState::VALID},
                          {"one shell", {2.5f, 0}, CellState::SEMI_VALID},
                          {"a shell and an engine", {1.5f, 0}, CellState::INVALID},
                          {"the engine, which is bolted down", {0.5f, 0}, CellState::INVALID},
                          {"damage", {2.5f, 1}, CellState::INVALID},
                          {"half outside", {-0.5f, 1}, CellState::INVALID},
                          {"half hidden", {2.5f, 2}, CellState::INVALID},
                          {"nothing at all", {-3, 1}, CellState::INVALID}};
    Cargo cargo;
    cargo.Put("shell", 2, 0);
    cargo.Put("dmg", 3, 1);
    cargo.Put("cod", 0, 2);
    // The engine case expects INVALID because an installed item may not be swapped out, unlike the
    // loose shell, which gives SEMI_VALID.
    Game().Player->CanMoveInstalledItems = false;
    cargo.PickUp(0, 2);
    ASSERT_TRUE(cargo.Held());
    const Vector2 origin = cargo.cargo->GetCellAtPos(0, 0)->Centre();
    for (const auto& [what, cell, state] : cases) {
        // A cell is 40 units wide and screen y points up, hence the minus sign. For (2.5, 0) the
        // pointer goes 100 to the right, between the shell at (2, 0) and the empty (3, 0).
        Devices::MovePointer(origin + Vector2(cell.x, -cell.y) * 40.0f);
        cargo.engine.RunFrames(4);
        EXPECT_EQ(cargo.StateBelowHeld(), state) << what;
    }
    cargo.Kind<SpatialItemData>("cod")->ignoreDamageWhenPlacing = true;
    Devices::MovePointer(origin + Vector2(2.5f, -1) * 40.0f);
    cargo.engine.RunFrames(4);
    EXPECT_EQ(cargo.StateBelowHeld(), CellState::VALID);
}

// Its first cell is not its corner.
TEST(Placement, TurnedItemsLieWhereTheyWereShown) {
    for (int turns = 0; turns < 4; ++turns) {
        Cargo cargo;
        // Put at (0, 1), these offsets cover (1, 1), (0, 1) and (1, 2). The list starts with (1,
        // 0), so taking the first entry for the corner would shift the item.
        cargo.Kind<SpatialItemData>("cod")->dimensions = {{1, 0}, {0, 0}, {1, 1}};
        const auto fish = cargo.Put("cod", 0, 1);
        cargo.PickUp(1, 1);
        ASSERT_TRUE(cargo.Held());
        for (int turn = 0; turn < turns; ++turn) cargo.Press("Mouse.Right");
        // The point shared by (1, 1), (2, 1), (1, 2) and (2, 2), so a shape two cells wide and
        // high lies over the same four cells at each turn.
        Devices::MovePointer(cargo.cargo->GetCellAtPos(1, 1)->Centre() + Vector2(20, -20));
        cargo.engine.RunFrames(4);
        const auto shown = Coords(cargo.Held()->GetPlacementResult().cells);
        ASSERT_EQ(shown.size(), 3u);
        cargo.Press("Mouse.Left");
        EXPECT_FALSE(cargo.Held());
        // Each right click takes 90 degrees off: 0, 270, 180 and 90 for none to three turns. The
        // remainder makes 0 of the first round's 360.
        EXPECT_EQ(fish->z, (360 - 90 * turns) % 360);
        std::vector<std::pair<int, int>> covered;
        for (int x = 0; x < 4; ++x) {
            for (int y = 0; y < 3; ++y) {
                if (Hold().GetItemAtPosition({x, y, 0}) == fish) covered.emplace_back(x, y);
            }
        }
        EXPECT_THAT(covered, UnorderedElementsAreArray(shown)) << turns;
    }
}

TEST(Placement, AnItemInTheWayChangesPlaces) {
    Cargo cargo;
    const auto fish = cargo.Put("cod", 0, 1);
    cargo.Put("shell", 2, 2);
    // Both events go into one list, since their order matters: the shell has to be down before the
    // cod counts as picked up.
    std::vector<std::string> told;
    Events().OnItemPickedUp.Add(&cargo, [&](Ref<GridObject> item) { told.push_back("up " + item->ItemData()->id); });
    Events().OnItemPlaceComplete.Add(&cargo, [&](Ref<GridObject> item, bool isPlaced) {
        told.push_back((isPlaced ? "down " : "not ") + item->ItemData()->id);
    });
    cargo.PickUp(2, 2);
    // The cod covers (0, 1) and (1, 1), so this click drops the shell on its second cell and
    // leaves the cod in hand.
    cargo.PickUp(1, 1);
    EXPECT_THAT(told, ElementsAre("up shell", "down shell", "up cod"));
    EXPECT_THAT(cargo.IdsInHold(), ElementsAre("engine", "shell"));
    EXPECT_EQ(cargo.IdAt(1, 1), "shell");
    EXPECT_EQ(cargo.Held()->spatialItemInstance, fish);

    Game().EndGame();
    EXPECT_THAT(cargo.IdsInHold(), ElementsAre("engine", "shell", "cod")) << "nothing is lost when the game ends";
}

TEST(Placement, WorksWithAController) {
    Cargo cargo;
    cargo.Put("cod", 2, 0);
    cargo.Press("Pad.Down");
    cargo.cargo->SelectFirstPlaceableCell();
    cargo.engine.RunFrames(2);
    EXPECT_EQ(Grids().lastSelectedCell, cargo.cargo->GetCellAtPos(0, 0));
    cargo.Press("Pad.Right");
    cargo.Press("Pad.Right");
    cargo.Press("Pad.South");
    ASSERT_TRUE(cargo.Held());
    const Vector3 place = cargo.Held()->Position();
    // Turned in the top row, the cod would stick out and is pushed back in. Turning it back has to
    // undo that shift as well as the angle.
    cargo.Press("Pad.RightBumper");
    cargo.Press("Pad.LeftBumper");
    EXPECT_LT(glm::distance(cargo.Held()->Position(), place), 1) << "back from where it stuck out";
    cargo.Press("Pad.Down");
    cargo.Press("Pad.RightBumper");
    EXPECT_EQ(cargo.Held()->currentRotation, 270);
    cargo.Press("Pad.South");
    EXPECT_FALSE(cargo.Held());
    EXPECT_EQ(cargo.IdAt(3, 0) + cargo.IdAt(3, 1), "codcod") << "turned about its end at the cursor";
}

TEST(Placement, ANewCatchComesToWhereThereIsRoom) {
    Cargo cargo;
    // With the engine these fill row 0 and (0, 1). The first place for two cells side by side is
    // then (1, 1) with (2, 1).
    for (const IntVector2 cell : {IntVector2(2, 0), IntVector2(3, 0), IntVector2(0, 1)})
        cargo.Put("shell", cell.x, cell.y);
    cargo.Press("Pad.Down");
    const auto fish = Items().CreateItem<SpatialItemInstance>("cod");
    Grids().AddItemOfTypeToCursor(fish, GridObjectState::BEING_HARVESTED);
    cargo.engine.RunFrames(3);
    EXPECT_EQ(cargo.StateBelowHeld(), CellState::VALID);
    cargo.Press("Pad.South");
    EXPECT_EQ(fish->GetPosition(), IntVector3(1, 1, 0));
}

TEST(Placement, WhatIsCarriedIntoAGridComesToWhereThereIsRoom) {
    Cargo cargo;
    cargo.Put("shell", 0, 0);
    cargo.Put("cod", 2, 0);
    cargo.Press("Pad.Down");
    cargo.cargo->GetCellAtPos(2, 0)->Select();
    cargo.engine.RunFrames(2);
    cargo.Press("Pad.South");
    ASSERT_TRUE(cargo.Held());
    // With the cod in hand the search has to pass over (0, 0), which is taken, and stop where the
    // whole item fits.
    cargo.cargo->SelectFirstPlaceableCell();
    cargo.engine.RunFrames(3);
    EXPECT_EQ(cargo.StateBelowHeld(), CellState::VALID);
}

TEST(Placement, ACatchOfAnyShapeStartsWhereItFits) {
    struct Case {
        const char* what;
        std::vector<IntVector2> shape;
        IntVector3 place;
    };
    // Beside the engine row 0 has just (2, 0) and (3, 0) free, so three cells in a row start at
    // (0, 1). Three in a column cannot use columns 0 and 1, nor column 3 with its hidden end,
    // which leaves (2, 0). The block of three by two needs rows 1 and 2.
    const Case cases[] = {{"long", {{0, 0}, {1, 0}, {2, 0}}, {0, 1, 0}},
                          {"high", {{0, 0}, {0, 1}, {0, 2}}, {2, 0, 0}},
                          {"large", {{0, 0}, {1, 0}, {2, 0}, {0, 1}, {1, 1}, {2, 1}}, {0, 1, 0}}};
    for (const auto& [what, shape, place] : cases) {
        Cargo cargo;
        cargo.Kind<SpatialItemData>("cod")->dimensions = shape;
        cargo.Press("Pad.Down");
        const auto fish = Items().CreateItem<SpatialItemInstance>("cod");
        Grids().AddItemOfTypeToCursor(fish, GridObjectState::BEING_HARVESTED);
        cargo.engine.RunFrames(3);
        cargo.Press("Pad.South");
        EXPECT_FALSE(cargo.Held()) << what;
        EXPECT_EQ(fish->GetPosition(), place) << what;
    }
}

TEST(GridView, HasSmallerCellsWhenTheCargoWouldNotFit) {
    Market market;
    const auto hull = Hold().GridConfiguration();
    // The height is shared among one row more than the hull has: with 3 rows, 80 divided by 4
    // gives 20. The width is ample and does not decide.
    Grids().cargoRoom = {400, 20 * (hull->rows + 1)};
    EXPECT_EQ(Grids().CellSize(), 20);
    Grids().cargoRoom = {4000, 4000};
    EXPECT_EQ(Grids().CellSize(), Grids().cellSize);
}

TEST(GridView, FollowsItsGrid) {
    Cargo cargo;
    GridUI& view = *cargo.cargo;
    const auto isActive = [&](int x, int y) { return view.GetCellAtPos(x, y)->object->IsActive(); };
    EXPECT_EQ(view.GetCellAtPos(3, 2)->object->name, "[3, 2] [HIDDEN]");
    // Kept by reference, because after Init the same coordinates belong to another layout.
    const auto corner = view.GetCellAtPos(3, 2);
    Hold().Init(Assets::Get<GridConfiguration>("layouts/shelf"), true);
    EXPECT_FALSE(corner->object->IsActive());
    EXPECT_TRUE(isActive(1, 0));
    EXPECT_FALSE(view.GetCellAtPos(0, 0)->occupyingObject);

    Hold().Init(Assets::Get<GridConfiguration>("layouts/large_hold"), true);
    const auto shell = cargo.Put("shell", 5, 2);
    const auto seen = view.GetCellAtPos(5, 2)->occupyingObject;
    EXPECT_EQ(seen->spatialItemInstance, shell);
    EXPECT_TRUE(shell->seen);
    view.object->SetActive(false);
    view.object->SetActive(true);
    EXPECT_EQ(view.GetCellAtPos(5, 2)->occupyingObject->spatialItemInstance, shell);
    Hold().RemoveObjectFromGridData(shell, true);
    EXPECT_FALSE(view.GetCellAtPos(5, 2)->occupyingObject);
}

TEST(GridView, ClosesWithAnItemPointedAtWhenTheBoatIsGone) {
    Cargo cargo;
    const auto layout = Assets::CopyOf(Assets::Get<GridConfiguration>("layouts/large_hold"));
    layout->cellGroupConfigs = {{.cells = {{4, 2}}, .itemType = ItemType::EQUIPMENT, .itemSubtype = ItemSubtype::ROD}};
    Hold().Init(layout, false);
    cargo.Put("shell", 2, 0);
    cargo.Point(cargo.cargo, 2, 0);
    // The boat goes first, then the view closes with the shell still pointed at. Closing has to
    // clear the hover without a player to ask.
    Destroy(Game().Player->object);
    cargo.engine.RunFrames(1);
    cargo.cargo->object->SetActive(false);
    EXPECT_FALSE(Grids().currentlyHoveredObject);
}

TEST(GridView, ShowsWhatBelongsSomewhereUntilItIsThere) {
    Cargo cargo;
    const auto wanted = Items().CreateItem<SpatialItemInstance>("cod");
    // The cod then belongs in (2, 0) and (3, 0), and the hint is looked up at its second cell.
    wanted->x = 2;
    const auto hint = [&] { return cargo.cargo->GetCellAtPos(3, 0)->occupyingHintObject; };
    cargo.cargo->ShowGridHints({wanted}, PresetGridMode::SILHOUETTE);
    cargo.cargo->object->SetActive(false);
    cargo.cargo->object->SetActive(true);
    cargo.cargo->ShowGridHints({wanted}, PresetGridMode::SILHOUETTE);
    EXPECT_EQ(hint()->object->Parent()->ChildCount(), 1u) << "one hint, however often it is asked for";
    EXPECT_EQ(hint()->state, GridObjectState::IS_HINT);
    // One cell taken by something else hides the whole hint, even as seen from the free (3, 0).
    const auto shell = cargo.Put("shell", 2, 0);
    EXPECT_FALSE(hint()->object->IsActive());
    Hold().RemoveObjectFromGridData(shell, true);
    EXPECT_TRUE(hint()->object->IsActive());
}

TEST(GridCell, LightsUpForEquipmentThatFits) {
    Cargo cargo;
    const auto layout = Assets::CopyOf(Assets::Get<GridConfiguration>("layouts/large_hold"));
    layout->cellGroupConfigs = {
        {.cells = {{4, 2}, {5, 2}}, .itemType = ItemType::EQUIPMENT, .itemSubtype = ItemSubtype::ENGINE},
        {.cells = {{4, 1}}, .itemType = ItemType::EQUIPMENT, .itemSubtype = ItemSubtype::ROD}};
    Hold().Init(layout, false);
    cargo.engine.RunFrames(2);
    const auto look = [&](int x, int y) { return cargo.cargo->GetCellAtPos(x, y)->cellType; };
    EXPECT_EQ(look(4, 2), CellType::REGULAR);
    // Lifting the engine directly, without pointer or pad, is enough to light the ENGINE cells;
    // the ROD cell stays as it was.
    cargo.cargo->PickUpObject(cargo.cargo->GetCellAtPos(0, 0)->occupyingObject);
    EXPECT_EQ(look(4, 2), CellType::HAS_TYPE);
    EXPECT_EQ(look(4, 1), CellType::REGULAR);
    Grids().RemoveItem(cargo.Held());
    EXPECT_EQ(look(4, 2), CellType::REGULAR);
}
