#include "core/game_scene_initializer.h"

#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void GameSceneInitializer::OnCreated() { Instance = this; }

void GameSceneInitializer::Describe(TypeBuilder<GameSceneInitializer>& type) {
    type.Base<Component>();
    type.Fields<&GameSceneInitializer::harvestPoiContainer>();
}

} // namespace murkwell
