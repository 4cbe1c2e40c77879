#include <benchmark/benchmark.h>
#include <unistd.h>

#include <cstdio>
#include <fstream>

#include "engine/render/drawing.h"
#include "sights.h"

using namespace sights;

namespace {

// Megabytes that the system keeps for this program.
long TakenMemory() {
    long all = 0, inUse = 0;
    std::ifstream("/proc/self/statm") >> all >> inUse;
    return inUse * sysconf(_SC_PAGESIZE) / (1 << 20);
}

// What the game takes where the processor draws, after a voyage that has seen all waters by day and night.
void MemoryAfterAVoyage(benchmark::State& state) {
    Captain captain;
    captain.BeginOrGoOn();
    Drawing::Shot(); // opens the window
    for (auto _ : state) {
        for (const Sight& sight : sights::all) {
            if (sight.goOn) continue; // what it waits for comes once a voyage
            GoTo(captain, sight);
            Drawing::Start(false);
            captain("frames 60");
            Drawing::Start(true);
        }
    }
    char label[60];
    std::snprintf(label, sizeof(label), "%ld MB|at most 500 MB", TakenMemory());
    state.SetLabel(label);
}
BENCHMARK(MemoryAfterAVoyage)->Iterations(1);

} // namespace

BENCHMARK_MAIN();
