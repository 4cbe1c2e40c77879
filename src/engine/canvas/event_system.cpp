/*
 * Passes the player's input on to components once a frame: pointers first, then keys and
 * controller buttons. Directions, submit and cancel go to the one selected object through Tell,
 * which calls its handlers. Since a handler may change the selection, it is read again before each
 * event.
 */
#include "engine/canvas/event_system.h"

#include <algorithm>
#include <array>
#include <span>

#include "engine/canvas/key_repeat.h"
#include "engine/canvas/pointers.h"
#include "engine/canvas/selectable.h"
#include "engine/input/control_table.h"
#include "engine/input/devices.h"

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

// One for each entry of directions, at the same index.
std::array<KeyRepeat, directions.size()> repeats;

bool WasPressed(std::span<const Control> controls) {
    return std::any_of(controls.begin(), controls.end(), Devices::WasPressed);
}

} // namespace

void EventSystem::Select(Ref<SceneObject> object, const CanvasEvent& event) {
    if (object == selected) return;
    // The selection is emptied before the old object hears of it, so anything found there
    // afterwards was selected by its handler and stands.
    Tell(std::exchange(selected, {}), &DeselectHandler::OnDeselect, event);
    if (selected) return;
    selected = object;
    Tell(object, &SelectHandler::OnSelect, event);
    // OnSelect may have moved the selection on; then the event for this object is left out.
    if (object && object == selected) hasSelected.Raise(object);
}

void EventSystem::Reset() {
    Pointers::Reset();
    repeats = {};
}

void EventSystem::Run() {
    Pointers::Run();
    RunKeys();
}

void EventSystem::RunKeys() {
    for (std::size_t at = 0; at < directions.size(); ++at) {
        if (!repeats[at].Acts(directions[at].controls)) continue;
        // The first direction only brings a selection about and doesn't move it. The rest of the
        // keys wait for the next frame.
        if (!selected) return SelectFirstChoice();
        MoveEvent event;
        event.direction = directions[at].direction;
        Tell(selected, &MoveHandler::OnMove, event);
    }
    // Acts on the press alone, while held directions go through KeyRepeat.
    if (WasPressed(submitControls)) Tell(selected, &SubmitHandler::OnSubmit, CanvasEvent());
    if (WasPressed(cancelControls)) Cancel();
}

// What has opened last hears it too when the selection is elsewhere, as after the mouse.
void EventSystem::Cancel() {
    // False both without a selection and when the selected object has no active CancelHandler.
    if (Tell(selected, &CancelHandler::OnCancel, CanvasEvent())) return;
    if (const auto first = Selectable::FirstChoice()) Tell(first->object, &CancelHandler::OnCancel, CanvasEvent());
}

// With nothing to choose, directions steer something else: what is held then chooses nothing in what opens next.
void EventSystem::SelectFirstChoice() {
    if (const auto first = Selectable::FirstChoice()) return Select(first->object);
    repeats = {};
}

} // namespace engine
