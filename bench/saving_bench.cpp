/*
 * Measures how long a save of a very long game holds up the frame that asks for it. A headless
 * game is started and brought into the harbour, its save data is replaced by a large made-up one,
 * and then SaveGameFile() is called again and again. The clock stops when that call returns, and
 * what it leaves to the background is waited for outside the measured time.
 */
#include <benchmark/benchmark.h>

#include <chrono>

#include "core/game_manager.h"
#include "engine/async/background.h"
#include "engine/engine.h"
#include "engine/objects/frame.h"
#include "engine/objects/scene.h"
#include "engine/reflection/stream.h"
#include "engine/reflection/type_builder.h"
#include "engine/services/files.h"
#include "saves/save_data.h"
#include "saves/save_manager.h"
#include "types.h"

using namespace murkwell;

namespace {

// A game that has gone on for very long.
Shared<SaveData> LongGame() {
    const auto save = MakeShared<SaveData>();
    // 150 grids with 20 fish each make 3000 items, with ids from "species-0" to "species-133".
    for (int key = 1; key <= 150; ++key) {
        const auto grid = MakeShared<SerializableGrid>();
        for (int place = 0; place < 20; ++place) {
            const auto fish = MakeShared<FishItemInstance>();
            fish->id = "species-" + std::to_string(place * 7);
            fish->x = place;
            grid->spatialItems.push_back(fish);
        }
        save->grids[static_cast<GridKey>(key)] = grid;
    }
    // Each number goes into four collections, which makes 6000 entries.
    for (int entry = 0; entry < 1500; ++entry) {
        const std::string number = std::to_string(entry);
        save->intVariables["count-" + number] = entry;
        save->boolVariables["seen-" + number] = true;
        save->harvestSpotStocks["spot-" + number] = static_cast<float>(entry);
        save->visitedNodes.Add("Node_" + number);
    }
    return save;
}

// What the frame takes longer. The rest is done while the game goes on.
void SavingALongGame(benchmark::State& state) {
    const TemporaryFolder folder;
    AddGameTypes();
    Start({.contentFolder = "tests/content/cargo", .dataFolder = folder.path, .isHeadless = true});
    Scenes::Load("scenes/harbour");
    for (int frame = 0; frame < 3; ++frame) Frame::Run(1 / 60.0);
    SaveManager& saves = *Game().SaveManager;
    saves.InitAsync();
    saves.activeSaveData = LongGame();
    Background::isInPlace = false;
    for (auto _ : state) {
        const auto start = std::chrono::steady_clock::now();
        saves.SaveGameFile(false);
        // Read before Background::Finish(), so that only the caller's wait counts.
        state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        // Without this, work left from one save could slow down the next one.
        Background::Finish();
    }
    state.SetLabel("at most 2 ms");
    Stop();
}
BENCHMARK(SavingALongGame)->Iterations(100)->UseManualTime()->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
