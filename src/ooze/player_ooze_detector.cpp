/*
 * Checks at intervals whether chosen places on and around the boat lie in ooze, and passes the
 * result on. The near result slows the boat and sets off the entry effects, the far one fades the
 * ambience. Both are also written to the patch manager, where the scene darkening reads them. Ooze
 * is noticed at the first check that finds it, but given up only after a delay.
 */
#include "ooze/player_ooze_detector.h"

#include <algorithm>

#include "boat/player_stats.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/audio/audio_source.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "ooze/ooze_patch_manager.h"
#include "sound/vibration_manager.h"

namespace murkwell {
namespace {

// The first place in list order wins. An empty list gives an empty Ref, the same as no ooze. The
// patch manager must be there, which OnFrame has made sure of.
Ref<Transform> FirstInOoze(const std::vector<Ref<Transform>>& places) {
    const auto found = std::ranges::find_if(
        places, [](const auto& place) { return Game().OozePatchManager->IsPositionInOoze(place->Position()); });
    return found != places.end() ? *found : Ref<Transform>();
}

} // namespace

void PlayerOozeDetector::OnFrame() {
    if (!Game().OozePatchManager) return;
    if (Time::now > timeOfLastDetection + detectionRepeatDelaySec) DetectOoze();
    // The fade runs every frame, also between checks, so that the volume does not move in jumps.
    float& volume = oozeOtherworldAmbience->volume;
    volume = Approach(volume, isOozeFar ? 1.0f : 0.0f, Time::delta * oozeAmbienceFadeSpeedModifier);
}

void PlayerOozeDetector::DetectOoze() {
    timeOfLastDetection = Time::now;
    if (const auto place = FirstInOoze(nearDetectionPositions)) {
        // Each find renews the time. With a delay of 2, ooze last found at 10 still counts at 11.9
        // and is lost at the first check after 12, so a short gap does not set off the splash
        // again.
        timeOfLastOozeNear = Time::now;
        SetOozeNear(true, place->Position());
    } else if (isOozeNear && Time::now > timeOfLastOozeNear + oozeNearLostDelaySec) {
        SetOozeNear(false, {0, 0, 0});
    }
    if (FirstInOoze(farDetectionPositions)) {
        timeOfLastOozeFar = Time::now;
        SetOozeFar(true);
    } else if (isOozeFar && Time::now > timeOfLastOozeFar + oozeFarLostDelaySec) {
        SetOozeFar(false);
    }
}

void PlayerOozeDetector::SetOozeNear(bool isNear, const Vector3& place) {
    // DetectOoze calls this at each check that finds ooze. Only a change gets past here, or the
    // splash, event and vibration would repeat all the while.
    if (isNear == isOozeNear) return;
    isOozeNear = Game().OozePatchManager->isOozeNearToPlayer = isNear;
    // Leaving puts the speed back to 1, so this line has to stand before the return below.
    Game().PlayerStats->OozeMovementSpeedModifier = isNear ? Config().maxMovementPropInOoze : 1;
    if (!isNear) return;
    Instantiate(oozeSplashVFX, place, {1, 0, 0, 0});
    Events().TriggerPlayerEnteredOoze();
    Shake(oozeEntryVibrationData);
    oozeEntrySplashAudioSource->PlayOnce(Random::Pick(oozeEntrySplashSFX));
}

void PlayerOozeDetector::SetOozeFar(bool isFar) { isOozeFar = Game().OozePatchManager->isOozeFarToPlayer = isFar; }

void PlayerOozeDetector::Describe(TypeBuilder<PlayerOozeDetector>& type) {
    using Detector = PlayerOozeDetector;
    type.Base<Component>();
    type.Fields<&Detector::detectionRepeatDelaySec, &Detector::oozeNearLostDelaySec, &Detector::oozeFarLostDelaySec,
                &Detector::nearDetectionPositions, &Detector::farDetectionPositions, &Detector::oozeSplashVFX,
                &Detector::oozeEntrySplashAudioSource, &Detector::oozeEntryVibrationData, &Detector::oozeEntrySplashSFX,
                &Detector::oozeOtherworldAmbience, &Detector::oozeAmbienceFadeSpeedModifier>();
}

} // namespace murkwell
