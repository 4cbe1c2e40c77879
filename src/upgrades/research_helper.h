#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/objects/component.h"
#include "items/item_data.h"

namespace murkwell {

// Knows the item that research takes, counts those that the player has in his cargo and in storage, and spends them.
class ResearchHelper final : public Component {
public:
    static constexpr int order = -600; // counts before the screens read

    Asset<SpatialItemData> researchItemData;
    int inventoryPartCount = 0;
    int storagePartCount = 0;
    int TotalPartCount = 0; // also those on damaged cells, which can't be spent

    void UpdatePartCount();
    bool SpendResearchItem(); // those in the cargo go first; false without any

    static void Describe(TypeBuilder<ResearchHelper>& type);

private:
    void OnEnabled() override;
    void OnInventoryItemChanged(Asset<SpatialItemData> spatialItemData);

    Asset<AudioClip> spendResearchSuccessSFX;
    Asset<AudioClip> spendResearchFailureSFX;
};

} // namespace murkwell
