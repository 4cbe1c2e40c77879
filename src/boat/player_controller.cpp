/*
 * Moves the boat's rigid body in the fixed step, either straight towards targets or by forces from
 * the player's input. Targets come first, and steering waits until they are cleared. Steering
 * turns input into thrust and torque, scaled by config, gadgets and abilities, and waves take some
 * speed away. Docking and open windows reach the step through IsMovementAllowed, and also change
 * the body's frozen axes or drag.
 */
#include "boat/player_controller.h"

#include <algorithm>
#include <cmath>

#include "boat/player.h"
#include "boat/player_stats.h"
#include "core/application_events.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/dock.h"
#include "engine/math/approach.h"
#include "engine/math/rotations.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/physics/rigid_body.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "sea/wave_controller.h"
#include "settings/settings_save_data.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr float forceScale = 50;    // of thrust and turns
constexpr float brakingDrag = 3;    // while a window is open
constexpr float waveDrag = 0.0001f; // a unit of speed

} // namespace

void PlayerController::OnCreated() {
    const GameConfigData& config = Config();
    defaultDrag = rigidBody->drag;
    baseMovementModifier = config.baseMovementSpeedModifier;
    baseReverseModifier = config.baseReverseSpeedModifier;
    baseTurnSpeed = config.baseTurnSpeed;
    // Loads the deadzone through the handler, since the event comes only when a setting changes.
    OnSettingChanged(SettingType::TURNING_DEADZONE_X);
}

void PlayerController::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnSettingChanged, &PlayerController::OnSettingChanged);
    Listen(Events().OnGameWindowToggled, &PlayerController::OnGameWindowToggled);
    Listen(Events().OnPlayerDockedToggled, &PlayerController::OnPlayerDockedToggled);
    Listen(Events().OnPlayerEnteredOoze, &PlayerController::OnPlayerEnteredOoze);
}

void PlayerController::OnFirstFrame() {
    Console::Add(this,
                 {{"player.move", &PlayerController::SetMovementModifier, 1, 1, "Sets player base movement speed"},
                  {"player.turn", &PlayerController::SetTurnSpeed, 1, 1, "Sets player base turn speed"}});
    AbilitySpeedModifier = 1;
    MurkwellInputManager& input = Input();
    moveAction = MakeShared<MurkwellPlayerActionTwoAxis>("Move", input.Controls->Move);
    input.AddActionListener({moveAction}, ActionLayer::BASE);
}

Vector3 PlayerController::Velocity() const { return rigidBody->Velocity(); }
Vector3 PlayerController::AngularVelocity() const { return rigidBody->AngularVelocity(); }

void PlayerController::SetAutoRotateTarget(const Vector3& direction) {
    autoRotateTarget = direction;
    hasAutoRotateTarget = true;
}

void PlayerController::OnFixedStep() {
    didMoveThisFrame = false;
    if (!PlayerRef->IsAlive) return rigidBody->SetVelocity({0, 0, 0});
    if (!Game().IsPlaying) return;
    // Targets don't ask IsMovementAllowed, so they work while steering is off. Nothing here drops
    // them on arrival; whoever set them has to clear them.
    if (autoMoveTarget || hasAutoRotateTarget) {
        MoveToTargets();
    } else if (IsMovementAllowed) {
        MoveAsSteered();
    }
}

void PlayerController::MoveToTargets() {
    if (autoMoveTarget) {
        const Vector3 position = rigidBody->Position();
        const Vector3 next = MoveTowards(position, autoMoveTarget->Position(), autoMoveSpeed * Time::fixedDelta);
        rigidBody->SetVelocity({0, 0, 0});
        // Height is kept from the body, so the target gives only x and z. At 1 metre a second and
        // a step of 0.02 seconds the boat moves at most 0.02 metres.
        rigidBody->SetPosition({next.x, position.y, next.z});
    }
    if (hasAutoRotateTarget) {
        // A share of the turn that is left, so the boat turns slower as it comes round: with
        // lookSpeed 1 and a step of 0.02 seconds, 2% of the rest.
        const float share = lookSpeed * Time::fixedDelta;
        rigidBody->SetRotation(Slerp(rigidBody->Rotation(), LookRotation(autoRotateTarget), share));
    }
    didMoveThisFrame = true;
}

