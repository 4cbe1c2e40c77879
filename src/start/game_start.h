#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/assets/scene_content.h"

namespace murkwell {

// Says where the game begins: the file start.json of its content.
class GameStart final : public DataAsset {
public:
    AssetReference<SceneContent> scene;

    static void Describe(TypeBuilder<GameStart>& type);
};

} // namespace murkwell
