/*
 * Paints a sprite as quads or as a fan of triangles, tells layouts how much room it wants, and
 * decides whether a point touches it. Painting and the hit test both go through PictureArea and
 * the cuts, so a point is looked up in the picture where it is drawn. Setters that can alter the
 * preferred size call MarkSizeChanged, the others MarkChanged.
 */
#include "engine/canvas/image.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "engine/reflection/type_builder.h"

namespace engine {

namespace {

constexpr float fullTurn = 2 * std::numbers::pi_v<float>;
constexpr int meshCells = 8; // along each side of a sprite's own mesh

// Takes a part given in shares from 0 to 1 to its place in the area: with x 10 and width 200, a
// share from 0.25 with width 0.5 starts at 60 and is 100 wide.
Rect Share(const Rect& area, const Rect& share) {
    return {area.x + area.width * share.x, area.y + area.height * share.y, area.width * share.width,
            area.height * share.height};
}

// The outer ends and the two cuts between them: start 0, length 100, low 10 and high 20 give 0,
// 10, 80 and 100.
std::array<float, 4> CutPlaces(float start, float length, float low, float high) {
    return {start, start + low, start + length - high, start + length};
}

// Where the hand of a clock that has made this share of a turn leaves the area, from 0 to 1.
Vector2 EdgeAt(float turn) {
    // Sine for x and cosine for y make 0 point straight up and let the hand go clockwise.
    const Vector2 direction(std::sin(turn * fullTurn), std::cos(turn * fullTurn));
    // Dividing by twice the larger part stretches the hand to the edge of the unit square: an
    // eighth of a turn gives (0.5, 0.5) from the centre, the corner (1, 1). The larger part is at
    // least about 0.7, so it can't divide by zero.
    return Vector2(0.5f) + direction / (2 * std::max(std::abs(direction.x), std::abs(direction.y)));
}

} // namespace

void Image::SetSprite(Asset<Sprite> newSprite) {
    if (sprite == newSprite) return;
    sprite = std::move(newSprite);
    MarkSizeChanged();
}

void Image::SetMode(ImageMode newMode) {
    mode = newMode;
    MarkSizeChanged();
}

void Image::SetFillAmount(float amount) {
    // Clamped before it is compared, so 1.5 on a full image counts as no change.
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (fillAmount == amount) return;
    fillAmount = amount;
    MarkChanged();
}

void Image::SetKeepsProportions(bool keeps) {
    keepsProportions = keeps;
    MarkChanged();
}

void Image::SetUsesSpriteMesh(bool uses) {
    usesSpriteMesh = uses;
    MarkChanged();
}

Vector2 Image::NativeSize() const {
    // UnitsPerPixel reads the sprite, so its absence must be ruled out first.
    return sprite ? Vector2(sprite->width, sprite->height) * UnitsPerPixel() : Vector2(0);
}

float Image::PreferredWidth() {
    // Below 0 means that it has no wish and keeps its length.
    if (!sprite) return -1;
    // A sliced picture can stretch its middle, so it asks only for the room of its borders.
    return mode == ImageMode::SLICED ? (sprite->border.x + sprite->border.z) * UnitsPerPixel() : NativeSize().x;
}

float Image::PreferredHeight(float) {
    if (!sprite) return -1;
    return mode == ImageMode::SLICED ? (sprite->border.y + sprite->border.w) * UnitsPerPixel() : NativeSize().y;
}

Rect Image::PictureArea() const {
    Rect area = Rectangle().Rect();
    if (!keepsProportions || !sprite || sprite->height == 0 || area.height <= 0) return area;
    const float proportion = static_cast<float>(sprite->width) / static_cast<float>(sprite->height);
    // The tighter side decides: a square sprite in an area of 200 by 100 becomes 100 by 100, and
    // centring leaves 50 free on the left and on the right.
    const Vector2 size(std::min(area.width, area.height * proportion), std::min(area.height, area.width / proportion));
    return {area.Centre().x - size.x / 2, area.Centre().y - size.y / 2, size.x, size.y};
}

bool Image::IsHitAt(const Vector2& point) const {
    // Without a threshold the point is accepted as it comes, and the picture isn't sampled.
    if (alphaHitThreshold <= 0 || !sprite) return true;
    const Rect area = PictureArea();
    if (!area.Contains(point)) return false;
    const Vector2 place(CutsAlongX(area).PictureAt(point.x), CutsAlongY(area).PictureAt(point.y));
    return sprite->Sample(place).a >= alphaHitThreshold;
}

// Finds the part between two cuts that holds the point and interpolates inside it. With places 0,
// 10, 90, 100 and picture 0, 0.25, 0.75, 1 the point 50 lies halfway through the middle part and
// gives 0.5. The part stops at 2, so part + 1 stays inside the arrays.
float Image::Cuts::PictureAt(float point) const {
    int part = 0;
    while (part < 2 && point >= place[part + 1]) ++part;
    const float length = place[part + 1] - place[part];
    // Outside sliced mode the outer parts have no length. A point on the far edge falls into the
    // last one and gets its start, 1.
    const float inside = length > 0 ? (point - place[part]) / length : 0;
    return picture[part] + inside * (picture[part + 1] - picture[part]);
}

Vector4 Image::Borders(const Rect& area) const {
    const Vector4 border = sprite->border * UnitsPerPixel();
    const float across = border.x + border.z;
    const float upwards = border.y + border.w;
    // One factor for both axes keeps the borders in proportion: 30 + 30 across a width of 40
    // shrinks all four to two thirds, so these two become 20 each.
    const float fitting = std::min(across > area.width ? std::max(area.width, 0.0f) / across : 1,
                                   upwards > area.height ? std::max(area.height, 0.0f) / upwards : 1);
    return border * fitting;
}

Image::Cuts Image::CutsAlongX(const Rect& area) const {
    if (mode != ImageMode::SLICED || !sprite || sprite->width == 0) {
        // Both cuts lie on the ends, so the middle part covers the whole length.
        return {{area.x, area.x, area.x + area.width, area.x + area.width}, {0, 0, 1, 1}};
    }
    const Vector4 borders = Borders(area);
    // The places use the shrunk borders but the picture uses the sprite's own, so a squeezed
    // border still shows all its pixels.
    return {CutPlaces(area.x, area.width, borders.x, borders.z),
            {0, sprite->border.x / sprite->width, 1 - sprite->border.z / sprite->width, 1}};
}

Image::Cuts Image::CutsAlongY(const Rect& area) const {
    if (mode != ImageMode::SLICED || !sprite || sprite->height == 0) {
        return {{area.y, area.y, area.y + area.height, area.y + area.height}, {0, 0, 1, 1}};
    }
    const Vector4 borders = Borders(area);
    return {CutPlaces(area.y, area.height, borders.y, borders.w),
            {0, sprite->border.y / sprite->height, 1 - sprite->border.w / sprite->height, 1}};
}

void Image::Paint(CanvasPainter& painter) {
    painter.Use(sprite.Get(), GetMaterial().Get());
    const Rect area = PictureArea();
    Rect shown{0, 0, 1, 1};
    // A full radial image goes on to the plain quads below.
    if (mode == ImageMode::FILL_RADIAL && fillAmount < 1) return PaintRadial(painter, area);
    // The same share cuts both the area and the picture, so a partly filled image is cropped, not
    // squeezed.
    if (mode == ImageMode::FILL_HORIZONTAL) shown.width = fillAmount;
    if (mode == ImageMode::FILL_VERTICAL) shown.height = fillAmount;
    if (mode == ImageMode::SLICED) return PaintSlices(painter, area);
    // With the mesh the shown part is split into 8 by 8 quads, row by row; otherwise one quad
    // covers it.
    const int cells = usesSpriteMesh ? meshCells : 1;
    for (int cell = 0; cell < cells * cells; ++cell) {
        const Rect piece = Share(shown, {static_cast<float>(cell % cells) / cells,
                                         static_cast<float>(cell / cells) / cells, 1.0f / cells, 1.0f / cells});
        painter.AddQuad(Share(area, piece), piece, GetColour());
    }
}

void Image::PaintSlices(CanvasPainter& painter, const Rect& area) const {
    const Cuts x = CutsAlongX(area);
    const Cuts y = CutsAlongY(area);
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Vector2 size(x.place[column + 1] - x.place[column], y.place[row + 1] - y.place[row]);
            // Without a sprite the borders have no size, so only the middle is left and makes the
            // plain area.
            const bool isEmpty = sprite && sprite->isHollow && row == 1 && column == 1;
            if (isEmpty || size.x <= 0 || size.y <= 0) continue;
            painter.AddQuad({x.place[column], y.place[row], size.x, size.y},
                            {x.picture[column], y.picture[row], x.picture[column + 1] - x.picture[column],
                             y.picture[row + 1] - y.picture[row]},
                            GetColour());
        }
    }
}

