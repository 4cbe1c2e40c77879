#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "engine/render/texture.h"

namespace murkwell {

// Gives the mouse a picture of the game's own.
class CustomCursorSetter final : public Component {
public:
    Asset<Texture> cursorTexture;

    static void Describe(TypeBuilder<CustomCursorSetter>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
