/*
 * Scrolls the settings list to the row that was just selected, provided a controller is in use.
 * Selection events of the listed rows go through OnComponentSelected to OnEntrySelected, which can
 * also be called directly.
 */
#include "settings/settings_scrollview.h"

#include "core/custom_debug.h"
#include "core/engine_extensions.h"
#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"

namespace murkwell {
namespace {

constexpr float longestGlide = 0.15f; // seconds

} // namespace

void SettingsScrollview::OnEnabled() {
    for (const auto& row : componentEventNotifiers) {
        if (row) Listen(row->OnComponentSelected, &SettingsScrollview::OnComponentSelected);
    }
}

void SettingsScrollview::OnComponentSelected(Ref<SettingsUIComponentEventNotifier> notifier) {
    OnEntrySelected(notifier->transform);
}

// The entry must not be null even when no controller is in use, because the log line reads its
// name first.
void SettingsScrollview::OnEntrySelected(const Ref<Transform>& entry) {
    CustomDebug::EditorLog("[SettingsScrollview] OnEntrySelected(" + entry->object->name + ")");
    if (!Input().IsUsingController()) return;
    // Ends a glide still under way, or two routines would move the same scroll view at once.
    lerpCoroutine.Stop();
    lerpCoroutine = StartRoutine(EngineExtensions::ScrollIntoView(scrollRect, entry, longestGlide));
}

void SettingsScrollview::Describe(TypeBuilder<SettingsScrollview>& type) {
    type.Base<Component>();
    type.Fields<&SettingsScrollview::scrollRect, &SettingsScrollview::componentEventNotifiers>();
}

} // namespace murkwell
