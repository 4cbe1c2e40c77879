/*
 * Plays sounds in the world: one component picks a random clip whenever its random countdown runs
 * out, the other plays a random jump clip when it is called.
 */
#include "sound/world_sfx.h"

#include "core/game_manager.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "sound/audio_player.h"

namespace murkwell {

// The first sound has to wait for a random pause as well, instead of coming on the first frame.
void IntermittentSFXPlayer::OnCreated() { timeUntilNextPlay = Random::Range(minDelaySec, maxDelaySec); }

void IntermittentSFXPlayer::OnFrame() {
    timeUntilNextPlay -= Time::delta;
    if (timeUntilNextPlay > 0) return;
    // The next pause is drawn before the checks below. A player that is muted or has no clips
    // therefore waits a whole pause before it looks again, rather than trying on every frame.
    timeUntilNextPlay = Random::Range(minDelaySec, maxDelaySec);
    if ((affectedByDebugCommand && !playSFXClips) || assetReferences.empty()) return;
    Game().AudioPlayer->PlaySFX(Random::Pick(assetReferences), Position(), volumeScale, audioMixerGroup,
                                {audioRolloffMode, minDistance, maxDistance, false}, false);
}

void DolphinAudio::PlayJumpSFX() {
    if (jumpAudioClips.empty()) return;
    audioSource->clip = Random::Pick(jumpAudioClips);
    // Varies the pitch by up to 5 percent either way, so that a repeated clip doesn't sound quite
    // the same.
    audioSource->pitch = Random::Range(0.95f, 1.05f);
    audioSource->Play();
}

void IntermittentSFXPlayer::Describe(TypeBuilder<IntermittentSFXPlayer>& type) {
    using Player = IntermittentSFXPlayer;
    type.Base<Component>();
    type.Fields<&Player::assetReferences, &Player::audioMixerGroup, &Player::audioRolloffMode, &Player::volumeScale,
                &Player::minDelaySec, &Player::maxDelaySec, &Player::minDistance, &Player::maxDistance,
                &Player::affectedByDebugCommand>();
}
void DolphinAudio::Describe(TypeBuilder<DolphinAudio>& type) {
    type.Base<Component>();
    type.Fields<&DolphinAudio::jumpAudioClips, &DolphinAudio::audioSource>();
    type.Method<&DolphinAudio::PlayJumpSFX>("PlayJumpSFX");
}

} // namespace murkwell
