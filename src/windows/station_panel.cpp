/*
 * Puts a dock panel to rest while time is forcefully passing and wakes it afterwards. The panel
 * listens from ShowFinish until HideStart, so it reacts only while it is shown.
 */
#include "windows/station_panel.h"

#include "core/game_events.h"
#include "core/managers.h"
#include "engine/canvas/event_system.h"
#include "engine/reflection/type_builder.h"
#include "ui/basic_button_wrapper.h"
#include "ui/canvas_group_disabler.h"
#include "ui/controller_focus_grabber.h"

namespace murkwell {

// It may be shown again without having been hidden.
void StationPanel::ShowFinish() {
    TabbedPanel::ShowFinish();
    auto& changed = Events().OnTimeForcefullyPassingChanged;
    // Taking the handler off before adding it keeps it registered once, however often the panel is
    // shown.
    changed.Remove(this, &StationPanel::OnTimeForcefullyPassingChanged);
    changed.Add(this, &StationPanel::OnTimeForcefullyPassingChanged);
}

void StationPanel::HideStart() {
    Events().OnTimeForcefullyPassingChanged.Remove(this, &StationPanel::OnTimeForcefullyPassingChanged);
    TabbedPanel::HideStart();
}

void StationPanel::OnTimeForcefullyPassingChanged(bool isTimePassing, std::string, TimePassageMode) {
    if (isTimePassing) {
        const auto selected = EventSystem::Selected();
        const auto button = selected ? selected->Get<BasicButtonWrapper>() : nullptr;
        // Done before the grabber is switched off: the button selected now is handed to it, so the
        // focus can return there when it is switched on again. With nothing selected, or something
        // without a BasicButtonWrapper, the grabber keeps the target it had.
        if (button) button->SetSelectable(controllerFocusGrabber);
        controllerFocusGrabber->SetEnabled(false);
        canvasGroupDisabler->Disable();
    } else {
        controllerFocusGrabber->SetEnabled(true);
        canvasGroupDisabler->Enable();
    }
}

void StationPanel::Describe(TypeBuilder<StationPanel>& type) {
    type.Base<TabbedPanel>();
    type.Fields<&StationPanel::canvasGroupDisabler, &StationPanel::controllerFocusGrabber>();
}

// Adds nothing to StationPanel but a type of its own, under which it can be registered.
void ResearchPanel::Describe(TypeBuilder<ResearchPanel>& type) { type.Base<StationPanel>(); }
void UpgradePanel::Describe(TypeBuilder<UpgradePanel>& type) { type.Base<StationPanel>(); }

} // namespace murkwell
