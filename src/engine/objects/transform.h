#pragma once

#include <glm/mat4x4.hpp>

#include "engine/objects/component.h"

namespace engine {

// Where an object is, relative to its parent. Every object has one.
class Transform : public Component {
public:
    virtual const Vector3& LocalPosition() const { return localPosition; }
    const Quaternion& LocalRotation() const { return localRotation; }
    const Vector3& LocalScale() const { return localScale; }
    virtual void SetLocalPosition(const Vector3& position);
    void SetLocalRotation(const Quaternion& rotation);
    void SetLocalScale(const Vector3& scale);

    Vector3 Position() const;
    Quaternion Rotation() const;
    Vector3 Scale() const; // its own and that of all above it, never negative
    void SetPosition(const Vector3& position);
    void SetRotation(const Quaternion& rotation);
    void SetPose(const Vector3& position, const Quaternion& rotation);
    // Turns about x, y and z in degrees, each from 0 to 360; z is applied first, then x, then y.
    Vector3 EulerAngles() const;
    void SetEulerAngles(const Vector3& degrees);
    Vector3 LocalEulerAngles() const;
    void SetLocalEulerAngles(const Vector3& degrees);

    Vector3 Right() const;
    Vector3 Up() const;
    Vector3 Forward() const;

    void LookAt(const Vector3& point, const Vector3& worldUp = up);

    Vector3 ToWorld(const Vector3& localPoint) const;
    Vector3 ToLocal(const Vector3& worldPoint) const;
    Vector3 DirectionToWorld(const Vector3& localDirection) const;
    Vector3 DirectionToLocal(const Vector3& worldDirection) const;
    const glm::mat4& LocalToWorld() const {
        if (!isWorldKnown) FindLocalToWorld();
        return localToWorld;
    }

    // Switches its object on or off, for calls that content wires.
    void SetActive(bool active);

    // Grows whenever the world pose may have changed, so that services redo only what moved.
    std::uint32_t Version() const { return version; }

    void OnFieldsAnimated() override { MarkMoved(); }

    static void Describe(TypeBuilder<Transform>& type);

protected:
    // Whoever changes the pose calls it: the world poses of this object and all below it are worked out again.
    virtual void MarkMoved();
    // Told before and after its object gets another parent or another place among its siblings.
    virtual void MarkTreeChanged() {}

    Vector3 localPosition{0, 0, 0};
    Quaternion localRotation{1, 0, 0, 0};
    Vector3 localScale{1, 1, 1};

private:
    friend class SceneObject;

    void FindLocalToWorld() const;

    mutable glm::mat4 localToWorld{1};
    mutable bool isWorldKnown = false;
    std::uint32_t version = 0;
};

} // namespace engine
