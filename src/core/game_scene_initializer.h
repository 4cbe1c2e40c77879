#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Puts the boat and what the player left in the sea into a game that is being loaded.
class GameSceneInitializer final : public Component {
public:
    static constexpr int order = -1000;
    static inline Ref<GameSceneInitializer> Instance;

    Ref<SceneObject> harvestPoiContainer; // of spots that are made while the game runs
    bool IsPlayerLoaded = false;
    bool ArePOIsLoaded = false;
    bool IsTeleportAnchorLoaded = false;

    bool IsDone() const { return IsPlayerLoaded && ArePOIsLoaded && IsTeleportAnchorLoaded; }

    static void Describe(TypeBuilder<GameSceneInitializer>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
