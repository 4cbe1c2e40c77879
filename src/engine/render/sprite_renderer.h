#pragma once

#include "engine/render/mesh.h"
#include "engine/render/renderer.h"

namespace engine {

// Shows a picture in the scene, upright in its object's plane. Without a material it takes the plain one for sprites.
class SpriteRenderer final : public Renderer {
public:
    SpriteRenderer() { castsShadow = false; }

    Asset<Sprite> GetSprite() const { return sprite; }
    void SetSprite(Asset<Sprite> newSprite);
    const Colour& GetColour() const { return colour; }
    void SetColour(const Colour& newColour);

    const Mesh* Shape(const View& view) override;
    const Texture* Picture() const override { return sprite.Get(); }
    const Material& UsualMaterial() const override { return PlainSpriteMaterial(); }

    void OnFieldsAnimated() override;

    static void Describe(TypeBuilder<SpriteRenderer>& type);

protected:
    Bounds FindWorldBounds() const override;

private:
    Rect Area() const; // in the object's space

    Asset<Sprite> sprite;
    Colour colour;
    Mesh mesh;
    bool isShaped = false;
};

} // namespace engine
