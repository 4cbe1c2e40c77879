#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"

namespace murkwell {

class ItemData;
class SpatialItemData;

// What the player must have done before an item can be researched.
class ResearchPrerequisite {
public:
    virtual ~ResearchPrerequisite() = default;
    virtual bool IsPrerequisiteMet() const = 0;

    static void Describe(TypeBuilder<ResearchPrerequisite>& type);
};

// He has held such an item.
struct OwnedItemResearchablePrerequisite final : ResearchPrerequisite {
    Asset<ItemData> itemData;

    bool IsPrerequisiteMet() const override;

    static void Describe(TypeBuilder<OwnedItemResearchablePrerequisite>& type);
};

// He has researched it.
struct ResearchedItemResearchablePrerequisite final : ResearchPrerequisite {
    Asset<SpatialItemData> itemData;

    bool IsPrerequisiteMet() const override;

    static void Describe(TypeBuilder<ResearchedItemResearchablePrerequisite>& type);
};

} // namespace murkwell