void PlayerController::MoveAsSteered() {
    Vector2 input = Input().GetValue(*moveAction);
    // Only turning has a deadzone, and what passes isn't rescaled: with 0.2, an x of 0.19 becomes
    // 0 and 0.2 stays 0.2. This comes before InputMagnitude, so that a slight sideways push
    // doesn't count as moving.
    if (std::abs(input.x) < deadzoneX) input.x = 0;
    InputMagnitude = std::max(std::abs(input.x), std::abs(input.y));
    didMoveThisFrame = InputMagnitude > 0;

    const float speed = Speed();
    SlowOnWaves(speed);
    rigidBody->AddForce(transform->Forward() * (ThrustFor(input.y, speed) / forceScale));
    const float agility = Game().PlayerStats->GetGadgetModifierForType(GadgetEffect::TURN_SPEED).ToFloat();
    rigidBody->AddTorque({0, input.x * baseTurnSpeed * agility / forceScale, 0});
}

// Monsters and ooze can't hold the boat back below its base speed.
float PlayerController::Speed() const {
    const PlayerStats& stats = *Game().PlayerStats;
    // The floor comes before the modifier: with a base speed of 5 and 0.5 * 8 = 4 from the stats,
    // 5 is taken and then multiplied by baseMovementModifier.
    return baseMovementModifier * std::max(Config().basePlayerSpeed,
                                           stats.AttachedMonsterMovementSpeedFactor() * stats.MovementSpeedModifier());
}

// Going astern is never faster than going ahead.
float PlayerController::ThrustFor(float input, float speed) const {
    if (input >= 0) return input * speed * AbilitySpeedModifier;
    const float gadgets = Game().PlayerStats->GetGadgetModifierForType(GadgetEffect::REVERSE_SPEED).ToFloat();
    // AbilitySpeedModifier is left out when going astern. With baseReverseModifier 0.5, gadgets of
    // 1.5 give 0.75, while gadgets of 3 would give 1.5 and are held at 1.
    return input * speed * std::min(baseReverseModifier * gadgets, 1.0f);
}

void PlayerController::SlowOnWaves(float speed) {
    const WaveController& waves = *Game().WaveController;
    // The share of horizontal velocity lost in a step: speed 50, wave factor 1 and steepness 2
    // give 0.01, or 1%. The force below has no y, so rise and fall aren't damped.
    const float drag = speed * waveDrag * waves.WaveFactorAt(Position()) * waves.steepness;
    const Vector3 velocity = rigidBody->Velocity();
    rigidBody->AddForce(Vector3(-velocity.x, 0, -velocity.z) * drag, ForceMode::VELOCITY_CHANGE);
}

void PlayerController::OnPlayerDockedToggled(Ref<Dock> dock) {
    IsMovementAllowed = !dock;
    // A null dock means the boat has left. Height and rotation stay free at the dock, so the boat
    // can still bob.
    rigidBody->frozenAxes = dock ? FrozenAxes::POSITION_X | FrozenAxes::POSITION_Z : FrozenAxes::NONE;
    if (dock) rigidBody->SetVelocity({0, 0, 0});
}

void PlayerController::OnGameWindowToggled() {
    // While docked, closing a window must not give steering back, so the flag stays as it was.
    if (!PlayerRef->IsDocked) IsMovementAllowed = Screens().showingWindowTypes.empty();
    rigidBody->drag = IsMovementAllowed ? defaultDrag : brakingDrag;
}

void PlayerController::OnPlayerEnteredOoze() {
    // Takes a share of the velocity once: at speed 5 and a share of 0.4, 2 is lost and 3 is left.
    rigidBody->AddForce(-rigidBody->Velocity() * Config().maxMovementPropInOoze, ForceMode::VELOCITY_CHANGE);
}

void PlayerController::OnSettingChanged(SettingType settingType) {
    if (settingType != SettingType::TURNING_DEADZONE_X) return;
    deadzoneX = Settings().turningDeadzoneX;
}

void PlayerController::SetMovementModifier(const ConsoleArguments& arguments) {
    baseMovementModifier = arguments.front().Float();
}
void PlayerController::SetTurnSpeed(const ConsoleArguments& arguments) { baseTurnSpeed = arguments.front().Float(); }

void PlayerController::Describe(TypeBuilder<PlayerController>& type) {
    type.Base<Component>();
    type.Fields<&PlayerController::rigidBody, &PlayerController::autoMoveSpeed, &PlayerController::lookSpeed>();
    type.Property<&PlayerController::IsMovementAllowed>("IsMovementAllowed");
    type.Property<&PlayerController::IsMoving>("IsMoving");
    type.Property<&PlayerController::IsAutoMoving>("IsAutoMoving");
    type.Property<&PlayerController::InputMagnitude>("InputMagnitude");
    type.Property<&PlayerController::Velocity>("Velocity");
}

} // namespace murkwell
