/*
 * Makes the asset classes known to the type system. AddAssetTypes registers them, and the Describe
 * methods give the base class and the name, "Scene" or "Template", which differs from the C++ one.
 */
#include "engine/assets/types.h"

#include "engine/assets/layer_names.h"
#include "engine/assets/object_template.h"
#include "engine/assets/scene_content.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void SceneContent::Describe(TypeBuilder<SceneContent>& type) {
    type.Base<DataAsset>();
    type.Name("Scene");
}

void ObjectTemplate::Describe(TypeBuilder<ObjectTemplate>& type) {
    type.Base<DataAsset>();
    type.Name("Template");
}

void AddAssetTypes() {
    Types::Add<DataAsset>();
    Types::Add<LayerNames>();
    Types::Add<ObjectTemplate>();
    Types::Add<SceneContent>();
}

} // namespace engine
