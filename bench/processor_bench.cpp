#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <limits>

#include "engine/objects/frame.h"
#include "engine/render/drawing.h"
#include "sights.h"

using namespace sights;

namespace {

// Of all threads, once they have drawn what is under way.
double ProcessorMilliseconds() {
    glFinish();
    timespec time{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return time.tv_sec * 1e3 + time.tv_nsec * 1e-6;
}

// What a frame takes of the processor, which also draws it: on a small machine, that and not the clock says how smooth
// the game is, how warm the machine gets, and how long its battery lasts.
void ProcessorTimeAt(benchmark::State& state, const Sight& sight, int goal) {
    constexpr int count = 4;
    Captain captain;
    captain.BeginOrGoOn();
    GoTo(captain, sight);
    Drawing::Shot(); // reads fonts and shaders
    Drawing::Start(false);
    captain("frames 60");                                   // until what is far has its coarse forms
    double least = std::numeric_limits<double>::infinity(); // for other programs slow this one down
    for (auto _ : state) {
        const double start = ProcessorMilliseconds();
        for (int frame = 0; frame < count; ++frame) engine::Frame::Run(1 / 60.0);
        least = std::min(least, (ProcessorMilliseconds() - start) / count);
    }
    char label[60];
    std::snprintf(label, sizeof(label), "%.1f ms|at most %d ms", least, goal);
    state.SetLabel(label);
}

const Sight& Named(std::string_view name) { return *std::ranges::find(all, name, &Sight::name); }

BENCHMARK_CAPTURE(ProcessorTimeAt, harbour, Named("harbour at noon"), 56)->Iterations(100);
BENCHMARK_CAPTURE(ProcessorTimeAt, open_sea, Named("open sea at noon"), 36)->Iterations(100);

} // namespace

BENCHMARK_MAIN();
