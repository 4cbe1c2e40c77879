#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/async/routine.h"
#include "engine/audio/audio_clip.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace engine {
class VirtualCamera;
}

namespace murkwell {

class AbilityData;
class VibrationData;

// Lets the boat vanish and appear somewhere else. Meanwhile it can't be steered or damaged.
class PlayerTeleport final : public Component {
public:
    // The ability, if there is one, ends with the jump. While one lasts, no other begins.
    void Teleport(Vector3 targetPos, float sanityChange, Asset<AbilityData> abilityToUse);

    static void Describe(TypeBuilder<PlayerTeleport>& type);

private:
    Routine Jump(Vector3 target, float sanityChange, Asset<AbilityData> abilityToUse);
    Vector3 OnWater(Vector3 target) const;
    void MoveTo(const Vector3& target);

    Ref<VirtualCamera> teleportVCam;
    float preHoldTimeSec = 0;
    float holdTimeSec = 0;
    Asset<VibrationData> primaryVibration;
    Asset<VibrationData> secondaryVibration;
    AssetReference<AudioClip> castSFX;
    Ref<SceneObject> effect;

    RoutineHandle jump;
};

} // namespace murkwell
