#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace murkwell {

class Dock;
class Player;

// Holds the boat where it is docked; it still bobs.
class PlayerFreezePositionHack final : public Component {
public:
    Ref<Player> playerRef;

    static void Describe(TypeBuilder<PlayerFreezePositionHack>& type);

private:
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnPlayerDockedToggled(Ref<Dock> dock);

    bool isLocked = false;
    Vector2 lockedPos{0, 0}; // x and z
};

} // namespace murkwell
