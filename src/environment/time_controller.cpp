/*
 * Makes itself reachable through the game manager when it is created, and does nothing if there is
 * no manager.
 */
#include "environment/time_controller.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void TimeController::OnCreated() {
    if (GameManager::Instance) GameManager::Instance->Time = this;
}

void TimeController::Describe(TypeBuilder<TimeController>& type) { type.Base<Component>(); }

} // namespace murkwell
