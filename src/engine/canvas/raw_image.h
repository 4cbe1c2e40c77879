#pragma once

#include "engine/canvas/graphic.h"
#include "engine/render/texture.h"

namespace engine {

// Shows a part of any texture. A repeating texture scrolls when the part moves.
class RawImage final : public Graphic {
public:
    const Asset<Texture>& GetTexture() const { return texture; }
    void SetTexture(Asset<Texture> newTexture);
    // (0, 0, 1, 1) is the whole texture.
    const Rect& TexturePart() const { return texturePart; }
    void SetTexturePart(const Rect& part);

    const Texture* Shape() const override { return texture.Get(); }

    static void Describe(TypeBuilder<RawImage>& type);

private:
    void Paint(CanvasPainter& painter) override;

    Asset<Texture> texture;
    Rect texturePart{0, 0, 1, 1};
};

} // namespace engine
