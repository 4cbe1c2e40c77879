#include "abilities/haste_volume.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void HasteVolume::Describe(TypeBuilder<HasteVolume>& type) { type.Base<Component>(); }

} // namespace murkwell
