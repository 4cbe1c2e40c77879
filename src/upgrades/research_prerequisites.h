#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"

namespace murkwell {

class SpatialItemData;

// An item that must have been owned, or researched, before another can be researched.
struct OwnedItemResearchablePrerequisite {
    Asset<SpatialItemData> itemData;

    static void Describe(TypeBuilder<OwnedItemResearchablePrerequisite>& type);
};

struct ResearchedItemResearchablePrerequisite {
    Asset<SpatialItemData> itemData;

    static void Describe(TypeBuilder<ResearchedItemResearchablePrerequisite>& type);
};

} // namespace murkwell
