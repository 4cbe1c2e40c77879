#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/objects/layers.h"

namespace murkwell {

// Tells hard hits of the hull from harmless ones.
class PlayerCollider final : public Component {
public:
    float invulnerabilityTimeInSeconds = 0; // after a hit
    std::string safeColliderTag;
    std::string monsterTag;
    std::string uniqueVibrationTag; // of those who make the boat shake themselves
    LayerMask iceLayer;             // harmless to an icebreaker

    Event<> OnCollisionEvent;
    Event<> OnSafeCollisionEvent;
    Event<bool> OnCollisionVibrationEvent; // whether a monster did it

    void ProcessHit(bool isSafeCollider, bool isMonster, bool hasUniqueVibration);

    static void Describe(TypeBuilder<PlayerCollider>& type);

private:
    void OnCollisionEntered(const Contact& contact) override;

    double timeOfLastCollision = 0;
};

} // namespace murkwell
