#include "dangers/world_event.h"

#include "dangers/world_event_data.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void WorldEvent::Describe(TypeBuilder<WorldEvent>& type) {
    type.Base<Component>();
    type.Fields<&WorldEvent::worldEventData>();
}

} // namespace murkwell
