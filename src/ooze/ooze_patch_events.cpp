/*
 * Decides when creatures come out of one ooze patch, and keeps count of them. OnFrame runs a check
 * at intervals while the boat is near, and each kind is held back by its own limit, interval and
 * sanity threshold. Tentacles and monsters are hunters as well and share one list, so that one
 * keeps the next away. Creatures report their end to OnOozeEventComplete, which frees their place.
 * Docking, a change of phase and a peaceful game come in as events.
 */
#include "ooze/ooze_patch_events.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/boat_place.h"
#include "boat/player.h"
#include "core/application_events.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/peaceful_game.h"
#include "dangers/player_sanity.h"
#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "ooze/ooze_event.h"
#include "ooze/ooze_event_data.h"
#include "ooze/ooze_patch.h"
#include "ooze/ooze_patch_manager.h"
#include "saves/save_data.h"
#include "settings/settings_save_data.h"

namespace murkwell {
namespace {

constexpr float leastTumorDistance = 5; // from the boat

float AnyTurn() { return Random::Range(0.0f, 360.0f); }

} // namespace

void OozePatchEvents::OnCreated() {
    Events().OnVEXWorldPhaseChanged.Add(this, &OozePatchEvents::OnVexWorldPhaseChanged);
    ApplicationEvents::Instance->OnGameModeChanged.Add(this, &OozePatchEvents::OnGameModeChanged);
    // The event tells of changes, so the limits for the phase already in the save are set here.
    OnVexWorldPhaseChanged(Record().VEXWorldPhase());
}

void OozePatchEvents::OnEnabled() { Listen(Events().OnPlayerDockedToggled, &OozePatchEvents::OnPlayerDockedToggled); }

void OozePatchEvents::OnVexWorldPhaseChanged(int phase) {
    // With a minPhase of 2, a base of 1 and 2 extra per phase, phase 1 allows none and phase 4
    // allows 5. A lower limit stops new spawns but sends nobody away.
    for (Kind* kind : {&tumors, &eyes, &tentacles, &monsters}) kind->maxActive = kind->data->GetMaxNumForPhase(phase);
}

void OozePatchEvents::Kind::FinishAll() const {
    // Goes through a copy, because a creature that finishes at once would be erased from the list
    // during the loop.
    for (const auto& creature : std::vector(active)) creature->RequestEventFinish();
}

void OozePatchEvents::OnPlayerDockedToggled(Ref<Dock> dock) {
    // No dock means the boat has just left one. On docking, the hunters go while tumours and eyes
    // stay.
    if (!dock) return;
    tentacles.FinishAll();
    monsters.FinishAll();
}

void OozePatchEvents::OnGameModeChanged() {
    if (!IsGamePeaceful()) return;
    // Tumours are left out here, just as CheckSpawns lets them come in any mode.
    for (const Kind* kind : {&eyes, &tentacles, &monsters}) kind->FinishAll();
}

void OozePatchEvents::OnFrame() {
    if (Time::now <= timeOfLastSpawnCheck + spawnCheckIntervalSec || !Game().Player) return;
    // Returns before the time is noted, so a check can follow as soon as the ability ends.
    if (Abilities().GetIsAbilityActive(banishAbility)) return;
    timeOfLastSpawnCheck = Time::now;
    if (DistanceToBoat(*this) < playerProximityThreshold) CheckSpawns();
}

void OozePatchEvents::CheckSpawns() {
    if (IsDue(tumors)) Spawn(tumors, FindTumorPlace(), AnyTurn());
    // From here on come the kinds that belong to the normal mode alone.
    if (Settings().CurrentGameMode() != GameMode::NORMAL) return;
    if (IsDue(eyes)) Spawn(eyes, FindPlace(1), AnyTurn());
    if (CanHunterCome(tentacles)) {
        const float away = tentacles.data->spawnThisCloseToPlayer;
        // Looks exactly on the circle round the boat, not inside it, so that the tentacle comes up
        // beside the boat and not under it.
        SpawnHunter(tentacles, GetPositionInOoze(Game().Player->Position(), away, 3, true), 0);
    }
    // Asked after the tentacles on purpose: if one has just come, the hunters' list is no longer
    // empty and no monster follows in the same check.
    if (CanHunterCome(monsters) && Game().OozePatchManager->isOozeNearToPlayer) {
        SpawnHunter(monsters, FindPlace(5), AnyTurn());
    }
}

bool OozePatchEvents::IsDue(const Kind& kind) const {
    return !kind.isForbidden && static_cast<int>(kind.active.size()) < kind.maxActive &&
           Time::now > kind.timeOfLastSpawn + kind.data->spawnIntervalSec &&
           kind.data->GetCanSpawnBySanity(Game().Player->Sanity->CurrentSanity());
}

bool OozePatchEvents::CanHunterCome(const Kind& kind) const {
    // References that have become empty would otherwise count as living hunters and keep new ones
    // away.
    std::erase_if(hunters, [](const auto& hunter) { return !hunter; });
    return hunters.empty() && IsDue(kind) && !Game().Player->IsDocked;
}

std::optional<Vector3> OozePatchEvents::FindPlace(float sizeTolerance) const {
    // The radius is the full side, so on a patch of 80 a try may land up to 80 metres from the
    // middle, well past the edge at 40. The ooze test turns down places with none.
    return GetPositionInOoze(Position(), oozePatch->patchSize, sizeTolerance);
}

std::optional<Vector3> OozePatchEvents::FindTumorPlace() const {
    const auto place = FindPlace(2);
    const bool isFree = place && glm::distance(*place, Game().Player->Position()) >= leastTumorDistance;
    // A place too near the boat is given up, not moved; the next check tries another.
    return isFree ? place : std::nullopt;
}

Ref<OozeEvent> OozePatchEvents::Spawn(Kind& kind, const std::optional<Vector3>& place, float turn) {
    if (!place) return {};
    const auto creature = Instantiate(kind.data->prefab, *place, FromEuler({0, turn, 0}))->GetInChildren<OozeEvent>();
    if (!creature) return {};
    // Joined before the creature is listed, so that its end will take it off the lists again.
    creature->OnOozeEventComplete.Add(this, &OozePatchEvents::OnOozeEventComplete);
    kind.active.push_back(creature);
    kind.timeOfLastSpawn = Time::now;
    return creature;
}

void OozePatchEvents::SpawnHunter(Kind& kind, const std::optional<Vector3>& place, float turn) {
    // A hunter stands in two lists: its kind's, for the limit, and this one, which keeps other
    // hunters away.
    if (const auto hunter = Spawn(kind, place, turn)) hunters.push_back(hunter);
}

void OozePatchEvents::OnOozeEventComplete(Ref<OozeEvent> gone) {
    // The report doesn't say which kind has gone, so each list is searched; erasing what isn't
    // there does nothing.
    for (Kind* kind : {&tumors, &eyes, &tentacles, &monsters}) std::erase(kind->active, gone);
    std::erase(hunters, gone);
}

std::optional<Vector3> OozePatchEvents::GetPositionInOoze(const Vector3& anchor, float searchRadius,
                                                          float sizeTolerance, bool searchOnRadius) {
    // A single random try. From an anchor at x 100, z 50 with a radius of 10, the direction (0.6,
    // 0.8) leads to x 106, z 58.
    const Vector2 way = (searchOnRadius ? Random::OnCircle() : Random::InDisc()) * searchRadius;
    const Vector3 place(anchor.x + way.x, 0, anchor.z + way.y);
    return IsOozePresentAtPositionWithSizeTolerance(place, sizeTolerance) ? std::optional(place) : std::nullopt;
}

bool OozePatchEvents::IsOozePresentAtPositionWithSizeTolerance(const Vector3& position, float sizeTolerance) {
    // Tests nine points, three by three, and one without ooze is enough to refuse. With a
    // tolerance of 3 the corners lie about 4.2 metres from the middle.
    for (const float x : {-1.0f, 0.0f, 1.0f}) {
        for (const float z : {-1.0f, 0.0f, 1.0f}) {
            const Vector3 sample(position.x + x * sizeTolerance, 0, position.z + z * sizeTolerance);
            if (Game().OozePatchManager->SampleOozeAtPosition(sample) <= 0) return false;
        }
    }
    return true;
}

// The limit, the list of the living and the last spawn time are not registered; they are worked
// out while the game runs.
void OozePatchEvents::Kind::Describe(TypeBuilder<Kind>& type) { type.Fields<&Kind::data, &Kind::isForbidden>(); }
void OozePatchEvents::Describe(TypeBuilder<OozePatchEvents>& type) {
    type.Base<Component>();
    type.Fields<&OozePatchEvents::tumors, &OozePatchEvents::eyes, &OozePatchEvents::tentacles,
                &OozePatchEvents::monsters, &OozePatchEvents::banishAbility, &OozePatchEvents::oozePatch,
                &OozePatchEvents::spawnCheckIntervalSec, &OozePatchEvents::playerProximityThreshold>();
}
void OozeEventData::Describe(TypeBuilder<OozeEventData>& type) {
    type.Base<DataAsset>();
    type.Fields<&OozeEventData::prefab, &OozeEventData::minPhase, &OozeEventData::baseCountAtMinPhase,
                &OozeEventData::extraCountPerPhaseBeyondMin, &OozeEventData::maxSanityToSpawn,
                &OozeEventData::spawnIntervalSec, &OozeEventData::spawnThisCloseToPlayer>();
}

} // namespace murkwell
