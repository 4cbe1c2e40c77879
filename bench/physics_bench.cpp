/*
 * Times frames with 500 floating bodies, with 5000 colliders at rest and with 200 agents on their
 * way, and the building of a navigation mesh. Each benchmark starts an engine of its own without
 * content, fills the scene, runs its loop and stops the engine. Frames are always told that 1/60
 * of a second has passed, so the simulated work doesn't depend on the machine's speed.
 */
#include <benchmark/benchmark.h>

#include <cmath>

#include "engine/engine.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/objects/frame.h"
#include "engine/objects/scene.h"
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
            // The wave runs along x and moves with the time, up to 0.3 metres high, so the bodies
            // are kept in motion.
            const float wave = 0.3f * std::sin(point.x + static_cast<float>(Time::now));
            // A quarter of gravity at each of four corners makes the whole. It takes the place of
            // the body's own gravity, which MakeFloatingBody turns off; with both, a body would
            // weigh twice as much.
            body->AddForceAt(Physics::gravity * 0.25f, point, ForceMode::ACCELERATION);
            // The push grows with the depth of the corner, by 10 for each metre. Against a gravity
            // of 9.81 the four corners balance the weight at about 0.25 metres under the wave,
            // since 4 * 10 * 0.245 is 9.8.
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
void FrameOf500FloatingBodies(benchmark::State& state) {
    state.SetLabel("at most 2 ms");
    Start({.contentFolder = "", .dataFolder = "", .isHeadless = true});
    Types::Add<Float>();
    for (int index = 0; index < 500; ++index) {
        // Rows of 25, 2.5 metres apart. The boxes are 2 metres wide, which leaves half a metre
        // between them: body 26 stands at 2.5, 2.5.
        MakeFloatingBody({static_cast<float>(index % 25) * 2.5f, 0, static_cast<float>(index / 25) * 2.5f});
    }
    // Two seconds of game time for the bodies to get from their flat start into the swing of the
    // waves, before the clock runs.
    for (int frame = 0; frame < 120; ++frame) Frame::Run(1 / 60.0);
    for (auto _ : state) Frame::Run(1 / 60.0);
    Stop();
}
BENCHMARK(FrameOf500FloatingBodies)->Unit(benchmark::kMillisecond);

// Colliders that stand still should cost next to nothing.
void FrameOf5000StandingColliders(benchmark::State& state) {
    state.SetLabel("at most 0.5 ms");
    Start({.contentFolder = "", .dataFolder = "", .isHeadless = true});
    for (int index = 0; index < 5000; ++index) {
        const auto object = SceneObject::Make("rock");
        object->transform->SetPosition({static_cast<float>(index % 100) * 3, 0, static_cast<float>(index / 100) * 3});
        // Every other collider is a trigger, so both kinds are measured at once.
        object->Add<BoxCollider>()->isTrigger = index % 2 == 0;
    }
    for (int frame = 0; frame < 10; ++frame) Frame::Run(1 / 60.0);
    for (auto _ : state) Frame::Run(1 / 60.0);
    Stop();
}
BENCHMARK(FrameOf5000StandingColliders)->Unit(benchmark::kMillisecond);

// A wide sea with islands in it.
void MakeSea() {
    SceneObject::Make("sea")->Add<NavigationSurface>()->size = {1000, 1000};
    for (int index = 0; index < 60; ++index) {
        const auto island = SceneObject::Make("island");
        // 37 and 61 share no factor with 100, so no two of the 60 islands have the same x or the
        // same z. Island 3 gets 11 and 83, which puts it at -390, 330. The places are the same in
        // each run.
        island->transform->SetPosition(
            {static_cast<float>(index * 37 % 100) * 10 - 500, 0, static_cast<float>(index * 61 % 100) * 10 - 500});
        island->Add<SphereCollider>()->radius = 25;
    }
}

// A frame with so many creatures under way, ten of which choose a new goal.
void FrameOf200Agents(benchmark::State& state) {
    state.SetLabel("at most 2 ms");
    Start({.contentFolder = "", .dataFolder = "", .isHeadless = true});
    MakeSea();
    std::vector<Ref<NavigationAgent>> agents;
    for (int index = 0; index < 200; ++index) {
        const auto object = SceneObject::Make("agent");
        // The agents start in a line across the sea, from -400 to 396.
        object->transform->SetPosition({static_cast<float>(index) * 4 - 400, 0, 0});
        agents.push_back(object->Add<NavigationAgent>());
    }
    std::size_t next = 0;
    for (auto _ : state) {
        for (int count = 0; count < 10; ++count, ++next) {
            // The running number serves as an angle in radians, so goals jump about on a circle of
            // 450 metres and don't repeat. With ten new goals a frame, each of the 200 agents gets
            // one every 20 frames.
            const float angle = static_cast<float>(next);
            agents[next % agents.size()]->SetDestination({450 * std::sin(angle), 0, 450 * std::cos(angle)});
        }
        Frame::Run(1 / 60.0);
    }
    Stop();
}
BENCHMARK(FrameOf200Agents)->Unit(benchmark::kMillisecond);

void MeshOfASquareKilometre(benchmark::State& state) {
    state.SetLabel("at most 1000 ms");
    Start({.contentFolder = "", .dataFolder = "", .isHeadless = true});
    MakeSea();
    for (auto _ : state) Scenes::FindFirst<NavigationSurface>()->Build();
    Stop();
}
BENCHMARK(MeshOfASquareKilometre)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
