#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"

namespace murkwell {

// One step of a vibration pattern.
struct VibrationParams {
    float LargeMotorIntensity = 0;
    float SmallMotorIntensity = 0;
    float Time = 0;             // seconds that the motors run
    float PostVibrateDelay = 0; // seconds of stillness afterwards
    float XboxDampening = 0.75f;

    static void Describe(TypeBuilder<VibrationParams>& type);
};

class VibrationData final : public DataAsset {
public:
    std::vector<VibrationParams> vibrationParamsList;

    static void Describe(TypeBuilder<VibrationData>& type);
};

} // namespace murkwell
