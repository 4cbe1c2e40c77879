/*
 * Times two kinds of loading: reading a folder of 1000 small JSON files, and making 1000 objects
 * from one template. Each benchmark starts and stops the engine itself, and pauses the clock while
 * it clears away what a round has made, so that the next round begins as the first did.
 */
#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

#include "engine/assets/harbour.h"
#include "engine/engine.h"
#include "engine/objects/frame.h"

// How long the game waits for its content, and how fast objects are made from templates.
namespace {

using namespace engine;

void ReadingAThousandFiles(benchmark::State& state) {
    harbour::AddTypes();
    const auto folder = std::filesystem::temp_directory_path() / "content-bench";
    std::filesystem::create_directory(folder);
    for (int number = 0; number < 1000; ++number) {
        // Each fish eats the next one, and 999 eats 0, so the references form a ring and no order
        // of reading has every target read before it is named.
        std::ofstream(folder / (std::to_string(number) + ".json"))
            << R"({"type": "Fish", "labels": ["items"], "weight": 2.5, "eats": ")" << (number + 1) % 1000 << "\"}";
    }
    Start({.contentFolder = "", .dataFolder = folder, .isHeadless = true});
    for (auto _ : state) {
        Assets::ReadAll(folder);
        state.PauseTiming();
        Assets::Clear();
        state.ResumeTiming();
    }
    state.SetLabel("at most 100 ms");
    Stop();
    // The engine was started with this folder for its data, so it is removed only after Stop.
    std::filesystem::remove_all(folder);
}
BENCHMARK(ReadingAThousandFiles)->Iterations(10)->Unit(benchmark::kMillisecond);

// Two objects with a component each, wired to each other.
void Making1000Templates(benchmark::State& state) {
    harbour::AddTypes();
    Start({.contentFolder = "tests/content/harbour", .dataFolder = "", .isHeadless = true});
    const auto lamp = Assets::Get<ObjectTemplate>("templates/lamp");
    for (auto _ : state) {
        const auto parent = SceneObject::Make("Street");
        for (int count = 0; count < 1000; ++count) Instantiate(lamp, parent);
        state.PauseTiming();
        // Emptied after each round, so that entries can't pile up over the 50 rounds.
        harbour::diary.clear();
        DestroyNow(parent);
        Frame::Run(0.001);
        state.ResumeTiming();
    }
    state.SetLabel("at most 5 ms");
    Stop();
}
BENCHMARK(Making1000Templates)->Iterations(50)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
