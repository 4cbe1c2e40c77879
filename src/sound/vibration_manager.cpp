#include "sound/vibration_manager.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void VibrationManager::Describe(TypeBuilder<VibrationManager>& type) { type.Base<Component>(); }

} // namespace murkwell
