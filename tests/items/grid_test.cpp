/*
 * Checks the item grid through the hold of a boat: which cells a turned shape covers, what a cell
 * accepts, how free places are found, and how damage, events and fill behave. Positions are
 * triples of column, row and rotation in degrees. The hold starts with an engine in the first two
 * cells of the top row, and the expected places depend on it. Random searches run on scripted
 * draws, so their results are fixed.
 */
#include "support/harbour.h"

using namespace murkwell;
using testing::ElementsAre;

namespace {

// Keeps the order in which the grid returns the cells. The comparison therefore also checks which
// part of the shape landed where, not just the area covered.
std::vector<IntVector2> CoveredBy(SerializableGrid& grid, const std::vector<IntVector2>& shape,
                                  const IntVector3& position) {
    std::vector<IntVector2> places;
    for (const auto* cell : grid.GetCellsAffectedByObjectAtPosition(shape, position)) {
        places.emplace_back(cell->x, cell->y);
    }
    return places;
}

} // namespace

TEST(Grid, TurnsShapesAroundTheirRoot) {
    Harbour harbour;
    const std::vector<IntVector2> hook{{0, 0}, {1, 0}, {1, 1}};
    // The root stays at (1, 1) while the rest turns around it. At 90 degrees an offset (x, y)
    // becomes (y, -x): (1, 0) turns into (0, -1) and lands on (1, 0), and (1, 1) turns into (1,
    // -1) and lands on (2, 0).
    const std::pair<int, std::vector<IntVector2>> cases[] = {{0, {{1, 1}, {2, 1}, {2, 2}}},
                                                             {90, {{1, 1}, {1, 0}, {2, 0}}},
                                                             {180, {{1, 1}, {0, 1}, {0, 0}}},
                                                             {270, {{1, 1}, {1, 2}, {0, 2}}}};
    for (const auto& [turn, covered] : cases) {
        EXPECT_EQ(CoveredBy(Hold(), hook, {1, 1, turn}), covered) << turn;
    }
}

TEST(Grid, CellsAcceptByKindOfItem) {
    Harbour harbour;
    struct Case {
        std::string id;
        ItemType type;
        ItemSubtype subtype;
        std::string onlyItem;
        bool accepted;
    };
    // For the cod a fitting subtype is enough even in a cell for equipment, but type NONE shuts it
    // out. A named item overrules both ways: it lets the cod into a cell that accepts nothing
    // else, and keeps it out of a fitting cell meant for the shell. Damage needs type ALL; all
    // subtypes do not help it.
    const Case cases[] = {{"cod", ItemType::EQUIPMENT, ItemSubtype::FISH, "", true},
                          {"cod", ItemType::GENERAL, ItemSubtype::NONE, "", false},
                          {"cod", ItemType::NONE, ItemSubtype::FISH, "", false},
                          {"cod", ItemType::NONE, ItemSubtype::NONE, "cod", true},
                          {"cod", ItemType::GENERAL, ItemSubtype::FISH, "shell", false},
                          {"dmg", ItemType::GENERAL, ItemSubtype::ALL, "", false},
                          {"dmg", ItemType::ALL, ItemSubtype::NONE, "", true}};
    for (const auto& [id, type, subtype, onlyItem, accepted] : cases) {
        GridCellData cell;
        cell.acceptedItemType = type;
        cell.acceptedItemSubtype = subtype;
        if (!onlyItem.empty()) cell.acceptedItemData = harbour.Kind<ItemData>(onlyItem);
        EXPECT_EQ(cell.DoesCellAcceptItem(*harbour.Kind<SpatialItemData>(id)), accepted)
            << id << " " << NameOf(type) << onlyItem;
    }
}

// The hold: an engine in the first two cells, and shells so that the free cells are these.
//     E E . .
//     . s s .
//     . s . hidden
TEST(Grid, SearchesRowByRowAndPrefersARotationOnRequest) {
    Harbour harbour;
    harbour.Put("shell", 1, 1);
    harbour.Put("shell", 2, 1);
    harbour.Put("shell", 1, 2);
    struct Case {
        int startZ;
        bool prioritizeRotation;
        IntVector3 place;
    };
    // Without priority the first cell that fits in some rotation wins: at (2, 0) a start of 90
    // fails, but turning on to 0 fits. With priority the wanted rotation is tried over the whole
    // grid first. At 90 the cod reaches one row up, so (3, 1) with (3, 0) above it is the first
    // fit.
    const Case cases[] = {{0, false, {2, 0, 0}},    {90, false, {2, 0, 0}},   {90, true, {3, 1, 90}},
                          {180, true, {3, 0, 180}}, {270, true, {3, 0, 270}}, {270, false, {2, 0, 0}}};
    for (const auto& [startZ, prioritizeRotation, place] : cases) {
        IntVector3 found;
        EXPECT_TRUE(Hold().FindPositionForObject(harbour.Kind<SpatialItemData>("cod").Get(), found, startZ,
                                                 prioritizeRotation));
        EXPECT_EQ(found, place) << startZ << prioritizeRotation;
    }
}

