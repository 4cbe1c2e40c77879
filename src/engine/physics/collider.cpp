/*
 * Enters colliders into the physics world while they are enabled, answers questions about their
 * shapes in world space, and makes the Bullet shapes for boxes, spheres and capsules. Size and
 * scale go into the shape itself, whereas the centre goes into its pose.
 */
#include "engine/physics/collider.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/objects/scene_object.h"
#include "engine/physics/physics_world.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void Collider::OnEnabled() { PhysicsWorld::Get().Add(*this); }
void Collider::OnDisabled() { PhysicsWorld::Get().Remove(*this); }

// The nearest active body wins, from the collider's own object upwards. One that is switched off
// is passed over, so a body further up can take its place.
Ref<RigidBody> Collider::Body() const {
    for (Ref<SceneObject> at = object; at; at = at->Parent()) {
        const auto body = at->Get<RigidBody>();
        if (body && body->IsActiveAndEnabled()) return body;
    }
    return {};
}

const std::string& Collider::Tag() const { return object->tag; }

engine::Bounds Collider::Bounds() const {
    // Brings the shape up to date first, so that fields changed since the last step count.
    if (piece) piece->Update();
    if (!piece || !piece->shape) return {{0, 0, 0}, {-1, -1, -1}};
    btVector3 least, most;
    piece->shape->getAabb(piece->Pose(), least, most);
    return engine::Bounds::Between(FromBullet(least), FromBullet(most));
}

Vector3 Collider::ClosestPoint(const Vector3& point) const {
    if (piece) piece->Update();
    // A collider that is switched off has no piece, so a shape is made for this one question and
    // freed on return.
    const auto made = piece ? nullptr : MakeShape(ShapeScale(*transform), false);
    const btCollisionShape* shape = piece ? piece->shape.get() : made.get();
    if (!shape) return Position();
    const btTransform pose = ToBullet(transform->ToWorld(Measure().centre), transform->Rotation());
    return FromBullet(engine::ClosestPoint({*shape, pose}, ToBullet(point)));
}

// Relies on ClosestPoint giving back exactly the same point when it lies inside.
bool Collider::Contains(const Vector3& point) const { return ClosestPoint(point) == point; }

std::unique_ptr<btCollisionShape> BoxCollider::MakeShape(const Vector3& scale, bool) const {
    // Bullet wants half lengths. The lower bound gives a flat box some thickness: size (2, 0, 1)
    // at scale 1 becomes (1, 0.0001, 0.5).
    return std::make_unique<btBoxShape>(ToBullet(glm::max(glm::abs(size * scale) * 0.5f, 1e-4f)));
}

std::unique_ptr<btCollisionShape> SphereCollider::MakeShape(const Vector3& scale, bool) const {
    // A sphere cannot be stretched, so the largest scale counts: radius 0.5 at scale (1, 3, 2)
    // gives 1.5.
    return std::make_unique<btSphereShape>(std::max(radius, 0.0f) * std::max({scale.x, scale.y, scale.z}));
}

std::unique_ptr<btCollisionShape> CapsuleCollider::MakeShape(const Vector3& scale, bool) const {
    const int along = static_cast<int>(axis);
    const float width = std::max(radius, 0.0f) * std::max(scale[(along + 1) % 3], scale[(along + 2) % 3]);
    // Bullet's height leaves out the caps: height 2 with radius 0.5 leaves 1 at scale 1. A height
    // below both caps gives 0, which is a sphere.
    const float straight = std::max(height * scale[along] - 2 * width, 0.0f);
    if (axis == CapsuleAxis::X) return std::make_unique<btCapsuleShapeX>(width, straight);
    if (axis == CapsuleAxis::Z) return std::make_unique<btCapsuleShapeZ>(width, straight);
    return std::make_unique<btCapsuleShape>(width, straight);
}

void Collider::Describe(TypeBuilder<Collider>& type) {
    type.Base<Component>();
    type.Fields<&Collider::isTrigger>();
}

void BoxCollider::Describe(TypeBuilder<BoxCollider>& type) {
    type.Base<Collider>();
    type.Fields<&BoxCollider::centre, &BoxCollider::size>();
}

void SphereCollider::Describe(TypeBuilder<SphereCollider>& type) {
    type.Base<Collider>();
    type.Fields<&SphereCollider::centre, &SphereCollider::radius>();
}

void CapsuleCollider::Describe(TypeBuilder<CapsuleCollider>& type) {
    type.Base<Collider>();
    type.Fields<&CapsuleCollider::centre, &CapsuleCollider::radius, &CapsuleCollider::height, &CapsuleCollider::axis>();
}

} // namespace engine
