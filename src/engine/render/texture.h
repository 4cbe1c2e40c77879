#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/math/vectors.h"
#include "engine/render/drawn_slot.h"

namespace engine {

class DrawnTexture;

// A picture in memory: 8 bits a channel, red, green, blue and opacity, rows from the top. The renderer uploads it
// when it first draws it, and again when version has grown.
class Texture : public DataAsset {
public:
    int width = 0;
    int height = 0;
    std::uint32_t version = 0;
    bool isSmooth = true;
    bool isRepeating = false;
    bool isPremultiplied = false; // its colours are darkened by its opacity already, as cameras draw them

    // Pictures from files are unpacked when this is first asked for.
    const std::vector<std::uint8_t>& Pixels() const {
        if (IsPacked()) Unpack();
        return pixels;
    }
    // To change them. Whoever does so raises version, too.
    std::vector<std::uint8_t>& Pixels() {
        std::as_const(*this).Pixels();
        file = Bytes();
        return pixels;
    }
    bool IsPacked() const { return pixels.empty() && !file.empty(); }
    void Pack() const {
        if (!file.empty()) pixels = Bytes(); // {} would keep its room
    }
    // In place of version, for pictures that grow bit by bit: the renderer then uploads only these rows.
    void MarkRows(int first, int end);
    // Clear black pixels in place of what was there.
    void SetSize(int width, int height);
    // From (0, 0) at the lower left corner to (1, 1).
    Colour Sample(const Vector2& place) const;
    Colour Texel(int x, int y) const; // y counts from the top; clamped to the edge
    void SetTexel(int x, int y, const Colour& colour);
    // Of the whole picture. Worked out once for each version.
    Colour Average() const;

    // What the renderer keeps for it, and the marked rows that it has not uploaded; without any it takes all.
    mutable DrawnSlot<DrawnTexture> drawn;
    mutable IntVector2 newRows{0, 0};

private:
    using Bytes = std::vector<std::uint8_t>;
    friend bool ReadPicture(std::vector<std::uint8_t> bytes, Texture& into);
    void Unpack() const; // logs an error when its file is damaged, and is clear then

    mutable Bytes pixels;
    Bytes file; // until somebody changes its pixels
    mutable Colour average{0, 0, 0, 0};
    mutable std::uint32_t averagedVersion = ~0u;
};

// A picture for canvases and sprite renderers. Every .png file is one.
class Sprite final : public Texture {
public:
    Vector4 border{0, 0, 0, 0}; // left, bottom, right, top pixels that keep their size when the sprite is stretched
    bool isHollow = false;      // nothing shows within them
    Vector2 pivot{0.5f, 0.5f};
    float pixelsPerUnit = 100;

    static void Describe(TypeBuilder<Sprite>& type);
};

// Takes .png, .jpg and .tga files. False when the bytes are none.
bool ReadPicture(std::vector<std::uint8_t> bytes, Texture& into);
// Makes a sprite of a content file, or logs why that can't be done.
DataAsset* ReadSprite(const std::string& address, std::vector<std::uint8_t> bytes);
std::vector<std::uint8_t> EncodePng(const Texture& picture);
// False when the file can't be written.
bool WritePng(const Texture& picture, const std::string& file);

} // namespace engine
