#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/input/control.h"
#include "engine/math/vectors.h"
#include "engine/objects/shared.h"

namespace engine {

class InputActionSet;

// One way to work an action.
struct Binding {
    Binding(Control control, std::vector<Control> modifiers = {}) : control(control), modifiers(std::move(modifiers)) {}

    Control control;
    std::vector<Control> modifiers; // held with it, such as LeftControl
    InputSourceKind Kind() const { return control.Kind(); }
    bool operator==(const Binding&) const = default;
};

// What can be bound when an action listens. Keys and controller controls always can, wheel and mouse movement never.
struct ListenOptions {
    bool takesMouseButtons = true;
};

// Whatever the player can press: an action, or several as an axis.
class InputControl : public Trackable {
public:
    virtual bool IsPressed() const = 0;
    virtual bool WasPressed() const = 0;  // in this frame
    virtual bool WasReleased() const = 0; // in this frame
};

// Something that the player does, with the keys, mouse controls and controller controls that do it. It belongs to a
// set, which makes it.
class InputAction final : public InputControl {
public:
    const std::string name;

    InputAction(InputActionSet& set, std::string name, std::vector<Binding> defaults);

    float Value() const; // of the binding that is pressed most
    bool IsPressed() const override { return Value() > 0.5f; }
    bool WasPressed() const override { return IsPressed() && !WasHeld(); }
    bool WasReleased() const override { return !IsPressed() && WasHeld(); }

    const std::vector<Binding>& Bindings() const { return bindings; }
    const Binding* FirstBinding(InputSourceKind kind) const; // nullptr when there is none
    void RemoveBinding(const Binding& binding);
    void RestoreDefaults();

    // The next input becomes its only binding of that kind, as the set's listening says.
    void ListenForBinding();
    void StopListening();
    bool IsListening() const;

    std::optional<ListenOptions> listenOptions; // in place of the set's

private:
    friend class InputActionSet;
    bool WasHeld() const; // in the last frame
    void Take(Binding binding);

    Ref<InputActionSet> set;
    const std::vector<Binding> defaults;
    std::vector<Binding> bindings;
};

// Two actions that pull in opposite directions.
class OneAxisInput final : public InputControl {
public:
    const Shared<InputAction> negative, positive;

    OneAxisInput(Shared<InputAction> negative, Shared<InputAction> positive)
        : negative(std::move(negative)), positive(std::move(positive)) {}

    float Value() const { return positive->Value() - negative->Value(); }
    // Either direction counts; it is released when neither is held any more.
    bool IsPressed() const override { return negative->IsPressed() || positive->IsPressed(); }
    bool WasPressed() const override { return negative->WasPressed() || positive->WasPressed(); }
    bool WasReleased() const override { return (negative->WasReleased() || positive->WasReleased()) && !IsPressed(); }
};

class TwoAxisInput final : public InputControl {
public:
    const OneAxisInput x, y;

    TwoAxisInput(Shared<InputAction> left, Shared<InputAction> right, Shared<InputAction> down, Shared<InputAction> up)
        : x(std::move(left), std::move(right)), y(std::move(down), std::move(up)) {}

    Vector2 Value() const { return {x.Value(), y.Value()}; }
    bool IsPressed() const override { return x.IsPressed() || y.IsPressed(); }
    bool WasPressed() const override { return x.WasPressed() || y.WasPressed(); }
    bool WasReleased() const override { return (x.WasReleased() || y.WasReleased()) && !IsPressed(); }
};

} // namespace engine
