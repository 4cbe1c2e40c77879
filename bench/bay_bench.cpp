/*
 * Times the parts of a running game's frame one at a time, and a whole frame while the game's time
 * stands still. StartBay brings the game up without a window and runs it for a second of game
 * time; a benchmark then runs frames and ends with Stop. FrameParts splits a frame's time into
 * parts, and FrameOfTheBay hands the chosen part to the library as manual time. The goals are mere
 * labels: nothing here checks a time against them.
 */
#include <benchmark/benchmark.h>

#include "engine/engine.h"
#include "engine/objects/scene.h"
#include "frame_parts.h"
#include "game.h"
#include "tools/bay.h"

using namespace bay;

namespace {

void StartBay() {
    bay::AddTypes();
    murkwell::StartGame({.contentFolder = "tests/content/bay", .dataFolder = "", .isHeadless = true});
    FrameParts::Listen();
    for (int frame = 0; frame < 60; ++frame) Frame::Run(1 / 60.0);
}

void RunFrame(TalkPanel& panel, bool isDrawn) {
    // Starts a new line of 200 letters once the last has been typed, so the typing goes on however
    // many frames are run.
    if (!panel.line->IsTyping()) panel.RunLine({"", "KEEPER", std::string(200, 'o'), {}, {}}, {});
    FrameParts::Run(isDrawn);
}

// The boat, the serpent and the gulls move, and somebody talks without an end.
void FrameOfTheBay(benchmark::State& state, Part part, const char* goal) {
    state.SetLabel(goal);
    StartBay();
    const auto panel = Scenes::FindFirst<TalkPanel>();
    RunFrame(*panel, part == DRAWING); // reads fonts and shaders
    for (auto _ : state) {
        RunFrame(*panel, part == DRAWING);
        state.SetIterationTime(FrameParts::seconds[part]);
    }
    Stop();
}
BENCHMARK_CAPTURE(FrameOfTheBay, update, UPDATE, "at most 0.5 ms")
    ->Iterations(600)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FrameOfTheBay, physics, PHYSICS, "at most 0.2 ms")
    ->Iterations(600)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FrameOfTheBay, layout, LAYOUT, "at most 0.2 ms")
    ->Iterations(600)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FrameOfTheBay, drawing, DRAWING, "at most 16 ms")
    ->Iterations(100)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

// All but the drawing, while the game's time stands still.
void FrameInWhichNothingChanges(benchmark::State& state) {
    state.SetLabel("at most 0.1 ms");
    StartBay();
    // Set after StartBay, whose 60 frames need the time to pass.
    Time::scale = 0;
    for (auto _ : state) Frame::Run(1 / 60.0);
    Stop();
}
BENCHMARK(FrameInWhichNothingChanges)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
