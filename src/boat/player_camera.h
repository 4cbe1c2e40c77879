#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "engine/tweens/tween.h"
#include "settings/settings_enums.h"

namespace engine {
class FreeLookCamera;
}

namespace murkwell {

class AbilityData;
class Dock;
class MurkwellPlayerActionPress;

// The camera that goes round the boat. It comes back behind the boat when asked to or left alone.
class PlayerCamera final : public Component {
public:
    static constexpr int order = -700;

    Ref<engine::FreeLookCamera> FreeLookCamera;
    Asset<AbilityData> hasteAbility;
    float passiveRecenteringDuration = 0; // seconds
    float passiveRecenteringWaitTime = 0;
    float forceRecenteringDuration = 0;
    float worldSpaceRecenteringDuration = 0;
    float forceRecenteringCompleteThreshold = 0; // degrees
    float motionSmoothingScaleFactor = 0;
    float defaultFOV = 0;
    float hasteFOV = 0;
    float hasteCamLerpDuration = 0;

    bool IsRecentering = false;
    bool useHasteVFX = true;

    void RecenterCamera();
    void RecenterCameraPassive();
    void MarkRecenterAsComplete();
    void OnCameraMovePressUpdate();                       // the player turns it
    void ToggleDockingCameraMode(bool isActivelyDocking); // then it holds still

    static void Describe(TypeBuilder<PlayerCamera>& type);

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;

    void Recenter(float seconds);
    bool HasRecentered() const;
    void ApplyMotionSicknessDamping();
    void SetHasteShare(float share);
    void OnPlayerAbilityToggled(Asset<AbilityData> ability, bool active);
    void OnPlayerDockedToggled(Ref<Dock> dock);
    void OnSettingChanged(SettingType settingType);

    Shared<MurkwellPlayerActionPress> recenterCameraAction;
    float usualHeight = 0; // on the vertical axis
    Tween heightTween;
    Tween hasteTween;
    float tweenProp = 0; // how far the view has widened, 0 to 1
    Ref<Dock> previousDock;
    double timeOfRecenterPress = 0;
    double timeOfLastCameraAxisInput = 0;
};

} // namespace murkwell
