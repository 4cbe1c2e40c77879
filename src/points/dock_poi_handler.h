#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class AbilityData;
class Dock;
class DockingAudio;
class DockPOI;
class MurkwellPlayerActionHoldDelegate;
class Player;

// Offers to dock. While the player holds the key the boat steers itself into the nearest mooring; it docks once it lies
// there straight.
class DockPOIHandler final : public Component {
public:
    float dockProximityThreshold = 0; // metres
    float dockRotationThreshold = 0;  // degrees
    Ref<DockingAudio> dockingAudio;
    Asset<AbilityData> manifestAbility;
    Asset<AbilityData> cameraAbility; // ends an attempt
    float minHoldTime = 0.5f;         // seconds
    Ref<Player> PlayerRef;
    bool IsHandlerActive = false;
    bool isDockingInProgress = false;

    void Activate(Ref<DockPOI> dockPoi);
    void Deactivate();
    void CancelDockingAttempt();

    static void Describe(TypeBuilder<DockPOIHandler>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;

    void OnPressBegin();
    void OnProgressChange();
    void OnPressEnd();
    void OnPressComplete();
    bool IsMoored() const;
    void SteerTo(const Ref<Transform>& slot);
    void StopSteering();
    static void ToggleCamera(bool isDocking);

    void OnPlayerDockedToggled(Ref<Dock> dock);
    void CancelIfDocking();
    void OnPopupWindowToggled(bool showing);
    void OnPlayerAbilityToggled(Asset<AbilityData> abilityData, bool active);

    Shared<MurkwellPlayerActionHoldDelegate> dockAction;
    int targetDockSlotIndex = -1;
    Ref<DockPOI> targetDockPOI;
    Vector3 targetDockRotation{0, 0, 1}; // the direction to face
    Vector2 targetDockPos{0, 0};         // x and z
};

} // namespace murkwell
