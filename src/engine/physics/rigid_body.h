#pragma once

#include "engine/objects/component.h"

namespace engine {

class Body;

enum class ForceMode {
    FORCE,           // through the whole step; heavier bodies move less
    ACCELERATION,    // through the whole step, whatever the mass
    IMPULSE,         // at once; heavier bodies move less
    VELOCITY_CHANGE, // at once, whatever the mass
};

enum class FrozenAxes {
    NONE = 0,
    POSITION_X = 1,
    POSITION_Y = 2,
    POSITION_Z = 4,
    POSITION = 7,
    ROTATION_X = 8,
    ROTATION_Y = 16,
    ROTATION_Z = 32,
    ROTATION = 56,
    ALL = 63,
};
constexpr FrozenAxes operator|(FrozenAxes a, FrozenAxes b) {
    return static_cast<FrozenAxes>(static_cast<int>(a) | static_cast<int>(b));
}
inline EnumTable Describe(FrozenAxes) {
    return EnumTable::Of<FrozenAxes::NONE, FrozenAxes::POSITION_X, FrozenAxes::POSITION_Y, FrozenAxes::POSITION_Z,
                         FrozenAxes::POSITION, FrozenAxes::ROTATION_X, FrozenAxes::ROTATION_Y, FrozenAxes::ROTATION_Z,
                         FrozenAxes::ROTATION, FrozenAxes::ALL>(EnumTable::FLAGS);
}

// Lets physics move its object, with all colliders on it and below. Between two steps its object is drawn on the way
// from the last pose to the newest; in a fixed step the transform is where physics has it. Moving the transform moves
// the body. Switched off and on it starts at rest from where its object stands.
class RigidBody final : public Component {
public:
    static constexpr int order = -100;

    float mass = 1;
    float drag = 0; // the part of its speed that it loses a second
    float angularDrag = 0.05f;
    float friction = 0.5f; // on what it touches; at 0 it glides along everything
    bool usesGravity = true;
    bool isKinematic = false; // only code moves it, and it pushes others
    bool climbs = true;       // else slopes stop it as walls do: so boats run aground
    FrozenAxes frozenAxes = FrozenAxes::NONE;

    // Where physics has it.
    Vector3 Position() const;
    Quaternion Rotation() const;
    void SetPosition(const Vector3& position);
    void SetRotation(const Quaternion& rotation);

    Vector3 Velocity() const; // of its centre of mass, in metres a second
    void SetVelocity(const Vector3& velocity);
    Vector3 AngularVelocity() const; // in radians a second
    void SetAngularVelocity(const Vector3& velocity);

    void AddForce(const Vector3& force, ForceMode mode = ForceMode::FORCE);
    void AddForceAt(const Vector3& force, const Vector3& point, ForceMode mode = ForceMode::FORCE);
    void AddTorque(const Vector3& torque, ForceMode mode = ForceMode::FORCE);

    static void Describe(TypeBuilder<RigidBody>& type);

private:
    friend class Body;

    void OnEnabled() override;
    void OnDisabled() override;

    Body* Current() const; // with all that code has done to it

    Body* body = nullptr; // while it is switched on
};

} // namespace engine
