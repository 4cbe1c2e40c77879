/*
 * Shows and hides the content of one tab in the steps that its container calls. ShowStart switches
 * the content on and starts a routine that rebuilds the layout at the end of the frame; HideStart
 * cancels that routine and HideFinish switches the content off. So isShowing is true from
 * ShowStart until HideFinish.
 */
#include "ui/tabbed_panel.h"

#include "engine/async/waits.h"
#include "engine/canvas/layouts.h"
#include "engine/canvas/rect_transform.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void TabbedPanel::ShowStart() {
    isShowing = true;
    if (container) container->SetActive(true);
    // Showing twice in one frame leaves one rebuild waiting, not two.
    refresh.Stop();
    refresh = StartRoutine(RefreshLayout());
}

void TabbedPanel::HideStart() { refresh.Stop(); }

void TabbedPanel::HideFinish() {
    isShowing = false;
    if (container) container->SetActive(false);
}

Routine TabbedPanel::RefreshLayout() {
    co_await EndOfFrame();
    const auto parent = object->Parent();
    // The parent's layout is rebuilt, not the panel's own; without a parent that has a
    // RectTransform nothing happens.
    if (RectTransform* rectangle = parent ? RectTransform::Of(parent.Get()) : nullptr) Layouts::RebuildNow(*rectangle);
}

void TabbedPanel::ToggleSwitchIcon(bool show) {
    if (sideSwitchIcon) sideSwitchIcon->SetActive(show);
}

void TabbedPanel::Describe(TypeBuilder<TabbedPanel>& type) {
    type.Base<Component>();
    type.Fields<&TabbedPanel::container, &TabbedPanel::sideSwitchIcon>();
    // For one that shows alone, without a container.
    type.Method<&TabbedPanel::ShowStart>("ShowStart");
    type.Method<&TabbedPanel::ShowFinish>("ShowFinish");
    type.Method<&TabbedPanel::HideStart>("HideStart");
    type.Method<&TabbedPanel::HideFinish>("HideFinish");
    type.Property<&TabbedPanel::IsShowing>("isShowing");
}

} // namespace murkwell
