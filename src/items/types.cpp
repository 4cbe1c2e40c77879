/*
 * Enters the classes of the item code in the Types registry, with one Types::Add call for each:
 * item data, item instances, grids, shops and the helpers around them. The calls take no
 * arguments, so whatever the registry learns about a class has to come from the class itself.
 */
#include "items/types.h"

#include "engine/reflection/type_builder.h"
#include "items/aberration_enabler.h"
#include "items/freshness_coroutine.h"
#include "items/grid_configuration.h"
#include "items/infection_helper.h"
#include "items/item_data.h"
#include "items/item_instance.h"
#include "items/item_logic_handler.h"
#include "items/item_manager.h"
#include "items/serializable_grid.h"
#include "items/shop_data.h"
#include "items/shop_restocker.h"

namespace murkwell {

// A further class needs its own line here and an include above that declares it. ItemData stands
// ahead of the other kinds of item data, and ItemInstance ahead of the other instances; keep to
// that grouping when adding one.
void AddItemTypes() {
    Types::Add<AberrationEnabler>();
    Types::Add<CellGroupConfiguration>();
    Types::Add<FreshnessCoroutine>();
    Types::Add<GridConfiguration>();
    Types::Add<InfectionHelper>();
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
    Types::Add<SerializableGrid>();
    Types::Add<ShopItemData>();
    Types::Add<PhaseLinkedShopData>();
    Types::Add<DialogueLinkedShopData>();
    Types::Add<ShopData>();
    Types::Add<ShopDataGridConfig>();
    Types::Add<ShopRestocker>();
}

} // namespace murkwell
