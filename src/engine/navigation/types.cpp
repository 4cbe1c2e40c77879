/*
 * Registers the navigation classes with the reflection system in one call, so that a caller
 * needn't include their headers.
 */
#include "engine/navigation/types.h"

#include "engine/navigation/navigation_agent.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void AddNavigationTypes() {
    Types::Add<NavigationAgent>();
    Types::Add<NavigationSurface>();
    Types::Add<NavigationArea>();
}

} // namespace engine
