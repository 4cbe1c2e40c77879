#pragma once

#include "engine/assets/asset.h"
#include "engine/canvas/canvas_painter.h"
#include "engine/canvas/rect_transform.h"

namespace engine {

class CanvasContents;
class Material;

// Base of everything that is drawn on a canvas: pictures, texts, lines. An object has at most one.
// Who overrides OnEnabled or OnDisabled calls the base's too.
class Graphic : public Component {
public:
    bool isRaycastTarget = true; // pointers touch it

    const Colour& GetColour() const { return colour; }
    void SetColour(const Colour& newColour);
    const Asset<Material>& GetMaterial() const { return material; }
    void SetMaterial(Asset<Material> newMaterial); // none is the plain one

    // How far inside its rectangle pointers begin to touch it: left, bottom, right, top. Negative values reach out.
    void SetRaycastPadding(const Vector4& padding);

    // Moves a tint that lies over its own colour, in unscaled time.
    void FadeTint(const Colour& newTint, float seconds);
    const Colour& Tint() const { return tint; }

    RectTransform& Rectangle() const { return static_cast<RectTransform&>(*transform); }

    // What layouts give it when there is room, in canvas units; below 0 it doesn't mind. The height may depend on the
    // width that it got.
    virtual float PreferredWidth() { return -1; }
    virtual float PreferredHeight(float /*width*/) { return -1; }

    // Whether a pointer at this point of its rectangle touches it.
    virtual bool IsHitAt(const Vector2& /*point*/) const { return true; }

    // The picture by whose opacity a mask beside it can cut.
    virtual const Texture* Shape() const { return nullptr; }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnFieldsAnimated() override { MarkSizeChanged(); }

    static void Describe(TypeBuilder<Graphic>& type);

protected:
    // Adds what it looks like, in its own colours. Asked again after MarkChanged, a new size or a new canvas scale.
    virtual void Paint(CanvasPainter& painter) = 0;

    void MarkChanged();
    // Its preferred size may be another one: layouts ask again, and it is painted anew.
    void MarkSizeChanged();

private:
    friend class CanvasContents;
    friend class GraphicEffect;
    friend class RectTransform;
    friend class TintFades;

    void MarkMoved(); // or otherwise shown: the painted triangles stay

    Colour colour;
    Asset<Material> material;
    Vector4 raycastPadding{0, 0, 0, 0};
    Colour tint;

    CanvasMesh mesh;
    Rect paintedArea;
    CanvasContents* contents = nullptr; // of the canvas that draws it
    std::uint32_t place = 0;            // there
    bool isPainted = false;
    bool isTouchAreaKnown = false;
    bool isListed = false; // among the canvas's changes
};

} // namespace engine
