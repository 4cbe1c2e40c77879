#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"

namespace murkwell {

// A stretch of water in the mangroves that their creature feels.
class TSMonsterTriggerBox final : public Component {
public:
    std::vector<Ref<Transform>> SpawnPointCandidates; // where it may rise
    int AssociatedMonsterId = 0;                      // of the bait trap nearby
    Event<Ref<TSMonsterTriggerBox>> OnPlayerDetected;
    Event<> OnPlayerExitDetected;

    static void Describe(TypeBuilder<TSMonsterTriggerBox>& type);

private:
    void OnCollisionEntered(const Contact& contact) override;
    void OnTriggerEntered(Collider& other) override;
    void OnCollisionLeft(const Contact& contact) override;
    void OnTriggerLeft(Collider& other) override;
};

} // namespace murkwell
