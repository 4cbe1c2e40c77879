// What comes by night, in all regions, and whether it goes again.
#include <array>
#include <map>
#include <stdexcept>

#include "boat/player.h"
#include "core/game_manager.h"
#include "dangers/apparitions.h"
#include "dangers/world_event.h"
#include "dangers/world_event_manager.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/objects/scene.h"
#include "engine/render/creature_renderer.h"
#include "sea/time_controller.h"
#include "wandering/wanderer.h"

using namespace driving;
using namespace engine;
using murkwell::GameManager;

namespace wandering {
namespace {

constexpr float dusk = 0.78f;
constexpr double lengthOfNight = 0.45; // into the morning
constexpr int secondsToLeave = 90;

// Off the dock of each region.
constexpr std::array<Vector3, 7> waters{
    {{40, 0, -120}, {290, 0, 80}, {-114, 0, 340}, {-490, 0, 10}, {-360, 0, -570}, {200, 0, -540}, {486, 0, 430}}};
constexpr Vector3 openSea{700, 0, -200};

// How many there are of each kind.
std::map<std::string, int> CreaturesAbout() {
    std::map<std::string, int> creatures;
    const auto count = [&](const auto& all) {
        for (const auto& one : all) {
            const SceneObject* top = one->object.Get();
            while (top->Parent()) top = top->Parent().Get();
            if (one->IsActiveAndEnabled()) ++creatures[top->name + ": " + one->Name()];
        }
    };
    count(Scenes::FindAll<CreatureRenderer>());
    count(Scenes::FindAll<NavigationAgent>());
    auto events = Scenes::FindAll<murkwell::WorldEvent>();
    // Figures in the fog wait until somebody has seen them.
    std::erase_if(events, [](const auto& one) { return bool(one.template As<murkwell::FogGhost>()); });
    count(events);
    return creatures;
}

} // namespace

void Wanderer::SpendNights(int nights) {
    ReturnToSea();
    WaitForCalm();
    usual = CreaturesAbout();
    for (int night = 0; night < nights; ++night) {
        Appear(waters[static_cast<std::size_t>(night) % waters.size()], dusk);
        Play(lengthOfNight);
        WaitForCalm();
        const auto strangers = Strangers();
        if (strangers.empty()) continue;
        throw std::runtime_error("after night " + std::to_string(night + 1) + " is still there " + strangers.front());
    }
}

std::vector<std::string> Wanderer::Strangers() const {
    std::vector<std::string> strangers;
    for (const auto& [creature, count] : CreaturesAbout()) {
        const auto found = usual.find(creature);
        if (count > (found == usual.end() ? 0 : found->second)) strangers.push_back(creature);
    }
    return strangers;
}

// With everything about that the story brings.
void Wanderer::Appear(const Vector3& place, float hour) {
    for (const char* phase : {"world.phase 5", "world.phase-lorn 1", "world.phase-vex 4"}) {
        Do("console " + std::string(phase));
    }
    murkwell::Game().Player->transform->SetPosition(place);
    const double day = std::floor(murkwell::Clock().TimeAndDay());
    Do("console time.set " + std::to_string(day + hour));
    time = murkwell::Clock().TimeAndDay(); // this was no play
    Do("frames 60");
}

// At noon, far from everything, and nothing new comes.
void Wanderer::WaitForCalm() {
    const auto events = Scenes::FindFirst<murkwell::WorldEventManager>();
    events->SuppressSpawns = true;
    Appear(openSea, 0.5f);
    Do("frames " + std::to_string(secondsToLeave * 60));
    events->SuppressSpawns = false;
}

} // namespace wandering
