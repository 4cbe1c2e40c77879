/*
 * Runs a growth that leaves once, either exploding or banished. Touch, old age and a request to
 * finish all lead to Explode, and isLeaving lets the first cause win over later ones. Splash and
 * sound come with OnSignal, not with Explode itself.
 */
#include "ooze/ooze_tumor.h"

#include "boat/player_detector.h"
#include "core/game_manager.h"
#include "engine/math/random.h"
#include "engine/reflection/type_builder.h"
#include "sound/audio_player.h"

namespace murkwell {

void OozeTumor::OnCreated() {
    AnimatedOozeEvent::OnCreated();
    playerDetector->OnPlayerDetected.Add(this, &OozeTumor::Explode);
}

void OozeTumor::OnFrame() {
    // This is asked every frame, even after the tumor began to leave; the test in Explode keeps it
    // from starting over.
    if (HasOutlived()) Explode();
}

void OozeTumor::Explode() {
    if (!isLeaving) Leave("explode");
}

void OozeTumor::OnBanish() {
    // A tumor that is already bursting can no longer be banished.
    if (!isLeaving) Leave("banish");
}

void OozeTumor::OnSignal() {
    Instantiate(oozeSplashVFX, Position(), {1, 0, 0, 0});
    const SoundReach reach{.rolloff = AudioRolloff::LINEAR, .min = 20, .max = 50};
    Game().AudioPlayer->PlaySFX(Random::Pick(popSFX), Position(), 1, audioMixerGroup, reach, false);
}

void OozeTumor::RequestEventFinish() {
    Explode();
    OozeEvent::RequestEventFinish();
}

void OozeTumor::Describe(TypeBuilder<OozeTumor>& type) {
    type.Base<AnimatedOozeEvent>();
    type.Fields<&OozeTumor::oozeSplashVFX, &OozeTumor::playerDetector, &OozeTumor::audioMixerGroup,
                &OozeTumor::popSFX>();
}

} // namespace murkwell
