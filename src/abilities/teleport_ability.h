#pragma once

#include "abilities/ability.h"

namespace engine {
class VirtualCamera;
}

namespace murkwell {

// Sends the boat to the one place in the world that is marked for it.
class TeleportAbility final : public Ability {
public:
    void Init() override;
    bool Activate() override;

    static void Describe(TypeBuilder<TeleportAbility>& type);

private:
    Ref<VirtualCamera> teleportVCam;
    float sanityChange = 0;
    float achievementDistance = 0; // metres
    Ref<SceneObject> teleportDestinationObject;
};

} // namespace murkwell
