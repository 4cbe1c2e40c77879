#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace murkwell {

// Keeps an object where another one is, along some axes only; along the others it stays where it was put last.
class WorldFollower : public Component {
public:
    bool x = false;
    bool y = false;
    bool z = false;
    bool rotation = false;
    Vector3 followPosition{0, 0, 0};

    static void Describe(TypeBuilder<WorldFollower>& type);

protected:
    void Follow(const Transform& followed, Transform& follower);
};

class FollowPlayerInWorld final : public WorldFollower {
public:
    Ref<Transform> transformToFollowPlayer;

    void SetOverride(Ref<Transform> followed); // in place of the boat; none is the boat again

    static void Describe(TypeBuilder<FollowPlayerInWorld>& type);

private:
    void OnFrame() override;

    Ref<Transform> playerRef;
};

// While it is on, its object is followed in place of the boat.
class FollowPlayerOverride final : public Component {
public:
    Ref<FollowPlayerInWorld> followPlayer;

    static void Describe(TypeBuilder<FollowPlayerOverride>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

class FollowCameraInWorld final : public WorldFollower {
public:
    Ref<Transform> transformToFollowCamera;

    static void Describe(TypeBuilder<FollowCameraInWorld>& type);

private:
    void OnFrame() override;

    Ref<Transform> cameraRef;
};

// Stays on the sea in front of the camera and turns with it, with what fills the air there.
class AheadOfCamera final : public Component {
public:
    float distance = 0; // metres

    static void Describe(TypeBuilder<AheadOfCamera>& type);

private:
    void OnFrame() override;
};

// Swings after its parent at a fixed distance and looks at it.
class TransformFollower final : public Component {
public:
    Ref<Transform> parent;
    float speed = 8;
    Vector3 transformOffset{0, 0, 0}; // from the parent, and turning with it
    Vector3 rotationOffset{0, 0, 0};  // degrees, added to the look at the parent
    float originalDistance = 0;

    static void Describe(TypeBuilder<TransformFollower>& type);

private:
    void OnFirstFrame() override;
    void OnEnabled() override;
    void OnLateFrame() override;

    Vector3 currentPos{0, 0, 0};
};

// Turns evenly until it looks at its target.
class LookAtTarget final : public Component {
public:
    Ref<Transform> target;
    float degreesPerSecond = 90;

    static void Describe(TypeBuilder<LookAtTarget>& type);

private:
    void OnFrame() override;
};

// Turns slowly towards a target, and without one back to how it stood.
class ClampedLookAtTarget final : public Component {
public:
    Ref<Transform> Target;
    float Speed = 0;

    static void Describe(TypeBuilder<ClampedLookAtTarget>& type);

private:
    void OnFirstFrame() override;
    void OnFrame() override;

    Quaternion originalRotation{1, 0, 0, 0};
};

} // namespace murkwell
