/*
 * Sorts contacts of the hull into harmless ones and hard ones and raises events for both. The
 * contact handler turns tags, layer and save into three plain flags for ProcessHit, which other
 * code may also call directly.
 */
#include "boat/player_collider.h"

#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/physics/contact.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"

namespace murkwell {

void PlayerCollider::OnCollisionEntered(const Contact& contact) {
    if (!IsEnabled()) return; // components that are switched off hear of contacts too
    const Collider& other = contact.other;
    const bool isHarmlessIce = iceLayer.Contains(other.object->layer) && Record().GetIsIcebreakerEquipped();
    ProcessHit(other.HasTag(safeColliderTag) || isHarmlessIce, other.HasTag(monsterTag),
               other.HasTag(uniqueVibrationTag));
}

// A harmless hit leaves the timer alone. After a hard hit at 10 with 2 seconds of invulnerability,
// one at 12 is still ignored and one at 12.1 counts. Ignored hits don't lengthen the wait.
void PlayerCollider::ProcessHit(bool isSafeCollider, bool isMonster, bool hasUniqueVibration) {
    if (isSafeCollider) return OnSafeCollisionEvent.Raise();
    if (Time::now <= timeOfLastCollision + invulnerabilityTimeInSeconds) return;
    OnCollisionEvent.Raise();
    timeOfLastCollision = Time::now;
    if (!hasUniqueVibration) OnCollisionVibrationEvent.Raise(isMonster);
}

void PlayerCollider::Describe(TypeBuilder<PlayerCollider>& type) {
    type.Base<Component>();
    type.Fields<&PlayerCollider::invulnerabilityTimeInSeconds, &PlayerCollider::safeColliderTag,
                &PlayerCollider::monsterTag, &PlayerCollider::uniqueVibrationTag, &PlayerCollider::iceLayer,
                &PlayerCollider::OnCollisionEvent, &PlayerCollider::OnSafeCollisionEvent>();
}

} // namespace murkwell
