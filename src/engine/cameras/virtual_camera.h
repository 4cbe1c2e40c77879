#pragma once

#include "engine/cameras/camera_axis.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/objects/layers.h"
#include "engine/reflection/enum_table.h"

namespace engine {

struct CameraLens {
    float fieldOfView = 40; // degrees from the lower to the upper edge of a wide screen
    float nearClip = 0.3f;
    float farClip = 5000;
    float roll = 0;               // degrees
    Vector4 clearing{0, 0, 0, 0}; // as a Camera's

    // Screens that are narrower than 16:9 show as much from side to side, and more above and below.
    float FieldOfViewOnScreen() const;

    static void Describe(TypeBuilder<CameraLens>& type);
};

// How a camera turns towards what it looks at.
struct CameraAim {
    Vector2 screenPosition{0.5f, 0.5f}; // where it keeps the target; (0, 0) is the screen's lower left corner
    float horizontalDamping = 0;        // seconds that it lags behind
    float verticalDamping = 0;

    static void Describe(TypeBuilder<CameraAim>& type);
};

// What the place of a camera beside its target turns with.
enum class CameraBinding { WORLD, TARGET, TARGET_UPRIGHT };
inline EnumTable Describe(CameraBinding) {
    return EnumTable::Of<CameraBinding::WORLD, CameraBinding::TARGET, CameraBinding::TARGET_UPRIGHT>();
}

// A place and a direction that the real camera can take. Of those that are switched on, the one with the highest
// priority has the view; of equals, the one that was switched on last. It moves its own object.
class VirtualCamera : public Component {
public:
    int priority = 10;
    CameraLens lens;
    float blendSeconds = -1;   // until it has the whole view; below 0 the brain decides
    bool blendsAround = false; // the view comes and leaves round what it looks at, not straight through it

    Ref<Transform> follow; // without one it stays where its object is
    Vector3 offset{0, 3, -10};
    CameraBinding binding = CameraBinding::TARGET_UPRIGHT;
    float followDamping = 0;
    LayerMask obstacles; // it looks over or past these, else it stays on the target's side

    Ref<Transform> lookAt;  // without one it keeps its direction
    float keepsInSight = 0; // metres around it; what hides them gives way. 0 lets things stand
    CameraAim aim;

    // Turned by the player in place of looking at something: degrees from the heading of the object above, and below
    // the horizon.
    bool aimsByAngles = false;
    CameraAxis horizontal;
    CameraAxis vertical;

    VirtualCamera();

    // What it follows was put somewhere else: it goes along without a sweep across the world.
    void TellWarped(const Transform& target, const Vector3& by);

    // The one that shows the best view of it, for cameras that choose among others.
    virtual VirtualCamera& Shown(float /*seconds*/) { return *this; }
    // Moves on once a frame. One that had no part in the last frame goes right to its place.
    void Move(float seconds);

    // Who has the view now, or nullptr.
    static VirtualCamera* First();

    static void Describe(TypeBuilder<VirtualCamera>& type);

protected:
    void OnEnabled() override;
    void OnDisabled() override;

    virtual void Steer(float seconds);
    virtual Vector3 OffsetNow() const { return offset; }
    virtual CameraAim AimNow() const { return aim; }
    Quaternion BindingRotation() const;

private:
    void Follow(float seconds);
    Vector3 BeforeObstacles(const Vector3& wanted, float seconds);
    Vector2 BestDetour(const Vector3& seen, const Vector3& way) const;
    float ShareInFree(const Vector3& from, const Vector3& to) const;
    float ShareWithRoom(const Vector3& from, const Vector3& to) const;
    void TurnByAngles();
    void TurnTo(const Vector3& point, float seconds);

    Vector2 detour{0, 0};            // past obstacles: degrees around what it looks at, and up
    std::uint64_t lastFrame = ~0ull; // none yet
};

} // namespace engine
