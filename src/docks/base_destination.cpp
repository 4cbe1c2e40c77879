/*
 * Tells the type builder that a destination is a component with its id as a field.
 */
#include "docks/base_destination.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void BaseDestination::Describe(TypeBuilder<BaseDestination>& type) {
    type.Base<Component>();
    type.Fields<&BaseDestination::id>();
}

} // namespace murkwell
