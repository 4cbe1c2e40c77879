/*
 * Reads, changes, samples and averages the pixels of a picture. Texel, SetTexel, Sample and
 * Average reach them through Pixels(), which unpacks a file on first need; its changeable form
 * also drops the file, so that Pack() can't throw edits away. SetSize, SetTexel and MarkRows raise
 * version, by which Average knows that its kept result is stale.
 */
#include "engine/render/texture.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

std::uint8_t ToByte(float channel) {
    return static_cast<std::uint8_t>(std::lrint(std::clamp(channel, 0.0f, 1.0f) * 255));
}

// In C++ % takes the sign of its left side: -1 % 4 is -1, and adding 4 before the second % gives
// 3.
int Wrap(int at, int size) { return ((at % size) + size) % size; }

Colour Mix(const Colour& a, const Colour& b, float t) {
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}

} // namespace

void Texture::MarkRows(int first, int end) {
    // Equal ends mean that no rows are marked. Rows 10 to 20 and then 5 to 12 give 5 to 20.
    const bool isFirst = newRows.x == newRows.y;
    newRows = isFirst ? IntVector2(first, end) : IntVector2(std::min(newRows.x, first), std::max(newRows.y, end));
    ++version;
}

void Texture::SetSize(int newWidth, int newHeight) {
    width = newWidth;
    height = newHeight;
    file = Bytes();
    pixels.assign(static_cast<std::size_t>(width) * height * 4, 0);
    ++version;
}

Colour Texture::Texel(int x, int y) const {
    const auto& pixels = Pixels();
    if (pixels.empty()) return {0, 0, 0, 0};
    x = std::clamp(x, 0, width - 1);
    y = std::clamp(y, 0, height - 1);
    const std::uint8_t* at = &pixels[(static_cast<std::size_t>(y) * width + x) * 4];
    return {at[0] / 255.0f, at[1] / 255.0f, at[2] / 255.0f, at[3] / 255.0f};
}

void Texture::SetTexel(int x, int y, const Colour& colour) {
    if (x < 0 || y < 0 || x >= width || y >= height) return;
    std::uint8_t* at = &Pixels()[(static_cast<std::size_t>(y) * width + x) * 4];
    at[0] = ToByte(colour.r);
    at[1] = ToByte(colour.g);
    at[2] = ToByte(colour.b);
    at[3] = ToByte(colour.a);
    ++version;
}

Colour Texture::Sample(const Vector2& place) const {
    if (Pixels().empty()) return {0, 0, 0, 0};
    // The half puts whole numbers on the middles of texels, and y is turned over as rows run from
    // the top. On a repeating picture 4 wide, 0 gives -0.5, which wraps to 3.5: half of column 3
    // and half of column 0.
    float x = place.x * width - 0.5f;
    float y = (1 - place.y) * height - 0.5f;
    if (isRepeating) {
        x -= std::floor(x / width) * width;
        y -= std::floor(y / height) * height;
    } else {
        x = std::clamp(x, 0.0f, width - 1.0f);
        y = std::clamp(y, 0.0f, height - 1.0f);
    }
    if (!isSmooth) return Texel(static_cast<int>(x + 0.5f) % width, static_cast<int>(y + 0.5f) % height);

    const int left = static_cast<int>(x), top = static_cast<int>(y);
    const int nextX = isRepeating ? Wrap(left + 1, width) : left + 1;
    const int nextY = isRepeating ? Wrap(top + 1, height) : top + 1;
    const Colour upper = Mix(Texel(left, top), Texel(nextX, top), x - left);
    const Colour lower = Mix(Texel(left, nextY), Texel(nextX, nextY), x - left);
    return Mix(upper, lower, y - top);
}

Colour Texture::Average() const {
    if (averagedVersion == version) return average;
    const auto& pixels = Pixels();
    std::array<std::uint64_t, 4> sums{};
    for (std::size_t at = 0; at < pixels.size(); ++at) sums[at % 4] += pixels[at];
    // There are size / 4 texels, hence the 4: bytes 255 and 0 in two texels give 255 * 4 / (255 *
    // 8), or 0.5.
    const float scale = pixels.empty() ? 0 : 4 / (255.0f * pixels.size());
    average = {sums[0] * scale, sums[1] * scale, sums[2] * scale, sums[3] * scale};
    averagedVersion = version;
    return average;
}

void Sprite::Describe(TypeBuilder<Sprite>& type) {
    type.Base<DataAsset>();
    type.Fields<&Sprite::border, &Sprite::isHollow, &Sprite::pivot, &Sprite::pixelsPerUnit, &Sprite::isSmooth,
                &Sprite::isRepeating>();
}

} // namespace engine
