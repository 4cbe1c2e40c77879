/*
 * Makes the event hub reachable through its static Instance as soon as it is created.
 */
#include "core/application_events.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void ApplicationEvents::OnCreated() { Instance = this; }

void ApplicationEvents::Describe(TypeBuilder<ApplicationEvents>& type) { type.Base<Component>(); }

} // namespace murkwell
