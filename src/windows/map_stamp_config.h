#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/canvas/graphic_effect.h"
#include "engine/canvas/image.h"
#include "ui/ui_enums.h"

namespace murkwell {

class HarvestPOI;
class HarvestTypeTagConfig;

// The stamps that players put on the map, by type. The map and the spyglass show what is marked there alike: both
// take the looks from here.
class MapStampConfig final : public DataAsset {
public:
    std::vector<Asset<Sprite>> stampSprites;
    std::vector<MurkwellColorTypeEnum> stampColors;

    struct Look {
        Asset<Sprite> sprite;
        Colour colour;
    };
    // In the player's colours. A type that isn't there looks like the nearest one.
    Look LookOf(int stampType) const;

    static void Describe(TypeBuilder<MapStampConfig>& type);
};

// A harvest spot that the player has marked, by its id; none when the world has no such spot.
Ref<HarvestPOI> FindPinnedSpot(const std::string& id);
// What is caught there, with an outline in the colour of its kind.
void ShowCatch(const HarvestPOI& spot, const HarvestTypeTagConfig& harvestTypeTagConfig, Image& picture,
               Outline& outline);

} // namespace murkwell
