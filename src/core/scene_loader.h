#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Moves the player between title and game.
class SceneLoader final : public Component {
public:
    static inline bool BetweenScenes = false; // behind the cover

    void ReloadGame() {}
    void LoadTitleFromGame() {}

    static void Describe(TypeBuilder<SceneLoader>& type);
};

} // namespace murkwell
