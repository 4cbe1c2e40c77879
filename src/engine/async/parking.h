#pragma once

#include <coroutine>
#include <memory>
#include <utility>

#include "engine/async/waits.h"

namespace engine {

struct RoutineRun;

// Holds the coroutines that wait for the frame, in the order in which they began to wait.
class Parking {
public:
    // run is the routine that the coroutine belongs to, or none for a task.
    static void Park(Wait&& wait, std::coroutine_handle<> coroutine, const std::shared_ptr<RoutineRun>& run);

    static void RunFrameWaits();
    static void RunFixedStepWaits();
    static void RunEndOfFrameWaits();
    // Destroys what still waits, when the engine stops.
    static void Clear();
};

// Lets a coroutine wait for the frame. Promise says which routine it belongs to.
struct ParkingAwaiter {
    Wait wait;
    bool await_ready() const { return false; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> coroutine) {
        Parking::Park(std::move(wait), coroutine, coroutine.promise().Run());
    }
    void await_resume() const {}
};

} // namespace engine
