#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/console/console.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace murkwell {

class OozePatch;
class SpatialItemData;

// Knows where ooze lies on the water, and puts into canisters what the net gathers of it.
class OozePatchManager final : public Component {
public:
    static constexpr const char* CURRENT_OOZE_FILL_SAVE_KEY = "ooze-net-fill-amount";

    bool isOozeNearToPlayer = false; // at the hull
    bool isOozeFarToPlayer = false;  // around the boat

    float TotalOozeCollected() const { return totalOozeCollected; } // 1 fills a canister

    float SampleOozeAtPosition(const Vector3& position) const; // above 0 there is some
    bool IsPositionInOoze(const Vector3& position) const;      // a thin film does not count
    Ref<OozePatch> TryGetOozePatchAtPosition(const Vector3& position) const;
    std::vector<Ref<OozePatch>> GetAllActiveOozePatches() const;

    // Areas count from 0; -1 is none.
    int GetAreaIndexWithOozePresent() const;
    int RepopulateRandomAreaWithOoze(); // some of its empty patches fill up again
    void RepopulateRandomDepletedOozePatchByAreaIndex(int area);

    void NotifyOozeGathered(float amount);
    bool TryAddOozeCanister(); // false when the net is full
    bool GetIsCurrentlyGatheringOoze() const;

    static void Describe(TypeBuilder<OozePatchManager>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { Console::RemoveAllOf(*this); }
    void OnDestroyed() override;

    void Initialize();
    void OnVexWorldPhaseChanged(int phase);
    int LastArea() const { return static_cast<int>(oozePatches.size()) - 1; }
    void Refill(OozePatch& patch, float fill);
    void ClearAll();
    void List();
    Ref<OozePatch> Find(const ConsoleArgument& id) const;
    void Get(const ConsoleArguments& arguments);
    void Set(const ConsoleArguments& arguments);

    Asset<SpatialItemData> oozeCanisterItemData;
    // By areas. One opens when the rig's phase gets beyond its place in the list.
    std::vector<std::vector<Ref<OozePatch>>> oozePatches;
    AssetReference<AudioClip> oozeCatchSFX;

    std::vector<Ref<OozePatch>> allOozePatches;
    double timeOfLastOozeGathering = 0;
    float totalOozeCollected = 0;
};

} // namespace murkwell
