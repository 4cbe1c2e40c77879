/*
 * Flies a rigid body through the world and keeps the scenery around it. Each frame turns keys,
 * sticks, wheel and mouse into a wanted direction, a turning rate and target values; the fixed
 * step makes forces and a rotation of them; the late frame then brings followPlayer, the fog and
 * the ocean to where the camera has come. Console commands switch the flight on and off, and with
 * it the screen and timing settings, which are global and so have to be put back afterwards.
 */
#include "debug/debug_free_cam.h"

#include <glm/geometric.hpp>

#include "boat/player.h"
#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/async/timed_calls.h"
#include "engine/cameras/camera.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/input/cursor.h"
#include "engine/input/devices.h"
#include "engine/math/approach.h"
#include "engine/math/number_format.h"
#include "engine/math/rotations.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/physics/rigid_body.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/environment.h"
#include "engine/services/application.h"
#include "fishing/harvest_poi_handler.h"
#include "input/murkwell_input_manager.h"
#include "places/followers.h"
#include "points/interact_point_ui.h"
#include "settings/display_utils.h"
#include "sound/world_sfx.h"

namespace murkwell {
namespace {

constexpr float oceanTile = 128;   // metres
constexpr float mouseReach = 36;   // how much a movement as long as the screen is high turns the camera
constexpr float steepestLook = 89; // degrees: beyond, up and down would change places

float ValueOf(std::string_view control) { return Devices::Value(Devices::FindControl(control)); }
bool IsHeld(std::string_view control) { return Devices::IsPressed(Devices::FindControl(control)); }
bool IsPressedNow(std::string_view control) { return Devices::WasPressed(Devices::FindControl(control)); }

// With a multiple of 128, 200 gives 1.56, rounded 2, so 256. Halves go to the even side: 64
// becomes 0 and 192 becomes 256.
float RoundTo(float value, float multiple) { return static_cast<float>(RoundHalfToEven(value / multiple)) * multiple; }

// The flag is part of the type, so each use is a plain function that fits into the command table.
// Any number but 1 switches the flag off.
template <bool& Flag>
void SetFlag(const ConsoleArguments& arguments) {
    Flag = arguments[0].Float() == 1;
}

// The tester says how much fog there may be, the engine holds how much is taken away: 0.25 becomes
// 0.75.
void SetFog(const ConsoleArguments& arguments) { Environment::fogRemoved = 1 - arguments[0].Float(); }

} // namespace

void DebugFreeCam::OnCreated() {
    // This holds until a digit key chooses otherwise. It is the handling of key 9 with ten times
    // its inputSensitivity.
    rb->drag = 10;
    rotSpeed = 30;
    inputSensitivity = 1000;
    Console::Add(this, {{"debugcam", &DebugFreeCam::Toggle, 0, 1, "toggles debug cam on/off"},
                        {"debugcam.fov", &DebugFreeCam::SetFov, 1, 1, "changes debugcam fov"},
                        {"debugcam.fog", &SetFog, 1, 1, "changes maximum amount of fog takes a 0 - 1"},
                        {"debugcam.maxspeed", &DebugFreeCam::SetMaxSpeed, 1, 1, "changes debugcam max speed"},
                        {"debug.harvestsfx", &SetFlag<HarvestPOIHandler::playSFXClips>, 1, 1,
                         "toggles harvest spot SFX off/on 0 - 1"},
                        {"debug.interactsfx", &SetFlag<IntermittentSFXPlayer::playSFXClips>, 1, 1,
                         "toggles interaction SFX off/on 0 - 1"},
                        {"debug.interacticons", &SetFlag<InteractPointUI::showInteractIcon>, 1, 1,
                         "toggles interaction icons off/on 0 - 1"}});
}

// The argument is a delay, not a state: "debugcam 3" hands 3 to the timer, and the camera then
// flips from whichever state it is in by that time.
void DebugFreeCam::Toggle(const ConsoleArguments& arguments) {
    if (arguments.empty()) return EnableAfterDelay();
    TimedCalls::Once({this, &DebugFreeCam::EnableAfterDelay}, arguments[0].Float());
}

// Sets the lens and its target together, so the view jumps at once. The wheel changes the target
// alone, and OnFrame lets the lens glide there.
void DebugFreeCam::SetFov(const ConsoleArguments& arguments) {
    targetFov = vcam->lens.fieldOfView = arguments[0].Float();
}

void DebugFreeCam::SetMaxSpeed(const ConsoleArguments& arguments) { targetMaxSpeed = maxSpeed = arguments[0].Float(); }

void DebugFreeCam::EnableAfterDelay() {
    const bool flies = !IsEnabled();
    // Has to come before the virtual camera is switched on, so that the flight begins with the
    // view the tester had until now.
    if (flies) StartFromCurrentView();
    SetEnabled(flies);
    vcam->object->SetActive(flies);
    // While the camera flies, OnLateFrame places followPlayer, so the component that ties it to
    // the boat must rest.
    if (const auto follower = followPlayer ? followPlayer->Get<FollowPlayerInWorld>() : nullptr) {
        follower->SetEnabled(!flies);
    }
    PrepareScreen(flies);
    flies ? Input().HidePointerFor(this) : Input().ShowPointerAfter(this);
}

void DebugFreeCam::PrepareScreen(bool flies) {
    ApplicationEvents::Instance->TriggerUIDebugToggled(!flies);
    Application::verticalSync = flies ? 1 : 0;
    DisplayUtils::SetFrameRate(flies ? 60 : 300);
    // At 60 frames a second a step of 1/60 s gives about one step for each frame. With 0.02 s
    // there are only 50 steps a second, so some frames would show the body unmoved.
    Time::fixedDelta = flies ? 1 / 60.0f : 0.02f;
}

void DebugFreeCam::StartFromCurrentView() {
    const auto camera = Camera::Main();
    if (!camera) return;
    const Vector3 angles = ToEuler(camera->transform->Rotation());
    rb->SetPosition(camera->Position());
    // Roll is dropped, as Turn keeps it at 0 as well. Speed and turning left from an earlier
    // flight are cleared below.
    rb->SetRotation(FromEuler({angles.x, angles.y, 0}));
    rb->SetVelocity({0, 0, 0});
    torque = smoothedInput = {0, 0, 0};
}

void DebugFreeCam::OnFrame() {
    ReadMovement();
    ReadWheel();
    vcam->lens.fieldOfView = Approach(vcam->lens.fieldOfView, targetFov, Time::delta);
    ReadHandling();
    ReadSwitches();
    ReadMouse();
}

// Key, arrow and stick add up, but only the direction survives Normalized: two devices at once are
// no faster than one, and a stick tilted halfway counts as fully tilted. The result is in world
// axes, so E rises along the camera's own upward axis.
void DebugFreeCam::ReadMovement() {
    const auto along = [](std::string_view key, std::string_view arrow, std::string_view stick) {
        return IsHeld(key) + ValueOf(arrow) + ValueOf(stick);
    };
    const float ahead = along("W", "UpArrow", "Pad.LeftStick.Up") - along("S", "DownArrow", "Pad.LeftStick.Down");
    const float aside = along("D", "RightArrow", "Pad.LeftStick.Right") - along("A", "LeftArrow", "Pad.LeftStick.Left");
    const float upwards = static_cast<float>(IsHeld("E") - IsHeld("Q"));
    moveInput = Normalized(transform->Rotation() * Vector3(aside, upwards, ahead));
}

// Only targets change here. The speed stays within 0 and 20, even if the console set more: from
// 50, one step up gives 20.
void DebugFreeCam::ReadWheel() {
    const float turned = ValueOf("Mouse.WheelUp") - ValueOf("Mouse.WheelDown");
    if (turned == 0) return;
    if (IsHeld("LeftControl")) {
        targetFov -= turned;
        CustomDebug::EditorLog("DEBUGCAM FOV: " + FormatNumber(targetFov));
    } else {
        targetMaxSpeed = std::clamp(targetMaxSpeed + turned, 0.0f, 20.0f);
        CustomDebug::EditorLog("DEBUGCAM MAXSPEED: " + FormatNumber(targetMaxSpeed));
    }
}

void DebugFreeCam::ReadHandling() {
    struct Handling {
        const char* key;
        float drag, rotSpeed, inputSensitivity;
    };
    constexpr Handling choices[] = {{"1", 0.25f, 1, 0.5f}, {"2", 0.5f, 1.15f, 0.5f}, {"3", 0.75f, 1.3f, 0.5f},
                                    {"4", 1, 1.5f, 0.75f}, {"5", 1.5f, 1.75f, 1},    {"6", 2, 2, 2},
                                    {"7", 3.5f, 3, 5},     {"8", 5, 5, 20},          {"9", 10, 30, 100}};
    // There is no break, so if several digits go down in one frame the highest wins. OnFixedStep
    // multiplies the thrust by the drag, so a digit changes how quickly speed comes and goes
    // rather than the speed reached.
    for (const Handling& choice : choices) {
        if (!IsPressedNow(choice.key)) continue;
        rb->drag = choice.drag;
        rotSpeed = choice.rotSpeed;
        inputSensitivity = choice.inputSensitivity;
    }
}

void DebugFreeCam::ReadSwitches() {
    if (IsPressedNow("F")) {
        // Goes round the three modes, from Player (2) to 3 % 3 = 0, Camera. This needs the values
        // of FogMode to run from 0 without gaps.
        currentFogMode = static_cast<FogMode>((static_cast<int>(currentFogMode) + 1) % 3);
        CustomDebug::EditorLog("DEBUGCAM FOG CENTER: " + NameOf(currentFogMode));
    }
    if (IsPressedNow("N")) {
        // Taken before the pursuit starts, so the camera doesn't jump: 20 metres to the side of
        // the boat now means 20 metres from then on.
        playerOffset = Position() - Game().Player->Position();
        pursuePlayer = !pursuePlayer;
    }
}

void DebugFreeCam::ReadMouse() {
    const Vector2 moved{ValueOf("Mouse.MoveRight") - ValueOf("Mouse.MoveLeft"),
                        ValueOf("Mouse.MoveUp") - ValueOf("Mouse.MoveDown")};
    // From a rotSpeed of 6 the first factor stays at 3, so 30 doesn't make the mouse ten times as
    // quick as 3 does; it only lets the turn die away sooner.
    const float factor = std::clamp(rotSpeed * 0.5f, 0.0f, 3.0f) * mouseReach * Time::unscaledDelta;
    torque =
        Approach(torque, Vector3(0), Time::delta * rotSpeed); // in slow frames all of it, so what is new comes after
    torque.y += moved.x * factor;
    torque.x -= moved.y * factor;
}

void DebugFreeCam::OnFixedStep() {
    const float seconds = Time::delta;
    float thrust = speed;
    maxSpeed = Approach(maxSpeed, targetMaxSpeed, seconds);
    // After Shift is let go, maxSpeed glides from 100 back to its target instead of dropping
    // there.
    if (IsHeld("LeftShift")) {
        maxSpeed = 100;
        thrust *= 5;
    }
    if (IsHeld("Space")) {
        smoothedInput = {0, 0, 0};
        rb->AddForce(-rb->Velocity());
    }
    // With nothing pressed moveInput has length 0 and wipes the old input at once, so only the
    // drag slows the body. Otherwise the input builds up at the pace of inputSensitivity.
    smoothedInput = Approach(smoothedInput * glm::length(moveInput), moveInput, seconds * inputSensitivity);
    // Stands after the smoothing so that no thrust is left to work against the place set here. The
    // height is the offset alone, so the boat's rise and fall doesn't reach the camera.
    if (pursuePlayer) {
        smoothedInput = {0, 0, 0};
        const Vector3 boat = Game().Player->Position();
        rb->SetPosition({boat.x + playerOffset.x, playerOffset.y, boat.z + playerOffset.z});
    }
    const float flown = glm::length(rb->Velocity());
    // Shortens the velocity but keeps its direction: at 25 with a limit of 10 it is multiplied by
    // 0.4.
    if (flown > maxSpeed) rb->SetVelocity(rb->Velocity() * (maxSpeed / flown));
    if (targetMaxSpeed != 0) rb->AddForce(smoothedInput * thrust * rb->drag);
    Turn();
}

void DebugFreeCam::Turn() {
    const Vector3 angles = ToEuler(rb->Rotation()) + torque * (Time::delta * rotSpeed);
    // Angles may come as 0 to 360. A pitch of 350 is 10 degrees the other way, and without this
    // the clamp would throw it to 89.
    const float pitch = angles.x > 180 ? angles.x - 360 : angles.x;
    rb->SetRotation(FromEuler({std::clamp(pitch, -steepestLook, steepestLook), angles.y, 0}));
}

void DebugFreeCam::OnLateFrame() {
    Cursor::turnsView = true;
    const Vector3 place = Position();
    if (followPlayer) followPlayer->transform->SetPosition({place.x, 0, place.z});
    CentreFog();
    MoveOcean();
}

// In the mode Position neither line applies, so the last centre stays and is merely handed over
// again.
void DebugFreeCam::CentreFog() {
    if (currentFogMode == FogMode::Camera) fogCenterPosition = Position();
    if (currentFogMode == FogMode::Player) fogCenterPosition = Game().Player->Position();
    Environment::fogCentre = {fogCenterPosition, 0};
}

void DebugFreeCam::MoveOcean() {
    const Vector3 place = Position();
    // Measured from where the ocean last moved, not from its centre, so hovering about a border
    // doesn't make it jump to and fro. From 0 it moves once the camera is beyond 128: at 130 it
    // goes to 128. Whole tiles keep the pattern in place.
    if (glm::distance(Vector2(place.x, place.z), Vector2(playerPositionLast.x, playerPositionLast.z)) <= oceanTile)
        return;
    followPosition = {RoundTo(place.x, oceanTile), followPosition.y, RoundTo(place.z, oceanTile)};
    ocean->transform->SetPosition(followPosition);
    playerPositionLast = place;
}

void DebugFreeCam::OnDestroyed() {
    // Destroyed in flight, it would leave its frame rate and time step to the rest of the game.
    // The events may be gone already when the game closes, and PrepareScreen needs them.
    if (IsEnabled() && ApplicationEvents::Instance) PrepareScreen(false);
}

void DebugFreeCam::Describe(TypeBuilder<DebugFreeCam>& type) {
    type.Base<Component>();
    type.Fields<&DebugFreeCam::rb, &DebugFreeCam::vcam, &DebugFreeCam::ocean, &DebugFreeCam::followPlayer,
                &DebugFreeCam::speed, &DebugFreeCam::rotSpeed, &DebugFreeCam::inputSensitivity, &DebugFreeCam::maxSpeed,
                &DebugFreeCam::targetMaxSpeed, &DebugFreeCam::targetFov, &DebugFreeCam::currentFogMode,
                &DebugFreeCam::pursuePlayer>();
}

} // namespace murkwell
