/*
 * Holds announcements in the order they arrive and plays them through a single banner. Each
 * listing brings a function instead of data, so every kind of milestone fits the same queue.
 */
#pragma once

#include <deque>
#include <functional>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class AbilityData;
class BannerUI;
class FishItemInstance;
class ResearchableItemInstance;
class SpatialItemData;
class SpatialItemInstance;
class UpgradeData;

// A banner still to come. The function may run long after it was queued, so it should hold what it
// needs by value and not by reference.
struct BannerListing {
    std::function<void(BannerUI&)> show;
    // Seconds from showing to the request to hide; the animation of the way out is added to them.
    float holdTimeSec = 5;
};

// Announces the player's milestones, one after the other.
class BannersUI final : public Component {
public:
    Ref<murkwell::BannerUI> bannerUI;

    // Shows the listing within the same call if nothing is ahead of it and the banner is free.
    void AddNewListing(BannerListing listing);
    void ProcessListing(); // the next one, when the banner is free

    static void Describe(TypeBuilder<BannersUI>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;
    void FindPlace();

    void OnItemSeen(Shared<SpatialItemInstance> item);
    void OnFishSeen(const FishItemInstance& fish);
    void OnTrophyFishCaught(Shared<FishItemInstance> fish);
    void OnResearchCompleted(Asset<SpatialItemData> item);
    void OnPlayerAbilitiesChanged(Asset<AbilityData> ability);
    void OnBookReadCompleted(Shared<ResearchableItemInstance> book);
    void OnUpgradesChanged(Asset<UpgradeData> upgrade);

    std::deque<BannerListing> queue;
    float timeUntilHideBanner = 0; // real seconds
};

} // namespace murkwell
