#include <benchmark/benchmark.h>

#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/engine.h"
#include "engine/input/devices.h"
#include "engine/objects/scene.h"
#include "engine/services/files.h"
#include "frame_parts.h"
#include "game.h"
#include "start/scene_loader.h"

using namespace murkwell;

namespace {

template <class Condition>
void RunUntil(Condition isMet) {
    while (!isMet()) Frame::Run(1 / 60.0);
}

bool IsTitleShown() { return Scenes::Find("title") && !GameManager::Instance->Loader->BetweenScenes; }

void StartGameIn(const TemporaryFolder& folder) {
    StartGame({.contentFolder = "content", .dataFolder = folder.path, .isHeadless = true});
}

// The work between the command and the title. No frame waits here, so that the splash's own time doesn't count.
void FromTheCommandToTheTitle(benchmark::State& state) {
    state.SetLabel("at most 3 s");
    const TemporaryFolder folder;
    for (auto _ : state) {
        StartGameIn(folder);
        RunUntil(IsTitleShown);
        Stop();
    }
}
BENCHMARK(FromTheCommandToTheTitle)->Iterations(1)->Unit(benchmark::kSecond);

// The boat leaves the harbour at full speed.
void FrameAtSea(benchmark::State& state, Part part, const char* goal) {
    state.SetLabel(goal);
    const TemporaryFolder folder;
    StartGameIn(folder);
    RunUntil(IsTitleShown);
    GameManager& game = *GameManager::Instance;
    game.Loader->LoadGameFromTitle(true);
    RunUntil([&] { return game.IsPlaying; });
    game.Player->Undock();
    Devices::SetValue(Devices::FindControl("W"), 1);
    FrameParts::Listen();
    for (int frame = 0; frame < 120; ++frame) FrameParts::Run(false);
    FrameParts::Run(part == DRAWING); // reads fonts and shaders
    for (auto _ : state) {
        FrameParts::Run(part == DRAWING);
        state.SetIterationTime(FrameParts::seconds[part]);
    }
    Stop();
}
BENCHMARK_CAPTURE(FrameAtSea, update, UPDATE, "at most 1.5 ms")
    ->Iterations(600)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FrameAtSea, physics, PHYSICS, "at most 0.3 ms")
    ->Iterations(600)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FrameAtSea, layout, LAYOUT, "at most 0.2 ms")
    ->Iterations(600)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FrameAtSea, drawing, DRAWING, "at most 40 ms")
    ->Iterations(60)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
