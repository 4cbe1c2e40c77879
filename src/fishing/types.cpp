/*
 * Makes the fishing classes known to the type system, in one call that runs through a plain list.
 * It keeps no state of its own.
 */
#include "fishing/types.h"

#include "engine/reflection/type_builder.h"
#include "fishing/bait_harvest_poi.h"
#include "fishing/bait_poi_data_model.h"
#include "fishing/fishing_line.h"
#include "fishing/harvest_difficulty_config_data.h"
#include "fishing/harvest_minigame_view.h"
#include "fishing/harvest_poi.h"
#include "fishing/harvest_poi_data_model.h"
#include "fishing/harvest_poi_handler.h"
#include "fishing/harvest_type_tag_config.h"
#include "fishing/harvest_validator.h"
#include "fishing/harvest_zone.h"
#include "fishing/harvest_zone_detector.h"
#include "fishing/harvestable_particles.h"
#include "fishing/harvester.h"
#include "fishing/occasional_grid_panel.h"
#include "fishing/placed_harvest_poi.h"
#include "fishing/poi_spawner.h"
#include "fishing/quick_harvest_grid_panel.h"
#include "fishing/serialized_crab_pot_poi_data.h"

namespace murkwell {

// A new class needs a line here and its full definition in sight, which is why the headers above
// are included. HarvestHelper and HarvestZoneContainer have no header of their own name among them
// and come in through another one, so take care when removing an include that looks idle.
void AddFishingTypes() {
    Types::Add<HarvestDifficultyConfigData>();
    Types::Add<HarvestTypeTagConfig>();
    Types::Add<HarvestHelper>();
    Types::Add<HarvestPOIDataModel>();
    Types::Add<BaitPOIDataModel>();
    Types::Add<SerializedCrabPotPOIData>();
    Types::Add<HarvestPOI>();
    Types::Add<BaitHarvestPOI>();
    Types::Add<PlacedHarvestPOI>();
    Types::Add<HarvestableParticles>();
    Types::Add<HarvestValidator>();
    Types::Add<HarvestZone>();
    Types::Add<HarvestZoneContainer>();
    Types::Add<HarvestZoneDetector>();
    Types::Add<POISpawner>();
    Types::Add<HarvestPOIHandler>();
    Types::Add<FishingLine>();
    Types::Add<OccasionalGridPanel>();
    Types::Add<Harvester>();
    Types::Add<HarvestMinigameView>();
    Types::Add<QuickHarvestGridPanel>();
}

} // namespace murkwell
