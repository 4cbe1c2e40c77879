#pragma once

#include <array>
#include <cstddef>
#include <cstring>
#include <memory>
#include <type_traits>
#include <typeinfo>
#include <utility>

#include "engine/objects/trackable.h"

namespace engine {

// What all callbacks have in common, whatever they are called with.
class AnyCallback {
public:
    AnyCallback();
    AnyCallback(const AnyCallback& other);
    AnyCallback(AnyCallback&& other) noexcept;
    AnyCallback& operator=(const AnyCallback& other);
    AnyCallback& operator=(AnyCallback&& other) noexcept;
    ~AnyCallback();

    explicit operator bool() const { return bool(owner); }
    Trackable* Owner() const { return owner.Get(); }

    // The function object, when it is of that type.
    template <class Function>
    const Function* FunctionAs() const {
        return functionType && *functionType == typeid(Function) ? static_cast<const Function*>(called.object)
                                                                 : nullptr;
    }

    bool operator==(const AnyCallback& other) const;

protected:
    friend class AnyEvent;

    struct Called {
        void* object = nullptr;                            // has the method, or is the function
        std::array<std::byte, 2 * sizeof(void*)> method{}; // empty for a function
        std::shared_ptr<void> function;                    // keeps it
    };
    template <class... Args>
    using Invoke = void (*)(const Called&, Args...);

    // Also when the owner has gone: whoever calls it has made sure that its memory is still there.
    template <class... Args>
    void Call(Args... args) const {
        if (invoke) reinterpret_cast<Invoke<Args...>>(invoke)(called, args...);
    }

    void Take(Trackable* newOwner, void* object, const void* method, std::size_t size, void (*toInvoke)());

    Ref<Trackable> owner;
    Called called;
    void (*invoke)() = nullptr; // an Invoke for what the callback is called with
    const std::type_info* functionType = nullptr;
};

// One operation to call later, together with the owner it belongs to: the call is dropped once the owner is gone.
// Two callbacks are equal when they call the same method of the same owner.
template <class... Args>
class Callback final : public AnyCallback {
public:
    Callback() = default;

    template <class Owner, class Base, class Result, class... Taken>
    requires std::is_base_of_v<Base, Owner> Callback(Owner* owner, Result (Base::*method)(Taken...)) {
        Take<sizeof...(Taken) != 0>(owner, method);
    }
    template <class Owner, class Base, class Result, class... Taken>
    requires std::is_base_of_v<Base, Owner> Callback(Owner* owner, Result (Base::*method)(Taken...) const) {
        Take<sizeof...(Taken) != 0>(owner, method);
    }

    // A free function or a lambda. Copies are equal to each other, and to nothing else.
    template <class Function>
    requires std::is_invocable_v<Function&, Args...> Callback(Trackable* newOwner, Function toCall) {
        owner = Ref<Trackable>(newOwner);
        called.function = std::make_shared<Function>(std::move(toCall));
        called.object = called.function.get();
        invoke = reinterpret_cast<void (*)()>(&CallFunction<Function>);
        functionType = &typeid(Function);
    }

    // Does nothing when the owner is gone.
    void operator()(Args... args) const {
        if (Trackable* target = owner.Get()) {
            KeepAlive running(*target);
            Call<Args...>(args...);
        }
    }

private:
    template <bool takesArguments, class Owner, class Method>
    void Take(Owner* newOwner, Method toCall) {
        static_assert(sizeof(Method) <= sizeof(called.method));
        AnyCallback::Take(newOwner, newOwner, &toCall, sizeof(Method),
                          reinterpret_cast<void (*)()>(&CallMethod<takesArguments, Owner, Method>));
    }

    template <bool takesArguments, class Owner, class Method>
    static void CallMethod(const Called& called, Args... args) {
        Method method;
        std::memcpy(&method, called.method.data(), sizeof(Method));
        auto* target = static_cast<Owner*>(called.object);
        if constexpr (takesArguments) {
            (target->*method)(args...);
        } else {
            (target->*method)();
        }
    }
    template <class Function>
    static void CallFunction(const Called& called, Args... args) {
        const auto kept = called.function;
        (*static_cast<Function*>(called.object))(args...);
    }
};

} // namespace engine
