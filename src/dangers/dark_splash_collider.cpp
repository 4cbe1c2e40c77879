/*
 * Hits the boat once on contact: the patch disappears, the controller shakes, ink goes into the
 * hold and sanity changes.
 */
#include "dangers/dark_splash_collider.h"

#include "boat/player.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "engine/objects/scene_object.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "sound/vibration_manager.h"

namespace murkwell {

void DarkSplashCollider::OnTriggerEntered(Collider& other) {
    // The flag outlasts the switching off, so a patch that is made active again does no further
    // harm.
    if (hasTriggered || !other.HasTag("Player")) return;
    object->SetActive(false);
    hasTriggered = true;
    Shake(explodeVibration);
    Grids().TryAddDarkSplashToInventory();
    // Passed on as a change, not as an amount to take away, which is why the default is negative.
    Game().Player->Sanity->ChangeSanity(sanityLossOnHit);
}

void DarkSplashCollider::Describe(TypeBuilder<DarkSplashCollider>& type) {
    type.Base<Component>();
    type.Fields<&DarkSplashCollider::explodeVibration, &DarkSplashCollider::sanityLossOnHit>();
}

} // namespace murkwell
