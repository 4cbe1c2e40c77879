#pragma once

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class DockPOI;
class SerializedCrabPotPOIData;

// Puts the boat and all that the player left in the sea back in place when a game begins.
class GameSceneInitializer final : public Component {
public:
    static constexpr int order = -1000;
    static inline Ref<GameSceneInitializer> Instance;

    Ref<SceneObject> harvestPoiContainer; // of harvest spots that the player places
    bool IsPlayerLoaded = false;
    bool ArePOIsLoaded = false;
    bool IsTeleportAnchorLoaded = false;

    bool IsDone() const { return IsPlayerLoaded && ArePOIsLoaded && IsTeleportAnchorLoaded; }
    bool HasFailed() const { return hasFailed; } // there can't be a game

    void CreatePlacedHarvestPOI(Shared<SerializedCrabPotPOIData> data);

    static void Describe(TypeBuilder<GameSceneInitializer>& type);

private:
    void OnCreated() override;
    void OnFirstFrame() override;

    Routine LoadAll();
    Routine LoadPlayer();
    void PlacePlayer(const Asset<ObjectTemplate>& source, const DockPOI& place);
    void LoadPOIs();
    void LoadTeleportAnchor();

    Asset<ObjectTemplate> placedPOIPrefab;
    Asset<ObjectTemplate> placedMaterialPOIPrefab;        // for those that catch materials
    AssetReference<ObjectTemplate> playerPrefabReference; // none while a boat lies in the scene
    float playerSpawnYOffset = 0;                         // metres above the water
    bool hasFailed = false;
};

} // namespace murkwell
