#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <limits>
#include <string>

#include "boat/player.h"
#include "boat/player_camera.h"
#include "core/game_manager.h"
#include "engine/cameras/camera.h"
#include "engine/cameras/free_look_camera.h"
#include "engine/canvas/canvas.h"
#include "engine/objects/frame.h"
#include "engine/objects/scene.h"
#include "engine/objects/transform.h"
#include "engine/render/drawing.h"
#include "engine/render/gl/canvas_pass.h"
#include "engine/render/gl/picture_finish.h"
#include "engine/render/gl/scene_pass.h"
#include "engine/render/gl/target.h"
#include "engine/render/viewing.h"
#include "game/captain.h"

using namespace murkwell;

namespace {

constexpr IntVector2 screen{1280, 720};

// The sea has nowhere more creatures than in the ooze of the pump, when the story has woken them all.
void MeetTheOoze(Captain& captain);

// A place where a player looks around for long: at a dock, or on the sea south of the harbour.
struct Sight {
    const char* name;
    const char* dock;
    const char* hour; // day and share of it
    const char* weather;
    double goal; // milliseconds a frame
    Vector3 place{-30, 0, -260};
    float heading = 3.5f; // in radians
    void (*goOn)(Captain&) = nullptr;
};
constexpr Sight sights[] = {{"harbour at noon", "dock.harbour", "1.5", "Fine", 16},
                            {"harbour at dusk", "dock.harbour", "1.77", "Fine", 16},
                            {"harbour by night", "dock.harbour", "1.97", "Fine", 16},
                            {"harbour in a storm", "dock.harbour", "1.5", "Storm", 16},
                            {"cliffs", "dock.cliffs", "1.5", "Fine", 16},
                            {"sound", "dock.sound", "1.97", "Fine", 16},
                            {"knotwood", "dock.knotwood", "1.5", "Fine", 16},
                            {"smithies", "dock.smithies", "1.5", "Fine", 16},
                            {"pump", "dock.pump", "1.5", "Fine", 16},
                            {"ice", "dock.lorn-south", "1.5", "Fine", 16},
                            {"open sea at noon", nullptr, "1.5", "Fine", 12},
                            {"open sea at dusk", nullptr, "1.77", "Fine", 12},
                            {"open sea by night", nullptr, "1.97", "Fine", 12},
                            {"open sea in a storm", nullptr, "1.5", "Storm", 12},
                            {"sea off the harbour", nullptr, "1.5", "Fine", 12, {-30, 0, -130}, 0},
                            {"most creatures", nullptr, "1.97", "Fine", 12, {-30, 0, -260}, 3.5f, &MeetTheOoze}};

void MoveBoat(Captain& captain, const Vector3& place, const Quaternion& heading) {
    const auto& player = captain.Game().Player;
    if (player->IsDocked) captain.CastOff();
    const Vector3 from = player->transform->Position(), to(place.x, from.y, place.z);
    player->transform->SetPose(to, heading);
    FreeLookCamera& camera = *captain.Game().PlayerCamera->FreeLookCamera;
    camera.TellWarped(*player->transform, to - from);
    camera.horizontal.value = 0; // ahead, wherever it looked at the last dock
    captain("frames 120");
}

void MeetTheOoze(Captain& captain) {
    captain("console world.phase-vex 4");
    captain("console player.sanity 0.3");
    MoveBoat(captain, {170, 0, -500}, {1, 0, 0, 0});
    captain("until 120 OozeEye");
    captain("until 120 OozeTentacle");
    captain("frames 120"); // until it stands
}

void Moor(Captain& captain, const std::string& dock) {
    const DockPOI& moorings = Captain::MooringsOf(dock);
    const Transform& slot = *moorings.dockSlots.front();
    MoveBoat(captain, slot.Position(), slot.Rotation());
    captain.Game().Player->Dock(moorings.dock, 0, false);
    captain("frames 200");
    if (captain.Game().DialogueRunner->IsDialogueRunning()) captain.Listen();
}

void GoTo(Captain& captain, const Sight& sight) {
    captain("console player.god 1");
    sight.dock ? Moor(captain, sight.dock) : MoveBoat(captain, sight.place, Quaternion(Vector3(0, sight.heading, 0)));
    captain("console time.set " + std::string(sight.hour));
    captain("console time.stop");
    captain("frames 2"); // the new hour may bring another weather
    captain("console weather.set " + std::string(sight.weather));
    captain("frames 900"); // until the weather has come
    if (sight.goOn) sight.goOn(captain);
}

// Draws the picture step by step, and tells of each by done.
template <class Done>
void DrawPicture(Done done) {
    static std::array<std::unique_ptr<Target>, 4> targets; // each game has its own
    const Target& target = Target::Sized(targets[0], screen);
    const auto camera = Camera::Main();
    View view(*camera);
    Viewing::FindSeen(view, camera->cullingMask);
    ScenePass pass(view, {target, Target::Sized(targets[1], screen), Target::Sized(targets[2], screen / 4),
                          Target::Sized(targets[3], screen / 4)});
    pass.FindParts();
    done("finding");
    pass.DrawShadows();
    done("shadows");
    target.Use();
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
    pass.DrawSolid();
    done("solid");
    pass.DrawAurora();
    done("aurora");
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
        glFinish();
        const double taken = std::chrono::duration<double, std::milli>(Clock::now() - last).count();
        const auto found = std::ranges::find(steps, name, &Step::name);
        found == steps.end() ? steps.push_back({name, taken}) : void(found->least = std::min(found->least, taken));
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

// Milliseconds a frame, in a run of some: shadows are drawn in some frames only, and each picture overlaps with the
// next.
double MeanFrame() {
    constexpr int count = 4;
    const auto start = std::chrono::steady_clock::now();
    for (int frame = 0; frame < count; ++frame) engine::Frame::Run(1 / 60.0);
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count() / count;
}

void FrameAt(benchmark::State& state, const Sight& sight) {
    Captain captain;
    captain.BeginOrGoOn();
    GoTo(captain, sight);
    Drawing::Shot(); // reads fonts and shaders
    Steps steps;
    double frame = std::numeric_limits<double>::infinity();
    Drawing::Start(false);
    for (auto _ : state) frame = std::min(frame, MeanFrame());
    Drawing::Start(true);
    for (int count = 0; count < 50; ++count) {
        engine::Frame::Run(1 / 60.0);
        steps.Start();
        DrawPicture([&](const char* step) { steps.Book(step); });
    }
    char label[100];
    std::snprintf(label, sizeof(label), "%.1f ms|at most %.0f ms;", frame, sight.goal);
    state.SetLabel(label + steps.Text());
}

const bool areListed = [] {
    for (const Sight& sight : sights) {
        benchmark::RegisterBenchmark(("Frame: " + std::string(sight.name)).c_str(), FrameAt, sight)->Iterations(100);
    }
    return true;
}();

} // namespace

BENCHMARK_MAIN();
