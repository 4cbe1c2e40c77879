/*
 * Describes WorldEventData as a data asset without further fields.
 */
#include "world/world_event_data.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void WorldEventData::Describe(TypeBuilder<WorldEventData>& type) { type.Base<DataAsset>(); }

} // namespace murkwell
