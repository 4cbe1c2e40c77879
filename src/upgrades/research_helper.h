#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "items/item_data.h"

namespace murkwell {

// Knows the item that research takes.
class ResearchHelper final : public Component {
public:
    static constexpr int order = -600;

    Asset<SpatialItemData> researchItemData;

    static void Describe(TypeBuilder<ResearchHelper>& type);

private:
    void OnEnabled() override;
};

} // namespace murkwell
