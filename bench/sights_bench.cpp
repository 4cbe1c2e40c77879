/*
 * Registers one benchmark for each sight, which measures what a frame costs there. The captain is
 * first brought to the sight and a picture of it is kept. Whole frames are then timed in short
 * runs, and after that the picture is drawn step by step, with a glFinish() after each step to
 * tell their costs apart. Both results end up in the label, beside the goal of the sight.
 */
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <limits>
#include <string>

#include "engine/cameras/camera.h"
#include "engine/canvas/canvas.h"
#include "engine/objects/frame.h"
#include "engine/render/drawing.h"
#include "engine/render/gl/canvas_pass.h"
#include "engine/render/gl/picture_finish.h"
#include "engine/render/gl/scene_pass.h"
#include "engine/render/gl/target.h"
#include "engine/render/viewing.h"
#include "sights.h"

using namespace sights;

namespace {

constexpr IntVector2 screen{1280, 720};

// Draws the picture step by step, and tells of each by done.
template <class Done>
void DrawPicture(const SceneTargets& targets, Done done) {
    const Target& target = targets.picture;
    const auto camera = Camera::Main();
    View view(*camera);
    Viewing::FindSeen(view, camera->cullingMask);
    ScenePass pass(view, targets);
    pass.FindParts();
    done("finding");
    pass.DrawShadows();
    done("shadows");
    target.Use();
    // glClear() heeds the depth mask, so depth would stay uncleared if an earlier pass had left
    // writing off.
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
    pass.DrawSolid();
    done("solid");
    pass.FindBehindWater();
    done("behind water");
    pass.DrawSky();
    done("sky");
    pass.DrawWater();
    done("water");
    pass.DrawTransparent();
    done("transparent");
    PictureFinish(view).Show(target, 0, screen);
    done("finish");
    DrawCanvases(Canvases::DrawLists());
    done("canvases");
}

// The least milliseconds of each step, for other programs slow the others down.
class Steps {
public:
    void Start() { last = Clock::now(); }
    void Book(const char* name) {
        // GL calls may return before their work is done. Without waiting here, a step's cost would
        // be booked on a later one.
        glFinish();
        const double taken = std::chrono::duration<double, std::milli>(Clock::now() - last).count();
        const auto found = std::ranges::find(steps, name, &Step::name);
        // A new name is appended, so Text() lists the steps in the order of drawing. A known one
        // keeps its least: 4.0, 3.2 and 3.9 leave 3.2.
        found == steps.end() ? steps.push_back({name, taken}) : void(found->least = std::min(found->least, taken));
        // Read anew, so that the search above isn't counted in the next step.
        last = Clock::now();
    }
    std::string Text() const {
        std::string text;
        for (const auto& [name, least] : steps) {
            char part[60];
            std::snprintf(part, sizeof(part), " %s %.1f", name.c_str(), least);
            text += part;
        }
        return text;
    }
    double Least(const char* name) const { return std::ranges::find(steps, name, &Step::name)->least; }

private:
    using Clock = std::chrono::steady_clock;
    struct Step {
        std::string name;
        double least;
    };
    std::vector<Step> steps;
    Clock::time_point last;
};

// Milliseconds a frame, in a run of some: each picture overlaps with the next.
double MeanFrame() {
    constexpr int count = 4;
    const auto start = std::chrono::steady_clock::now();
    for (int frame = 0; frame < count; ++frame) engine::Frame::Run(1 / 60.0);
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count() / count;
}

// So that whoever makes a frame quicker sees what that does to its looks.
void KeepPicture(const Sight& sight) {
    const std::filesystem::path folder = "build/sights";
    std::filesystem::create_directories(folder);
    WritePng(Drawing::Shot(), folder / (std::string(sight.name) + ".png"));
}

void FrameAt(benchmark::State& state, const Sight& sight) {
    Captain captain;
    captain.BeginOrGoOn();
    GoTo(captain, sight);
    Drawing::Shot(); // reads fonts and shaders
    Steps steps;
    double frame = std::numeric_limits<double>::infinity();
    Drawing::Start(false);
    captain("frames 30"); // until what is far has its coarse forms
    KeepPicture(sight);
    // Keeps the best mean of four frames, not the best single frame.
    for (auto _ : state) frame = std::min(frame, MeanFrame());
    Drawing::Start(true);
    Surfaces surfaces;
    for (int count = 0; count < 50; ++count) {
        // Moves the game on by a frame before each drawing. The steps' clock starts only
        // afterwards, so this frame isn't booked.
        engine::Frame::Run(1 / 60.0);
        steps.Start();
        DrawPicture(surfaces.Sized(screen), [&](const char* step) { steps.Book(step); });
    }
    char label[100];
    // At sea this gives, for instance, "9.5 ms|at most 12 ms;", and Text() goes on with " finding
    // 0.4 shadows 1.3" and so forth.
    std::snprintf(label, sizeof(label), "%.1f ms|at most %.0f ms;", frame, sight.Goal());
    state.SetLabel(label + steps.Text());
}

// The value is of no interest: initialising it runs the loop before main(), so that the benchmarks
// are registered when BENCHMARK_MAIN looks for them.
const bool areListed = [] {
    for (const Sight& sight : sights::all) {
        benchmark::RegisterBenchmark(("Frame: " + std::string(sight.name)).c_str(), FrameAt, sight)->Iterations(100);
    }
    return true;
}();

} // namespace

BENCHMARK_MAIN();
