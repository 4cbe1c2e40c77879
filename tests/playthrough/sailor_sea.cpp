/*
 * Takes the boat out, steers it and works the fishing gear. SailNear is the way to any place: it
 * spends the night at a dock if it is late, casts off if need be, then follows the corners that
 * FindWay gives, with SteerAlong at the helm. Fish sails to a spot and lets HaulIn repeat minigame
 * and stowing until something runs out. CheckBoat is asked on the way and after each minigame, and
 * its BoatLost cuts through all of these up to whoever plays the story.
 */
#include "playthrough/sailor.h"

#include "engine/math/random.h"
#include "engine/navigation/navigation.h"
#include "engine/physics/rigid_body.h"
#include "fishing/harvest_minigame_view.h"
#include "fishing/harvest_poi.h"
#include "fishing/occasional_grid_panel.h"
#include "hold/grid_object.h"
#include "ice/ice_monster.h"
#include "ooze/ooze_event.h"
#include "ui/basic_button_wrapper.h"

using namespace murkwell;
using engine::Vector3;

namespace {

constexpr float bedtime = 17;
constexpr int mostHoles = 2; // with which one goes on
constexpr float dangerRadius = 62;
constexpr float safeSpeed = 11; // m/s, around a corner

float LengthOf(const std::vector<Vector3>& way) {
    float length = 0;
    for (std::size_t at = 1; at < way.size(); ++at) length += glm::distance(way[at], way[at - 1]);
    return length;
}

} // namespace

// Does nothing at sea, so it can go before any trip. From a dock it first runs 30 to the south
// without the chart: from z = 110 it heads for z = 80 and is content within 10 of it.
void Sailor::SetOff() {
    if (!Game().Player->IsDocked) return;
    if (!worksAtNight && (Hour() > bedtime || Hour() < 5)) Sleep();
    CastOff();
    SteerTo(Boat().Position() - toLand * 30.0f, 10);
}

// Empty when there are no docks at all.
std::string Sailor::NearestDock() const {
    std::string nearest;
    float least = 1e9f;
    for (const auto& moorings : engine::Scenes::FindAll<DockPOI>(true)) {
        const float distance = glm::distance(moorings->Position(), Boat().Position());
        if (distance > least) continue;
        least = distance;
        nearest = moorings->dock->dockData->id;
    }
    return nearest;
}

// Those that live in the ooze and on the ice.
void Sailor::NoteCreatures() {
    // Compares the kinds seen now with those of the last look. Two creatures of one kind make one
    // note, and a kind is only got rid of when the last of it is gone.
    std::set<std::string> now;
    for (const auto& creature : engine::Scenes::FindAll<OozeEvent>()) now.insert(creature->Type().name);
    if (engine::Scenes::FindFirst<IceMonster>()) now.insert("IceMonster");
    for (const auto& name : now) {
        if (!about.contains(name)) Note("   met " + name);
    }
    for (const auto& name : about) {
        if (!now.contains(name)) Note("   got rid of " + name);
    }
    about = std::move(now);
}

void Sailor::CheckBoat() {
    if (!Game().Player->IsAlive) throw BoatLost();
}

float Sailor::Speed() const { return glm::length(Game().Player->object->Get<engine::RigidBody>()->Velocity()); }

