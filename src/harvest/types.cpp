/*
 * Makes the harvest classes known to the type system: settings first, then data, places, handlers
 * and panels. The list is all there is to it, and a class that isn't named in it isn't added here.
 */
#include "harvest/types.h"

#include "engine/reflection/type_builder.h"
#include "harvest/bait_harvest_poi.h"
#include "harvest/bait_poi_data_model.h"
#include "harvest/conversation_poi.h"
#include "harvest/dock_poi.h"
#include "harvest/dock_poi_handler.h"
#include "harvest/fish_minigame.h"
#include "harvest/harvest_minigame_view.h"
#include "harvest/harvest_poi_handler.h"
#include "harvest/harvest_type_tag_config.h"
#include "harvest/harvest_validator.h"
#include "harvest/harvest_zone_detector.h"
#include "harvest/harvestable_particles.h"
#include "harvest/harvester.h"
#include "harvest/inspect_poi_handler.h"
#include "harvest/interact_point_ui.h"
#include "harvest/item_poi.h"
#include "harvest/item_poi_handler.h"
#include "harvest/occasional_grid_panel.h"
#include "harvest/placed_harvest_poi.h"
#include "harvest/player_poi_interaction.h"
#include "harvest/poi_spawner.h"
#include "harvest/quick_harvest_grid_panel.h"
#include "harvest/serialized_crab_pot_poi_data.h"
#include "harvest/teleport_anchor_poi.h"
#include "harvest/teleport_anchor_poi_handler.h"

namespace murkwell {

// Each class needs its full definition in sight. Some, such as HarvestPOI and HarvestZone, have no
// include of their own name above and come in through another header, so removing one can break a
// line that seems unrelated.
void AddHarvestTypes() {
    Types::Add<HarvestDifficultyConfigData>();
    Types::Add<HarvestTypeTagConfig>();
    Types::Add<HarvestHelper>();

    Types::Add<HarvestPOIDataModel>();
    Types::Add<BaitPOIDataModel>();
    Types::Add<ItemPOIDataModel>();
    Types::Add<SerializedCrabPotPOIData>();

    // ConversationPOI isn't listed itself, only the three classes that build on it: InspectPOI,
    // AutoMovePOI and ExplosivePOI.
    Types::Add<HarvestPOI>();
    Types::Add<BaitHarvestPOI>();
    Types::Add<PlacedHarvestPOI>();
    Types::Add<DockPOI>();
    Types::Add<ItemPOI>();
    Types::Add<InspectPOI>();
    Types::Add<AutoMovePOI>();
    Types::Add<ExplosivePOI>();
    Types::Add<TeleportAnchorPOI>();
    Types::Add<HarvestableParticles>();
    Types::Add<HarvestValidator>();
    Types::Add<HarvestZone>();
    Types::Add<HarvestZoneContainer>();
    Types::Add<HarvestZoneDetector>();
    Types::Add<POISpawner>();

    // PlayerPOIInteraction refers to five handlers, and all five follow here. One that is added
    // there belongs in this group too.
    Types::Add<PlayerPOIInteraction>();
    Types::Add<HarvestPOIHandler>();
    Types::Add<ItemPOIHandler>();
    Types::Add<DockPOIHandler>();
    Types::Add<InspectPOIHandler>();
    Types::Add<TeleportAnchorPOIHandler>();
    Types::Add<InteractPointUI>();

    Types::Add<OccasionalGridPanel>();
    Types::Add<Harvester>();
    Types::Add<HarvestMinigameView>();
    Types::Add<FishMinigame>();
    Types::Add<QuickHarvestGridPanel>();
}

} // namespace murkwell
