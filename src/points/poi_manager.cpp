/*
 * Collects the points of interest found in the scenes when a game is loaded, and empties the lists
 * again when it is unloaded. The constructor subscribes to both events. Loading puts each point on
 * the common list first and then on the list that KindOf picks for it, both through AddPOI, whose
 * helper drops duplicates and points of the wrong class.
 */
#include "points/poi_manager.h"

#include <algorithm>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "engine/objects/scene.h"
#include "engine/reflection/type_info.h"
#include "fishing/harvest_poi.h"
#include "points/conversation_poi.h"
#include "points/dock_poi.h"
#include "points/item_poi.h"
#include "points/teleport_anchor_poi.h"

namespace murkwell {
namespace {

// A point that is not a T leaves the list as it is, without any message. The search runs through
// the whole list for each new entry.
template <class T>
void AddTo(std::vector<Ref<T>>& list, const Ref<POI>& poi) {
    const auto match = poi.As<T>();
    if (match && std::ranges::find(list, match) == list.end()) list.push_back(match);
}

// The first class that fits: explosives and the like are conversations too.
POIType KindOf(POI& poi) {
    if (dynamic_cast<HarvestPOI*>(&poi)) return POIType::Harvest;
    if (dynamic_cast<ItemPOI*>(&poi)) return POIType::Item;
    // Has to stay ahead of the test for ConversationPOI, as dynamic_cast also succeeds for a base
    // class and would file explosives there.
    if (dynamic_cast<ExplosivePOI*>(&poi)) return POIType::Explosive;
    if (dynamic_cast<DockPOI*>(&poi)) return POIType::Dock;
    if (dynamic_cast<AutoMovePOI*>(&poi)) return POIType::AutoMove;
    if (dynamic_cast<ConversationPOI*>(&poi)) return POIType::Conversation;
    if (dynamic_cast<TeleportAnchorPOI*>(&poi)) return POIType::TeleportAnchor;
    return POIType::All;
}

} // namespace

POIManager::POIManager() {
    ApplicationEvents::Instance->OnGameLoaded.Add(this, &POIManager::OnGameLoaded);
    ApplicationEvents::Instance->OnGameUnloaded.Add(this, &POIManager::CleanUp);
}

void POIManager::AddPOI(POIType poiType, Ref<POI> poi) {
    switch (poiType) {
        case POIType::Dock:
            return AddTo(dockPOIs, poi);
        case POIType::Harvest:
            return AddTo(harvestPOIs, poi);
        case POIType::AutoMove:
            return AddTo(autoMovePOIs, poi);
        case POIType::Conversation:
            return AddTo(conversationPOIs, poi);
        case POIType::Explosive:
            return AddTo(explosivePOIs, poi);
        case POIType::Item:
            return AddTo(itemPOIs, poi);
        case POIType::TeleportAnchor:
            return AddTo(teleportAnchorPOIs, poi);
        case POIType::All:
            return AddTo(allPOIs, poi);
    }
}

void POIManager::OnGameLoaded() {
    for (const auto& poi : Scenes::FindAll<POI>(true)) {
        AddPOI(POIType::All, poi);
        const POIType kind = KindOf(*poi);
        if (kind == POIType::All) CustomDebug::LogError("POI type " + poi->Type().name + " not handled");
        // For the kind All this is a second call with the same list, which the duplicate check
        // turns into nothing.
        AddPOI(kind, poi);
    }
}

// Loading only adds to the lists, so without this the references of the previous game would stay
// in front of the new ones.
void POIManager::CleanUp() {
    harvestPOIs.clear();
    dockPOIs.clear();
    autoMovePOIs.clear();
    conversationPOIs.clear();
    explosivePOIs.clear();
    teleportAnchorPOIs.clear();
    itemPOIs.clear();
    allPOIs.clear();
}

} // namespace murkwell
