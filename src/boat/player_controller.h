/*
 * Declares the component that steers the boat in the fixed step. Others may set targets, which
 * take over from the player's input until cleared, or change the public modifiers that the next
 * step reads.
 */
#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/console/console.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "settings/settings_enums.h"

namespace engine {
class RigidBody;
}

namespace murkwell {

class Dock;
class MurkwellPlayerActionTwoAxis;
class Player;

// Steers the boat as the player wants, or to a target that others set.
class PlayerController final : public Component {
public:
    Ref<RigidBody> rigidBody;
    // Must be set before the first fixed step, which asks it whether the player is alive.
    Ref<Player> PlayerRef;
    // Stops steering, not targets. Docking and windows overwrite it.
    bool IsMovementAllowed = true;
    // Multiplies thrust ahead only, and the first frame sets it back to 1.
    float AbilitySpeedModifier = 1;
    float InputMagnitude = 0; // how far the controls are pushed, 0 to 1
    // Cleared at the start of each fixed step. Drifting without input or a target doesn't set it.
    bool didMoveThisFrame = false;

    Ref<Transform> autoMoveTarget;
    Vector3 autoRotateTarget{0, 0, 0}; // a direction
    // A direction has no empty value, so this flag says whether there is one.
    bool hasAutoRotateTarget = false;
    float autoMoveSpeed = 1; // metres a second
    float lookSpeed = 1;     // the share of its turn in a second

    Shared<MurkwellPlayerActionTwoAxis> moveAction; // from the first frame on

    bool IsMoving() const { return didMoveThisFrame; }
    bool IsAutoMoving() const { return bool(autoMoveTarget); }
    Vector3 Velocity() const;
    Vector3 AngularVelocity() const;

    void SetAutoMoveTarget(Ref<Transform> target) { autoMoveTarget = target; }
    void ClearAutoMoveTarget() { autoMoveTarget = nullptr; }
    void SetAutoRotateTarget(const Vector3& direction);
    void ClearAutoRotateTarget() { hasAutoRotateTarget = false; }

    static void Describe(TypeBuilder<PlayerController>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFixedStep() override;

    void MoveToTargets();
    void MoveAsSteered();
    float Speed() const;
    float ThrustFor(float input, float speed) const;
    void SlowOnWaves(float speed);

    void OnSettingChanged(SettingType settingType);
    void OnPlayerDockedToggled(Ref<Dock> dock);
    void OnGameWindowToggled();
    void OnPlayerEnteredOoze();
    void SetMovementModifier(const ConsoleArguments& arguments);
    void SetTurnSpeed(const ConsoleArguments& arguments);

    float defaultDrag = 0;
    float deadzoneX = 0;
    // Starts from the config, as the two below do; the console can replace this one and
    // baseTurnSpeed while the game runs.
    float baseMovementModifier = 0;
    float baseReverseModifier = 0;
    float baseTurnSpeed = 0;
};

} // namespace murkwell
