#pragma once

#include <vector>

#include "engine/canvas/draw_list.h"
#include "engine/canvas/graphic.h"

namespace engine {

struct RaycastHit;

// The graphics of one canvas in drawing order, and the draw list made of them. Knows what changed since it was last
// drawn and redoes only that.
class CanvasContents {
public:
    explicit CanvasContents(Canvas& canvas) : canvas(canvas) {}
    ~CanvasContents() { Clear(); }
    CanvasContents(const CanvasContents&) = delete;

    // Objects came, went or changed places, or a canvas group or a mask did.
    void MarkTreeChanged() { isTreeChanged = true; }
    // A canvas group or a mask changed its values or moved.
    void MarkScopesChanged() { areScopesChanged = true; }
    void MarkChanged(Graphic& graphic);
    void Forget(Graphic& graphic);
    void Clear();

    // Adds everything that a pointer at this point of the screen touches, the front one first.
    void Raycast(const Vector2& point, std::vector<RaycastHit>& hits);

    void Draw(float pixelsPerUnit);
    const CanvasDrawList& DrawList() const { return drawList; }

private:
    // What a canvas group or a mask gives to all graphics below it.
    struct Scope {
        std::uint32_t parent = 0;
        const CanvasGroup* group = nullptr;
        const Mask* mask = nullptr;
        float alpha = 1;
        bool blocksRaycasts = true;
        Vector4 clip{0, 0, 0, 0};
        const Texture* shape = nullptr;
        Vector4 shapeArea{0, 0, 0, 0};

        bool CutsLike(const Scope& other) const {
            return clip == other.clip && shape == other.shape && shapeArea == other.shapeArea;
        }
    };
    struct Item {
        Graphic* graphic;
        std::uint32_t scope;
        std::uint32_t firstVertex = 0; // in the draw list
        bool isDrawn = false;
        Vector4 touchArea{0, 0, 0, 0}; // around all that a pointer can touch, in screen pixels
    };

    void Refresh();
    void Collect(const SceneObject& object, std::uint32_t scope);
    void CollectOverlays();
    std::uint32_t WithoutMasks(std::uint32_t scope);
    std::uint32_t AddScope(const Scope& scope);
    void Enter(Graphic& graphic, std::uint32_t scope);
    void RefreshScopes();
    void Inherit(Scope& scope) const;
    static const Vector4& TouchArea(Item& item);
    bool IsTouched(Item& item, const Vector2& point) const;

    bool Paint(const Item& item);
    bool PutVertices(const Item& item);
    void Assemble();
    void AddBatches(const Item& item);

    Canvas& canvas;
    std::vector<Item> items;
    std::vector<Scope> scopes;
    std::vector<std::pair<const SceneObject*, std::uint32_t>> overlays; // while the tree is collected
    std::vector<Graphic*> changed;
    CanvasMesh before; // what a graphic looked like before it is painted again
    CanvasDrawList drawList;
    float paintedScale = 0;
    bool isTreeChanged = true;
    bool areScopesChanged = false;
    bool mustAssemble = true;
};

} // namespace engine
