/*
 * Describes WorldEvent to reflection as a component with one field, its event data.
 */
#include "world/world_event.h"

#include "engine/reflection/type_builder.h"
#include "world/world_event_data.h"

namespace murkwell {

void WorldEvent::Describe(TypeBuilder<WorldEvent>& type) {
    type.Base<Component>();
    type.Fields<&WorldEvent::worldEventData>();
}

} // namespace murkwell
