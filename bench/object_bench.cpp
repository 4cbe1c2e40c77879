/*
 * Sets the engine's frames against bare loops that do the same work, and the destroying of one
 * large family against that of many small ones. Crowd starts the engine, fills it with counters
 * and stops it again, while Compare runs the two sides in turn and labels the result with the
 * ratio of their fastest runs.
 */
#include <ranges>

#include "compare.h"
#include "engine/engine.h"
#include "engine/objects/frame.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"

// What the engine adds to the work of components and routines.
namespace {

using namespace engine;

class Counter final : public Component {
public:
    float seconds = 0;
    int steps = 0;

    void OnFrame() override { seconds += Time::delta; }
    Routine CountFrames() {
        for (;;) {
            // Waits before it counts, so a frame adds one step and starting the routine adds none.
            co_await NextFrame();
            ++steps;
        }
    }
    // Kept out of line so that the bare loop makes a real call for each counter; otherwise the
    // compiler could melt the calls into the loop.
    [[gnu::noinline]] void CountOne() { ++steps; }

    static void Describe(TypeBuilder<Counter>& type) { type.Base<Component>(); }
};

class Crowd {
public:
    explicit Crowd(int count) {
        Start({.contentFolder = "", .dataFolder = "", .isHeadless = true});
        Types::Add<Counter>();
        for (int index = 0; index < count; ++index) {
            // Plain pointers, good until Stop, since no benchmark destroys a counter before that.
            counters.push_back(SceneObject::Make("counter")->Add<Counter>().Get());
        }
        // One frame before the timing, for whatever the engine does once with new components.
        Frame::Run(1 / 60.0);
    }
    ~Crowd() { Stop(); }

    std::vector<Counter*> counters;
};

void FrameOf20000Components(benchmark::State& state) {
    Crowd crowd(20'000);
    // Held as Component pointers so that the bare loop makes virtual calls. Through a Counter,
    // which is final, the compiler could call OnFrame directly.
    const std::vector<Component*> components(crowd.counters.begin(), crowd.counters.end());
    Compare(
        state, 3, [] { Frame::Run(1 / 60.0); },
        [&] {
            for (Component* component : components) component->OnFrame();
        });
}
BENCHMARK(FrameOf20000Components)->Iterations(300);

void Resuming10000Routines(benchmark::State& state) {
    Crowd crowd(10'000);
    for (Counter* counter : crowd.counters) {
        counter->StartRoutine(counter->CountFrames());
        // Disabled so that the frame's time goes to the routines and not to OnFrame. The
        // measurement counts on routines going on in a disabled component.
        counter->SetEnabled(false);
    }
    Compare(
        state, 10, [] { Frame::Run(1 / 60.0); },
        [&] {
            for (Counter* counter : crowd.counters) counter->CountOne();
        });
}
BENCHMARK(Resuming10000Routines)->Iterations(300);

void MakeAndDestroy(int families, int childrenEach, void (*destroy)(std::vector<Ref<SceneObject>> children)) {
    for (int family = 0; family < families; ++family) {
        const auto parent = SceneObject::Make("parent");
        for (int index = 0; index < childrenEach; ++index) SceneObject::Make("child", parent);
        // The list is handed over by value, so the loops in it aren't disturbed when children
        // leave their parent.
        destroy(parent->Children());
        // Gives those that were only marked by Destroy a frame in which to go, before their parent
        // does.
        Frame::Run(1 / 60.0);
        DestroyNow(parent);
    }
}

// One by one, the first or the last first: as quick as those of small families.
void Destroying10000Siblings(benchmark::State& state, void (*destroy)(std::vector<Ref<SceneObject>> children)) {
    Crowd nobody(0);
    // Both sides make 10,000 children. If removing one meant a search through its siblings, the
    // single family would take far more than 1.5 times as long.
    Compare(
        state, 1.5, [&] { MakeAndDestroy(1, 10'000, destroy); }, [&] { MakeAndDestroy(100, 100, destroy); });
}
BENCHMARK_CAPTURE(Destroying10000Siblings, Now, [](auto children) {
    for (const auto& child : children) DestroyNow(child);
}) -> Iterations(20);
BENCHMARK_CAPTURE(Destroying10000Siblings, NowFromTheEnd, [](auto children) {
    for (const auto& child : std::views::reverse(children)) DestroyNow(child);
}) -> Iterations(20);
BENCHMARK_CAPTURE(Destroying10000Siblings, Later, [](auto children) {
    for (const auto& child : children) Destroy(child);
}) -> Iterations(20);
BENCHMARK_CAPTURE(Destroying10000Siblings, LaterFromTheEnd, [](auto children) {
    for (const auto& child : std::views::reverse(children)) Destroy(child);
}) -> Iterations(20);

} // namespace

BENCHMARK_MAIN();
