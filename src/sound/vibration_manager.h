#pragma once

#include "core/prelude.h"
#include "engine/async/task.h"
#include "engine/objects/component.h"
#include "sound/vibration_data.h"

namespace murkwell {

enum class VibrationRegion { LeftTrigger, RightTrigger, LeftSide, RightSide, WholeBody };

// The pattern that took over last.
struct VibrationInfo {
    Asset<VibrationData> pattern;
    double time = -1; // when it began; -1 when it is over
};

// Shakes the controller in the player's hands, also while the game is paused.
class VibrationManager final : public Component {
public:
    void Init();
    // Done when the pattern has played or was cut short. While another pattern runs this one is left out, unless it
    // takes over.
    Task<void> Vibrate(Asset<VibrationData> vibrationData, VibrationRegion vibrationRegion,
                       bool overrideExistingVibrations = false);
    bool IsPlayingVibration() const { return playingVibration; }

    static void Describe(TypeBuilder<VibrationManager>& type);

private:
    void OnApplicationFocus(bool focused) override;
    void OnDestroyed() override;
    Task<bool> Last(VibrationInfo own, int focusLossesBefore, float seconds); // false when it was cut short

    bool playingVibration = false;
    VibrationInfo currentOverridingVibration;
    int focusLosses = 0; // each ends what plays
};

// Lets the whole controller shake. Without a pattern nothing happens.
void Shake(const Asset<VibrationData>& pattern, bool takesOver = true);

// Lets the timeline of a cutscene shake the controller.
class TimelineVibrationTriggerer final : public Component {
public:
    Asset<VibrationData> vibrationType1, vibrationType2, vibrationType3, vibrationType4, vibrationType5;

    void DoVibration1() const;
    void DoVibration2() const;
    void DoVibration3() const;
    void DoVibration4() const;
    void DoVibration5() const;

    static void Describe(TypeBuilder<TimelineVibrationTriggerer>& type);
};

} // namespace murkwell
