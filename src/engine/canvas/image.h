#pragma once

#include <array>

#include "engine/canvas/graphic.h"
#include "engine/reflection/enum_table.h"
#include "engine/render/texture.h"

namespace engine {

enum class ImageMode {
    WHOLE,
    SLICED,          // the sprite's border keeps its size
    FILL_HORIZONTAL, // the filled part only, from the left
    FILL_VERTICAL,   // from below
    FILL_RADIAL,     // clockwise from the top
};
inline EnumTable Describe(ImageMode) {
    return EnumTable::Of<ImageMode::WHOLE, ImageMode::SLICED, ImageMode::FILL_HORIZONTAL, ImageMode::FILL_VERTICAL,
                         ImageMode::FILL_RADIAL>();
}

// Shows a sprite, or a plain area without one.
class Image : public Graphic {
public:
    // Pointers touch it only where the sprite is at least so opaque.
    float alphaHitThreshold = 0;

    const Asset<Sprite>& GetSprite() const { return sprite; }
    void SetSprite(Asset<Sprite> newSprite);
    ImageMode Mode() const { return mode; }
    void SetMode(ImageMode newMode);
    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float amount); // from 0 to 1
    // Keeps the sprite's proportions inside the rectangle.
    void SetKeepsProportions(bool keeps);
    // Draws many small pieces in place of one, so that a material can bend the picture.
    void SetUsesSpriteMesh(bool uses);

    Vector2 NativeSize() const; // in canvas units
    void SetNativeSize() { Rectangle().SetSize(NativeSize()); }

    float PreferredWidth() override;
    float PreferredHeight(float width) override;
    bool IsHitAt(const Vector2& point) const override;
    const Texture* Shape() const override { return sprite.Get(); }

    static void Describe(TypeBuilder<Image>& type);

protected:
    void Paint(CanvasPainter& painter) override;

private:
    // Where the sprite's borders cut it along one axis, in the rectangle and in the picture from 0 to 1.
    struct Cuts {
        std::array<float, 4> place;
        std::array<float, 4> picture;
        float PictureAt(float point) const;
    };

    float UnitsPerPixel() const { return 100 / sprite->pixelsPerUnit; }
    Rect PictureArea() const;
    Vector4 Borders(const Rect& area) const; // in canvas units; they shrink together when there is no room for them
    Cuts CutsAlongX(const Rect& area) const;
    Cuts CutsAlongY(const Rect& area) const;
    void PaintSlices(CanvasPainter& painter, const Rect& area) const;
    void PaintRadial(CanvasPainter& painter, const Rect& area) const;

    Asset<Sprite> sprite;
    ImageMode mode = ImageMode::WHOLE;
    float fillAmount = 1;
    bool keepsProportions = false;
    bool usesSpriteMesh = false;
};

} // namespace engine
