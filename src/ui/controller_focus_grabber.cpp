/*
 * Gives a control the focus when this is enabled, on request, and when the player changes to a
 * controller. All three ways lead through SelectSelectable to a routine that empties the
 * selection, waits for the end of the frame and then selects. The platform's variant only puts
 * another control in place before the common start.
 */
#include "ui/controller_focus_grabber.h"

#include <utility>

#include "core/application_events.h"
#include "core/managers.h"
#include "engine/async/waits.h"
#include "engine/canvas/dropdown.h"
#include "engine/canvas/event_system.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"

namespace murkwell {

void ControllerFocusGrabber::OnEnabled() {
    isBehindDialog = false;
    // OnInputChanged compares with this, so it has to be up to date before the listener is added.
    chosenPictures = Input().deviceStyleOverride;
    Listen(Input().OnInputChanged, &ControllerFocusGrabber::OnInputChanged);
    Listen(ApplicationEvents::Instance->OnDialogToggled, &ControllerFocusGrabber::OnDialogToggled);
    SelectSelectable();
}

// Who only chooses other pictures of buttons, or has a list open, goes on where he is.
void ControllerFocusGrabber::OnInputChanged() {
    const DeviceStyle pictures = Input().deviceStyleOverride;
    // One event tells of new devices and of new pictures. If the override differs from the
    // remembered one, the pictures explain the event and the focus stays. If it is the same, the
    // device must have changed.
    const bool isSameDevice = std::exchange(chosenPictures, pictures) != pictures;
    if (!isBehindDialog && !isSameDevice && !Dropdown::IsAnyOpen()) SelectSelectable();
}

void ControllerFocusGrabber::SelectSelectable() { StartRoutine(DoSelectSelectable()); }

Routine ControllerFocusGrabber::DoSelectSelectable() {
    if (!selectThis || !Input().IsUsingController()) co_return;
    // Emptied first, so that the selection below is a change even for the control that already had
    // the focus.
    EventSystem::Select({});
    co_await EndOfFrame();
    // The control may have gone during the wait.
    if (selectThis) EventSystem::Select(selectThis->object);
}

void ControllerFocusGrabber::Describe(TypeBuilder<ControllerFocusGrabber>& type) {
    type.Base<Component>();
    type.Fields<&ControllerFocusGrabber::selectThis>();
    type.Method<&ControllerFocusGrabber::SelectSelectable>("SelectSelectable");
}

void PlatformSpecificControllerFocusGrabber::OnEnabled() {
    // The Android control goes before the general mobile one. With neither set, selectThis keeps
    // its value.
    if (androidSelectable)
        selectThis = androidSelectable;
    else if (mobileSelectable)
        selectThis = mobileSelectable;
    // Comes last, because the base class starts selecting at once and needs the final selectThis.
    ControllerFocusGrabber::OnEnabled();
}

void PlatformSpecificControllerFocusGrabber::Describe(TypeBuilder<PlatformSpecificControllerFocusGrabber>& type) {
    type.Base<ControllerFocusGrabber>();
    type.Fields<&PlatformSpecificControllerFocusGrabber::consoleSelectable,
                &PlatformSpecificControllerFocusGrabber::mobileSelectable,
                &PlatformSpecificControllerFocusGrabber::androidSelectable,
                &PlatformSpecificControllerFocusGrabber::iOSSelectable>();
}

} // namespace murkwell
