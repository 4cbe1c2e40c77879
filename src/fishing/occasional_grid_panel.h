#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

class HarvestPOI;

// Shows the grid of a placed crab pot.
class OccasionalGridPanel final : public Component {
public:
    void Show(Ref<HarvestPOI> /*harvestPOI*/) {}
    void Hide() {}
    void TryRepairCurrentCrabPot() {} // the one that it shows

    static void Describe(TypeBuilder<OccasionalGridPanel>& type);
};

} // namespace murkwell
