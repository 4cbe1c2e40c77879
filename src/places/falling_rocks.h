#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "monsters/gale_cliffs_enums.h"

namespace engine {
class ImpulseSource;
class RigidBody;
} // namespace engine

namespace murkwell {

class VibrationData;

// Rocks that come down from a cliff when the monster in it moves, after a warning of dust and pebbles.
class FallingRocks final : public Component {
public:
    Ref<SceneObject> rockFall;
    Ref<RigidBody> rockfallCollider;
    Ref<SceneObject> warning;
    GaleCliffsMonsterHole associatedHole = GaleCliffsMonsterHole::NONE;
    GaleCliffsIsland island = GaleCliffsIsland::NONE;
    Ref<ImpulseSource> warningImpulseSource;
    Ref<ImpulseSource> rockfallImpulseSource;
    Asset<VibrationData> rockFallVibration;

    void TriggerWarningDelayed(float delaySec);
    void TriggerRockfallDelayed(float delaySec);

    static void Describe(TypeBuilder<FallingRocks>& type);

private:
    Routine After(float seconds, void (FallingRocks::*trigger)());
    void TriggerWarning();
    void TriggerRockfall();
};

} // namespace murkwell
