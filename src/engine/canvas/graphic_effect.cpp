/*
 * Changes the triangles of the graphic beside it: an outline, a band of light that sweeps across,
 * and a slanted wipe that shows or hides it. Effects enter themselves in their rectangle's
 * neighbours, and each change of theirs marks the graphic, which is then painted anew and passed
 * through Change. The two moving effects advance in OnFrame by unscaled time and share the slant
 * and ExtentOf.
 */
#include "engine/canvas/graphic_effect.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/graphic.h"
#include "engine/canvas/mesh_cutting.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

const Vector2 slant = glm::normalize(Vector2(1, -0.35f));

// Where an area begins and ends along a direction.
Vector2 ExtentOf(const Rect& area, const Vector2& along) {
    // Projects the centre and half the size onto the direction, which must have length 1. An area
    // of 100 by 40 around (0, 0) reaches from about -53.8 to 53.8 along the slant.
    const float centre = glm::dot(area.Centre(), along);
    const float reach = (std::abs(along.x) * area.width + std::abs(along.y) * area.height) / 2;
    return {centre - reach, centre + reach};
}

} // namespace

void GraphicEffect::OnEnabled() {
    RectTransform* rectangle = RectTransform::Of(object.Get());
    if (!rectangle) throw std::logic_error("an effect needs an object with a rectangle");
    rectangle->neighbours.effects.push_back(this);
    MarkChanged();
}

void GraphicEffect::OnDisabled() {
    RectTransform* rectangle = RectTransform::Of(object.Get());
    if (!rectangle) return;
    // Removed before the graphic is marked, so that the next painting goes without it.
    std::erase(rectangle->neighbours.effects, this);
    MarkChanged();
}

void GraphicEffect::MarkChanged() {
    const RectTransform* rectangle = RectTransform::Of(object.Get());
    if (rectangle && rectangle->neighbours.graphic) rectangle->neighbours.graphic->MarkChanged();
}

void GraphicEffect::Describe(TypeBuilder<GraphicEffect>& type) { type.Base<Component>(); }

void Outline::SetColour(const Colour& newColour) {
    colour = newColour;
    MarkChanged();
}

void Outline::SetThickness(float units) {
    thickness = units;
    MarkChanged();
}

// Silhouettes of the picture, shifted to all sides and below it.
void Outline::Change(CanvasMesh& mesh, const Rect&) {
    // About half the square root of 2, so diagonal copies lie as far out as straight ones.
    constexpr float diagonal = 0.7071f;
    constexpr std::array<std::array<float, 2>, 8> ways{{{1, 0},
                                                        {diagonal, diagonal},
                                                        {0, 1},
                                                        {-diagonal, diagonal},
                                                        {-1, 0},
                                                        {-diagonal, -diagonal},
                                                        {0, -1},
                                                        {diagonal, -diagonal}}};
    const CanvasMesh picture = std::exchange(mesh, {});
    for (const auto& way : ways) {
        mesh.Append(picture, Vector2(way[0], way[1]) * thickness, &colour);
    }
    // Comes last to lie over the eight silhouettes. The mesh ends up with nine times its
    // triangles.
    mesh.Append(picture, Vector2(0), nullptr);
}

void Outline::Describe(TypeBuilder<Outline>& type) {
    type.Base<GraphicEffect>();
    type.Fields<&Outline::colour, &Outline::thickness>();
}

void ShineEffect::Play() {
    isPlaying = true;
    // Below 0 it waits, from 0 to duration the band is on its way.
    passed = -startDelay;
}

void ShineEffect::Stop() {
    isPlaying = false;
    MarkChanged();
}

void ShineEffect::OnEnabled() {
    GraphicEffect::OnEnabled();
    if (playsWhenEnabled) Play();
}

void ShineEffect::OnFrame() {
    if (!isPlaying) return;
    // Remembered for the frame in which the band ends: passed then turns negative, but one more
    // painting is needed to remove it. While it waits nothing is painted.
    const bool wasSeen = passed >= 0;
    passed += Time::unscaledDelta;
    if (passed >= duration) {
        isPlaying = isLooping;
        passed = -loopDelay;
    }
    if (wasSeen || passed >= 0) MarkChanged();
}

