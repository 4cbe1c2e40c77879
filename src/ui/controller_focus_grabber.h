#pragma once

#include "core/prelude.h"
#include "engine/async/routine.h"
#include "engine/canvas/selectable.h"
#include "engine/input/input_device.h"
#include "engine/objects/component.h"

namespace murkwell {

// Gives the focus to a control when its screen opens and when the player takes up a controller. With other devices it
// leaves the selection alone.
class ControllerFocusGrabber : public Component {
public:
    Ref<Selectable> selectThis;

    void SetSelectable(Ref<Selectable> newSelectable) { selectThis = std::move(newSelectable); }
    void SelectSelectable(); // anew, also when it is selected already

    static void Describe(TypeBuilder<ControllerFocusGrabber>& type);

protected:
    void OnEnabled() override;

private:
    void OnInputChanged();
    void OnDialogToggled(bool isShowing) { isBehindDialog = isShowing; }
    Routine DoSelectSelectable();

    bool isBehindDialog = false; // where the focus stays as it is
    DeviceStyle chosenPictures = DeviceStyle::GENERIC;
};

// Chooses its control by the platform.
class PlatformSpecificControllerFocusGrabber final : public ControllerFocusGrabber {
public:
    Ref<Selectable> consoleSelectable, mobileSelectable, androidSelectable, iOSSelectable;

    static void Describe(TypeBuilder<PlatformSpecificControllerFocusGrabber>& type);

private:
    void OnEnabled() override;
};

} // namespace murkwell
