#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"

namespace murkwell {

// What devices that watch their heat may change, and how far.
class AdpfDeviceScalerProfileScalerScriptableObject final : public DataAsset {
public:
    static void Describe(TypeBuilder<AdpfDeviceScalerProfileScalerScriptableObject>& type);
};

// Sets the scalers of adaptive performance up as the profile says.
class AdpfProfileManager final {
public:
    explicit AdpfProfileManager(const Asset<AdpfDeviceScalerProfileScalerScriptableObject>& /*profile*/) {}
};

} // namespace murkwell
