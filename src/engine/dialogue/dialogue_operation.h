/*
 * Wraps a function of the game so that scripts can call it with a list of values. Make reads the
 * parameters and the result off the function's type while compiling, and builds from them a check
 * for each parameter and a call that converts the values and packs the result. Run checks the
 * count and then calls; the checks can also be used alone, without calling anything.
 */
#pragma once

#include <array>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/dialogue/dialogue_value.h"
#include "engine/objects/component.h"

namespace engine {

// What a call gives: a function's value, or the routine that the talk waits for.
struct DialogueResult {
    DialogueValue value;
    RoutineHandle routine;
};

// A function or command of the game that scripts call by name.
struct DialogueOperation {
    using Arguments = std::span<const DialogueValue>;

    // The call made by Make holds the same object as a plain pointer, so this has to be asked
    // whether the owner is still there before Run.
    Ref<Trackable> owner;
    bool isFunction = false;
    DialogueValue neutral; // what a function gives when it can't be called
    std::function<DialogueResult(Arguments)> call;
    // One for each parameter; it throws DialogueError when the value doesn't fit.
    std::vector<void (*)(const DialogueValue&)> parameters;

    template <class Owner, class Function>
    static DialogueOperation Make(Owner* owner, Function function, bool isFunction);

    DialogueResult Run(Arguments arguments) const {
        // Has to come first, as the call takes as many arguments as there are parameters without
        // looking at how many were given.
        CheckCount(arguments.size());
        const KeepAlive running(*owner);
        return call(arguments);
    }
    void CheckCount(std::size_t count) const {
        if (count == parameters.size()) return;
        throw DialogueError("it takes " + std::to_string(parameters.size()) + ", not " + std::to_string(count) +
                            " arguments");
    }
};

namespace detail {

template <class Result, class... Parameters>
struct Signature {
    using Returned = Result;
    static constexpr std::size_t count = sizeof...(Parameters);

    // Converts all arguments before it calls.
    template <class Call>
    static Result Apply(const Call& call, DialogueOperation::Arguments arguments) {
        return Apply(call, arguments, std::index_sequence_for<Parameters...>());
    }
    template <class Call, std::size_t... indices>
    static Result Apply(const Call& call, [[maybe_unused]] DialogueOperation::Arguments arguments,
                        std::index_sequence<indices...>) {
        // For the parameters (const std::string&, int) this becomes
        // call(arguments[0].As<std::string>(), arguments[1].As<int>()). References are taken off
        // the types, so each argument is converted to a value of its own.
        return call(arguments[indices].template As<std::remove_cvref_t<Parameters>>()...);
    }
    static std::vector<void (*)(const DialogueValue&)> Checks() {
        // The converted value is thrown away; what counts is whether As throws. The lambdas
        // capture nothing, so they fit into plain function pointers.
        return {[](const DialogueValue& value) { value.As<std::remove_cvref_t<Parameters>>(); }...};
    }
};

// For lambdas and other objects that can be called: their operator() is a member function, which
// one of the cases below takes apart. It must be a single one and no template, or its address
// would be ambiguous.
template <class Function>
struct SignatureOf : SignatureOf<decltype(&Function::operator())> {};
template <class Result, class... Parameters>
struct SignatureOf<Result (*)(Parameters...)> : Signature<Result, Parameters...> {};
template <class Result, class Class, class... Parameters>
struct SignatureOf<Result (Class::*)(Parameters...)> : Signature<Result, Parameters...> {};
template <class Result, class Class, class... Parameters>
struct SignatureOf<Result (Class::*)(Parameters...) const> : Signature<Result, Parameters...> {};

} // namespace detail

template <class Owner, class Function>
DialogueOperation DialogueOperation::Make(Owner* owner, Function function, bool isFunction) {
    using Signature = detail::SignatureOf<Function>;
    using Returned = typename Signature::Returned;
    DialogueOperation made;
    made.owner = *owner;
    made.isFunction = isFunction;
    made.parameters = Signature::Checks();
    // The empty value of the returned type, such as 0 for an int. When the type can't become a
    // DialogueValue, as with void, neutral stays as it is.
    if constexpr (std::is_constructible_v<DialogueValue, Returned>) made.neutral = std::remove_cvref_t<Returned>();
    made.call = [owner, function](Arguments arguments) -> DialogueResult {
        // Gives member functions and plain ones the same form, so that Apply needn't know the
        // owner.
        const auto run = [&](auto&&... converted) -> Returned {
            if constexpr (std::is_member_function_pointer_v<Function>) {
                return (owner->*function)(std::forward<decltype(converted)>(converted)...);
            } else {
                return function(std::forward<decltype(converted)>(converted)...);
            }
        };
        if constexpr (std::is_same_v<Returned, Routine>) {
            // The arguments are converted before the routine starts, so one that doesn't fit
            // throws here and nothing is started.
            return {{}, owner->StartRoutine(Signature::Apply(run, arguments))};
        } else if constexpr (std::is_void_v<Returned>) {
            Signature::Apply(run, arguments);
            return {};
        } else {
            return {Signature::Apply(run, arguments), {}};
        }
    };
    return made;
}

} // namespace engine
