#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"

namespace murkwell {

class MonsterData;
class Player;

// Wanders on its round at night, and hunts the boat that it feels.
class MarrowMonster final : public Component {
public:
    Event<> OnDespawned;

    void Init(const Asset<MonsterData>& newMonsterData, const Ref<Player>& newPlayer,
              const std::vector<Ref<Transform>>& newPathPoints);
    void Despawn(); // it begins to leave

    static void Describe(TypeBuilder<MarrowMonster>& type);
};

} // namespace murkwell
