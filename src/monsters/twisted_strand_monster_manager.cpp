/*
 * Decides whether a boat entering a trigger box makes the single shared creature rise there. A
 * box's event goes through ReasonAgainst; if nothing forbids it, the creature is placed at one of
 * the box's candidates and switched on, and IsMonsterSpawned blocks further risings until
 * OnDespawned comes back from it.
 */
#include "monsters/twisted_strand_monster_manager.h"

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/math/random.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "monsters/ts_monster.h"
#include "monsters/ts_monster_trigger_box.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {

void TwistedStrandMonsterManager::OnCreated() {
    Events().OnFinaleVoyageStarted.Add(this, &TwistedStrandMonsterManager::OnFinaleVoyageStarted);
}

void TwistedStrandMonsterManager::OnEnabled() {
    if (allTriggerBoxes.empty()) allTriggerBoxes = object->GetAllInChildren<TSMonsterTriggerBox>(true);
    for (const auto& box : allTriggerBoxes) {
        Listen(box->OnPlayerDetected, &TwistedStrandMonsterManager::OnPlayerDetectedInTriggerBox);
    }
    if (monster) Listen(monster->OnDespawned, &TwistedStrandMonsterManager::OnMonsterDespawned);
}

// The order of the checks decides which reason is logged when several hold.
const char* TwistedStrandMonsterManager::ReasonAgainst(const TSMonsterTriggerBox& box) const {
    if (Abilities().GetIsAbilityActive(banishAbility)) return "banish is active. Ignoring.";
    if (SuppressSpawns) return "spawning is forbidden. Ignoring.";
    if (IsMonsterSpawned) return "monster is active elsewhere. Ignoring.";
    // Trap state 0 alone lets the creature rise; any other value keeps this box quiet.
    if (Runner().GetActiveTrapState(box.AssociatedMonsterId) != 0)
        return "trap has been baited, sprung or harvested. Cannot spawn monster for this area.";
    return nullptr;
}

void TwistedStrandMonsterManager::OnPlayerDetectedInTriggerBox(Ref<TSMonsterTriggerBox> box) {
    if (const char* reason = ReasonAgainst(*box)) {
        return CustomDebug::EditorLog("[TwistedStrandMonsterManager] OnPlayerDetectedInTriggerBox(" + box->Name() +
                                      ") " + reason);
    }
    const Transform& place = *Random::Pick(box->SpawnPointCandidates);
    // The pose has to be set before SetActive: TSMonster stores its position when enabled and
    // despawns once too far from it, so the old place would be taken as its home.
    monster->transform->SetPose(place.Position(), place.Rotation());
    monster->object->SetActive(true);
    IsMonsterSpawned = true;
}

void TwistedStrandMonsterManager::OnMonsterDespawned() {
    // Switching the object off lets the next SetActive(true) run TSMonster::OnEnabled again, which
    // resets its state.
    monster->object->SetActive(false);
    IsMonsterSpawned = false;
}

void TwistedStrandMonsterManager::Describe(TypeBuilder<TwistedStrandMonsterManager>& type) {
    type.Base<Component>();
    type.Fields<&TwistedStrandMonsterManager::allTriggerBoxes, &TwistedStrandMonsterManager::monster,
                &TwistedStrandMonsterManager::banishAbility>();
    type.Property<&TwistedStrandMonsterManager::IsMonsterSpawned>("IsMonsterSpawned");
}

} // namespace murkwell
