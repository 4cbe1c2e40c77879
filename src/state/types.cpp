/*
 * Registers the game's state classes with reflection in one call: item data, item instances,
 * grids, shops, save records and the components that work on them. The list is kept by hand, so a
 * class that is to join this group needs its header above and a line of its own below.
 */
#include "state/types.h"

#include "engine/reflection/type_builder.h"
#include "state/aberration_enabler.h"
#include "state/freshness_coroutine.h"
#include "state/grid_configuration.h"
#include "state/grid_manager.h"
#include "state/infection_helper.h"
#include "state/item_data.h"
#include "state/item_instance.h"
#include "state/item_logic_handler.h"
#include "state/item_manager.h"
#include "state/save_data.h"
#include "state/save_data_template.h"
#include "state/serializable_grid.h"
#include "state/shop_data.h"
#include "state/shop_restocker.h"

namespace murkwell {

void AddStateTypes() {
    Types::Add<AberrationEnabler>();
    Types::Add<CellGroupConfiguration>();
    Types::Add<FreshnessCoroutine>();
    Types::Add<GridConfiguration>();
    Types::Add<GridManager>();
    Types::Add<InfectionHelper>();
    // Item data and item instances are separate classes and are registered separately. Code such
    // as the grid manager takes an instance from a grid and asks it for its data by type, with
    // GetItemData, so a new kind of item data needs its own line even where the instance class
    // stays the same.
    Types::Add<ItemData>();
    Types::Add<NonSpatialItemData>();
    Types::Add<MessageItemData>();
    Types::Add<ResearchableItemData>();
    Types::Add<SpatialItemData>();
    Types::Add<DamageItemData>();
    Types::Add<DurableItemData>();
    Types::Add<EngineItemData>();
    Types::Add<GadgetItemData>();
    Types::Add<LightItemData>();
    Types::Add<HarvestableItemData>();
    Types::Add<FishItemData>();
    Types::Add<RelicItemData>();
    Types::Add<HarvesterItemData>();
    Types::Add<DeployableItemData>();
    Types::Add<MurkwellItemData>();
    Types::Add<RodItemData>();
    Types::Add<ItemInstance>();
    Types::Add<NonSpatialItemInstance>();
    Types::Add<ResearchableItemInstance>();
    Types::Add<SpatialItemInstance>();
    Types::Add<FishItemInstance>();
    Types::Add<ItemLogicHandler>();
    Types::Add<ItemManager>();
    Types::Add<SerializedQuestEntry>();
    Types::Add<SerializedTemporalMarker>();
    Types::Add<SerializedItemTransaction>();
    Types::Add<SerializedShopHistory>();
    Types::Add<SerializedMapMarker>();
    Types::Add<SerializedMapStamp>();
    Types::Add<SaveData>();
    Types::Add<SaveDataTemplate>();
    Types::Add<SerializableGrid>();
    Types::Add<ShopItemData>();
    Types::Add<PhaseLinkedShopData>();
    Types::Add<DialogueLinkedShopData>();
    Types::Add<ShopData>();
    Types::Add<ShopDataGridConfig>();
    Types::Add<ShopRestocker>();
}

} // namespace murkwell
