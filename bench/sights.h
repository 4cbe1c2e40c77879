#pragma once

#include <string>

#include "boat/player.h"
#include "boat/player_camera.h"
#include "core/game_manager.h"
#include "dangers/world_event_manager.h"
#include "engine/cameras/free_look_camera.h"
#include "engine/objects/transform.h"
#include "game/captain.h"

// Places where a player looks around for long: at a dock, or under way on the sea south of the harbour.
namespace sights {

using namespace murkwell;

// Day and share of it.
struct Hour {
    const char* time;
    bool isDark = false; // so that a captain at sea lights his lamps
};
constexpr Hour dawn{"1.27"}, noon{"1.5"}, dusk{"1.735"}, night{"1.97", true};

struct Course {
    Vector2 from{0, 0};
    float heading = 0; // in degrees from north
};

struct Sight {
    const char* name;
    Hour hour;
    const char* weather;
    const char* dock = nullptr;
    Course course{};
    void (*goOn)(Captain&) = nullptr;

    double Goal() const { return dock ? 16 : 12; } // milliseconds a frame
};

inline void MoveBoat(Captain& captain, const Vector3& place, const Quaternion& heading) {
    const auto& player = Game().Player;
    if (player->IsDocked) captain.CastOff();
    const Vector3 from = player->transform->Position(), to(place.x, from.y, place.z);
    player->transform->SetPose(to, heading);
    FreeLookCamera& camera = *Game().PlayerCamera->FreeLookCamera;
    camera.TellWarped(*player->transform, to - from);
    camera.horizontal.value = 0; // ahead, wherever it looked at the last dock
    captain("frames 120");
}

inline void Moor(Captain& captain, const std::string& dock) {
    const DockPOI& moorings = Captain::MooringsOf(dock);
    const Transform& slot = *moorings.dockSlots.front();
    MoveBoat(captain, slot.Position(), slot.Rotation());
    Game().Player->Dock(moorings.dock, 0, false);
    captain("frames 200");
    if (Runner().IsDialogueRunning()) captain.Listen();
}

inline void SetOut(Captain& captain, const Course& course) {
    MoveBoat(captain, {course.from.x, 0, course.from.y}, Quaternion(Vector3(0, glm::radians(course.heading), 0)));
}

inline void LightLamps(Captain& captain) {
    captain.ChooseAbility("Lights");
    captain.HoldUntil(keyboard.ability, "5 LightAbility.isActive");
}

inline void Sail(Captain& captain) {
    captain("press W");
    captain("frames 210");
    captain("console time.start"); // which moves the sun
}

// The sea has nowhere more creatures than in the ooze of the pump, when the story has woken them all.
inline void MeetTheOoze(Captain& captain) {
    captain("console world.phase-vex 4");
    captain("console player.sanity 0.3");
    captain("until 120 OozeEye");
    captain("until 120 OozeTentacle");
    captain("frames 120"); // until it stands
}

inline void GoTo(Captain& captain, const Sight& sight) {
    captain("console player.god 1");
    captain("console node.visit Keeper_Warning");    // who would call him back
    Game().WorldEventManager->SuppressSpawns = true; // each run sees the same
    sight.dock ? Moor(captain, sight.dock) : SetOut(captain, sight.course);
    captain("console time.set " + std::string(sight.hour.time));
    captain("console time.stop");
    captain("frames 2"); // the new hour may bring another weather
    captain("console weather.set " + std::string(sight.weather));
    captain("frames 900"); // until the weather has come
    if (sight.goOn) return sight.goOn(captain);
    if (sight.dock) return;
    if (sight.hour.isDark) LightLamps(captain);
    Sail(captain);
}

constexpr Course east{{-30, -270}, 72}, south{{-30, -260}, 207}, west{{10, -250}, 283};
constexpr Sight all[] = {{"harbour at dawn", dawn, "Fine", "dock.harbour"},
                         {"harbour at noon", noon, "Fine", "dock.harbour"},
                         {"harbour at dusk", dusk, "Fine", "dock.harbour"},
                         {"harbour by night", night, "Fine", "dock.harbour"},
                         {"open sea at dawn", dawn, "Fine", nullptr, east},
                         {"open sea at noon", noon, "Fine", nullptr, west},
                         {"open sea at dusk", dusk, "Fine", nullptr, west},
                         {"open sea by night", night, "Fine", nullptr, south},
                         {"storm at dawn", dawn, "Storm", nullptr, east},
                         {"storm at noon", noon, "Storm", nullptr, south},
                         {"storm at dusk", dusk, "Storm", nullptr, west},
                         {"storm by night", night, "Storm", nullptr, south},
                         {"harbour in a storm", noon, "Storm", "dock.harbour"},
                         {"open sea below clouds", noon, "Cloudy", nullptr, west},
                         {"sea off the harbour", noon, "Fine", nullptr, {{-30, -190}, 0}},
                         {"cliffs", noon, "Fine", "dock.cliffs"},
                         {"sound", night, "Fine", "dock.sound"},
                         {"knotwood", noon, "Fine", "dock.knotwood"},
                         {"smithies", noon, "Fine", "dock.smithies"},
                         {"pump", noon, "Fine", "dock.pump"},
                         {"ice", noon, "Fine", "dock.lorn-south"},
                         {"most creatures", night, "Fine", nullptr, {{170, -500}, 0}, &MeetTheOoze}};

} // namespace sights
