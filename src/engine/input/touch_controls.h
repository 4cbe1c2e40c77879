#pragma once

#include <optional>
#include <span>

#include "engine/canvas/canvas.h"
#include "engine/canvas/rect_transform.h"
#include "engine/events/event.h"
#include "engine/input/devices.h"

namespace engine {

// A part of the screen on which a finger works controls of a controller, for as long as it stays. It lies over a
// rectangle of a canvas, its own or another one, and does nothing while there is none to be seen. An object in the
// scene is moved there too: touch controls have a world of their own, with one unit a pixel and the origin in the
// screen's lower left corner, in which a picture one unit large covers the rectangle.
class TouchControl : public Component {
public:
    void SetRectangle(Ref<RectTransform> newRectangle, Ref<Canvas> newCanvas);
    bool HasReferences() const { return rectangle && canvas; }
    bool Contains(const Vector2& screenPoint) const;

    static void Describe(TypeBuilder<TouchControl>& type);

protected:
    const RectTransform* Area() const; // nullptr when there is none to be seen

private:
    friend class TouchControls;
    void OnEnabled() override;
    void OnDisabled() override;
    void Place();
    void LetGo();
    bool CanBeTouchedAt(const Vector2& screenPoint) const; // its canvas may accept no pointers
    bool Take(const Touch& touch);

    // The finger's place is in the rectangle's own space; values are those of all controls, in table order.
    virtual bool TakesFingers() const { return true; }
    virtual bool KeepsFinger() const { return true; }   // from what lies below
    virtual bool AwaitsFinger() const { return false; } // which may lie there while the control is away
    virtual void Begin(const Vector2& /*place*/) {}
    virtual void Work(const Vector2& place, std::span<float> values) = 0;
    virtual void End(std::span<float> /*values*/) {}

    Ref<RectTransform> rectangle;
    Ref<Canvas> canvas;
    std::optional<std::int64_t> finger;
    std::uint32_t placedVersion = ~0u;
};

// Holds a button. One finger presses all that lie under it.
class TouchButton final : public TouchControl {
public:
    Control target; // none only keeps the finger from what lies below
    // Taps and fingers that lie still press it. Those that move on belong to the stick below.
    bool leavesDrags = false;

    static void Describe(TypeBuilder<TouchButton>& type);

private:
    bool KeepsFinger() const override { return !leavesDrags; }
    void Begin(const Vector2& place) override;
    void Work(const Vector2& place, std::span<float> values) override;
    void End(std::span<float> values) override;
    Vector2 OnScreen(const Vector2& place) const;

    Vector2 firstPlace{0, 0}; // on the screen, as the button may move
    double firstTouched = 0;
    bool isDragged = false;
};

enum class TouchStickTarget { LEFT_STICK, RIGHT_STICK };
inline EnumTable Describe(TouchStickTarget) {
    return EnumTable::Of<TouchStickTarget::LEFT_STICK, TouchStickTarget::RIGHT_STICK>();
}

// Pushes a stick: fully at its reach. Buttons above it get the finger first.
class TouchStick final : public TouchControl {
public:
    TouchStickTarget target = TouchStickTarget::LEFT_STICK;
    float reach = 0;             // in units of its rectangle; 0 is half the shorter side
    bool startsAtFinger = false; // the middle is where the finger lands, not the rectangle's
    Ref<Transform> ring;         // may be absent
    Ref<Transform> knob;         // follows the finger

    // A hidden one takes no finger.
    void SetJoystickVisible(bool visible);

    static void Describe(TypeBuilder<TouchStick>& type);

private:
    bool TakesFingers() const override { return isVisible; }
    bool AwaitsFinger() const override { return true; }
    void Begin(const Vector2& place) override;
    void Work(const Vector2& place, std::span<float> values) override;
    void End(std::span<float> values) override;
    void MoveTo(const Ref<Transform>& picture, const Vector2& place) const;

    bool isVisible = true;
    Vector2 middle{0, 0};
};

// All touch controls that are switched on.
class TouchControls {
public:
    static std::vector<Ref<TouchControl>> All();
    static inline Event<> changed; // some were switched on or off since the last frame

    static void RunFrame(); // the frame's step

private:
    static void GiveFinger(const Touch& touch);
    static void GiveEarlyFingers();
    static void ForgetLiftedFingers();
};

} // namespace engine
