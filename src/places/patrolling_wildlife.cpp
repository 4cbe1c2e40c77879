/*
 * Lists for reflection the follower and the route that OnCreated hands to its Init.
 */
#include "places/patrolling_wildlife.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void PatrollingWildlife::Describe(TypeBuilder<PatrollingWildlife>& type) {
    type.Base<Component>();
    type.Fields<&PatrollingWildlife::pathFollow, &PatrollingWildlife::routeConfig>();
}

} // namespace murkwell
