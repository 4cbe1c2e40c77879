/*
 * Looks up how stamps and pinned harvest spots are drawn. LookOf pairs a sprite with a colour by
 * stamp type; FindPinnedSpot turns a saved id into a spot, whose first catch ShowCatch can then
 * paint.
 */
#include "windows/map_stamp_config.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_poi.h"
#include "fishing/harvest_type_tag_config.h"
#include "fishing/harvest_validator.h"
#include "items/item_data.h"
#include "texts/language_manager.h"

namespace murkwell {

MapStampConfig::Look MapStampConfig::LookOf(int stampType) const {
    // The shorter list sets the limit: with 5 sprites and 4 colours, types 0 to 3 exist, and type
    // 7 gets the look of 3 and a warning.
    const int count = static_cast<int>(std::min(stampSprites.size(), stampColors.size()));
    if (count == 0) return {};
    const int type = std::clamp(stampType, 0, count - 1);
    if (type != stampType) {
        CustomDebug::LogWarning("[MapStampConfig] LookOf(" + std::to_string(stampType) + ") there is no such stamp.");
    }
    return {stampSprites[type], ColourOf(stampColors[type])};
}

Ref<HarvestPOI> FindPinnedSpot(const std::string& id) {
    const auto& spots = Game().HarvestPOIManager;
    return spots ? spots->harvestPOILookup.GetOr(id, {}) : Ref<HarvestPOI>();
}

// Without an item nothing is touched. Without a colour for its type the picture changes, but the
// outline stays as the caller left it.
void ShowCatch(const HarvestPOI& spot, const HarvestTypeTagConfig& harvestTypeTagConfig, Image& picture,
               Outline& outline) {
    const auto item = spot.Harvestable()->GetFirstHarvestableItem();
    if (!item) return;
    picture.SetSprite(item->sprite);
    const Colour* colour = harvestTypeTagConfig.colorLookup.Find(item->harvestableType);
    if (!colour) return;
    outline.SetColour(*colour);
    outline.SetEnabled(true);
}

void MapStampConfig::Describe(TypeBuilder<MapStampConfig>& type) {
    type.Base<DataAsset>();
    type.Fields<&MapStampConfig::stampSprites, &MapStampConfig::stampColors>();
}

} // namespace murkwell
