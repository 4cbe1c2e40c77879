/*
 * Ties an attacking tentacle to the life of an ooze event. It ends in one of two ways: the attack
 * runs out by itself and finishes the event at once, or an end is requested, by banishing too, and
 * a routine waits for the attack to wind down first.
 */
#include "ooze/ooze_tentacle.h"

#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/attacking_tentacle.h"
#include "engine/async/waits.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

// It keeps to the side of the boat on which it comes up.
void OozeTentacle::OnFirstFrame() {
    // The offset is turned into the boat's own axes, as one in world axes would change sides when
    // the boat turns.
    attackingTentacle->tentacleAnchorPos =
        Game().Player->transform->DirectionToLocal(Position() - Game().Player->Position());
    attackingTentacle->OnAttackComplete.Add(this, &OozeTentacle::OnAttackComplete);
}

void OozeTentacle::OnAttackComplete() {
    // After a request FinishAfterAttack does the finishing, and doing it here too would finish
    // twice.
    if (!finishRequested) Finish();
}

void OozeTentacle::OnBanish() {
    // Tested before the trigger, so a tentacle already on its way out is not reported as banished.
    if (finishRequested) return;
    Events().TriggerThreatBanished(true);
    RequestEventFinish();
}

void OozeTentacle::RequestEventFinish() {
    if (finishRequested) return;
    OozeEvent::RequestEventFinish();
    attackingTentacle->RequestAttackFinish();
    StartRoutine(FinishAfterAttack());
}

Routine OozeTentacle::FinishAfterAttack() {
    co_await Until([this] { return attackingTentacle->IsAttackFinished; });
    Finish();
}

void OozeTentacle::Describe(TypeBuilder<OozeTentacle>& type) {
    type.Base<OozeEvent>();
    type.Fields<&OozeTentacle::attackingTentacle>();
}

} // namespace murkwell
