#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "sound/vibration_data.h"

namespace murkwell {

enum class VibrationRegion { LeftTrigger, RightTrigger, LeftSide, RightSide, WholeBody };

// Shakes the controller in the player's hands.
class VibrationManager final : public Component {
public:
    void Init() {}
    // Waits for nothing. While another pattern runs it is left out, unless it overrides.
    void Vibrate(const Asset<VibrationData>& /*vibrationData*/, VibrationRegion /*vibrationRegion*/,
                 bool /*overrideExistingVibrations*/) {}

    static void Describe(TypeBuilder<VibrationManager>& type);
};

} // namespace murkwell
