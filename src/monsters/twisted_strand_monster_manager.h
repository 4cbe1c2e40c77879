#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"

namespace murkwell {

class AbilityData;
class TSMonster;
class TSMonsterTriggerBox;

// Lets the creature of the mangroves rise where the boat passes.
class TwistedStrandMonsterManager final : public Component {
public:
    std::vector<Ref<TSMonsterTriggerBox>> allTriggerBoxes; // if there are none, it takes those among its children
    Ref<TSMonster> monster;
    Asset<AbilityData> banishAbility;
    bool SuppressSpawns = false; // for good, once the last voyage has begun
    bool IsMonsterSpawned = false;

    void OnPlayerDetectedInTriggerBox(Ref<TSMonsterTriggerBox> box);
    void OnMonsterDespawned();

    static void Describe(TypeBuilder<TwistedStrandMonsterManager>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFinaleVoyageStarted() { SuppressSpawns = true; }
    const char* ReasonAgainst(const TSMonsterTriggerBox& box) const; // none when it may rise
};

} // namespace murkwell
