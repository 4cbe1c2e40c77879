/*
 * Turns the tree below a canvas into a flat list of items in drawing order, and these into one
 * draw list. Refresh comes first in both Raycast and Draw: it collects the tree again if that
 * changed, then brings the scopes up to date, which carry the alpha, clip and mask shape of groups
 * and masks. Draw then takes the cheapest way that will do: nothing, new vertices in their old
 * places, or a whole new list through Assemble.
 */
#include "engine/canvas/canvas_contents.h"

#include <algorithm>
#include <glm/mat4x4.hpp>
#include <utility>

#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/graphic_effect.h"
#include "engine/canvas/mask.h"
#include "engine/objects/lifecycle.h"
#include "engine/render/screen.h"

namespace engine {
namespace {

// The far edges don't count, so a point on the border of two adjoining areas is in just one, and
// an area without width or height holds none.
bool IsInside(const Vector4& area, const Vector2& point) {
    return point.x >= area.x && point.y >= area.y && point.x < area.z && point.y < area.w;
}

Vector4 WholeScreen() { return {0, 0, Screen::width, Screen::height}; }

Rect Padded(const Rect& rect, const Vector4& padding) {
    // x and y move the near edges in, z and w the far ones: a width of 100 with x = 10 and z = 20
    // starts 10 later and is 70 wide. Negative padding enlarges.
    return {rect.x + padding.x, rect.y + padding.y, rect.width - padding.x - padding.z,
            rect.height - padding.y - padding.w};
}

std::uint32_t Multiplied(std::uint32_t colour, const Colour& tint) {
    const Colour own = Unpack(colour);
    return Pack({own.r * tint.r, own.g * tint.g, own.b * tint.b, own.a * tint.a});
}

bool LooksSame(const CanvasVertex& a, const CanvasVertex& b) {
    constexpr float leastStep = 1 / 16.0f; // in pixels
    const Vector2 step = glm::abs(a.position - b.position);
    return std::max(step.x, step.y) < leastStep && a.uv == b.uv && a.colour == b.colour;
}

// With the same shape, the new vertices fit into the old ones' place in the draw list, and its
// indices and batches stay right.
bool HaveSameShape(const CanvasMesh& a, const CanvasMesh& b) {
    return a.vertices.size() == b.vertices.size() && a.indices == b.indices && a.parts == b.parts;
}

} // namespace

void CanvasContents::MarkChanged(Graphic& graphic) {
    // isListed keeps a graphic from being listed twice.
    if (std::exchange(graphic.isListed, true)) return;
    changed.push_back(&graphic);
}

void CanvasContents::Forget(Graphic& graphic) {
    if (std::exchange(graphic.isListed, false)) std::erase(changed, &graphic);
    graphic.contents = nullptr;
    // The item stays as a gap, so that the places of the others remain valid. Refresh collects
    // anew before any loop that needs a graphic in each item.
    items[graphic.place].graphic = nullptr;
    isTreeChanged = true;
}

void CanvasContents::Clear() {
    for (const Item& item : items) {
        if (!item.graphic) continue;
        item.graphic->contents = nullptr;
        item.graphic->isListed = false;
    }
    items.clear();
    scopes.clear();
    changed.clear();
}

void CanvasContents::Refresh() {
    if (std::exchange(isTreeChanged, false)) {
        // Graphics that left the tree lose their link to these contents here. Emptying the changed
        // list loses no work, as mustAssemble makes Assemble go through all items.
        Clear();
        // Scope 0 has neither group nor mask. It ends each chain of parents and stands for the
        // whole screen.
        scopes.push_back({});
        Collect(*canvas.object, 0);
        CollectOverlays();
        areScopesChanged = mustAssemble = true;
    }
    // Scope 0 still holds the screen size of the last refresh, so a difference means that the
    // screen was resized.
    if (!scopes.empty() && scopes.front().clip != WholeScreen()) areScopesChanged = true;
    if (std::exchange(areScopesChanged, false)) RefreshScopes();
}

void CanvasContents::Collect(const SceneObject& object, std::uint32_t scope) {
    if (!object.IsActive()) return;
    if (const RectTransform* rectangle = RectTransform::Of(&object)) {
        const auto& here = rectangle->neighbours;
        // The order matters: a group applies to the graphic on its own object, while a mask cuts
        // only what lies below it.
        if (here.group) scope = AddScope({.parent = scope, .group = here.group});
        if (here.graphic) Enter(*here.graphic, scope);
        if (here.mask) scope = AddScope({.parent = scope, .mask = here.mask});
    }
    for (std::size_t at = 0; at < object.ChildCount(); ++at) {
        const SceneObject* child = object.Child(at).Get();
        const RectTransform* rectangle = RectTransform::Of(child);
        if (rectangle && rectangle->neighbours.isOverlay) {
            overlays.emplace_back(child, scope);
        } else {
            Collect(*child, scope);
        }
    }
}

// In front of all others. They may hold overlays themselves.
void CanvasContents::CollectOverlays() {
    // Goes by index and copies each entry, because Collect may append further overlays and so move
    // the vector's memory.
    for (std::size_t at = 0; at < overlays.size(); ++at) {
        const auto [object, scope] = overlays[at];
        Collect(*object, WithoutMasks(scope));
    }
    overlays.clear();
}

// Builds the chain of scopes again with its groups only, so that an overlay still fades with them
// but isn't cut: group, mask, group becomes group, group. The outer ones are added first, so a
// parent keeps a lower index than its children.
std::uint32_t CanvasContents::WithoutMasks(std::uint32_t scope) {
    if (scope == 0) return 0;
    // A copy, since AddScope may move the vector.
    const Scope masked = scopes[scope];
    const std::uint32_t around = WithoutMasks(masked.parent);
    return masked.group ? AddScope({.parent = around, .group = masked.group}) : around;
}

std::uint32_t CanvasContents::AddScope(const Scope& scope) {
    scopes.push_back(scope);
    return static_cast<std::uint32_t>(scopes.size() - 1);
}

void CanvasContents::Enter(Graphic& graphic, std::uint32_t scope) {
    // A graphic belongs to one CanvasContents at a time, so the former one has to drop it before
    // place is overwritten.
    if (graphic.contents) graphic.contents->Forget(graphic);
    graphic.contents = this;
    graphic.place = static_cast<std::uint32_t>(items.size());
    graphic.isTouchAreaKnown = false;
    items.push_back({.graphic = &graphic, .scope = scope});
}

void CanvasContents::RefreshScopes() {
    std::vector<bool> looksNew(scopes.size());
    for (std::size_t at = 0; at < scopes.size(); ++at) {
        const Scope before = scopes[at];
        Inherit(scopes[at]);
        const Scope& now = scopes[at];
        const bool cutsLikeBefore = now.CutsLike(before);
        looksNew[at] = !cutsLikeBefore || now.alpha != before.alpha;
        // Batches store the clip and the mask but not the alpha. Fading from 0.8 to 0.5 only needs
        // new vertex colours, while going from 0.5 to 0 takes items out of the list and needs a
        // new one.
        mustAssemble |= !cutsLikeBefore || (now.alpha > 0) != (before.alpha > 0);
    }
    for (const Item& item : items) {
        if (looksNew[item.scope]) MarkChanged(*item.graphic);
    }
}

// Groups and masks come after those around them, whose values are known already.
void CanvasContents::Inherit(Scope& scope) const {
    if (!scope.group && !scope.mask) {
        scope.clip = WholeScreen();
        return;
    }
    const Scope& around = scopes[scope.parent];
    // Starts from the parent's values each time, so that repeated refreshes don't multiply the
    // alpha again. Two nested groups of 0.5 give 0.25.
    scope.alpha = around.alpha;
    scope.blocksRaycasts = around.blocksRaycasts;
    scope.clip = around.clip;
    scope.shape = around.shape;
    scope.shapeArea = around.shapeArea;
    if (scope.group) {
        scope.alpha *= scope.group->Alpha();
        scope.blocksRaycasts &= scope.group->BlocksRaycasts();
        return;
    }
    const auto& rectangle = *RectTransform::Of(scope.mask->object.Get());
    const Vector4 area = rectangle.AreaOnScreen();
    scope.clip = Overlap(scope.clip, area);
    // Clips add up from mask to mask, but there is one shape only: a shaped mask replaces the
    // outer shape, and any other keeps it.
    if (!scope.mask->IsShaped() || !rectangle.neighbours.graphic) return;
    scope.shape = rectangle.neighbours.graphic->Shape();
    scope.shapeArea = area;
}

const Vector4& CanvasContents::TouchArea(Item& item) {
    // The area is worked out once and kept in the item until isTouchAreaKnown is reset, as Enter
    // does.
    if (std::exchange(item.graphic->isTouchAreaKnown, true)) return item.touchArea;
    const RectTransform& rectangle = item.graphic->Rectangle();
    return item.touchArea = rectangle.AreaOnScreen(Padded(rectangle.Rect(), item.graphic->raycastPadding));
}

bool CanvasContents::IsTouched(Item& item, const Vector2& point) const {
    const Graphic& graphic = *item.graphic;
    const Scope& scope = scopes[item.scope];
    if (!graphic.isRaycastTarget || !scope.blocksRaycasts || !IsInside(scope.clip, point)) return false;
    if (!IsInside(TouchArea(item), point)) return false;
    // The touch area is only a box around the rectangle on the screen. A turned rectangle doesn't
    // fill it, so the point is tested again in the graphic's own space.
    const Vector2 inside = graphic.Rectangle().FromScreen(point);
    return Padded(graphic.Rectangle().Rect(), graphic.raycastPadding).Contains(inside) && graphic.IsHitAt(inside);
}

void CanvasContents::Raycast(const Vector2& point, std::vector<RaycastHit>& hits) {
    Refresh();
    // Later items are drawn over earlier ones, so going backwards finds the front one first.
    for (std::size_t at = items.size(); at-- > 0;) {
        if (IsTouched(items[at], point)) hits.push_back({items[at].graphic->object, items[at].graphic});
    }
}

void CanvasContents::Draw(float pixelsPerUnit) {
    Refresh();
    // Painters get the scale, so meshes made for another one are out of date.
    if (std::exchange(paintedScale, pixelsPerUnit) != pixelsPerUnit) {
        for (const Item& item : items) item.graphic->MarkChanged();
    }
    if (!mustAssemble && changed.empty()) return;
    if (!mustAssemble) {
        // |= doesn't stop at the first true, so each listed graphic is painted. The index keeps
        // the loop valid if painting lists more of them.
        for (std::size_t at = 0; at < changed.size(); ++at) mustAssemble |= !Paint(items[changed[at]->place]);
    }
    bool looksNew = mustAssemble;
    if (std::exchange(mustAssemble, false)) {
        Assemble();
    } else {
        for (const Graphic* graphic : changed) looksNew |= PutVertices(items[graphic->place]);
    }
    for (Graphic* graphic : changed) graphic->isListed = false;
    changed.clear();
    if (looksNew) drawList.MarkChanged();
}

// False when the list needs other batches or more room for it.
bool CanvasContents::Paint(const Item& item) {
    Graphic& graphic = *item.graphic;
    // Invisible graphics aren't painted. When their alpha rises above 0, RefreshScopes asks for a
    // new list, and they are painted then.
    if (scopes[item.scope].alpha <= 0) return true;
    const Rect& area = graphic.Rectangle().Rect();
    if (graphic.isPainted && graphic.paintedArea == area) return true;
    graphic.paintedArea = area;
    // Keeps the old mesh for the comparison below and reuses the memory of the one before it.
    std::swap(graphic.mesh, before);
    graphic.mesh.Clear();
    CanvasPainter painter(graphic.mesh, area, paintedScale);
    Guarded(graphic, "Paint", [&] { graphic.Paint(painter); });
    for (GraphicEffect* effect : graphic.Rectangle().neighbours.effects) effect->Change(graphic.mesh, area);
    graphic.isPainted = true;
    return HaveSameShape(graphic.mesh, before);
}

void CanvasContents::Assemble() {
    drawList.vertices.clear();
    drawList.indices.clear();
    drawList.batches.clear();
    for (Item& item : items) {
        // The result doesn't matter here, as the whole list is made anyway. What Draw has just
        // painted returns at once.
        Paint(item);
        item.firstVertex = static_cast<std::uint32_t>(drawList.vertices.size());
        const CanvasMesh& mesh = item.graphic->mesh;
        item.isDrawn = scopes[item.scope].alpha > 0 && !mesh.vertices.empty();
        if (!item.isDrawn) continue;
        drawList.vertices.resize(drawList.vertices.size() + mesh.vertices.size());
        PutVertices(item);
        AddBatches(item);
    }
}

void CanvasContents::AddBatches(const Item& item) {
    const CanvasMesh& mesh = item.graphic->mesh;
    const Scope& scope = scopes[item.scope];
    for (const CanvasMesh::Part& part : mesh.parts) {
        if (part.indexCount == 0) continue;
        const CanvasBatch batch{.texture = part.texture,
                                .material = part.material,
                                .isGlyphs = part.isGlyphs,
                                .clip = scope.clip,
                                .mask = scope.shape,
                                .maskArea = scope.shapeArea,
                                .firstIndex = static_cast<std::uint32_t>(drawList.indices.size())};
        auto& batches = drawList.batches;
        // Only the last batch can be joined: going further back would change the drawing order,
        // and a batch's indices must lie together.
        if (batches.empty() || !batches.back().LooksLike(batch)) batches.push_back(batch);
        batches.back().indexCount += part.indexCount;
        for (std::uint32_t at = 0; at < part.indexCount; ++at) {
            // Mesh indices count from the mesh's own first vertex: index 2 of an item that starts
            // at 40 becomes 42.
            drawList.indices.push_back(item.firstVertex + mesh.indices[part.firstIndex + at]);
        }
    }
}

// False when nobody would see the difference, as of a dial that turns by the hour.
bool CanvasContents::PutVertices(const Item& item) {
    if (!item.isDrawn) return false;
    const Graphic& graphic = *item.graphic;
    const glm::mat4& toScreen = graphic.Rectangle().LocalToWorld();
    // Columns 0 and 1 say where a unit along each local axis leads on the screen, column 3 where
    // the pivot lies. For glyphs the pivot is rounded, so 100.4 becomes 100.
    const Vector2 x(toScreen[0]);
    const Vector2 y(toScreen[1]);
    const Vector2 pivot(toScreen[3]);
    const Vector2 origin = graphic.mesh.hasGlyphs ? glm::round(pivot) : pivot;
    Colour tint = graphic.tint;
    tint.a *= scopes[item.scope].alpha;
    const bool isTinted = tint != Colour();
    const auto placed = [&](const CanvasVertex& vertex) -> CanvasVertex {
        return {origin + x * vertex.position.x + y * vertex.position.y, vertex.uv,
                isTinted ? Multiplied(vertex.colour, tint) : vertex.colour};
    };
    const std::span there(&drawList.vertices[item.firstVertex], graphic.mesh.vertices.size());
    // Compares with what the list holds, not with the last frame, so slow movement adds up: at
    // 0.02 pixels a frame, the fourth frame reaches 0.08, passes 1/16 and is written.
    if (std::ranges::equal(graphic.mesh.vertices, there, &LooksSame, placed)) return false;
    std::ranges::transform(graphic.mesh.vertices, there.begin(), placed);
    return true;
}

} // namespace engine
