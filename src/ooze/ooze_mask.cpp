/*
 * Draws the masks of ooze patches on the processor, in two operations that RenderTexture knows by
 * name. Fill turns a brightness picture into a first mask by finding the level above which the
 * wanted share of the patch lies. Clear copies a mask and raises its red round one place, so
 * repeated calls wear the ooze away bit by bit.
 */
#include "ooze/ooze_mask.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "core/prelude.h"
#include "engine/render/render_texture.h"

namespace murkwell {
namespace {

constexpr int edge = 10; // of 255: darker is no part of the patch
// Width of the soft rim, in levels of brightness. With a limit of 100, level 97 is bare, 100 is
// half covered and 103 is fully covered.
constexpr float fade = 6;

// How bright the picture is where ooze still covers so much of it.
float LeastBrightness(const std::array<int, 256>& counts, float fill) {
    int all = 0;
    // Level 10 itself counts as part of the patch. If nothing reaches it, the sum is 0 and the
    // loop below returns 255 at once, which leaves the mask clear.
    for (int level = edge; level < 256; ++level) all += counts[static_cast<std::size_t>(level)];
    int covered = 0;
    // Goes from the brightest level down until enough texels are gathered. With 200 texels in the
    // patch and a fill of 0.25, it stops at the level that brings the count to 50.
    for (int level = 255; level > edge; --level) {
        covered += counts[static_cast<std::size_t>(level)];
        if (static_cast<float>(covered) >= fill * static_cast<float>(all)) return static_cast<float>(level);
    }
    return edge;
}

void Fill(const ShaderValues& values, const Texture& source, Texture& target) {
    const float fill = values.GetFloat("_StartingOozeFill");
    std::vector<std::uint8_t> shape;
    std::array<int, 256> counts{};
    for (int y = 0; y < target.height; ++y) {
        for (int x = 0; x < target.width; ++x) {
            // Samples at texel centres, with the rows of the picture taken from the other end.
            const Vector2 place((x + 0.5f) / target.width, 1 - (y + 0.5f) / target.height);
            shape.push_back(static_cast<std::uint8_t>(std::lround(source.Sample(place).r * 255)));
            ++counts[shape.back()];
        }
    }
    // The limit depends on the whole picture, hence the second pass. For a fill of 0, the 1000
    // lies far above 255, so no texel is covered.
    const float least = fill > 0 ? LeastBrightness(counts, fill) : 1000;
    for (std::size_t i = 0; i < shape.size(); ++i) {
        const float covered = std::clamp((shape[i] - least) / fade + 0.5f, 0.0f, 1.0f);
        std::uint8_t* const texel = &target.Pixels()[i * 4];
        texel[0] = static_cast<std::uint8_t>(std::lround(255 * (1 - covered)));
        texel[3] = 255;
    }
}

void Clear(const ShaderValues& values, const Texture& source, Texture& target) {
    target.Pixels() = source.Pixels();
    const Vector4 offset = values.GetVector("_UVOffset");
    const float last = static_cast<float>(target.width - 1);
    // Metres become texels: a radius of 8 in a patch of 64 metres is 8 texels on a mask 65 wide.
    const float radius = values.GetFloat("_Radius") / values.GetFloat("_Size") * last;
    const float most = values.GetFloat("_Strength");
    // The offset runs against the texel order: 0.25 on that mask gives texel 16.
    // OozePatch::OozeAmountAtPosition uses the same mapping, so the two must change together.
    const Vector2 middle = Vector2(0.5f - offset.x, 0.5f - offset.y) * last;
    const auto first = [&](float at) { return std::max(static_cast<int>(std::ceil(at - radius)), 0); };
    // The width bounds the rows too, which relies on the mask being square, as OozePatch makes it.
    const auto end = [&](float at) { return std::min(static_cast<int>(std::floor(at + radius)) + 1, target.width); };
    for (int y = first(middle.y); y < end(middle.y); ++y) {
        for (int x = first(middle.x); x < end(middle.x); ++x) {
            const float away = std::hypot(x - middle.x, y - middle.y) / radius;
            // Full strength out to half the radius, then a straight fall to nothing at the rim: at
            // three quarters it is half.
            const float strength = std::clamp(2 - 2 * away, 0.0f, 1.0f) * most;
            std::uint8_t& red = target.Pixels()[static_cast<std::size_t>(y * target.width + x) * 4];
            red = static_cast<std::uint8_t>(std::min(255L, red + std::lround(255 * strength)));
        }
    }
}

} // namespace

void AddOozeMaskOperations() {
    RenderTexture::AddOperation("ooze_fill", &Fill);
    RenderTexture::AddOperation("ooze_clear", &Clear);
}

} // namespace murkwell
