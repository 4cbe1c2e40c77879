/*
 * Describes the loader to the engine's reflection as a component without fields.
 */
#include "core/scene_loader.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void SceneLoader::Describe(TypeBuilder<SceneLoader>& type) { type.Base<Component>(); }

} // namespace murkwell
