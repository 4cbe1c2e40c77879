/*
 * Sets the divider from the sign-in state at each enabling, so a sign-in while it is enabled shows
 * only at the next one.
 */
#include "settings/settings_divider_visibility.h"

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "platform/sign_in_manager.h"

namespace murkwell {

void SettingsDividerVisibility::OnEnabled() {
    if (!_divider) return;
    const auto signIn = Game().SignInManager;
    // Without a sign-in manager the player counts as signed out.
    const bool isSignedIn = signIn && signIn->IsSignedIn();
    CustomDebug::EditorLog("Settings Divider Active = " + Written(isSignedIn));
    _divider->SetActive(isSignedIn);
}

void SettingsDividerVisibility::Describe(TypeBuilder<SettingsDividerVisibility>& type) {
    type.Base<Component>();
    type.Fields<&SettingsDividerVisibility::_divider>();
}

} // namespace murkwell