// From corner to corner. Whatever it runs into, it backs off from, and looks for another way.
void Sailor::SteerAlong(std::vector<Vector3> way, float near) {
    constexpr float nearCorner = 12;
    // Kept apart, because corners are erased from the way as they are passed. The way must not be
    // empty.
    const Vector3 goal = way.back();
    Vector3 before = Boat().Position();
    // Also ends when the steps run out or a cutscene begins, so a return doesn't prove that the
    // boat has arrived.
    for (int step = 1; step < 4000 && Game().Player && !Game().UI->IsInCutscene; ++step) {
        CheckBoat();
        if (step % 10 == 0) NoteCreatures();
        if (Runner().IsDialogueRunning()) {
            ReleaseHelm();
            Converse({});
        }
        const Vector3 leg = way.front() - Boat().Position();
        // Height is left out, as only the distance over the water counts.
        const float distance = std::hypot(leg.x, leg.z);
        if (way.size() == 1 && distance < near) break;
        if (way.size() > 1 && distance < nearCorner) {
            way.erase(way.begin());
            continue;
        }
        TurnHelm(driving::TurnTowards(Boat(), way.front()));
        // At 14 m/s the key is let go within 28 m of the corner; at 10 m/s it isn't let go at all.
        if (Speed() > safeSpeed && distance < 2 * Speed()) game("release W"); // or it shoots past
        Wait(6);
        if (step % 40 != 0) continue;
        // The way made since the last look, 40 steps of 6 frames ago. Two metres or less in that
        // time means that the boat is stuck.
        const Vector3 moved = Boat().Position() - std::exchange(before, Boat().Position());
        if (std::hypot(moved.x, moved.z) > 2) continue;
        ReleaseHelm();
        game("press S 3");
        game(engine::Random::Value() < 0.5f ? "press A 3" : "press D 3"); // or it comes back to the same rock
        Wait(190);
        way = FindWay(goal);
    }
    ReleaseHelm();
}

// The shortest one that keeps clear of the danger, if there is any.
std::vector<Vector3> Sailor::FindWay(const Vector3& place) const {
    // Without a charted path the way is a straight line. If no detour keeps clear either, the
    // shortest path stays, danger or not.
    auto best = engine::Navigation::FindPath(Boat().Position(), place).corners;
    if (best.empty()) return {place};
    if (!danger || !MeetsDanger(best)) return best;
    float least = 1e9f;
    // Sixteen points on a circle around the danger, from 0 to 6.0 radians. They lie 72 from its
    // middle, 10 outside the radius that MeetsDanger tests, which leaves the legs some slack.
    for (float angle = 0; angle < 6.2f; angle += 0.4f) {
        const Vector3 aside = *danger + Vector3(std::sin(angle), 0, std::cos(angle)) * (dangerRadius + 10);
        if (!engine::Navigation::Sample(aside, 3)) continue;
        auto way = engine::Navigation::FindPath(Boat().Position(), aside).corners;
        for (const auto& corner : engine::Navigation::FindPath(aside, place).corners) way.push_back(corner);
        const float length = LengthOf(way);
        if (length > least || MeetsDanger(way)) continue;
        least = length;
        best = std::move(way);
    }
    return best;
}

bool Sailor::MeetsDanger(const std::vector<Vector3>& way) const {
    // Takes the point of each leg that is nearest to the danger. On a leg from (0, 0) to (100, 0)
    // with the danger at (50, 40), share is 0.5 and the distance 40, which is under 62. The 0.01
    // keeps a leg of no length from dividing by zero. Needs danger to be set, which FindWay checks
    // first.
    for (std::size_t at = 1; at < way.size(); ++at) {
        const Vector3 leg = way[at] - way[at - 1];
        const float share =
            std::clamp(glm::dot(*danger - way[at - 1], leg) / std::max(glm::dot(leg, leg), 0.01f), 0.0f, 1.0f);
        if (glm::distance(way[at - 1] + leg * share, *danger) < dangerRadius) return true;
    }
    return false;
}

void Sailor::SailNear(float x, float z, float near) {
    if (IsLate()) GoTo(NearestDock()); // for the night
    SetOff();
    FollowChartTo({x, 0, z}, near);
    // Straight on from wherever the charted way ended; over at once if that is near enough.
    SteerTo({x, 0, z}, near);
    Wait(60);
}

