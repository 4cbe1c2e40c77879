#pragma once

#include <array>
#include <cstddef>
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>

#include "engine/objects/trackable.h"

namespace engine {

// One operation to call later, together with the owner it belongs to: the call is dropped once the owner is gone.
// Two callbacks are equal when they call the same method of the same owner.
template <class... Args>
class Callback {
public:
    Callback() = default;

    template <class Owner, class Base, class Result, class... Taken>
    requires std::is_base_of_v<Base, Owner> Callback(Owner* owner, Result (Base::*method)(Taken...))
        : Callback(owner, method, MethodTag{}) {}
    template <class Owner, class Base, class Result, class... Taken>
    requires std::is_base_of_v<Base, Owner> Callback(Owner* owner, Result (Base::*method)(Taken...) const)
        : Callback(owner, method, MethodTag{}) {}

    // A free function or a lambda. Copies are equal to each other, and to nothing else.
    template <class Function>
    requires std::is_invocable_v<Function&, Args...> Callback(Trackable* owner, Function function)
        : owner(owner), function(std::make_shared<std::function<void(Args...)>>(std::move(function))) {}

    explicit operator bool() const { return bool(owner); }
    Trackable* Owner() const { return owner.Get(); }

    // Does nothing when the owner is gone.
    void operator()(Args... args) const {
        if (Trackable* target = owner.Get()) {
            KeepAlive running(*target);
            CallEvenIfEnded(args...);
        }
    }

    // For a raise that has made sure that the owner's memory is still there.
    void CallEvenIfEnded(Args... args) const {
        if (invoke) {
            invoke(object, method.data(), args...);
        } else if (function) {
            auto kept = function;
            (*kept)(args...);
        }
    }

    // The function object, when it is of that type.
    template <class Type>
    const Type* FunctionAs() const {
        return function ? function->template target<Type>() : nullptr;
    }

    bool operator==(const Callback& other) const {
        return owner == other.owner && object == other.object && invoke == other.invoke && method == other.method &&
               function == other.function;
    }

private:
    struct MethodTag {};
    using MethodBytes = std::array<std::byte, 2 * sizeof(void*)>;

    template <class Owner, class Method>
    Callback(Owner* owner, Method toCall, MethodTag) : owner(static_cast<Trackable*>(owner)), object(owner) {
        static_assert(sizeof(Method) <= sizeof(MethodBytes));
        std::memcpy(method.data(), &toCall, sizeof(Method));
        invoke = [](void* object, const std::byte* bytes, Args... args) {
            Method called;
            std::memcpy(&called, bytes, sizeof(Method));
            auto* target = static_cast<Owner*>(object);
            if constexpr (std::is_invocable_v<Method, Owner*, Args...>) {
                std::invoke(called, target, args...);
            } else {
                std::invoke(called, target);
            }
        };
    }

    Ref<Trackable> owner;
    void* object = nullptr;
    MethodBytes method{};
    void (*invoke)(void*, const std::byte*, Args...) = nullptr;
    std::shared_ptr<std::function<void(Args...)>> function;
};

} // namespace engine
