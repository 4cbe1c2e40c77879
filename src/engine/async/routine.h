#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <utility>

#include "engine/async/parking.h"
#include "engine/objects/trackable.h"

namespace engine {

class Component;
class Routine;
class RoutineHandle;
template <class T>
class Task;

// One started routine, with those that it waits for inside.
struct RoutineRun {
    const Component* owner = nullptr; // its memory outlives the run
    std::coroutine_handle<> outermost;
    bool isStepping = false; // its code is running now
    bool isStopped = false;
    bool isOver = false;
};

// Work of a component that goes on over several frames:
//     Routine Lamp::Blink() {
//         for (;;) {
//             light->SetEnabled(!light->IsEnabled());
//             co_await Seconds(0.5);
//         }
//     }
//     StartRoutine(Blink());
// It can wait for a frame or a time, for another routine, for one that runs on its own, and for a task.
class [[nodiscard]] Routine {
public:
    struct promise_type {
        std::shared_ptr<RoutineRun> run;
        std::coroutine_handle<> waiting; // the routine that waits for this one
        std::exception_ptr error;

        const std::shared_ptr<RoutineRun>& Run() const { return run; }
        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() const { return {}; }
        auto final_suspend() const noexcept {
            struct Return {
                bool await_ready() const noexcept { return false; }
                std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> done) const noexcept {
                    const auto waiting = done.promise().waiting;
                    return waiting ? waiting : std::noop_coroutine();
                }
                void await_resume() const noexcept {}
            };
            return Return{};
        }
        void return_void() const {}
        void unhandled_exception() { error = std::current_exception(); }

        ParkingAwaiter await_transform(Wait wait) const { return {std::move(wait)}; }
        auto await_transform(Routine inner) const;
        ParkingAwaiter await_transform(RoutineHandle other) const;
        template <class T>
        auto await_transform(Task<T> task) const;
    };

    Routine(Routine&& other) noexcept : coroutine(std::exchange(other.coroutine, nullptr)) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine() {
        if (coroutine) coroutine.destroy();
    }

private:
    friend class Routines;
    explicit Routine(std::coroutine_handle<promise_type> coroutine) : coroutine(coroutine) {}

    std::coroutine_handle<promise_type> coroutine;
};

// Tells of a started routine. Also valid when it is over, or was never started.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::shared_ptr<RoutineRun> run) : run(std::move(run)) {}

    bool IsRunning() const { return run && !run->isOver && !run->isStopped; }
    // What it would still have done never happens. From inside the routine, it ends at its next wait.
    void Stop();

private:
    std::shared_ptr<RoutineRun> run;
};

class Routines {
public:
    static RoutineHandle Start(Component& owner, Routine routine);
    static void StopAll(Component& owner);
    // Runs a coroutine until its next wait.
    static void Step(const std::shared_ptr<RoutineRun>& run, std::coroutine_handle<> coroutine);

private:
    friend class RoutineHandle;
    static void End(RoutineRun& run);
};

inline auto Routine::promise_type::await_transform(Routine inner) const {
    struct Inside {
        Routine inner;
        bool await_ready() const { return false; }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> outer) {
            inner.coroutine.promise().run = outer.promise().run;
            inner.coroutine.promise().waiting = outer;
            return inner.coroutine;
        }
        void await_resume() const {
            if (inner.coroutine.promise().error) std::rethrow_exception(inner.coroutine.promise().error);
        }
    };
    return Inside{std::move(inner)};
}

inline ParkingAwaiter Routine::promise_type::await_transform(RoutineHandle other) const {
    return {Until([other = std::move(other)] { return !other.IsRunning(); })};
}

} // namespace engine
