#include "harvest/types.h"

#include "engine/reflection/type_builder.h"
#include "harvest/harvest_difficulty_config_data.h"
#include "harvest/harvest_poi.h"
#include "harvest/serialized_crab_pot_poi_data.h"

namespace murkwell {

void AddHarvestTypes() {
    Types::Add<HarvestDifficultyConfigData>();
    Types::Add<HarvestPOI>();
    Types::Add<SerializedCrabPotPOIData>();
}

} // namespace murkwell
