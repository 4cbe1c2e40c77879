/*
 * Measures how long a nearly full hold is searched in vain or almost so for room for one item. The
 * harbour scene is loaded headless, a copy of a hold's layout is resized and filled with shells,
 * and the same search for a cod is then repeated without ever placing it, so that each search
 * meets the same hold.
 */
#include <benchmark/benchmark.h>

#include "core/managers.h"
#include "engine/engine.h"
#include "engine/objects/frame.h"
#include "engine/objects/scene.h"
#include "items/item_manager.h"
#include "types.h"

using namespace murkwell;

namespace {

// Every cell but the last holds a shell, so that an item of two cells is tried everywhere, in each rotation.
void Searching1000TimesForRoom(benchmark::State& state) {
    AddGameTypes();
    Start({.contentFolder = "tests/content/cargo", .dataFolder = "", .isHeadless = true});
    Scenes::Load("scenes/harbour");
    const auto runFrames = [] {
        for (int frame = 0; frame < 3; ++frame) Frame::Run(1 / 60.0);
    };
    runFrames();
    ItemManager& items = Items();
    items.Load();
    runFrames();

    const auto layout = Assets::CopyOf(Assets::Get<GridConfiguration>("layouts/large_hold"));
    // Set before Init(), which is handed the layout.
    layout->columns = 10;
    layout->rows = 8;
    SerializableGrid hold;
    hold.Init(layout, false);
    const auto shell = items.GetItemDataById<SpatialItemData>("shell");
    // Starts at 1 to leave one of the 80 cells free, so 79 shells go in.
    for (int cell = 1; cell < layout->GetSize(); ++cell) hold.FindSpaceAndAddObjectToGridData(shell.Get(), false);

    const auto cod = items.GetItemDataById<SpatialItemData>("cod");
    for (auto _ : state) {
        for (int search = 0; search < 1000; ++search) {
            IntVector3 place;
            // Keeps the compiler from dropping searches whose results nobody reads.
            benchmark::DoNotOptimize(hold.FindPositionForObject(cod.Get(), place));
        }
    }
    state.SetLabel("at most 10 ms");
    Stop();
}
// One iteration is 1000 searches, so the goal of 10 ms allows 10 microseconds for each.
BENCHMARK(Searching1000TimesForRoom)->Iterations(20)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
