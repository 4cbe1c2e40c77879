/*
 * Plays sounds for contact with the boat. Two of the components play one random clip per hit: one
 * when its public methods are called, the other when a collider tagged as the player touches its
 * own. The third answers each newly attached monster with a clip, and each frame steers a loop by
 * how much the attached monsters slow the boat.
 */
#include "sound/hit_audio.h"

#include <algorithm>

#include "boat/player_stats.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/physics/contact.h"
#include "engine/reflection/type_builder.h"
#include "sound/audio_player.h"

namespace murkwell {
namespace {

// An empty list is silent, which also keeps Random::Pick from having nothing to pick from.
void PlayOneOf(const std::vector<AssetReference<AudioClip>>& clips) {
    if (clips.empty()) return;
    Game().AudioPlayer->PlaySFX(Random::Pick(clips), AudioLayer::SFX_PLAYER, 0.5f);
}

} // namespace

void PlayerCollisionAudio::PlayRandom() const { PlayOneOf(clipRefs); }
void PlayerCollisionAudio::PlayRandomSafe() const { PlayOneOf(safeClipRefs); }

// Solid contacts and triggers share one path, so the tag check and the choice of clip apply to
// both.
void AudioPlayerOnCollision::OnCollisionEntered(const Contact& contact) { OnTriggerEntered(contact.other); }

void AudioPlayerOnCollision::OnTriggerEntered(Collider& other) {
    if (!other.HasTag("Player") || clips.empty()) return;
    Game().AudioPlayer->PlaySFX(Random::Pick(clips), Position(), 1, audioMixerGroup,
                                {rolloffMode, min, max, use2DVolume}, false);
}

void AttachedMonsterAudio::OnEnabled() {
    Listen(Events().OnMonsterAttachedToPlayer, &AttachedMonsterAudio::OnMonsterAttachedToPlayer);
}

void AttachedMonsterAudio::OnMonsterAttachedToPlayer() {
    // The pitch rises by 0.05 for each monster counted: with a count of 3 it is 1.15.
    const float pitch = 1 + 0.05f * static_cast<float>(Game().PlayerStats->AttachedMonsterCount);
    Game().AudioPlayer->PlaySFX(latchOnSFX, AudioLayer::SFX_PLAYER, 1, pitch);
}

void AttachedMonsterAudio::OnFrame() {
    constexpr float silence = 1e-3f; // an approach alone would never get there
    // A speed factor of 1 means no slowing and so no sound. With a factor of 0.7 and a maxVolume
    // of 0.8 the target is 0.3 * 0.8 = 0.24.
    const float target = (1 - Game().PlayerStats->AttachedMonsterMovementSpeedFactor()) * maxVolume;
    // A frame longer than a second counts as one second.
    currentVolumeTarget = Approach(currentVolumeTarget, target, std::min(Time::delta, 1.0f));
    // Only a target of 0 or less snaps to silence; a faint but positive target is still
    // approached. Without the snap the volume would stay above 0 and the loop would never stop.
    if (target <= 0 && currentVolumeTarget < silence) currentVolumeTarget = 0;

    AudioSource& loop = *attachedMonsterLoopingAudioSource;
    loop.volume = currentVolumeTarget;
    const bool isHeard = currentVolumeTarget > 0 || target > 0;
    // Play and Stop are called only when the state has to change, so a loop that runs is not
    // started anew each frame.
    if (isHeard != loop.IsPlaying()) isHeard ? loop.Play() : loop.Stop();
}

void PlayerCollisionAudio::Describe(TypeBuilder<PlayerCollisionAudio>& type) {
    type.Base<Component>();
    type.Fields<&PlayerCollisionAudio::clipRefs, &PlayerCollisionAudio::safeClipRefs>();
    type.Method<&PlayerCollisionAudio::PlayRandom>("PlayRandom");
    type.Method<&PlayerCollisionAudio::PlayRandomSafe>("PlayRandomSafe");
}
void AudioPlayerOnCollision::Describe(TypeBuilder<AudioPlayerOnCollision>& type) {
    type.Base<Component>();
    type.Fields<&AudioPlayerOnCollision::clips, &AudioPlayerOnCollision::audioMixerGroup,
                &AudioPlayerOnCollision::rolloffMode, &AudioPlayerOnCollision::min, &AudioPlayerOnCollision::max,
                &AudioPlayerOnCollision::use2DVolume>();
}
void AttachedMonsterAudio::Describe(TypeBuilder<AttachedMonsterAudio>& type) {
    type.Base<Component>();
    type.Fields<&AttachedMonsterAudio::attachedMonsterLoopingAudioSource, &AttachedMonsterAudio::latchOnSFX,
                &AttachedMonsterAudio::maxVolume>();
}

} // namespace murkwell