int Sailor::Fish(const std::string& spot, int count) {
    Ref<HarvestPOI> place;
    for (const auto& one : engine::Scenes::FindAll<HarvestPOI>(true)) {
        if (one->harvestPOIData && one->harvestPOIData->id == spot) place = one;
    }
    if (!place) Fail("there is no " + spot);
    if (Record().GetNumberOfDamagedSlots() > mostHoles) GoTo(NearestDock());
    SailNear(place->Position().x, place->Position().z);
    // HaulIn only appends to the log, so each visit starts with an empty one.
    log = "";
    const int caught = HaulIn(*place, count);
    Note("caught at " + spot + ":" + log);
    return caught;
}

int Sailor::HaulIn(HarvestPOI& place, int count) {
    Press("F");
    Wait(90);
    if (!Game().UI->IsHarvesting) return 0;
    int caught = 0;
    // Stops at two free cells, before the hold is quite full. A fish that goes overboard is in the
    // log but not in the count: if the third finds no room, the log names three and the result is
    // 2.
    while (caught < count && place.Stock() >= 1 && FreeCells() >= 2) {
        Press("F");
        PlayMinigame();
        if (!Grids().currentlyHeldObject) break;
        log += " " + Grids().currentlyHeldObject->ItemData()->id;
        if (!Stow()) break;
        ++caught;
    }
    Press("X");
    Wait(90);
    return caught;
}

void Sailor::PickUp(float x, float z) {
    SailNear(x, z);
    Press("F");
    Wait(90);
    // What comes up may land in hand, start a talk, or both, so each is dealt with only if it is
    // there.
    if (Grids().currentlyHeldObject) Stow();
    if (Runner().IsDialogueRunning()) Converse({});
}

void Sailor::DropPot(float x, float z) {
    SailNear(x, z);
    ChooseAbility("Pot");
    Press("Mouse.Right");
    Note("dropped a pot");
}

bool Sailor::EmptyPots() {
    bool hasCatch = false;
    // Gathered before the round, since SailNear may put in at a dock for the night between two
    // pots.
    std::vector<Ref<HarvestPOI>> pots;
    for (const auto& one : engine::Scenes::FindAll<HarvestPOI>(true)) {
        if (one->IsCrabPotPOI()) pots.push_back(one);
    }
    for (const auto& pot : pots) {
        SailNear(pot->Position().x, pot->Position().z);
        Press("F");
        Wait(60);
        const std::string button = driving::PathTo(*Game().UI->occasionalGridPanel->takeAllButton->object);
        if (CanBeClicked(button)) {
            Use(button);
            hasCatch = true;
        }
        Wait(30);
        Press("X");
        Wait(90);
        Note(hasCatch ? "emptied a pot" : "found no crab yet");
    }
    return hasCatch;
}

// To and fro.
void Sailor::Trawl(float x, float z, float width, const std::function<bool()>& isEnough) {
    SailNear(x - width / 2, z);
    ChooseAbility("Trawl");
    Press("Mouse.Right");
    // With x = 100 and width = 40 the boat starts at 80 and goes to 120, 80, 120 and so on, while
    // z shifts by -12, -6, 0, 6, 12 and begins again. isEnough is asked between lanes, not within
    // one.
    for (int lane = 0; lane < 40 && !isEnough(); ++lane) {
        const float side = lane % 2 == 0 ? 0.5f : -0.5f;
        SteerTo({x + side * width, 0, z + 6 * static_cast<float>(lane % 5 - 2)}, 9);
    }
    Press("Mouse.Right");
    Wait(30);
    std::string caught;
    for (const auto& item : Record().TrawlNet().spatialItems) caught += " " + item->id;
    Note("trawled:" + caught);
}

void Sailor::PlayMinigame() {
    minigame = Game().UI->harvestMinigameView->ShownMinigame();
    // The limit on looks ends a game that never stops by itself. Each look is a few frames long,
    // so a chance is met soon after it shows.
    for (int look = 0; look < 3000 && minigame->IsGameRunning; ++look) {
        game(SeeAChance() ? "press F 0.02" : "frames 1");
        Wait(2);
    }
    Wait(30);
    CheckBoat();
}
