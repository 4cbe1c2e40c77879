/*
 * Counts the player's colliders that touch or overlap, so that a boat of several colliders is
 * announced once on arrival and once when the last has left.
 */
#include "boat/player_detector.h"

#include <algorithm>

#include "engine/physics/contact.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

bool PlayerDetector::IsPlayer(const Collider& collider) { return collider.HasTag("Player"); }

void PlayerDetector::OnCollisionEntered(const Contact& contact) {
    if (IsPlayer(contact.other)) CountEntered();
}
void PlayerDetector::OnTriggerEntered(Collider& other) {
    if (IsPlayer(other)) CountEntered();
}
void PlayerDetector::OnCollisionLeft(const Contact& contact) {
    if (IsPlayer(contact.other)) CountLeft();
}
void PlayerDetector::OnTriggerLeft(Collider& other) {
    if (IsPlayer(other)) CountLeft();
}

void PlayerDetector::CountEntered() {
    ++collidersHit;
    // Raised before the cached count changes, so IsPlayerHere() is still false for listeners. A
    // second collider finds the cached count at 1 and raises nothing.
    if (collidersHit >= 1 && cachedCollidersHit == 0) OnPlayerDetected.Raise();
    cachedCollidersHit = collidersHit;
}

void PlayerDetector::CountLeft() {
    --collidersHit;
    if (collidersHit == 0 && cachedCollidersHit >= 1) OnPlayerExitDetected.Raise();
    // Colliders may still leave after Reset(); without the floor at 0 the count would go negative
    // and throw off the next arrival.
    collidersHit = cachedCollidersHit = std::max(collidersHit, 0);
}

void PlayerDetector::Reset() {
    // Cleared first, so here listeners already find the player gone.
    collidersHit = cachedCollidersHit = 0;
    OnPlayerExitDetected.Raise();
}

void PlayerDetector::Describe(TypeBuilder<PlayerDetector>& type) { type.Base<Component>(); }

} // namespace murkwell
