#pragma once

#include <array>
#include <vector>

#include "engine/objects/transform.h"

namespace engine {

class Canvas;
class CanvasGroup;
class Graphic;
class GraphicEffect;
class LayoutElement;
class LayoutGroup;
class Mask;
class SizeFitter;

// The place of an object on a canvas: a rectangle that is held by anchors in its parent's rectangle.
// Position() is the pivot's place in screen pixels; everything else is in units of the canvas.
class RectTransform final : public Transform {
public:
    // An object of its own, for canvases; what is made below it gets a rectangle too.
    static Ref<RectTransform> Make(std::string name, Ref<SceneObject> parent = {});
    // nullptr when the object has a plain transform.
    static RectTransform* Of(const SceneObject* object);

    // The points of the parent's rectangle that hold the lower left and the upper right corner, from 0 to 1.
    const Vector2& AnchorMin() const { return anchorMin; }
    const Vector2& AnchorMax() const { return anchorMax; }
    void SetAnchors(const Vector2& min, const Vector2& max);
    // The point that the position means and that it turns and grows about, from 0 to 1.
    const Vector2& Pivot() const { return pivot; }
    void SetPivot(const Vector2& newPivot); // the anchored position stays: the rectangle moves
    void SetPivotInPlace(const Vector2& newPivot);
    // From the anchors to the pivot.
    const Vector2& AnchoredPosition() const { return anchoredPosition; }
    void SetAnchoredPosition(const Vector2& position);
    // How much larger it is than the space between the anchors.
    const Vector2& SizeDelta() const { return sizeDelta; }
    void SetSizeDelta(const Vector2& delta);
    // From the anchors to its lower left and its upper right corner.
    Vector2 OffsetMin() const { return anchoredPosition - sizeDelta * pivot; }
    Vector2 OffsetMax() const { return anchoredPosition + sizeDelta * (Vector2(1) - pivot); }
    void SetOffsets(const Vector2& min, const Vector2& max);

    // In its own space, whose origin is the pivot.
    const engine::Rect& Rect() const;
    float Width() const { return Rect().width; }
    float Height() const { return Rect().height; }
    // The anchors stay.
    void SetSize(const Vector2& size);
    void SetWidth(float width) { SetSize({width, Height()}); }
    void SetHeight(float height) { SetSize({Width(), height}); }

    // In screen pixels: lower left, upper left, upper right, lower right.
    std::array<Vector2, 4> Corners() const;
    // The upright area around it, or around a part of its space: left, bottom, right, top in screen pixels.
    Vector4 AreaOnScreen() const { return AreaOnScreen(Rect()); }
    Vector4 AreaOnScreen(const engine::Rect& part) const;
    // A point of the screen in its own space.
    Vector2 FromScreen(const Vector2& point) const;

    RectTransform* Parent() const; // nullptr below a plain transform

    const Vector3& LocalPosition() const override;
    void SetLocalPosition(const Vector3& position) override;

    static void Describe(TypeBuilder<RectTransform>& type);

    // The canvas components beside it while they are enabled, for the services that walk a canvas.
    struct Neighbours {
        Canvas* canvas = nullptr;
        CanvasGroup* group = nullptr;
        Mask* mask = nullptr;
        Graphic* graphic = nullptr;
        LayoutGroup* layout = nullptr;
        LayoutElement* element = nullptr;
        SizeFitter* sizeFitter = nullptr;
        std::vector<GraphicEffect*> effects;
        bool isOverlay = false;
    } neighbours;

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void MarkMoved() override;
    void MarkTreeChanged() override;
    void Place() const;

    Vector2 anchorMin{0.5f, 0.5f};
    Vector2 anchorMax{0.5f, 0.5f};
    Vector2 pivot{0.5f, 0.5f};
    Vector2 anchoredPosition{0, 0};
    Vector2 sizeDelta{100, 100};

    mutable engine::Rect rect;
    mutable bool isPlaced = false;
};

} // namespace engine
