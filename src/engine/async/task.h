#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/async/routine.h"
#include "engine/objects/trackable.h"

namespace engine {

void LogTaskFailure(std::exception_ptr error);

namespace detail {

struct Nothing {};

// What a task has to say. It outlives the task's code as long as somebody may ask.
template <class T>
struct TaskState {
    using Value = std::conditional_t<std::is_void_v<T>, Nothing, T>;

    std::optional<Value> value;
    std::exception_ptr error;
    bool wasErrorSeen = false;
    std::vector<std::coroutine_handle<>> waiting;

    bool IsDone() const { return value || error; }
    void Finish() {
        for (const auto coroutine : std::exchange(waiting, {})) coroutine.resume();
    }
    // The task's code was destroyed before its end: nobody who waits for it can go on.
    void Abandon() {
        for (const auto coroutine : std::exchange(waiting, {})) coroutine.destroy();
    }
    T Take() {
        if (error) {
            wasErrorSeen = true;
            std::rethrow_exception(error);
        }
        if constexpr (!std::is_void_v<T>) return *value;
    }
    ~TaskState() {
        if (error && !wasErrorSeen) LogTaskFailure(error);
    }
};

template <class T>
struct TaskPromiseValue {
    std::shared_ptr<TaskState<T>> state = std::make_shared<TaskState<T>>();
    void return_value(T value) { state->value = std::move(value); }
};
template <>
struct TaskPromiseValue<void> {
    std::shared_ptr<TaskState<void>> state = std::make_shared<TaskState<void>>();
    void return_void() { state->value.emplace(); }
};

} // namespace detail

// Work that belongs to nobody and ends with a value or an error. It runs at once up to its first wait, and goes on
// whether or not somebody waits for it; an error that nobody asked for is logged. While a task of a component waits,
// the component's memory stays, but the component may be destroyed: look at IsAlive after a wait.
// Write co_await in a statement of its own, not in a condition, and name its arguments first: GCC 12 frees temporaries
// in it twice.
template <class T>
class Task {
public:
    struct promise_type : detail::TaskPromiseValue<T> {
        promise_type() = default;
        // Of a member function: its object comes first. GCC 12 passes it as a reference type, hence remove_cvref.
        template <class Owner, class... Args>
        requires std::is_convertible_v < std::remove_cvref_t<Owner>
        *, Trackable* > explicit promise_type(Owner& owner, Args&&...)
            : owner(std::in_place, const_cast<std::remove_cvref_t<Owner>&>(owner)) {}
        ~promise_type() {
            if (!this->state->IsDone()) this->state->Abandon();
        }

        std::shared_ptr<RoutineRun> Run() const { return nullptr; }
        Task get_return_object() { return Task(this->state); }
        std::suspend_never initial_suspend() const { return {}; }
        auto final_suspend() const noexcept {
            struct End {
                bool await_ready() const noexcept { return false; }
                void await_suspend(std::coroutine_handle<promise_type> done) const noexcept {
                    const auto state = done.promise().state;
                    done.destroy();
                    state->Finish();
                }
                void await_resume() const noexcept {}
            };
            return End{};
        }
        void unhandled_exception() { this->state->error = std::current_exception(); }

        ParkingAwaiter await_transform(Wait wait) const { return {std::move(wait)}; }
        ParkingAwaiter await_transform(RoutineHandle routine) const {
            return {Until([routine = std::move(routine)] { return !routine.IsRunning(); })};
        }
        template <class U>
        auto await_transform(Task<U> task) const {
            struct Other {
                std::shared_ptr<detail::TaskState<U>> state;
                bool await_ready() const { return state->IsDone(); }
                void await_suspend(std::coroutine_handle<> coroutine) { state->waiting.push_back(coroutine); }
                U await_resume() const { return state->Take(); }
            };
            return Other{task.state};
        }

        std::optional<KeepAlive> owner;
    };

    bool IsDone() const { return state->IsDone(); }
    // The value, or the error thrown. Only when it is done.
    T Result() const { return state->Take(); }

private:
    template <class U>
    friend class Task;
    template <class U>
    friend class TaskSource;
    friend struct Routine::promise_type;
    explicit Task(std::shared_ptr<detail::TaskState<T>> state) : state(std::move(state)) {}

    std::shared_ptr<detail::TaskState<T>> state;
};

// A task that is finished from outside, such as by a service's answer. Only the first answer counts. Once the last copy
// is gone without one, whoever waits for it ends there.
template <class T>
class TaskSource {
public:
    Task<T> GetTask() const { return Task<T>(answer->state); }
    bool IsDone() const { return answer->state->IsDone(); }

    template <class... Value>
    void Finish(Value&&... value) {
        if (IsDone()) return;
        const auto state = answer->state;
        state->value.emplace(std::forward<Value>(value)...);
        state->Finish();
    }
    void Fail(std::exception_ptr error) {
        if (IsDone()) return;
        const auto state = answer->state;
        state->error = std::move(error);
        state->Finish();
    }

private:
    struct Answer {
        std::shared_ptr<detail::TaskState<T>> state = std::make_shared<detail::TaskState<T>>();
        ~Answer() { state->Abandon(); }
    };
    std::shared_ptr<Answer> answer = std::make_shared<Answer>();
};

// Done when all are; the first error is thrown then.
Task<void> WhenAll(std::vector<Task<void>> tasks);

template <class T>
auto Routine::promise_type::await_transform(Task<T> task) const {
    struct Done : ParkingAwaiter {
        Task<T> task;
        bool await_ready() const { return task.IsDone(); }
        T await_resume() const { return task.Result(); }
    };
    return Done{{Until([task] { return task.IsDone(); })}, task};
}

} // namespace engine
