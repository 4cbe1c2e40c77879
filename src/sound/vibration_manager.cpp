/*
 * Plays vibration patterns step by step as coroutines, and lets one pattern cut another short.
 * Vibrate starts and stops the motors, while Last does the waiting and reports whether the pattern
 * may go on. They share the record of the pattern that took over and a count of focus losses; a
 * waiting pattern compares both with what it noted at its start. Shake is the way in for other
 * code and for the five timeline methods.
 */
#include "sound/vibration_manager.h"

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/input/input_device.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void VibrationManager::Init() {
    CustomDebug::EditorLog("[VibrationManager] Init()");
    currentOverridingVibration = {};
}

void VibrationManager::OnDestroyed() { CustomDebug::EditorLog("[VibrationManager] OnDestroy()"); }

Task<void> VibrationManager::Vibrate(Asset<VibrationData> vibrationData, VibrationRegion /*vibrationRegion*/,
                                     bool overrideExistingVibrations) {
    if (!vibrationData) {
        CustomDebug::EditorLogError("[VibrationManager] Vibrate() VibrationData missing!");
        co_return;
    }
    if (playingVibration && !overrideExistingVibrations) co_return;
    const VibrationInfo own{vibrationData, Time::now};
    // A count tells more than a flag would: if a new pattern starts right after the focus was
    // lost, playingVibration is true again, but the older pattern still sees that the number has
    // changed.
    const int focusLossesBefore = focusLosses;
    if (overrideExistingVibrations) currentOverridingVibration = own;
    playingVibration = true;
    for (const VibrationParams& step : vibrationData->vibrationParamsList) {
        AttachedDevices::Active().StartVibration(step.LargeMotorIntensity, step.SmallMotorIntensity);
        const bool hasShaken = co_await Last(own, focusLossesBefore, step.Time);
        // Neither playingVibration nor the record is reset on this way out. The pattern that took
        // over still relies on them, and a loss of focus has reset both already.
        if (!hasShaken) co_return; // the motors are another's now
        AttachedDevices::Active().StopVibration();
        const bool hasRested = co_await Last(own, focusLossesBefore, step.PostVibrateDelay);
        if (!hasRested) co_return;
    }
    playingVibration = false;
    // Without this, a later pattern that doesn't take over would find the old record, with another
    // pattern and another time, and end at its first wait.
    currentOverridingVibration.time = -1;
}

// Two patterns that began at the same time leave each other alone.
Task<bool> VibrationManager::Last(VibrationInfo own, int focusLossesBefore, float seconds) {
    // This has to be a reference: the record may change during each wait, and a copy would never
    // show it.
    const VibrationInfo& other = currentOverridingVibration;
    // Unscaled time lets the wait end even when the time scale is 0. With 0.05 seconds and frames
    // of 0.02 it waits three frames; with 0 seconds it returns true at once, without a look at the
    // record.
    for (float timer = 0; timer < seconds; timer += Time::unscaledDelta) {
        const bool isTakenOver = other.pattern != own.pattern && other.time > -1 && other.time != own.time;
        if (isTakenOver || focusLosses != focusLossesBefore) co_return false;
        co_await NextFrame();
    }
    co_return true;
}

void VibrationManager::OnApplicationFocus(bool focused) {
    if (focused) return;
    AttachedDevices::Active().StopVibration();
    currentOverridingVibration = {};
    playingVibration = false;
    ++focusLosses;
}

void Shake(const Asset<VibrationData>& pattern, bool takesOver) {
    const auto& manager = Game().VibrationManager;
    // A missing pattern is passed over silently here, whereas Vibrate itself logs an error for it.
    if (pattern && manager) manager->Vibrate(pattern, VibrationRegion::WholeBody, takesOver);
}

// Like the four below, this uses the default of Shake and so takes over from a different pattern
// that is running.
void TimelineVibrationTriggerer::DoVibration1() const { Shake(vibrationType1); }
void TimelineVibrationTriggerer::DoVibration2() const { Shake(vibrationType2); }
void TimelineVibrationTriggerer::DoVibration3() const { Shake(vibrationType3); }
void TimelineVibrationTriggerer::DoVibration4() const { Shake(vibrationType4); }
void TimelineVibrationTriggerer::DoVibration5() const { Shake(vibrationType5); }

void VibrationManager::Describe(TypeBuilder<VibrationManager>& type) {
    type.Base<Component>();
    type.Property<&VibrationManager::IsPlayingVibration>("IsPlayingVibration");
}
void TimelineVibrationTriggerer::Describe(TypeBuilder<TimelineVibrationTriggerer>& type) {
    using Triggerer = TimelineVibrationTriggerer;
    type.Base<Component>();
    type.Fields<&Triggerer::vibrationType1, &Triggerer::vibrationType2, &Triggerer::vibrationType3,
                &Triggerer::vibrationType4, &Triggerer::vibrationType5>();
    type.Method<&Triggerer::DoVibration1>("DoVibration1");
    type.Method<&Triggerer::DoVibration2>("DoVibration2");
    type.Method<&Triggerer::DoVibration3>("DoVibration3");
    type.Method<&Triggerer::DoVibration4>("DoVibration4");
    type.Method<&Triggerer::DoVibration5>("DoVibration5");
}

} // namespace murkwell
