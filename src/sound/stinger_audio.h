#pragma once

#include <vector>

#include "boat/zone_enum.h"
#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"

namespace murkwell {

class Dock;

// Plays a short piece of music at sea now and then, one that suits the region.
class StingerAudio final : public Component {
public:
    using Pieces = Dictionary<ZoneEnum, std::vector<AssetReference<AudioClip>>>;

    Pieces stingerAssetReferences;
    Pieces vexStingerAssetReferences;
    float delayBetweenStingersMinSec = 0;
    float delayBetweenStingersMaxSec = 0;
    float assumedStingerDuration = 0; // seconds
    float gameTimeMin = 0;            // of the day, when they may begin
    float gameTimeMax = 0;
    float timeBetweenChecksSec = 0;
    float minTimeAfterUndockingToPlay = 0; // seconds
    float weightingTowardsVexStingers = 0; // the chance of one of those

    static void Describe(TypeBuilder<StingerAudio>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnDestroyed() override;
    void OnPlayerDockedToggled(Ref<Dock> dock);
    void OnPlayerDeath();
    void CheckForNext();
    bool MayPlayNow() const;
    void PlayNext();
    const std::vector<AssetReference<AudioClip>>* PiecesFor(ZoneEnum zone) const;
    float DrawDelay() const;

    bool shouldQueueNextTrack = false;
    float timeUntilNextCheck = 0;
    ZoneEnum lastZone = ZoneEnum::NONE;
    int lastIndex = -1;
    bool canUpdate = false;
};

} // namespace murkwell
