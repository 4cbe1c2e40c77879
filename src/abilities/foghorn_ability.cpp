/*
 * Sounds the horn for as long as it is held and, with the advanced version, sends out a sonar.
 * Activate() starts the held tone with its slides in pitch and volume, and Deactivate() replaces
 * it with the closing sound. If enough time has passed, OnSonarCast() also starts one routine for
 * the main ring and one for each echo. The pitches come from the style in the save record, which
 * RefreshFoghornStyle() reads at the start and after each change.
 */
#include "abilities/foghorn_ability.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/async/waits.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/physics/physics.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "saves/save_data.h"
#include "sound/audio_player.h"
#include "sound/vibration_manager.h"

namespace murkwell {
namespace {

constexpr std::size_t mostEchoes = 10;
constexpr SoundReach sonarReach{AudioRolloff::LOGARITHMIC, 5, 50, false};

} // namespace

void FoghornAbility::OnEnabled() {
    Listen(Events().OnFoghornStyleChanged, &FoghornAbility::RefreshFoghornStyle);
    // Whoever already owns the advanced version needs no listener for gaining it.
    hasAdvancedFoghorn = GetOwnsAdvancedVersion();
    if (hasAdvancedFoghorn) return;
    Listen(Events().OnPlayerAbilitiesChanged, &FoghornAbility::OnPlayerAbilitiesChanged);
}

// The type carries its namespace because the member AbilityData hides the plain name in this
// class. Once the linked version is gained, the listener removes itself.
void FoghornAbility::OnPlayerAbilitiesChanged(Asset<murkwell::AbilityData> abilityData) {
    if (!abilityData || abilityData != AbilityData->linkedAdvancedVersion) return;
    Events().OnPlayerAbilitiesChanged.Remove(this, &FoghornAbility::OnPlayerAbilitiesChanged);
    hasAdvancedFoghorn = true;
}

void FoghornAbility::Init() {
    Ability::Init();
    RefreshFoghornStyle();
}

void FoghornAbility::RefreshFoghornStyle() {
    // For an empty list size() - 1 would wrap around to a huge number, and the index below would
    // run out of range.
    if (pitchValues.empty()) return CustomDebug::EditorLogError("[FoghornAbility] has no styles");
    const int style = Record().GetIntVariable("foghorn-style-index", 0);
    // A negative style is raised to 0 before it becomes unsigned, or -1 would turn into a huge
    // number and select the last pitch. With three pitches, -1 gives the first and 7 the third.
    pitchStart = pitchValues[std::clamp<std::size_t>(std::max(style, 0), 0, pitchValues.size() - 1)];
    pitchEnd = pitchStart - pitchChange;
}

bool FoghornAbility::Activate() {
    CustomDebug::EditorLog("[FoghornAbility] Activate()");
    isActive = true;
    // A slide from the last blast would go on writing to the same source, so each is killed before
    // its start value is set.
    pitchTween.Kill();
    foghornMidSource->pitch = pitchStart;
    pitchTween = TweenValue(*foghornMidSource, &AudioSource::pitch, pitchEnd, fadeInSec);
    volumeTween.Kill();
    foghornMidSource->volume = volumeStart;
    volumeTween = TweenValue(*foghornMidSource, &AudioSource::volume, volumeEnd, fadeInSec);
    foghornMidSource->Play();
    if (CanCastSonar()) {
        timeOfLastAdvancedFoghornCast = Time::now;
        OnSonarCast();
    }
    return Ability::Activate();
}

bool FoghornAbility::CanCastSonar() const {
    // The wait counts from the last cast and includes the life of its ring: after a cast at 100
    // with a delay of 5 and a lifetime of 3, the next is possible just after 108. The horn itself
    // sounds regardless.
    return hasAdvancedFoghorn &&
           Time::now > timeOfLastAdvancedFoghornCast + delayBetweenAdvancedFoghornCast + mainSonarLifetimeSec;
}

void FoghornAbility::Deactivate() {
    // Keeps the closing sound from playing when no blast is under way. It takes the pitch towards
    // which the held tone slides.
    if (isActive) {
        foghornMidSource->Stop();
        foghornEndSource->pitch = pitchEnd;
        foghornEndSource->PlayOnce(foghornEndClip);
    }
    Ability::Deactivate();
}

// Each echo comes when the ring has grown up to it.
void FoghornAbility::OnSonarCast() {
    const Vector3 centre = Position();
    StartRoutine(DoSonarAtPosition(centre, false, 0));
    Physics::OverlapSphere(centre, mainSonarSize, sonarLayerMask, colliderHits);
    // Keeps the first ten in the order the query returned them, which need not be the nearest.
    if (colliderHits.size() > mostEchoes) colliderHits.resize(mostEchoes);
    // A size of 60 over 3 seconds makes 20 a second, so something 40 away answers after 2 seconds.
    // The lower bound avoids a division by zero.
    const float speed = mainSonarSize / std::max(mainSonarLifetimeSec, 0.01f);
    for (const auto& hit : colliderHits) {
        // Moved to the height of the centre, so that only the horizontal distance counts and the
        // echoes appear level with the main ring.
        const Vector3 place = hit->Position(), onWater(place.x, centre.y, place.z);
        StartRoutine(DoSonarAtPosition(onWater, true, glm::distance(centre, onWater) / speed));
    }
}

Routine FoghornAbility::DoSonarAtPosition(Vector3 position, bool isMini, float delaySec) {
    // The main ring has no delay and skips the wait.
    if (delaySec > 0) co_await Seconds(delaySec);
    ParticleSystem& sonar = *advancedFoghornSonarParticleSystem;
    const float size = isMini ? miniSonarSize : mainSonarSize;
    const float lifetime = isMini ? miniSonarLifetimeSec : mainSonarLifetimeSec;
    // All rings share this one particle system. Size, lifetime and place are therefore set after
    // the wait and directly before Emit(), with no further wait in between where another echo
    // could change them.
    sonar.startSize = {size, size};
    sonar.startLifetime = {lifetime, lifetime};
    sonar.transform->SetPosition(position);
    sonar.Emit(1);
    Game().AudioPlayer->PlaySFX(isMini ? advancedFoghornPingAssetRef : advancedFoghornAssetRef, position,
                                isMini ? 0.7f : 1, audioMixerGroup, sonarReach, false);
    // The vibrations are those of the advanced version, not of this ability. The link must be set
    // here; a cast requires hasAdvancedFoghorn.
    const murkwell::AbilityData& advanced = *AbilityData->linkedAdvancedVersion;
    Shake(isMini ? advanced.secondaryVibration : advanced.primaryVibration);
}

void FoghornAbility::Describe(TypeBuilder<FoghornAbility>& type) {
    type.Base<Ability>();
    type.Fields<&FoghornAbility::foghornEndSource, &FoghornAbility::foghornMidSource, &FoghornAbility::foghornEndClip,
                &FoghornAbility::advancedFoghornAssetRef, &FoghornAbility::advancedFoghornPingAssetRef,
                &FoghornAbility::audioMixerGroup, &FoghornAbility::fadeInSec, &FoghornAbility::volumeStart,
                &FoghornAbility::volumeEnd, &FoghornAbility::pitchChange, &FoghornAbility::pitchValues,
                &FoghornAbility::advancedFoghornSonarParticleSystem, &FoghornAbility::delayBetweenAdvancedFoghornCast,
                &FoghornAbility::mainSonarLifetimeSec, &FoghornAbility::mainSonarSize,
                &FoghornAbility::miniSonarLifetimeSec, &FoghornAbility::miniSonarSize,
                &FoghornAbility::sonarLayerMask>();
}

} // namespace murkwell
