/*
 * Activates a touch button while the game waits for a key to be bound, and hides it when the
 * binding ends. Two application events drive this, and OnDisabled hides it as well, so that it
 * isn't left active by a binding that ended unheard.
 */
#include "input/touch/action_layer_system.h"

#include "core/application_events.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void ActionLayerSystem::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnPlayerActionBindingRequested, &ActionLayerSystem::OnBindingRequested);
    Listen(ApplicationEvents::Instance->OnPlayerActionBindingEnded, &ActionLayerSystem::OnBindingEnded);
}

// Another device may bring the key, and nobody would hear of it here.
void ActionLayerSystem::OnDisabled() { OnBindingEnded(); }

void ActionLayerSystem::OnBindingRequested() { rebindInputButtonTouchInterceptor->object->SetActive(true); }
void ActionLayerSystem::OnBindingEnded() { rebindInputButtonTouchInterceptor->object->SetActive(false); }

void ActionLayerSystem::Describe(TypeBuilder<ActionLayerSystem>& type) {
    type.Base<ActionLayerImplementation>();
    type.Fields<&ActionLayerSystem::rebindInputButtonTouchInterceptor>();
}

} // namespace murkwell
