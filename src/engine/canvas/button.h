/*
 * Splits a press in two: Pressable decides when input counts and calls the pure virtual Press(),
 * and Button answers by raising onClick, so another control need only supply its own Press().
 */
#pragma once

#include "engine/canvas/selectable.h"
#include "engine/events/event.h"

namespace engine {

// Base of what a click or a submit uses.
class Pressable : public Selectable, public PointerClickHandler, public SubmitHandler {
public:
    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit(const CanvasEvent& event) override;

protected:
    virtual void Press() = 0;

private:
    Routine ShowPress();
};

class Button : public Pressable {
public:
    Event<> onClick;

    static void Describe(TypeBuilder<Button>& type);

protected:
    void Press() override { onClick.Raise(); }
};

} // namespace engine
