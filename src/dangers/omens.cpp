/*
 * Runs brief events around the boat. The distant sound does all its work on activation: it plays,
 * shakes and asks to finish at once. The others share a clock: the base activation puts them at
 * the boat and notes the spawn time, and the base frame step asks to finish once the particles'
 * duration is over. The splash and the parasite call that base first, then add their own shake.
 */
#include "dangers/omens.h"

#include "boat/boat_place.h"
#include "core/game_manager.h"
#include "engine/audio/audio_mixer.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "hold/grid_manager.h"
#include "sound/audio_player.h"
#include "sound/vibration_data.h"
#include "sound/vibration_manager.h"

namespace murkwell {

void DistantSoundWorldEvent::Activate() {
    WorldEvent::Activate();
    const Vector2 direction = Normalized(Random::InDisc());
    const Vector3 boat = BoatTransform().Position();
    transform->SetPosition({boat.x + direction.x * distance, 0, boat.z + direction.y * distance});
    // The boat lies just at the minimum distance when the sound starts, so sailing away from it
    // makes it fainter: with a distance of 80, the fall-off runs from 80 to 160 metres.
    Game().AudioPlayer->PlaySFX(assetReference, Position(), 1, audioMixerGroup,
                                {.rolloff = AudioRolloff::LINEAR, .min = distance, .max = distance * 2}, false);
    Shake(vibrationData);
    RequestEventFinish();
}

void FallingOmen::Activate() {
    transform->SetPosition(BoatTransform().Position());
    spawnTime = Time::now;
}

void FallingOmen::OnFrame() {
    if (!finishRequested && Time::now > spawnTime + particles->duration) RequestEventFinish();
}

void SplashWorldEvent::Activate() {
    FallingOmen::Activate();
    Shake(splashStartVibration);
}

void ParasiteWorldEvent::Activate() {
    FallingOmen::Activate();
    Shake(InfectVibration);
}

void ParasiteWorldEvent::OnFrame() {
    // The flag allows one infection per event. This test comes before the base step, so that when
    // both times run out in the same frame the infection is not blocked by finishRequested. The
    // delay has to be shorter than the particles' duration, or the finish normally comes first.
    if (!hasParasiteLanded && !finishRequested && Time::now > spawnTime + delayBeforeAddingParasite) {
        hasParasiteLanded = true;
        Grids().InfectRandomItemInInventory();
    }
    FallingOmen::OnFrame();
}

void DistantSoundWorldEvent::Describe(TypeBuilder<DistantSoundWorldEvent>& type) {
    type.Base<WorldEvent>();
    type.Fields<&DistantSoundWorldEvent::assetReference, &DistantSoundWorldEvent::distance,
                &DistantSoundWorldEvent::audioMixerGroup, &DistantSoundWorldEvent::vibrationData>();
}

void FallingOmen::Describe(TypeBuilder<FallingOmen>& type) {
    type.Base<WorldEvent>();
    type.Fields<&FallingOmen::particles, &FallingOmen::spawnRadius>();
}

void SplashWorldEvent::Describe(TypeBuilder<SplashWorldEvent>& type) {
    type.Base<FallingOmen>();
    type.Fields<&SplashWorldEvent::splashStartVibration>();
}

void ParasiteWorldEvent::Describe(TypeBuilder<ParasiteWorldEvent>& type) {
    type.Base<FallingOmen>();
    type.Fields<&ParasiteWorldEvent::delayBeforeAddingParasite, &ParasiteWorldEvent::InfectVibration>();
}

} // namespace murkwell
