/*
 * Keeps a place relative to the parent and works out the world matrix only when it is asked for.
 * The setters end in MarkMoved, which raises the version and drops the cached matrix here and in
 * everything below; the next LocalToWorld builds it again and asks the parent for its own first.
 * World setters turn their value into the parent's space and hand it to the local ones.
 */
#include "engine/objects/transform.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/matrix.hpp>

#include "engine/math/rotations.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void Transform::SetLocalPosition(const Vector3& position) {
    if (localPosition == position) return;
    localPosition = position;
    MarkMoved();
}

void Transform::SetLocalRotation(const Quaternion& rotation) {
    // Normalized before the comparison, so that a longer quaternion for the same turn, such as (2,
    // 0, 0, 0) for the identity, does not count as a move.
    const Quaternion turned = glm::normalize(rotation);
    if (localRotation == turned) return;
    localRotation = turned;
    MarkMoved();
}

void Transform::SetLocalScale(const Vector3& scale) {
    if (localScale == scale) return;
    localScale = scale;
    MarkMoved();
}

void Transform::MarkMoved() {
    // Raised even when the matrix is already unknown, because a reader of the version must see
    // this change too. The children follow since their matrices contain this one.
    ++version;
    isWorldKnown = false;
    if (!object) return;
    for (const auto& child : object->children) {
        if (child->transform) child->transform->MarkMoved();
    }
}

void Transform::FindLocalToWorld() const {
    glm::mat4 local = glm::mat4_cast(localRotation);
    // Scaling the three rotation columns makes a point be scaled first, then turned, then moved.
    // Under an unturned parent at x = 10 with scale 2, a child at local x = 1 lands at 12.
    for (int axis = 0; axis < 3; ++axis) local[axis] *= localScale[axis];
    local[3] = Vector4(LocalPosition(), 1);
    const SceneObject* parent = object ? object->parent : nullptr;
    localToWorld = parent ? parent->transform->LocalToWorld() * local : local;
    isWorldKnown = true;
}

Vector3 Transform::Position() const { return Vector3(LocalToWorld()[3]); }

// Multiplies the rotations up the chain instead of reading the matrix, whose columns also carry
// scale.
Quaternion Transform::Rotation() const {
    const SceneObject* parent = object ? object->parent : nullptr;
    return parent ? parent->transform->Rotation() * localRotation : localRotation;
}

Vector3 Transform::Scale() const {
    const glm::mat4& matrix = LocalToWorld();
    return {glm::length(Vector3(matrix[0])), glm::length(Vector3(matrix[1])), glm::length(Vector3(matrix[2]))};
}

void Transform::SetPosition(const Vector3& position) {
    const SceneObject* parent = object ? object->parent : nullptr;
    SetLocalPosition(parent ? parent->transform->ToLocal(position) : position);
}

void Transform::SetRotation(const Quaternion& rotation) {
    const SceneObject* parent = object ? object->parent : nullptr;
    SetLocalRotation(parent ? glm::inverse(parent->transform->Rotation()) * rotation : rotation);
}

// Writes the rotation without a mark, so that SetPosition marks both changes at once. When the
// position stays as it was, the version does too, and the last line marks the turn alone.
void Transform::SetPose(const Vector3& position, const Quaternion& rotation) {
    const SceneObject* parent = object ? object->parent : nullptr;
    const Quaternion before = localRotation;
    const std::uint32_t versionBefore = version;
    localRotation = glm::normalize(parent ? glm::inverse(parent->transform->Rotation()) * rotation : rotation);
    SetPosition(position);
    if (version == versionBefore && localRotation != before) MarkMoved();
}

Vector3 Transform::EulerAngles() const { return ToEuler(Rotation()); }
void Transform::SetEulerAngles(const Vector3& degrees) { SetRotation(FromEuler(degrees)); }
Vector3 Transform::LocalEulerAngles() const { return ToEuler(localRotation); }
void Transform::SetLocalEulerAngles(const Vector3& degrees) { SetLocalRotation(FromEuler(degrees)); }

Vector3 Transform::Right() const { return Rotation() * right; }
Vector3 Transform::Up() const { return Rotation() * up; }
Vector3 Transform::Forward() const { return Rotation() * forward; }

void Transform::LookAt(const Vector3& point, const Vector3& worldUp) {
    SetRotation(LookRotation(point - Position(), worldUp));
}

Vector3 Transform::ToWorld(const Vector3& localPoint) const { return Vector3(LocalToWorld() * Vector4(localPoint, 1)); }
Vector3 Transform::ToLocal(const Vector3& worldPoint) const {
    return Vector3(glm::inverse(LocalToWorld()) * Vector4(worldPoint, 1));
}
// Only turns the vector: position and scale have no part in it, so its length stays.
Vector3 Transform::DirectionToWorld(const Vector3& localDirection) const { return Rotation() * localDirection; }
Vector3 Transform::DirectionToLocal(const Vector3& worldDirection) const {
    return glm::inverse(Rotation()) * worldDirection;
}

void Transform::SetActive(bool active) { object->SetActive(active); }

void Transform::Describe(TypeBuilder<Transform>& type) {
    type.Base<Component>();
    type.Field<&Transform::localPosition>("localPosition");
    type.Field<&Transform::localRotation>("localRotation");
    type.Field<&Transform::localScale>("localScale");
    type.Method<&Transform::SetActive>("SetActive");
    type.Property<&Transform::Position>("position");
    type.Property<&Transform::EulerAngles>("rotation");
}

} // namespace engine
