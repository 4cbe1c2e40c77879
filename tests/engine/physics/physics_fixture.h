/*
 * Gives the physics tests an engine, a few ready-made objects and a component that listens. The
 * Make functions build on each other: an object at a place, a collider on it, and a body beside
 * the collider. A test adds a Witness to what it watches, runs the engine and reads the notes.
 */
#pragma once

#include <functional>

#include "engine/objects/scene_object.h"
#include "engine/physics/contact.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigid_body.h"
#include "engine/reflection/type_builder.h"
#include "support/test_game.h"

// Notes down what it hears of contacts, and runs a piece of a test in each fixed step.
class Witness final : public engine::Component {
public:
    std::vector<std::string> heard;
    // Empty unless a test sets it; assigning nullptr stops it again.
    std::function<void()> step;
    std::vector<engine::Vector3> points;
    int stays = 0;

    static void Describe(engine::TypeBuilder<Witness>& type) { type.Base<Component>(); }

private:
    void OnFixedStep() override {
        if (step) step();
    }
    void OnCollisionEntered(const engine::Contact& contact) override {
        heard.push_back("hit " + contact.other.Name());
        // Replaced with each new collision, while heard keeps growing: the points belong to the
        // last hit only.
        points = contact.points;
    }
    void OnCollisionLeft(const engine::Contact& contact) override { heard.push_back("left " + contact.other.Name()); }
    void OnTriggerEntered(engine::Collider& other) override { heard.push_back("in " + other.Name()); }
    void OnTriggerStayed(engine::Collider&) override { ++stays; }
    void OnTriggerLeft(engine::Collider& other) override { heard.push_back("out " + other.Name()); }
};

class PhysicsTest : public testing::Test {
protected:
    // The game member is built before this body runs, so the type is added to an engine that
    // exists. Without it the tests could not add a Witness.
    PhysicsTest() { engine::Types::Add<Witness>(); }

    static engine::Ref<engine::SceneObject> MakeAt(const std::string& name, const engine::Vector3& position) {
        auto object = engine::SceneObject::Make(name);
        object->transform->SetPosition(position);
        return object;
    }
    template <class Shape>
    static engine::Ref<Shape> MakeCollider(const std::string& name, const engine::Vector3& position,
                                           bool isTrigger = false) {
        auto collider = MakeAt(name, position)->Add<Shape>();
        collider->isTrigger = isTrigger;
        return collider;
    }
    static engine::Ref<engine::RigidBody> MakeBall(const std::string& name, const engine::Vector3& position,
                                                   bool falls = false) {
        auto body = MakeCollider<engine::SphereCollider>(name, position)->object->Add<engine::RigidBody>();
        // Gravity is off unless asked for, and without drag a ball keeps the speed a test gives
        // it, so places can be worked out as speed times time.
        body->usesGravity = falls;
        body->drag = body->angularDrag = 0;
        return body;
    }
    static engine::Ref<engine::BoxCollider> MakeFloor() {
        // With a height of 2 its top lies exactly at y = 0, so a ball of radius 0.5 rests at y =
        // 0.5.
        auto floor = MakeCollider<engine::BoxCollider>("floor", {0, -1, 0});
        floor->size = {50, 2, 50};
        return floor;
    }

    TestEngine game;
};
