/*
 * Publishes the one instance when the object is created and, on the first frame, raises the three
 * flags that IsDone() combines, so code that waits on IsDone() is held until then. Describe()
 * names the fields to the engine's reflection.
 */
#include "core/game_scene_initializer.h"

#include "engine/reflection/type_builder.h"
#include "state/item_data.h"

namespace murkwell {

void GameSceneInitializer::OnCreated() { Instance = this; }

void GameSceneInitializer::OnFirstFrame() { IsPlayerLoaded = ArePOIsLoaded = IsTeleportAnchorLoaded = true; }

void GameSceneInitializer::CreatePlacedHarvestPOI(Shared<SerializedCrabPotPOIData>) {}

void GameSceneInitializer::Describe(TypeBuilder<GameSceneInitializer>& type) {
    type.Base<Component>();
    type.Fields<&GameSceneInitializer::harvestPoiContainer, &GameSceneInitializer::placedPOIPrefab,
                &GameSceneInitializer::placedMaterialPOIPrefab, &GameSceneInitializer::placedMaterialHHarvesterData,
                &GameSceneInitializer::playerPrefabReference, &GameSceneInitializer::playerSpawnYOffset>();
}

} // namespace murkwell
