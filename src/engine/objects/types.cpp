/*
 * Registers the component base type first, then the transform derived from it.
 */
#include "engine/objects/types.h"

#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void AddObjectTypes() {
    Types::Add<Component>();
    Types::Add<Transform>();
}

} // namespace engine
