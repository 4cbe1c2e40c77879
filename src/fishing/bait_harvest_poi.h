#pragma once

#include "fishing/harvest_poi.h"

namespace engine {
class Animator;
}

namespace murkwell {

// A bait ball in the water.
class BaitHarvestPOI final : public HarvestPOI {
public:
    Ref<Animator> animator;

    static void Describe(TypeBuilder<BaitHarvestPOI>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
