#include "platform/adpf_profile_manager.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void AdpfDeviceScalerProfileScalerScriptableObject::Describe(
    TypeBuilder<AdpfDeviceScalerProfileScalerScriptableObject>& type) {
    type.Base<DataAsset>();
}

} // namespace murkwell
