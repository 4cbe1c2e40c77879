#include <benchmark/benchmark.h>

#include <ctime>

#include "core/game_manager.h"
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
    for (int entry = 0; entry < 1500; ++entry) {
        const std::string number = std::to_string(entry);
        save->intVariables["count-" + number] = entry;
        save->boolVariables["seen-" + number] = true;
        save->harvestSpotStocks["spot-" + number] = static_cast<float>(entry);
        save->visitedNodes.Add("Node_" + number);
    }
    return save;
}

// With both times that it is read back, but without the wait for the disk.
void SavingALongGame(benchmark::State& state) {
    const TemporaryFolder folder;
    AddGameTypes();
    Start({.contentFolder = "tests/content/cargo", .dataFolder = folder.path, .isHeadless = true});
    Scenes::Load("scenes/harbour");
    for (int frame = 0; frame < 3; ++frame) Frame::Run(1 / 60.0);
    SaveManager& saves = *Game().SaveManager;
    saves.InitAsync();
    saves.activeSaveData = LongGame();
    for (auto _ : state) {
        const std::clock_t start = std::clock();
        saves.SaveGameFile(false);
        state.SetIterationTime(static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC);
    }
    state.SetLabel("at most 5 ms");
    Stop();
}
BENCHMARK(SavingALongGame)->Iterations(100)->UseManualTime()->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
