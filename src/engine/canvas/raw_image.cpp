/*
 * Fills its area with one quad that shows the chosen part of the texture, tinted by the graphic's
 * colour. Setting the texture or part it already has returns early and doesn't mark it as changed.
 */
#include "engine/canvas/raw_image.h"

#include "engine/reflection/type_builder.h"

namespace engine {

void RawImage::SetTexture(Asset<Texture> newTexture) {
    if (texture == newTexture) return;
    texture = std::move(newTexture);
    MarkChanged();
}

void RawImage::SetTexturePart(const Rect& part) {
    if (texturePart == part) return;
    texturePart = part;
    MarkChanged();
}

void RawImage::Paint(CanvasPainter& painter) {
    painter.Use(texture.Get(), GetMaterial().Get());
    painter.AddQuad(painter.Area(), texturePart, GetColour());
}

void RawImage::Describe(TypeBuilder<RawImage>& type) {
    type.Base<Graphic>();
    type.Fields<&RawImage::texture, &RawImage::texturePart>();
}

} // namespace engine
