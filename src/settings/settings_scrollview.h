/*
 * A component that ties the selection events of rows to a scrolling routine.
 */
#pragma once

#include <vector>

#include "engine/async/routine.h"
#include "engine/canvas/scroll_view.h"
#include "settings/settings_row.h"

namespace murkwell {

// Glides to the row that a controller selects.
class SettingsScrollview final : public Component {
public:
    void OnEntrySelected(const Ref<Transform>& entry);

    static void Describe(TypeBuilder<SettingsScrollview>& type);

private:
    void OnEnabled() override;
    void OnComponentSelected(Ref<SettingsUIComponentEventNotifier> notifier);

    Ref<ScrollView> scrollRect;
    // Empty slots are skipped. A row that isn't listed here has to be reported through
    // OnEntrySelected.
    std::vector<Ref<SettingsUIComponentEventNotifier>> componentEventNotifiers;
    // The latest glide, kept so that the next selection can stop it.
    RoutineHandle lerpCoroutine;
};

} // namespace murkwell