// A fan around the centre, with a blade for each corner of the area that the hand has passed.
void Image::PaintRadial(CanvasPainter& painter, const Rect& area) const {
    if (fillAmount <= 0) return;
    const auto add = [&](const Vector2& share) {
        return painter.AddVertex(area.Min() + share * area.Size(), share, GetColour());
    };
    // The blades share their vertices: last holds the edge point where the previous blade ended.
    const auto centre = add(Vector2(0.5f));
    auto last = add(EdgeAt(0));
    // The shares of a turn at which the hand meets the corners. Without a vertex there, a blade
    // would cut the corner off. A fill of 0.5 passes two and makes three blades: to 0.125, to
    // 0.375 and to 0.5.
    for (const float corner : {0.125f, 0.375f, 0.625f, 0.875f}) {
        // A fill that ends right on a corner stops here too, as the closing blade reaches it.
        if (corner >= fillAmount) break;
        const auto next = add(EdgeAt(corner));
        painter.AddTriangle(centre, last, next);
        last = next;
    }
    painter.AddTriangle(centre, last, add(EdgeAt(fillAmount)));
}

void Image::Describe(TypeBuilder<Image>& type) {
    type.Base<Graphic>();
    type.Fields<&Image::sprite, &Image::mode, &Image::fillAmount, &Image::keepsProportions, &Image::usesSpriteMesh,
                &Image::alphaHitThreshold>();
}

} // namespace engine
