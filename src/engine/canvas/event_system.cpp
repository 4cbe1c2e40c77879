#include "engine/canvas/event_system.h"

#include <algorithm>
#include <array>
#include <span>

#include "engine/canvas/pointers.h"
#include "engine/input/control_table.h"
#include "engine/input/devices.h"
#include "engine/objects/time.h"

namespace engine {
namespace {

struct Direction {
    MoveDirection direction;
    std::array<Control, 3> controls;
};
constexpr std::array directions{
    Direction{MoveDirection::LEFT,
              {ControlNamed("LeftArrow"), ControlNamed("Pad.Left"), ControlNamed("Pad.LeftStick.Left")}},
    Direction{MoveDirection::UP, {ControlNamed("UpArrow"), ControlNamed("Pad.Up"), ControlNamed("Pad.LeftStick.Up")}},
    Direction{MoveDirection::RIGHT,
              {ControlNamed("RightArrow"), ControlNamed("Pad.Right"), ControlNamed("Pad.LeftStick.Right")}},
    Direction{MoveDirection::DOWN,
              {ControlNamed("DownArrow"), ControlNamed("Pad.Down"), ControlNamed("Pad.LeftStick.Down")}}};
constexpr std::array submitControls{ControlNamed("Return"), ControlNamed("NumpadEnter"), ControlNamed("Space"),
                                    ControlNamed("Pad.South")};
constexpr std::array cancelControls{ControlNamed("Escape"), ControlNamed("Pad.East")};

constexpr double firstRepeat = 0.5;
constexpr double nextRepeats = 0.1;
double repeatsAt = 0;

bool WasPressed(std::span<const Control> controls) {
    return std::any_of(controls.begin(), controls.end(), Devices::WasPressed);
}

// The direction that the player asks for in this frame; again and again while it is held.
const Direction* AskedDirection() {
    for (const Direction& one : directions) {
        if (!WasPressed(one.controls)) continue;
        repeatsAt = Time::unscaledNow + firstRepeat;
        return &one;
    }
    for (const Direction& one : directions) {
        if (!std::any_of(one.controls.begin(), one.controls.end(), Devices::IsPressed)) continue;
        if (Time::unscaledNow < repeatsAt) return nullptr;
        repeatsAt = Time::unscaledNow + nextRepeats;
        return &one;
    }
    return nullptr;
}

} // namespace

void EventSystem::Select(Ref<SceneObject> object, const CanvasEvent& event) {
    if (object == selected) return;
    Tell(std::exchange(selected, {}), &DeselectHandler::OnDeselect, event);
    if (selected) return;
    selected = object;
    Tell(object, &SelectHandler::OnSelect, event);
}

void EventSystem::Reset() { Pointers::Reset(); }

void EventSystem::Run() {
    Pointers::Run();
    RunKeys();
}

void EventSystem::RunKeys() {
    if (!selected || !selected->IsActive()) return;
    if (const Direction* asked = AskedDirection()) {
        MoveEvent event;
        event.direction = asked->direction;
        Tell(selected, &MoveHandler::OnMove, event);
    }
    if (WasPressed(submitControls)) Tell(selected, &SubmitHandler::OnSubmit, CanvasEvent());
    if (WasPressed(cancelControls)) Tell(selected, &CancelHandler::OnCancel, CanvasEvent());
}

} // namespace engine
