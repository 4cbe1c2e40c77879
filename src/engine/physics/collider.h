#pragma once

#include <memory>

#include "engine/math/bounds.h"
#include "engine/objects/component.h"

class btCollisionShape;

namespace engine {

class RigidBody;
struct Piece;

// A shape that others bump into, or, as a trigger, a space that notices what is in it. It belongs to the rigid body on
// its object or above; without one it stands where code puts it and pushes bodies aside. Everything can be changed at
// any time. Both sides of a contact hear of it, in the step after it happened: the components of the object that has
// the collider, and those of its body's object. Components that are switched off hear it too.
class Collider : public Component {
public:
    static constexpr int order = -100; // it is there when others look around

    bool isTrigger = false;

    Ref<RigidBody> Body() const;
    const std::string& Tag() const;
    bool HasTag(std::string_view tag) const { return Tag() == tag; }

    // In the world. A collider that is switched off has no bounds: they contain nothing.
    engine::Bounds Bounds() const;
    // The point itself when it lies inside. Works on a collider that is switched off, too.
    Vector3 ClosestPoint(const Vector3& point) const;
    bool Contains(const Vector3& point) const;

    static void Describe(TypeBuilder<Collider>& type);

protected:
    // What the shape is made from.
    struct Measures {
        Vector3 centre{0, 0, 0};
        Vector4 lengths{0, 0, 0, 0};
        const void* mesh = nullptr;
        bool operator==(const Measures&) const = default;
    };

private:
    friend class PhysicsWorld;
    friend struct Piece;

    void OnEnabled() override;
    void OnDisabled() override;

    // A convex one can be a trigger, and move by itself.
    virtual std::unique_ptr<btCollisionShape> MakeShape(const Vector3& scale, bool isConvex) const = 0;
    virtual Measures Measure() const = 0;

    Piece* piece = nullptr; // while it is switched on
};

class BoxCollider final : public Collider {
public:
    Vector3 centre{0, 0, 0};
    Vector3 size{1, 1, 1};

    static void Describe(TypeBuilder<BoxCollider>& type);

private:
    std::unique_ptr<btCollisionShape> MakeShape(const Vector3& scale, bool isConvex) const override;
    Measures Measure() const override { return {centre, {size, 0}}; }
};

class SphereCollider final : public Collider {
public:
    Vector3 centre{0, 0, 0};
    float radius = 0.5f;

    static void Describe(TypeBuilder<SphereCollider>& type);

private:
    std::unique_ptr<btCollisionShape> MakeShape(const Vector3& scale, bool isConvex) const override;
    Measures Measure() const override { return {centre, {radius, 0, 0, 0}}; }
};

enum class CapsuleAxis { X, Y, Z };
inline EnumTable Describe(CapsuleAxis) { return EnumTable::Of<CapsuleAxis::X, CapsuleAxis::Y, CapsuleAxis::Z>(); }

class CapsuleCollider final : public Collider {
public:
    Vector3 centre{0, 0, 0};
    float radius = 0.5f;
    float height = 2; // with both caps
    CapsuleAxis axis = CapsuleAxis::Y;

    static void Describe(TypeBuilder<CapsuleCollider>& type);

private:
    std::unique_ptr<btCollisionShape> MakeShape(const Vector3& scale, bool isConvex) const override;
    Measures Measure() const override { return {centre, {radius, height, static_cast<float>(axis), 0}}; }
};

} // namespace engine
