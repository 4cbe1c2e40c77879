#pragma once

#include <btBulletDynamicsCommon.h>

#include "engine/math/vectors.h"

// What Bullet and the engine say of the same thing. Both count x, y and z alike.
namespace engine {

inline btVector3 ToBullet(const Vector3& vector) { return {vector.x, vector.y, vector.z}; }
inline btQuaternion ToBullet(const Quaternion& rotation) { return {rotation.x, rotation.y, rotation.z, rotation.w}; }
inline btTransform ToBullet(const Vector3& position, const Quaternion& rotation) {
    return btTransform(ToBullet(rotation), ToBullet(position));
}
inline btTransform At(const btVector3& position) { return btTransform(btQuaternion::getIdentity(), position); }
inline Vector3 FromBullet(const btVector3& vector) { return {vector.x(), vector.y(), vector.z()}; }
inline Quaternion FromBullet(const btQuaternion& rotation) {
    return {rotation.w(), rotation.x(), rotation.y(), rotation.z()};
}

} // namespace engine