TEST(Grid, SearchesAtRandomAHundredTimesAndThenInOrder) {
    Harbour harbour;
    IntVector3 found;
    // Each attempt takes three draws, for column, row and rotation. 0.99 of 4 columns gives column
    // 3, where the cod sticks out. Then 0.3 of 4 gives 1, 0.4 of 3 gives 1, and 0.5 of 4 turns
    // gives 180.
    Random::Script({0.99f, 0, 0, 0.3f, 0.4f, 0.5f});
    EXPECT_TRUE(Hold().FindRandomPositionForObject(harbour.Kind<SpatialItemData>("cod").Get(), found));
    EXPECT_EQ(found, IntVector3(1, 1, 180)) << "the first draw lies half outside";

    // 300 draws last for exactly 100 attempts, all of them on the engine at (0, 0). The ordered
    // search then goes down the first column to (0, 1); row by row it would have come to (2, 0).
    Random::Script(std::vector<float>(300, 0));
    EXPECT_TRUE(Hold().FindRandomPositionForObject(harbour.Kind<SpatialItemData>("cod").Get(), found));
    EXPECT_EQ(found, IntVector3(0, 1, 0)) << "column by column, in the rotation drawn last";

    // A grid without cells has no place for anything, and its share of filled cells is 0.
    SerializableGrid empty;
    EXPECT_FALSE(empty.FindRandomPositionForObject(harbour.Kind<SpatialItemData>("cod").Get(), found));
    EXPECT_FALSE(empty.FindPositionForObject(harbour.Kind<SpatialItemData>("cod").Get(), found));
    EXPECT_EQ(empty.GetFillProportional(ItemSubtype::FISH), 0);
}

TEST(Grid, DamageKeepsItemsOutAndMarksThoseAboveIt) {
    Harbour harbour;
    const auto pot = harbour.Put("pot", 0, 1);
    // Damage lies in a layer of its own, so it can share a cell with the pot, while a new item is
    // refused on a damaged cell.
    const auto below = harbour.Put("dmg", 0, 1);
    harbour.Put("dmg", 1, 1);
    IntVector3 found;
    EXPECT_FALSE(Hold().TestPos(*harbour.Kind<SpatialItemData>("shell"), 1, 1, 0, found));

    // The marks are read after the grid has been set up again from its own configuration, both
    // here and after the damage is removed.
    Hold().Init(Hold().GridConfiguration(), false);
    EXPECT_TRUE(pot->GetIsOnDamagedCell());
    EXPECT_EQ(Hold().GetItemAtPosition({0, 1, 0}), pot);

    // The damage at (1, 1) stays, but the pot does not cover that cell and so loses its mark.
    Hold().RemoveObjectFromGridData(below, true);
    Hold().Init(Hold().GridConfiguration(), false);
    EXPECT_FALSE(pot->GetIsOnDamagedCell());
}

TEST(Grid, TellsOfChangesInOrder) {
    Harbour harbour;
    std::vector<std::string> told;
    auto& hold = Hold();
    hold.OnItemAdded.Add(&harbour, [&](Shared<SpatialItemInstance>, PostCreateAction) { told.push_back("added"); });
    hold.OnItemRemoved.Add(&harbour, [&](Shared<SpatialItemInstance>) { told.push_back("removed"); });
    hold.OnContentsUpdated.Add(&harbour, [&] { told.push_back("updated"); });
    Events().OnItemAdded.Add(&harbour, [&](Shared<SpatialItemInstance>, bool belongsToPlayer) {
        told.push_back(belongsToPlayer ? "player's" : "not the player's");
    });
    const auto shell = hold.FindSpaceAndAddObjectToGridData(harbour.Kind<SpatialItemData>("shell").Get(), true);
    EXPECT_EQ(shell->GetPosition(), IntVector3(2, 0, 0));
    hold.RemoveObjectFromGridData(shell, true);
    // The grid's own listeners hear of the new item before the game-wide event, and the update of
    // the contents comes last, after the adding as well as after the removal.
    EXPECT_THAT(told, ElementsAre("added", "player's", "updated", "removed", "updated"));
}

TEST(Grid, CountsWhatFillsIt) {
    Harbour harbour;
    harbour.Put<FishItemInstance>("cod", 0, 1);
    harbour.Put("shell", 3, 2); // hidden
    auto& hold = Hold();
    // Two cells of engine and two of cod; the shell on the hidden cell does not count.
    EXPECT_EQ(hold.GetFilledCells(ItemSubtype::ALL), 4);
    EXPECT_EQ(hold.GetFilledCells(ItemSubtype::ALL, ItemSubtype::FISH), 3);
    EXPECT_EQ(hold.GetFilledCells(ItemType::GENERAL), 2);
    // The hold has 4 x 3 = 12 cells, of which the hidden one is left out: 2 of 11.
    EXPECT_FLOAT_EQ(hold.GetFillProportional(ItemSubtype::FISH), 2 / 11.0f);
    EXPECT_EQ(hold.GetAllItemsOfType<FishItemInstance>(ItemType::GENERAL).size(), 1u);
}
