/*
 * Turns fingers on the screen into values of controls, as if a controller had been used. Enabled
 * controls register themselves in a shared list, and RunFrame offers them new fingers, buttons
 * before sticks. A control that took a finger keeps its id and writes into a fresh table of values
 * through Work until the finger or the area is gone, then once through End. Hold passes the
 * differences from the last frame on to Devices. Fingers that nobody took, and those of sticks
 * that were disabled meanwhile, are remembered so that a stick can pick them up later.
 */
#include "engine/input/touch_controls.h"

#include <algorithm>
#include <array>
#include <glm/geometric.hpp>

#include "engine/input/control_table.h"
#include "engine/input/devices.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/screen.h"

namespace engine {
namespace {

using Values = std::array<float, controlNames.size()>;

std::vector<TouchControl*> controls;
std::vector<Ref<TouchControl>> awaited; // switched off, with a finger that still lies there
std::vector<Touch> early;               // as they came down, while nothing was there for them
bool hasChanged = false;
Values lastValues{};

const Touch* FindTouch(std::int64_t finger) {
    const auto& touches = Devices::Touches();
    const auto found = std::ranges::find(touches, finger, &Touch::id);
    // A touch that has ended may still be in the list but counts as gone; this relies on the later
    // phases following ENDED.
    return found == touches.end() || found->phase >= Touch::ENDED ? nullptr : &*found;
}

void Hold(const Values& values) {
    const auto touchScreen = AttachedDevices::First(DeviceClass::TOUCH_SCREEN);
    for (std::uint16_t place = 1; place < values.size(); ++place) {
        // Sending just the changes keeps untouched controls from being set to zero in each frame.
        // Place 0 is skipped, so a value written there reaches no device.
        if (values[place] != lastValues[place]) Devices::SetValueNow({place}, values[place], touchScreen);
    }
    lastValues = values;
}

} // namespace

void TouchControl::SetRectangle(Ref<RectTransform> newRectangle, Ref<Canvas> newCanvas) {
    rectangle = std::move(newRectangle);
    canvas = std::move(newCanvas);
    // Makes Place run again even if the new rectangle has the same version number as the old one.
    placedVersion = ~0u;
}

const RectTransform* TouchControl::Area() const {
    // Without a rectangle of its own choosing, the control uses the one on its object.
    const RectTransform* area = rectangle ? rectangle.Get() : RectTransform::Of(object.Get());
    if (!area || !area->object->IsActive()) return nullptr;
    return canvas && !canvas->IsActiveAndEnabled() ? nullptr : area;
}

bool TouchControl::Contains(const Vector2& screenPoint) const {
    const RectTransform* area = Area();
    return area && area->Rect().Contains(area->FromScreen(screenPoint));
}

bool TouchControl::CanBeTouchedAt(const Vector2& screenPoint) const {
    if (!TakesFingers() || !Contains(screenPoint)) return false;
    // Area can't be null here, because Contains has just succeeded.
    const Canvas* around = Canvas::Around(*Area());
    return !around || around->acceptsPointers;
}

bool TouchControl::Take(const Touch& touch) {
    // A control holds one finger at a time; a second one is refused until the first is gone.
    if (finger || !CanBeTouchedAt(touch.position)) return false;
    finger = touch.id;
    Begin(Area()->FromScreen(touch.position));
    return true;
}

void TouchControl::OnEnabled() {
    controls.push_back(this);
    std::erase(awaited, Ref<TouchControl>(this));
    hasChanged = true;
    // A finger still held from before the control was disabled goes on without a new Begin.
    // Otherwise the control is reset.
    if (!finger) LetGo();
}

void TouchControl::OnDisabled() {
    std::erase(controls, this);
    hasChanged = true;
    if (!finger) return;
    // The finger stays with the control, and ForgetLiftedFingers watches it until it is lifted or
    // the control comes back.
    if (AwaitsFinger()) return awaited.push_back(this);
    LetGo();
}

void TouchControl::LetGo() {
    // End may write a press, as a button does for a tap. This table is thrown away, so switching a
    // control on or off presses nothing.
    Values unheeded{};
    finger.reset();
    End(unheeded);
}

void TouchControl::Place() {
    const RectTransform* area = Area();
    // An object with a RectTransform is laid out by its canvas and must not be moved here. An
    // unchanged version means that the last placement still holds.
    if (!area || RectTransform::Of(object.Get()) || area->Version() == placedVersion) return;
    placedVersion = area->Version();
    const auto corners = area->Corners();
    const Vector2 middle = (corners[0] + corners[2]) / 2.0f;
    transform->SetPosition({middle, 0});
    transform->SetRotation(area->Rotation());
    // Distances between corners give the right size for a turned rectangle too. Corners (0,0),
    // (0,50), (100,50), (100,0) give a middle of (50,25) and a scale of 100 by 50.
    transform->SetLocalScale({glm::distance(corners[0], corners[3]), glm::distance(corners[0], corners[1]), 1});
}

Vector2 TouchButton::OnScreen(const Vector2& place) const { return Vector2(Area()->ToWorld({place, 0})); }

void TouchButton::Begin(const Vector2& place) {
    firstPlace = OnScreen(place);
    firstTouched = Time::unscaledNow;
    isDragged = false;
}

void TouchButton::Work(const Vector2& place, std::span<float> values) {
    constexpr double stillSeconds = 0.15;
    constexpr float slack = 1 / 45.0f; // of the screen's height
    // Once dragged, the finger stays so until the next Begin, even if it returns. At a height of
    // 1080 the slack is 24.
    isDragged |= leavesDrags && glm::distance(OnScreen(place), firstPlace) > slack * static_cast<float>(Screen::height);
    // With leavesDrags the press waits 0.15 seconds, since the finger may yet turn out to be a
    // drag; other buttons press at once.
    if (isDragged || (leavesDrags && Time::unscaledNow - firstTouched < stillSeconds)) return;
    values[target.place] = 1;
}

// A tap may have been too short for that.
void TouchButton::End(std::span<float> values) {
    // Presses for the frame in which the finger is lifted; the next frame starts from zeros and
    // releases the button.
    if (leavesDrags && !isDragged) values[target.place] = 1;
}

void TouchStick::SetJoystickVisible(bool visible) {
    // Matters only when a finger is taken: one that already holds the stick goes on working it.
    isVisible = visible;
    if (ring) ring->object->SetActive(visible);
    if (knob) knob->object->SetActive(visible);
}

void TouchStick::MoveTo(const Ref<Transform>& picture, const Vector2& place) const {
    const RectTransform* area = Area();
    if (picture && area) picture->SetPosition(area->ToWorld({place, 0}));
}

void TouchStick::Begin(const Vector2& place) {
    middle = startsAtFinger ? place : Area()->Rect().Centre();
    MoveTo(ring, middle);
}

void TouchStick::Work(const Vector2& place, std::span<float> values) {
    const Vector2 size = Area()->Rect().Size();
    // A rectangle of 200 by 120 with a reach of 0 gives 60, so a finger 30 to the right of the
    // middle pushes the stick half way.
    const float fullPush = reach > 0 ? reach : std::min(size.x, size.y) / 2;
    Vector2 push = fullPush > 0 ? (place - middle) / fullPush : Vector2(0);
    // Keeps the push inside a circle: (1.5, 2) has length 2.5 and becomes (0.6, 0.8). The knob
    // therefore stops at the reach while the finger may go on.
    if (const float length = glm::length(push); length > 1) push /= length;
    MoveTo(knob, middle + push * fullPush);

    const bool isLeft = target == TouchStickTarget::LEFT_STICK;
    std::size_t control = (isLeft ? ControlNamed("Pad.LeftStick.Up") : ControlNamed("Pad.RightStick.Up")).place;
    // The order must match the table, where four controls follow each other from Up. A push of
    // (0.6, 0.8) gives 0.8, 0, 0 and 0.6. The maximum drops negative parts and lets the stronger
    // of two sticks with the same target win.
    for (const float direction : {push.y, -push.y, -push.x, push.x}) {
        values[control] = std::max({values[control], direction, 0.0f});
        ++control;
    }
}

void TouchStick::End(std::span<float> /*values*/) {
    // End is also called because the area has gone, and then there is no centre to return to.
    if (!Area()) return;
    MoveTo(ring, Area()->Rect().Centre());
    MoveTo(knob, Area()->Rect().Centre());
}

std::vector<Ref<TouchControl>> TouchControls::All() { return {controls.begin(), controls.end()}; }

void TouchControls::GiveFinger(const Touch& touch) {
    bool isTaken = false, isHeeded = false;
    const auto offer = [&](TouchControl& control) {
        if (!control.Take(touch)) return;
        isHeeded = true;
        isTaken |= control.KeepsFinger();
    };
    for (TouchControl* control : controls) {
        // Buttons are all asked, even after one has taken the finger, so overlapping ones are
        // pressed together.
        if (dynamic_cast<TouchButton*>(control)) offer(*control);
    }
    for (TouchControl* control : controls) {
        // A button with leavesDrags took the finger without keeping it, so a stick below can have
        // it as well. Buttons that hold it already refuse this second offer.
        if (!isTaken) offer(*control);
    }
    if (!isHeeded) early.push_back(touch);
}

void TouchControls::GiveEarlyFingers() {
    std::erase_if(early, [](const Touch& touch) {
        return !FindTouch(touch.id) || std::ranges::any_of(controls, [&touch](TouchControl* control) {
            // The stored touch still has the place where the finger came down, so that place, not
            // the present one, must lie in the control.
            return control->AwaitsFinger() && control->Take(touch);
        });
    });
}

void TouchControls::ForgetLiftedFingers() {
    std::erase_if(awaited, [](const Ref<TouchControl>& control) {
        if (control && FindTouch(*control->finger)) return false;
        // Lets the control take another finger, and makes OnEnabled reset it when it returns.
        if (control) control->finger.reset();
        return true;
    });
}

void TouchControls::RunFrame() {
    ForgetLiftedFingers();
    // The flag is cleared before the notice, so a control that a handler switches on or off is
    // reported in the next frame.
    if (std::exchange(hasChanged, false)) changed.Raise();
    for (TouchControl* control : controls) control->Place();
    for (const Touch& touch : Devices::Touches()) {
        if (touch.phase == Touch::BEGAN) GiveFinger(touch);
    }
    GiveEarlyFingers();
    // Starts from zeros, so what no control writes in this frame is released by Hold.
    Values values{};
    for (TouchControl* control : controls) {
        if (!control->finger) continue;
        const Touch* touch = FindTouch(*control->finger);
        if (touch && control->Area()) {
            control->Work(control->Area()->FromScreen(touch->position), values);
        } else {
            // Reached when the finger was lifted or the area can't be seen any more; End still
            // writes into the values of this frame.
            control->finger.reset();
            control->End(values);
        }
    }
    Hold(values);
}

void TouchControl::Describe(TypeBuilder<TouchControl>& type) {
    type.Base<Component>();
    type.Fields<&TouchControl::rectangle, &TouchControl::canvas>();
}

void TouchButton::Describe(TypeBuilder<TouchButton>& type) {
    type.Base<TouchControl>();
    type.Fields<&TouchButton::target, &TouchButton::leavesDrags>();
}

void TouchStick::Describe(TypeBuilder<TouchStick>& type) {
    type.Base<TouchControl>();
    type.Fields<&TouchStick::target, &TouchStick::reach, &TouchStick::startsAtFinger, &TouchStick::ring,
                &TouchStick::knob>();
}

} // namespace engine
