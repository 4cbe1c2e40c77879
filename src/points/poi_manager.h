#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/objects/trackable.h"
#include "points/poi_enums.h"

namespace murkwell {

class AutoMovePOI;
class ConversationPOI;
class DockPOI;
class ExplosivePOI;
class HarvestPOI;
class ItemPOI;
class POI;
class TeleportAnchorPOI;

// Knows all points of interest of the loaded game, by their kind. Those that are destroyed meanwhile stay on its lists
// as empty references. All has only what was there when the game was loaded.
class POIManager final : public Trackable {
public:
    POIManager();

    void AddPOI(POIType poiType, Ref<POI> poi); // once only
    std::vector<Ref<HarvestPOI>>& GetHarvestPOIs() { return harvestPOIs; }
    std::vector<Ref<DockPOI>>& GetDockPOIs() { return dockPOIs; }
    std::vector<Ref<AutoMovePOI>>& GetAutoMovePOIs() { return autoMovePOIs; }
    std::vector<Ref<ConversationPOI>>& GetConversationPOIs() { return conversationPOIs; }
    std::vector<Ref<ExplosivePOI>>& GetExplosivePOIs() { return explosivePOIs; }
    std::vector<Ref<ItemPOI>>& GetItemPOIs() { return itemPOIs; }
    std::vector<Ref<TeleportAnchorPOI>>& GetTeleportAnchorPOIs() { return teleportAnchorPOIs; }
    std::vector<Ref<POI>>& GetAllPOIs() { return allPOIs; }

    void OnGameLoaded();
    void CleanUp();

private:
    std::vector<Ref<HarvestPOI>> harvestPOIs;
    std::vector<Ref<DockPOI>> dockPOIs;
    std::vector<Ref<AutoMovePOI>> autoMovePOIs;
    std::vector<Ref<ConversationPOI>> conversationPOIs;
    std::vector<Ref<ExplosivePOI>> explosivePOIs;
    std::vector<Ref<ItemPOI>> itemPOIs;
    std::vector<Ref<TeleportAnchorPOI>> teleportAnchorPOIs;
    std::vector<Ref<POI>> allPOIs;
};

} // namespace murkwell
