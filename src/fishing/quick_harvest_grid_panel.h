#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "fishing/poi_enums.h"

namespace murkwell {

class HarvestPOI;

// Hands over the whole catch of a spot at once.
class QuickHarvestGridPanel final : public Component {
public:
    void Show(Ref<HarvestPOI> /*harvestPOI*/, QuickHarvestGridMode /*mode*/) {}
    void Hide() {}

    static void Describe(TypeBuilder<QuickHarvestGridPanel>& type);
};

} // namespace murkwell
