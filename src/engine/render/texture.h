#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/math/vectors.h"

namespace engine {

// A picture in memory: 8 bits a channel, red, green, blue and opacity, rows from the top. The renderer uploads it
// when it first draws it, and again when version has grown.
class Texture : public DataAsset {
public:
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;
    std::uint32_t version = 0;
    bool isSmooth = true;
    bool isRepeating = false;

    // From (0, 0) at the lower left corner to (1, 1).
    Colour Sample(const Vector2& place) const;
    Colour Texel(int x, int y) const; // y counts from the top; clamped to the edge
};

// A picture for canvases and sprite renderers. Every .png file is one.
class Sprite final : public Texture {
public:
    Vector4 border{0, 0, 0, 0}; // left, bottom, right, top pixels that keep their size when the sprite is stretched
    Vector2 pivot{0.5f, 0.5f};
    float pixelsPerUnit = 100;

    static void Describe(TypeBuilder<Sprite>& type);
};

} // namespace engine
