#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/assets/scene_content.h"
#include "engine/render/texture.h"

namespace murkwell {

// Says where the game begins and what the system shows of it: the file start.json of its content.
class GameStart final : public DataAsset {
public:
    AssetReference<SceneContent> scene;
    Asset<Sprite> icon; // of the window

    static void Describe(TypeBuilder<GameStart>& type);
};

} // namespace murkwell