void ShineEffect::Change(CanvasMesh& mesh, const Rect& area) {
    if (!isPlaying || passed < 0) return;
    const Vector2 extent = ExtentOf(area, slant);
    const float halfWidth = (extent.y - extent.x) * 0.15f;
    // Runs from one half width before the area to one behind it, so the band enters and leaves
    // unseen. For an extent of 0 to 100 the half width is 15 and the middle goes from -15 to 115,
    // passing 50 at half time.
    const float middle = extent.x - halfWidth + (extent.y - extent.x + 2 * halfWidth) * passed / duration;
    // A copy, because the strips are added to the mesh while the picture is read.
    const CanvasMesh picture = mesh;
    for (const CanvasMesh::Part& part : picture.parts) {
        // Two strips that meet in the middle, rising from 0 to 1 and falling back to 0.
        AddStrip(picture, part, {slant, middle - halfWidth, middle, 0, 1}, &colour, mesh);
        AddStrip(picture, part, {slant, middle, middle + halfWidth, 1, 0}, &colour, mesh);
    }
}

void ShineEffect::Describe(TypeBuilder<ShineEffect>& type) {
    type.Base<GraphicEffect>();
    type.Fields<&ShineEffect::colour, &ShineEffect::duration, &ShineEffect::startDelay, &ShineEffect::loopDelay,
                &ShineEffect::isLooping, &ShineEffect::playsWhenEnabled>();
}

void TransitionEffect::SetEffectFactor(float factor) {
    effectFactor = std::clamp(factor, 0.0f, 1.0f);
    // Ends a running Show or Hide, which would otherwise move the factor on.
    direction = 0;
    Apply();
}

void TransitionEffect::Apply() {
    if (contents) contents->SetAlpha(effectFactor);
    MarkChanged();
}

void TransitionEffect::Show(bool fromStart) {
    if (fromStart) SetEffectFactor(0);
    // Has to follow SetEffectFactor, which sets the direction to 0. Without fromStart it goes on
    // from the present factor.
    direction = 1;
}

void TransitionEffect::Hide() { direction = -1; }

void TransitionEffect::OnFrame() {
    if (direction == 0) return;
    // With a duration of 0.5, a frame of 0.1 seconds moves the factor by 0.2; without a duration
    // one frame does it all.
    const float step = duration > 0 ? Time::unscaledDelta / duration : 1;
    effectFactor = std::clamp(effectFactor + direction * step, 0.0f, 1.0f);
    // The clamp yields exactly 0 or 1 at the ends, so comparing for equality works. Apply still
    // runs to show the final state.
    if (effectFactor == (direction > 0 ? 1 : 0)) direction = 0;
    Apply();
}

void TransitionEffect::Change(CanvasMesh& mesh, const Rect& area) {
    if (effectFactor >= 1) return;
    // Empties the mesh, so at factor 0 nothing is drawn.
    const CanvasMesh picture = std::exchange(mesh, {});
    if (effectFactor <= 0) return;
    const Vector2 extent = ExtentOf(area, slant);
    const float length = extent.y - extent.x;
    const float softness = length * 0.25f;
    // The edge travels one softness beyond the area, so that the picture is whole at factor 1. For
    // an extent of 0 to 100 the softness is 25; at 0.5 the edge is at 62.5, with the picture full
    // up to 37.5 and fading out from there.
    const float edge = extent.x + (length + softness) * effectFactor;
    for (const CanvasMesh::Part& part : picture.parts) {
        // Starts a whole length before the area, so its beginning stays before its end even when
        // edge - softness lies outside.
        AddStrip(picture, part, {slant, extent.x - length, edge - softness, 1, 1}, nullptr, mesh);
        AddStrip(picture, part, {slant, edge - softness, edge, 1, 0}, nullptr, mesh);
    }
}

void TransitionEffect::Describe(TypeBuilder<TransitionEffect>& type) {
    type.Base<GraphicEffect>();
    type.Fields<&TransitionEffect::duration, &TransitionEffect::contents, &TransitionEffect::effectFactor>();
}

} // namespace engine
