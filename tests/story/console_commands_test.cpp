/*
 * Runs console lines in a harbour and checks what they leave in the save, the hold and the
 * returned text. A table covers the commands that change the record, one line after the other on
 * the same game; the remaining tests look at fish sizes, catches that overfill the hold, and the
 * answers of the func commands.
 */
#include <algorithm>
#include <functional>

#include "engine/console/console.h"
#include "engine/math/random.h"
#include "support/harbour.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Counts items, not cells, by comparing their ids; an item that lies in the grid once counts once.
int CountIn(const SerializableGrid& grid, const std::string& id) {
    return static_cast<int>(std::ranges::count(grid.spatialItems, id, [](const auto& item) { return item->id; }));
}

} // namespace

TEST(ConsoleCommands, DoWhatTalksDo) {
    // Questions answer in whole numbers so that counts, flags and money fit one table; funds are
    // multiplied by ten to keep a decimal.
    struct Case {
        const char* line;
        std::function<int(SaveData&)> question;
        int answer;
    };
    // The order matters, since each line finds what the former ones left. Shells in the inventory
    // go 1, 3, 2, 0, as -1 removes all of them, but those in storage stay 2. The book is no
    // spatial item and -1 leaves it alone. Funds of 100 less 30.5 are 69.5, so 695.
    const Case cases[] = {
        {"item.add shell", [](auto& save) { return CountIn(save.Inventory(), "shell"); }, 1},
        {"item.add shell 2", [](auto& save) { return CountIn(save.Inventory(), "shell"); }, 3},
        {"item.addstore shell 2", [](auto& save) { return CountIn(save.Storage(), "shell"); }, 2},
        {"item.addover shell", [](auto& save) { return CountIn(save.OverflowStorage(), "shell"); }, 1},
        {"item.remove shell", [](auto& save) { return CountIn(save.Inventory(), "shell"); }, 2},
        {"item.remove shell -1", [](auto& save) { return CountIn(save.Inventory(), "shell"); }, 0},
        {"item.remove shell -1", [](auto& save) { return CountIn(save.Storage(), "shell"); }, 2},
        {"item.add book-barter-1", [](auto& save) { return int(save.ownedNonSpatialItems.size()); }, 1},
        {"item.remove book-barter-1 -1", [](auto& save) { return int(save.ownedNonSpatialItems.size()); }, 1},
        {"item.remove book-barter-1", [](auto& save) { return int(save.ownedNonSpatialItems.size()); }, 0},
        {"money.add -30.5", [](auto& save) { return int((save.Funds() * 10).ToInteger()); }, 695},
        {"marker.add wreck", [](auto& save) { return int(save.GetHasUnseenMapMarkers()); }, 1},
        {"marker.remove wreck", [](auto& save) { return int(save.mapMarkers.size()); }, 0},
        {"node.visit Harbour", [](auto& save) { return int(save.visitedNodes.Contains("Harbour")); }, 1},
        {"boat.color 2 3", [](auto& save) { return save.HullColorIndex() + save.RoofColorIndex(); }, 0},
        {"boat.color 1 3", [](auto& save) { return save.HullColorIndex(); }, 3},
        {"boat.flag 5", [](auto& save) { return save.BoatFlagStyle(); }, 5},
        {"boat.bunting 2", [](auto& save) { return int(save.IsBoatBuntingEnabled()); }, 1},
        {"boat.horn 2", [](auto& save) { return save.GetIntVariable("foghorn-style-index", 0); }, 2},
    };
    Harbour harbour;
    for (const auto& [line, question, answer] : cases) {
        Console::Run(line);
        EXPECT_EQ(question(Record()), answer) << line;
    }
}

TEST(ConsoleCommands, GiveFishASizeOnlyOnce) {
    Harbour harbour;
    Console::Run("item.add cod 2 0.9");
    // The third cod gets no size on the line and draws one. The scripted number keeps that draw
    // the same in each run, and it must not repeat the 0.9 given before.
    engine::Random::Script({0.5f});
    Console::Run("item.add cod");
    std::vector<float> sizes;
    for (const auto& item : Hold().spatialItems) {
        if (const auto fish = item.As<FishItemInstance>()) sizes.push_back(fish->size);
    }
    ASSERT_EQ(sizes.size(), 3u);
    EXPECT_EQ(sizes[0], 0.9f);
    EXPECT_EQ(sizes[1], 0.9f);
    EXPECT_NE(sizes[2], 0.9f);
}

TEST(ConsoleCommands, CatchAsMuchAsFits) {
    Harbour harbour;
    int caught = 0;
    Events().OnFishCaught.Add(&harbour, [&] { ++caught; });
    // Asks for more than the hold can take. Events, record and hold must agree on how many were
    // caught, so a fish that didn't fit may not count.
    Console::Run("catch cod 99");
    const int onBoard = CountIn(Hold(), "cod");
    EXPECT_GT(onBoard, 0);
    EXPECT_EQ(caught, onBoard);
    EXPECT_EQ(Record().GetCaughtCountById("cod"), onBoard);

    // A shell can be added as an item but not caught: the id is refused with an error, and the
    // count stays.
    Console::Run("catch shell");
    EXPECT_THAT(harbour.engine.TakeErrors(), ElementsAre("[ItemManager] CreateItem() invalid itemId 'shell'"));
    EXPECT_EQ(caught, onBoard);
}

TEST(ConsoleCommands, TellWhatTheyFind) {
    Harbour harbour;
    EXPECT_THAT(Console::Run("func.showmarker storm"), HasSubstr("There is no"));
    Console::Run("func.addmarker storm");
    // Both spans are 0 because no time passes between the two commands.
    EXPECT_THAT(Console::Run("func.showmarker storm"), HasSubstr("hours since: 0, days since: 0"));
    EXPECT_THAT(Console::Run("func.numitem engine"), HasSubstr("Num engine: 1"));
    EXPECT_THAT(Console::Run("func.canfititem shell"), HasSubstr("shell? True"));
}
