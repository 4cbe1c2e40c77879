/*
 * Draws the island step by step and reports the milliseconds of each step as a counter of its own.
 * Measure runs a step and waits for the graphics to be done with it. The steps share one View and
 * one ScenePass per round and run in the order of a real picture, since later ones draw over what
 * earlier ones left in the target.
 */
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <chrono>
#include <memory>

#include "engine/engine.h"
#include "engine/objects/frame.h"
#include "engine/render/drawing.h"
#include "engine/render/gl/picture_finish.h"
#include "engine/render/gl/scene_pass.h"
#include "engine/render/gl/target.h"
#include "engine/render/viewing.h"
#include "engine/render/window.h"
#include "island.h"

using namespace engine;

namespace {

// Runs a step until the picture is there, and adds its milliseconds to a counter.
template <class Step>
void Measure(benchmark::State& state, const char* name, Step step) {
    const auto start = std::chrono::steady_clock::now();
    step();
    // GL calls may return before their work is done. Without this wait, a step's cost would turn
    // up in a later one.
    glFinish();
    const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
    auto& counter = state.counters[name];
    // The library divides the sum by the number of iterations, so the counter shows milliseconds
    // per frame.
    counter.flags = benchmark::Counter::kAvgIterations;
    counter.value += taken.count();
}

// The island at 1280 × 720, each step on its own.
void FrameOfAnIslandWith200Objects(benchmark::State& state) {
    state.SetLabel("at most 16 ms");
    Start({.contentFolder = "", .dataFolder = "", .isHeadless = true});
    {
        // The inner block makes the island, the surfaces and the targets go before Stop ends the
        // engine.
        Island island;
        Frame::Run(1 / 60.0);
        // A whole picture first: it opens the window and reads the shaders, which would otherwise
        // count in the first round.
        Drawing::Shot();
        Surfaces surfaces;
        const SceneTargets targets = surfaces.Sized({1280, 720});
        const Target& target = targets.picture;
        for (auto _ : state) {
            std::unique_ptr<View> view;
            Measure(state, "look", [&] {
                view = std::make_unique<View>(*island.camera);
                Viewing::FindSeen(*view, island.camera->cullingMask);
            });
            ScenePass pass(*view, targets);
            Measure(state, "finding", [&] { pass.FindParts(); });
            Measure(state, "shadows", [&] { pass.DrawShadows(); });
            Measure(state, "solid", [&] {
                target.Use();
                // glClear leaves the depth as it is while writing to it is off, and an earlier
                // step may have turned it off.
                glDepthMask(GL_TRUE);
                glClear(GL_DEPTH_BUFFER_BIT);
                pass.DrawSolid();
            });
            Measure(state, "behind water", [&] { pass.FindBehindWater(); });
            Measure(state, "sky", [&] { pass.DrawSky(); });
            Measure(state, "sea", [&] { pass.DrawWater(); });
            Measure(state, "transparent", [&] { pass.DrawTransparent(); });
            Measure(state, "finish", [&] { PictureFinish(*view).Show(target, 0, {1280, 720}); });
        }
    }
    Stop();
}
BENCHMARK(FrameOfAnIslandWith200Objects)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
