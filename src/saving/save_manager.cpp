/*
 * Describes the manager to the reflection as a plain Component, without fields.
 */
#include "saving/save_manager.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void SaveManager::Describe(TypeBuilder<SaveManager>& type) { type.Base<Component>(); }

} // namespace murkwell
