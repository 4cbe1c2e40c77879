#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"

namespace engine {
class SphereCollider;
}

namespace murkwell {

class AbilityData;
class Player;

// The sphere in which the boat is noticed. Light, the foghorn and speed make it wider.
class PlayerDetectionCollider final : public Component {
public:
    Ref<Player> playerRef;
    Ref<SphereCollider> sphereCollider;
    Asset<AbilityData> lightAbilityData;
    Asset<AbilityData> foghornAbilityData;
    float baseRadius = 0;
    float addedRadiusForLight = 0;
    float addedRadiusForFoghorn = 0;
    float addedRadiusForMovement = 0;
    float lerpSpeedLight = 0; // the share of the way in a second
    float lerpSpeedFoghorn = 0;
    float lerpSpeedMovement = 0;
    float movementSpeedMin = 0; // below it, speed adds nothing
    float movementSpeedMax = 0;

    static void Describe(TypeBuilder<PlayerDetectionCollider>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnPlayerAbilityToggled(Asset<AbilityData> ability, bool active);

    bool isLightOn = false;
    bool isFoghornOn = false;
    float currentLightModifier = 0;
    float currentFoghornModifier = 0;
    float currentMovementModifier = 0;
};

} // namespace murkwell
