/*
 * Sets the application's background flag to false at creation, once the saves are ready and at
 * each change of PAUSE_ON_FOCUS_LOSS; the stored value isn't read for it.
 */
#include "settings/pause_on_focus_loss_setting_responder.h"

#include "engine/reflection/type_builder.h"
#include "engine/services/application.h"

namespace murkwell {

void PauseOnFocusLossSettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::PAUSE_ON_FOCUS_LOSS) Refresh();
}

void PauseOnFocusLossSettingResponder::Refresh() { Application::runsInBackground = false; }

void PauseOnFocusLossSettingResponder::Describe(TypeBuilder<PauseOnFocusLossSettingResponder>& type) {
    type.Base<SettingResponder>();
}

} // namespace murkwell
