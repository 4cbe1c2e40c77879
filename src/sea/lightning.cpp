/*
 * Runs a random timer for lightning and carries out each strike. Emit moves this object to a
 * random place around the centre, plays the sound, emits the bolt, restarts the flash and starts a
 * routine for the thunder. The flash then follows its curve frame by frame, apart from the strike
 * timer.
 */
#include "sea/lightning.h"

#include <glm/geometric.hpp>

#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/async/waits.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/environment.h"
#include "engine/render/particle_system.h"
#include "sound/audio_player.h"

namespace murkwell {

void Lightning::SetLightningDelay(float min, float max) {
    lightningDelayMin = min;
    lightningDelayMax = max;
    // Both bounds must be above 0, so a single 0 ends the strikes. Each valid call draws a new
    // wait, so calling this every frame would keep putting off the next strike.
    isPlayingLightning = min > 0 && max > 0;
    if (isPlayingLightning) timeUntilNextStrike = Random::Range(min, max);
}

void Lightning::OnFrame() {
    // Comes before the early return so that a flash already begun still fades once strikes have
    // ended, or after a direct call to Emit.
    LightWorld();
    if (!isPlayingLightning) return;
    timeUntilNextStrike -= Time::delta;
    if (timeUntilNextStrike > 0) return;
    Emit();
    timeUntilNextStrike = Random::Range(lightningDelayMin, lightningDelayMax);
}

void Lightning::LightWorld() {
    if (!isWorldLit) return;
    timeSinceStrike += Time::delta;
    Environment::lightning = flash.Evaluate(timeSinceStrike);
    // The flash ends at the curve's last key. The last value written stays in Environment, so the
    // curve should end at 0.
    isWorldLit = !flash.Keys().empty() && timeSinceStrike < flash.Keys().back().time;
}

void Lightning::OnDisabled() { Environment::lightning = 0; }

Vector3 Lightning::Centre() const {
    const auto& player = Game().Player;
    if (player) return player->Position();
    return lightningCenterProxy ? lightningCenterProxy->Position() : Vector3(0);
}

void Lightning::Emit() {
    // Only the direction is taken from the disc; the distance is drawn separately, between
    // minRange and maxRange.
    const Vector2 direction = Normalized(Random::InDisc());
    const Vector2 offset = direction * Random::Range(minRange, maxRange);
    const Vector3 centre = Centre();
    // Must come before the sound and the particles, which belong at the place of the strike.
    transform->SetPosition({centre.x + offset.x, 0, centre.z + offset.y});
    Play(lightningSFXRefs);
    particles->Emit(1);
    timeSinceStrike = 0;
    isWorldLit = true;
    // One handle serves all strikes: a new one cancels thunder that is still on its way. That also
    // keeps thunder at its own strike, as Play uses the object's position at that moment.
    delayedThunderPlay.Stop();
    delayedThunderPlay = StartRoutine(Thunder(glm::length(offset)));
}

Routine Lightning::Thunder(float distance) {
    // At a thunderDelay of 0.003, a strike 200 metres away is heard after 0.6 seconds.
    co_await RealSeconds(distance * thunderDelay);
    Play(thunderSFXRefs);
}

void Lightning::Play(const std::vector<AssetReference<AudioClip>>& clips) const {
    if (clips.empty()) return;
    Game().AudioPlayer->PlaySFX(Random::Pick(clips), Position(), 1, audioMixerGroup,
                                {AudioRolloff::LINEAR, 50, 250, false}, true);
}

void Lightning::Describe(TypeBuilder<Lightning>& type) {
    type.Base<Component>();
    type.Fields<&Lightning::lightningSFXRefs, &Lightning::thunderSFXRefs, &Lightning::particles,
                &Lightning::audioMixerGroup, &Lightning::minRange, &Lightning::maxRange, &Lightning::thunderDelay,
                &Lightning::lightningCenterProxy, &Lightning::flash>();
    type.Property<&Lightning::isWorldLit>("isWorldLit");
}

} // namespace murkwell
