#include "input/on_screen_control_manager.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

bool OnScreenControlManager::IsInUse() {
    const auto controls = GameManager::Instance->OnScreenControlManager;
    return controls && controls->IsShowingOnScreenControls();
}

bool OnScreenControlManager::HasControlAt(const Vector2& place) {
    const auto controls = GameManager::Instance->OnScreenControlManager;
    return controls && controls->IsPointerOverUITouchControl(place);
}

void OnScreenControlManager::Describe(TypeBuilder<OnScreenControlManager>& type) { type.Base<Component>(); }

} // namespace murkwell
