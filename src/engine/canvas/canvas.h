#pragma once

#include <memory>
#include <vector>

#include "engine/canvas/draw_list.h"
#include "engine/objects/component.h"

namespace engine {

class CanvasContents;
class RectTransform;

// Something that a pointer touches.
struct RaycastHit {
    Ref<SceneObject> object;
    Ref<Component> graphic;
};

// The root of a part of the interface. It covers the screen: a position below it is a place in screen pixels, and its
// scale says how many of them a unit has. What lies below it is drawn in the order of the objects.
class Canvas final : public Component {
public:
    static constexpr int order = -5000; // rectangles have their sizes before anybody asks

    Vector2 referenceSize{1920, 1080}; // the screen on which a unit is a pixel; on others so many fit in
    int sortOrder = 0;                 // higher ones are in front
    bool acceptsPointers = true;

    Canvas();
    ~Canvas() override;

    float ScaleFactor() const;
    // Everything that a pointer at this point touches, the front one first. hits is emptied, so that it can be reused.
    void Raycast(const Vector2& screenPoint, std::vector<RaycastHit>& hits);

    const CanvasDrawList& DrawList() const;
    CanvasContents& Contents() { return *contents; }

    // The canvas that an object lies on; nullptr when there is none.
    static Canvas* Around(const RectTransform& rectangle);
    // For what lies on a canvas, if it does: its place in the tree changed, or a group or a mask did.
    static void MarkTreeChanged(const RectTransform& rectangle);
    static void MarkScopesChanged(const RectTransform& rectangle);

    static void Describe(TypeBuilder<Canvas>& type);

private:
    friend class Canvases;
    void OnEnabled() override;
    void OnDisabled() override;
    void FitScreen();

    std::unique_ptr<CanvasContents> contents;
};

// All canvases that are switched on.
class Canvases {
public:
    // The front one last.
    static std::vector<Canvas*> InOrder();
    static std::vector<const CanvasDrawList*> DrawLists();
    // Through all canvases that accept pointers.
    static void Raycast(const Vector2& screenPoint, std::vector<RaycastHit>& hits);
    // Lays everything out at once, where that can't wait for the end of the frame.
    static void RebuildNow();

    // The frame's steps.
    static void FitScreen();
    static void Draw();
};

} // namespace engine
