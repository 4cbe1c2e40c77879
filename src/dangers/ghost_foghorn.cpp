/*
 * Records when the player's horn starts and stops, then plays the same rhythm back from a random
 * place. OnFoghornToggled collects the times, OnFrame decides when the recording is over, and
 * BeginReplaying turns the times into timed calls. The list alternates between start and end and
 * begins with a start; isOpen and the replay both rest on that. While it replays, the player's
 * horn is ignored.
 */
#include "dangers/ghost_foghorn.h"

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "core/game_manager.h"
#include "engine/async/timed_calls.h"
#include "engine/audio/audio_source.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "platform/achievement_manager.h"
#include "sea/time_controller.h"

namespace murkwell {
namespace {

constexpr float farthest = 1000; // metres from the middle of the world

} // namespace

void GhostFoghorn::OnEnabled() { Listen(Abilities().OnToggled(foghornAbility), &GhostFoghorn::OnFoghornToggled); }

void GhostFoghorn::OnFrame() {
    const float time = Clock().Time();
    // The hours run over midnight, hence the "or": with a minimum of 0.8 and a maximum of 0.2, 0.9
    // and 0.1 count and 0.5 does not. The last event starts at minus infinity, so the first one
    // need not wait.
    canRecord =
        (time > minTimeOfDay || time < maxTimeOfDay) && Clock().TimeAndDay() > timeOfLastEvent + daysBetweenEvents;
    if (isRecording && !blareTimings.empty() && IsOver()) BeginReplaying();
}

bool GhostFoghorn::IsOver() const {
    // A horn that is still held is not silence, however long ago it began. With blasts at 100 and
    // 102 and a timeout of 5, the recording ends after 107.
    const bool isSilent = !isOpen && Time::now > blareTimings.back() + timeoutSinceLastHeardSec;
    // Measured from the first blast, so that even a horn held without a break comes to an end.
    return isSilent || Time::now > blareTimings.front() + maxTimeSec;
}

void GhostFoghorn::OnFoghornToggled(bool enabled) {
    // canRecord matters only for the start; a recording under way goes on when the hours are over.
    if (isReplaying || !(isRecording || canRecord)) return;
    if (!isRecording) {
        // The horn may have been sounding before listening began. Its end alone would shift the
        // order of starts and ends.
        if (!enabled) return;
        isRecording = true;
        blareTimings.clear();
        // The days between events count from the start of the recording, not from the end of the
        // replay.
        timeOfLastEvent = Clock().TimeAndDay();
    }
    blareTimings.push_back(Time::now);
    isOpen = blareTimings.size() % 2 == 1;
}

void GhostFoghorn::BeginReplaying() {
    isRecording = false;
    // Cut off in mid-blast, the recording gets an end, or the last blast of the replay would never
    // stop.
    if (isOpen) blareTimings.push_back(Time::now);
    isOpen = false;
    isReplaying = true;
    const Vector2 place = Random::InDisc() * farthest;
    transform->SetPosition({place.x, 0, place.y});
    const double start = blareTimings.front();
    bool begins = true;
    for (const double timing : blareTimings) {
        // Times of 100, 102, 105 and 106 become calls after 0, 2, 5 and 6 seconds, by turns start
        // and end.
        TimedCalls::Once({this, begins ? &GhostFoghorn::StartBlare : &GhostFoghorn::EndBlare}, timing - start);
        begins = !begins;
    }
    TimedCalls::Once({this, &GhostFoghorn::EndReplaying}, blareTimings.back() - start);
}

void GhostFoghorn::StartBlare() {
    // A short blast can end before its tweens do; left alive, they would pull against the new
    // ones.
    pitchTween.Kill();
    volumeTween.Kill();
    pitchTween = TweenValue(*foghornMidSource, &AudioSource::pitch, pitchEnd, fadeInSec).From(pitchStart);
    volumeTween = TweenValue(*foghornMidSource, &AudioSource::volume, volumeEnd, fadeInSec).From(volumeStart);
    foghornMidSource->Play();
}

void GhostFoghorn::EndBlare() {
    foghornMidSource->Stop();
    // Played on the other source, which the stop above does not touch.
    audioSource->PlayOnce(foghornEndClip);
}

void GhostFoghorn::EndReplaying() {
    isReplaying = false;
    Game().AchievementManager->SetAchievementState(MurkwellAchievementId::ABILITY_FOGHORN, true);
}

void GhostFoghorn::Describe(TypeBuilder<GhostFoghorn>& type) {
    type.Base<Component>();
    type.Fields<&GhostFoghorn::foghornAbility, &GhostFoghorn::audioSource, &GhostFoghorn::foghornMidSource,
                &GhostFoghorn::foghornEndClip, &GhostFoghorn::fadeInSec, &GhostFoghorn::pitchStart,
                &GhostFoghorn::pitchEnd, &GhostFoghorn::volumeStart, &GhostFoghorn::volumeEnd,
                &GhostFoghorn::minTimeOfDay, &GhostFoghorn::maxTimeOfDay, &GhostFoghorn::daysBetweenEvents,
                &GhostFoghorn::maxTimeSec, &GhostFoghorn::timeoutSinceLastHeardSec>();
    type.Property<&GhostFoghorn::isReplaying>("isReplaying");
}

} // namespace murkwell
