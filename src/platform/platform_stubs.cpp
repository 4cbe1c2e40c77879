/*
 * Registers the store components with the type builder, so scenes that hold them can name their
 * types.
 */
#include "platform/platform_stubs.h"

#include "engine/canvas/canvas_group.h"
#include "engine/reflection/type_builder.h"
#include "ui/canvas_group_disabler.h"

namespace murkwell {

void GalaxyManager::Describe(TypeBuilder<GalaxyManager>& type) { type.Base<Component>(); }

void GameCenterAccess::Describe(TypeBuilder<GameCenterAccess>& type) {
    type.Base<Component>();
    // Only this component has fields to register: two references and a length that starts at 0.5.
    type.Fields<&GameCenterAccess::CanvasGroupDisabler, &GameCenterAccess::CanvasGroup,
                &GameCenterAccess::checkTimerLength>();
}

void SteamManager::Describe(TypeBuilder<SteamManager>& type) { type.Base<Component>(); }

} // namespace murkwell
