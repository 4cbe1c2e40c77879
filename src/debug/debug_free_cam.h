#pragma once

#include "core/prelude.h"
#include "engine/console/console.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/reflection/enum_table.h"

namespace engine {
class RigidBody;
class VirtualCamera;
} // namespace engine

namespace murkwell {

// A camera that testers fly through the world, while the game goes on without its screens. W, A, S, D, Q and E and the
// mouse steer it, the wheel sets its speed and with Ctrl how wide it sees, 1 to 9 how softly it flies. F chooses where
// the fog is thinnest, and N takes the camera along with the boat.
class DebugFreeCam final : public Component {
public:
    enum class FogMode { Camera, Position, Player }; // Position: it stays where it was

    Ref<RigidBody> rb;
    Ref<VirtualCamera> vcam;
    Ref<SceneObject> ocean;        // moves along in steps as long as its tiles
    Ref<SceneObject> followPlayer; // follows the boat as long as the camera doesn't fly

    float speed = 40;
    float rotSpeed = 30;
    float inputSensitivity = 1000;
    float maxSpeed = 10; // metres a second
    float targetMaxSpeed = 10;
    float targetFov = 40; // degrees

    static void Describe(TypeBuilder<DebugFreeCam>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnFixedStep() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

    void EnableAfterDelay(); // or switches it off
    void StartFromCurrentView();
    static void PrepareScreen(bool flies);

    void ReadMovement();
    void ReadWheel();
    void ReadHandling();
    void ReadSwitches();
    void ReadMouse();
    void Turn();
    void CentreFog();
    void MoveOcean();

    void Toggle(const ConsoleArguments& arguments);
    void SetFov(const ConsoleArguments& arguments);
    void SetMaxSpeed(const ConsoleArguments& arguments);

    Vector3 moveInput{0, 0, 0};
    Vector3 smoothedInput{0, 0, 0};
    Vector3 torque{0, 0, 0}; // pitch and yaw
    Vector3 followPosition{0, 0, 0};
    Vector3 playerPositionLast{0, 0, 0}; // of the camera when the ocean moved last
    Vector3 fogCenterPosition{0, 0, 0};
    FogMode currentFogMode = FogMode::Camera;
    bool pursuePlayer = false;
    Vector3 playerOffset{0, 0, 0};
};

inline EnumTable Describe(DebugFreeCam::FogMode) {
    using enum DebugFreeCam::FogMode;
    return EnumTable::Of<Camera, Position, Player>();
}

} // namespace murkwell
