#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <thread>
#include <vector>

#include "boat/player.h"
#include "compare.h"
#include "core/game_manager.h"
#include "engine/engine.h"
#include "engine/input/devices.h"
#include "engine/objects/scene.h"
#include "engine/objects/time.h"
#include "engine/render/drawing.h"
#include "engine/render/gl/warm_up.h"
#include "engine/services/files.h"
#include "frame_parts.h"
#include "game.h"
#include "game/voyage.h"
#include "start/scene_loader.h"

using namespace murkwell;

namespace {

template <class Condition>
void RunUntil(Condition isMet) {
    while (!isMet()) Frame::Run(1 / 60.0);
}

bool IsTitleShown() { return Scenes::Find("title") && !Game().Loader->BetweenScenes; }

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

// What a machine does besides that has never run the game: it translates all shaders and paints pictures of the sky,
// while the splash and the title wait for it.
void FirstStart(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    const TemporaryFolder folder, shaders;
    setenv("MESA_SHADER_CACHE_DIR", shaders.path.c_str(), true);
    StartGameIn(folder);
    Drawing::Shot();
    std::chrono::duration<double> all{}, longest{};
    for (auto _ : state) {
        const auto start = Clock::now();
        WarmUp warmUp;
        for (bool goesOn = true; goesOn;) {
            const auto frameStart = Clock::now();
            goesOn = warmUp.GoOn();
            longest = std::max<std::chrono::duration<double>>(longest, Clock::now() - frameStart);
            std::this_thread::sleep_for(std::chrono::milliseconds(5)); // for the rest of the frame
        }
        all = Clock::now() - start;
    }
    char label[100];
    std::snprintf(label, sizeof(label), "%.1f s by %.2f s a frame|at most 12 s by 0.25 s", all.count(),
                  longest.count());
    state.SetLabel(label);
    Stop();
    unsetenv("MESA_SHADER_CACHE_DIR");
}
BENCHMARK(FirstStart)->Iterations(1);

// The boat leaves the harbour at full speed.
void FrameAtSea(benchmark::State& state, Part part, const char* goal) {
    state.SetLabel(goal);
    const TemporaryFolder folder;
    StartGameIn(folder);
    RunUntil(IsTitleShown);
    GameManager& game = Game();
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

// A day's journey through all regions, and what its longest frame takes. Every voyage is the same, so that the least
// time of a frame is its own and not that of other programs.
class VoyageClock {
public:
    static inline bool isDrawn = false; // every 60th frame

    static void Start() {
        frames.clear();
        last = ThreadSeconds();
        Frame::Add(FramePhase::CLEAN_UP, &Book);
    }
    static void TakeLeast(std::vector<double>& least) {
        if (least.empty()) least = frames;
        least.resize(std::min(least.size(), frames.size()));
        for (std::size_t at = 0; at < least.size(); ++at) least[at] = std::min(least[at], frames[at]);
    }

private:
    static void Book() {
        if (!isDrawn) return frames.push_back(ThreadSeconds() - std::exchange(last, ThreadSeconds()));
        if (Time::frame % 60 == 0) frames.push_back(SecondsOf([] { Drawing::Shot(); }));
    }

    static inline std::vector<double> frames;
    static inline double last = 0;
};

// As runs with a screen do before their title.
void WarmUpDrawing() {
    Drawing::Shot(); // opens what is drawn on, and reads fonts
    WarmUp warmUp;
    while (warmUp.GoOn()) continue;
}

void LongestFrameOfAVoyage(benchmark::State& state, bool isDrawn) {
    std::vector<double> least;
    VoyageClock::isDrawn = isDrawn;
    setenv("LP_NUM_THREADS", "0", true); // Mesa then draws on this thread, whose time counts
    for (auto _ : state) {
        Captain captain;
        captain.BeginOrGoOn();
        if (isDrawn) WarmUpDrawing();
        VoyageClock::Start();
        Voyage voyage(captain, 60);
        for (const char* dock : Voyage::docks) voyage.SailTo(dock);
        VoyageClock::TakeLeast(least);
    }
    std::ranges::sort(least);
    char label[100];
    const double longest = least.back() * 1000, usual = least[least.size() / 2] * 1000;
    isDrawn ? std::snprintf(label, sizeof(label), "%.2f times|at most 2 times the usual", longest / usual)
            : std::snprintf(label, sizeof(label), "%.1f ms|at most 8 ms", longest);
    state.SetLabel(label);
}
BENCHMARK_CAPTURE(LongestFrameOfAVoyage, work, false)->Iterations(3);
BENCHMARK_CAPTURE(LongestFrameOfAVoyage, drawing, true)->Iterations(1);

} // namespace

BENCHMARK_MAIN();
