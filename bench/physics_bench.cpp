#include <benchmark/benchmark.h>

#include <cmath>

#include "engine/engine.h"
#include "engine/objects/frame.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigid_body.h"
#include "engine/reflection/type_builder.h"

using namespace engine;

namespace {

// Lifts a body at its four corners, as water does.
class Float final : public Component {
public:
    Ref<RigidBody> body;

    static void Describe(TypeBuilder<Float>& type) { type.Base<Component>(); }

private:
    void OnFixedStep() override {
        for (const auto& corner : {Vector3(-1, 0, -1), Vector3(1, 0, -1), Vector3(-1, 0, 1), Vector3(1, 0, 1)}) {
            const Vector3 point = transform->ToWorld(corner);
            const float wave = 0.3f * std::sin(point.x + static_cast<float>(Time::now));
            body->AddForceAt(Physics::gravity * 0.25f, point, ForceMode::ACCELERATION);
            if (point.y < wave) body->AddForceAt({0, 10 * (wave - point.y), 0}, point, ForceMode::ACCELERATION);
        }
    }
};

void MakeFloatingBody(const Vector3& position) {
    const auto object = SceneObject::Make("body");
    object->transform->SetPosition(position);
    object->Add<BoxCollider>()->size = {2, 1, 2};
    const auto floating = object->Add<Float>();
    floating->body = object->Add<RigidBody>();
    floating->body->usesGravity = false;
    floating->body->drag = 0.5f;
}

// A frame with so many bodies on the waves, each close enough to its neighbours to bump into them.
void FloatingBodies(benchmark::State& state) {
    Start({.contentFolder = "", .dataFolder = "", .isHeadless = true});
    Types::Add<Float>();
    for (int index = 0; index < state.range(0); ++index) {
        MakeFloatingBody({static_cast<float>(index % 25) * 2.5f, 0, static_cast<float>(index / 25) * 2.5f});
    }
    for (int frame = 0; frame < 120; ++frame) Frame::Run(1 / 60.0);
    for (auto _ : state) Frame::Run(1 / 60.0);
    Stop();
}
BENCHMARK(FloatingBodies)->Arg(500)->Unit(benchmark::kMillisecond);

// Colliders that stand still should cost next to nothing.
void StandingColliders(benchmark::State& state) {
    Start({.contentFolder = "", .dataFolder = "", .isHeadless = true});
    for (int index = 0; index < state.range(0); ++index) {
        const auto object = SceneObject::Make("rock");
        object->transform->SetPosition({static_cast<float>(index % 100) * 3, 0, static_cast<float>(index / 100) * 3});
        object->Add<BoxCollider>()->isTrigger = index % 2 == 0;
    }
    for (int frame = 0; frame < 10; ++frame) Frame::Run(1 / 60.0);
    for (auto _ : state) Frame::Run(1 / 60.0);
    Stop();
}
BENCHMARK(StandingColliders)->Arg(5000)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
