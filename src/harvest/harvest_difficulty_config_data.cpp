/*
 * Describes the class to the type system as a DataAsset, without fields.
 */
#include "harvest/harvest_difficulty_config_data.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void HarvestDifficultyConfigData::Describe(TypeBuilder<HarvestDifficultyConfigData>& type) { type.Base<DataAsset>(); }

} // namespace murkwell
