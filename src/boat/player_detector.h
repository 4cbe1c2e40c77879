#pragma once

#include "core/prelude.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"

namespace murkwell {

// Notices when the boat comes and when all of it has gone, through the colliders and triggers of its object.
class PlayerDetector : public Component {
public:
    Event<> OnPlayerDetected;
    Event<> OnPlayerExitDetected;

    bool IsPlayerHere() const { return cachedCollidersHit > 0; }
    void Reset(); // the boat counts as gone

    static void Describe(TypeBuilder<PlayerDetector>& type);

protected:
    void OnCollisionEntered(const Contact& contact) override;
    void OnTriggerEntered(Collider& other) override;
    void OnCollisionLeft(const Contact& contact) override;
    void OnTriggerLeft(Collider& other) override;

    static bool IsPlayer(const Collider& collider);

private:
    void CountEntered();
    void CountLeft();

    int collidersHit = 0;
    int cachedCollidersHit = 0; // when everybody had heard of the last change
};

} // namespace murkwell
