/*
 * Shows a sprite as a single quad that is built only when it is asked for. Whatever changes the
 * sprite or its colour clears isShaped, and the next call of Shape builds the quad anew from Area,
 * which the bounds use too.
 */
#include "engine/render/sprite_renderer.h"

#include <algorithm>

#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/billboards.h"

namespace engine {

void SpriteRenderer::SetSprite(Asset<Sprite> newSprite) {
    sprite = newSprite;
    isShaped = false;
    MarkReshaped();
}

// The outline stays the same, so there is no need for MarkReshaped here.
void SpriteRenderer::SetColour(const Colour& newColour) {
    colour = newColour;
    isShaped = false;
}

void SpriteRenderer::OnFieldsAnimated() {
    isShaped = false;
    MarkReshaped();
}

Rect SpriteRenderer::Area() const {
    if (!sprite) return {};
    const Vector2 size = Vector2(sprite->width, sprite->height) / std::max(sprite->pixelsPerUnit, 0.001f);
    // The pivot lies at the origin: 200 by 100 pixels at 100 per unit, with a pivot of (0.5, 0),
    // reach from (-1, 0) to (1, 1).
    return {-size.x * sprite->pivot.x, -size.y * sprite->pivot.y, size.x, size.y};
}

const Mesh* SpriteRenderer::Shape(const View& /*view*/) {
    if (!sprite) return nullptr;
    if (isShaped) return &mesh;
    const Rect area = Area();
    StartQuads(mesh);
    AddQuad(mesh, {area.Centre(), 0}, right * (area.width / 2), up * (area.height / 2), colour);
    mesh.Update();
    isShaped = true;
    return &mesh;
}

Bounds SpriteRenderer::FindWorldBounds() const {
    const Rect area = Area();
    return Bounds::Between({area.Min(), 0}, {area.Max(), 0}).Moved(transform->LocalToWorld());
}

void SpriteRenderer::Describe(TypeBuilder<SpriteRenderer>& type) {
    type.Base<Renderer>();
    type.Fields<&SpriteRenderer::sprite, &SpriteRenderer::colour>();
}

} // namespace engine
