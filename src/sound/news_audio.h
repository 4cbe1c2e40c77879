#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_source.h"
#include "engine/math/decimal.h"
#include "engine/objects/component.h"
#include "sea/time_passage_mode.h"
#include "sound/audio_enums.h"

// Sounds that answer one kind of news.
namespace murkwell {

// Money that comes and goes.
class FundsChangeAudio final : public Component {
public:
    std::vector<Asset<AudioClip>> increaseClips;
    std::vector<Asset<AudioClip>> decreaseClips;

    static void Describe(TypeBuilder<FundsChangeAudio>& type);

private:
    void OnEnabled() override;
    void OnPlayerFundsChanged(const Decimal& newTotal, const Decimal& changeAmount);
};

// Hours that pass at once.
class TimePassingAudio final : public Component {
public:
    Ref<AudioSource> loopAudioSource;
    AssetReference<AudioClip> completeAudioReference;

    static void Describe(TypeBuilder<TimePassingAudio>& type);

private:
    void OnEnabled() override;
    void OnTimeForcefullyPassingChanged(bool isPassing, const std::string& reason, TimePassageMode mode);
};

// Gives a cutscene's timeline a mix of its own. Content binds the timeline's start and end to it.
class AudioSnapshotTimelineExtension final : public Component {
public:
    float transitionInDurationSec = 0;
    float transitionOutDurationSec = 0;
    SnapshotType snapshotType = SnapshotType::NONE;

    void OnTimelineStarted();
    void OnTimelineComplete();

    static void Describe(TypeBuilder<AudioSnapshotTimelineExtension>& type);

private:
    SnapshotType snapshotToRestore = SnapshotType::NONE;
    bool didJustActivate = false;
};

} // namespace murkwell
