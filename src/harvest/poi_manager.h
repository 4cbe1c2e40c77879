#pragma once

#include <vector>

#include "core/prelude.h"
#include "harvest/harvest_poi.h"

namespace murkwell {

// Knows all points of interest of the loaded game.
class POIManager final : public Trackable {
public:
    std::vector<Ref<HarvestPOI>>& GetHarvestPOIs() { return harvestPOIs; }

private:
    std::vector<Ref<HarvestPOI>> harvestPOIs;
};

} // namespace murkwell
