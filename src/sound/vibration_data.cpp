/*
 * Registers the members of a vibration step, and the list of steps that an asset holds, with the
 * reflection builder; nothing is played or computed here.
 */
#include "sound/vibration_data.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void VibrationParams::Describe(TypeBuilder<VibrationParams>& type) {
    type.Fields<&VibrationParams::LargeMotorIntensity, &VibrationParams::SmallMotorIntensity, &VibrationParams::Time,
                &VibrationParams::PostVibrateDelay, &VibrationParams::XboxDampening>();
}

void VibrationData::Describe(TypeBuilder<VibrationData>& type) {
    type.Base<DataAsset>();
    type.Fields<&VibrationData::vibrationParamsList>();
}

} // namespace murkwell
