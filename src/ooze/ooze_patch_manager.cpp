#include "ooze/ooze_patch_manager.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void OozePatchManager::Describe(TypeBuilder<OozePatchManager>& type) { type.Base<Component>(); }

} // namespace murkwell
