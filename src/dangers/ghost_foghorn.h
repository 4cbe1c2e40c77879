#pragma once

#include <limits>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"

namespace engine {
class AudioSource;
}

namespace murkwell {

class AbilityData;

// Answers the player's foghorn at night, from far away and with his own blasts.
class GhostFoghorn final : public Component {
public:
    void StartBlare();
    void EndBlare();
    void EndReplaying();

    static void Describe(TypeBuilder<GhostFoghorn>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnFoghornToggled(bool enabled);
    bool IsOver() const; // the player has stopped blowing his horn, or has done so for too long
    void BeginReplaying();

    Asset<AbilityData> foghornAbility;
    Ref<AudioSource> audioSource, foghornMidSource;
    Asset<AudioClip> foghornEndClip;
    float fadeInSec = 0; // of each blast
    float pitchStart = 1;
    float pitchEnd = 1;
    float volumeStart = 0;
    float volumeEnd = 1;
    float minTimeOfDay = 0; // it listens from then on until maxTimeOfDay, over midnight
    float maxTimeOfDay = 0;
    float daysBetweenEvents = 0;
    float maxTimeSec = 0;               // that it listens to one answer
    float timeoutSinceLastHeardSec = 0; // of silence

    float timeOfLastEvent = -std::numeric_limits<float>::infinity(); // in days
    bool canRecord = false;
    bool isRecording = false;
    bool isReplaying = false;
    bool isOpen = false;              // the player's horn sounds
    std::vector<double> blareTimings; // when it began and ended, in turn
    Tween pitchTween, volumeTween;
};

} // namespace murkwell
