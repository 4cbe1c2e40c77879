/*
 * Draws a layer of the sky on a ring around the eye, or nothing where the cloudiness gives no
 * cover. The ring and its picture are made at the first draw that needs them and then kept.
 */
#include "engine/render/gl/scud_pass.h"

#include <GLES3/gl3.h>

#include <cmath>
#include <glm/gtc/constants.hpp>

#include "engine/render/cloud_field.h"
#include "engine/render/gl/painted_picture.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/sky_layer.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"

namespace engine {
namespace {

// All around the eye. Corners lie one metre away from it, and their uv says which way and how high.
Mesh MakeRing() {
    constexpr std::uint32_t sides = 72;
    constexpr float heights[] = {-0.01f, 0.006f, 0.024f, 0.05f, 0.08f, 0.11f, 0.15f};
    constexpr std::uint32_t rows = std::size(heights);
    Mesh ring;
    // One column more than there are sides: the last lies on the first, but with a turn of 1, so
    // that uv doesn't run backwards across the seam.
    for (std::uint32_t side = 0; side <= sides; ++side) {
        const float turn = static_cast<float>(side) / sides, angle = turn * glm::two_pi<float>();
        for (const float height : heights) {
            ring.vertices.push_back({.position = {std::sin(angle), height, std::cos(angle)}, .uv = {turn, height}});
        }
        if (side == sides) break;
        // Joins a column to the next, whose corners follow in the next round. Side 1 has corners 7
        // to 13, and its first square is 7, 8, 14 and 14, 8, 15.
        for (std::uint32_t corner = side * rows; corner + 1 < (side + 1) * rows; ++corner) {
            ring.indices.insert(ring.indices.end(),
                                {corner, corner + 1, corner + rows, corner + rows, corner + 1, corner + rows + 1});
        }
    }
    ring.Update();
    return ring;
}

} // namespace

void DrawScud(const Target& picture) {
    if (CloudField::Cover(GlobalShaderValues().GetFloat("_Cloudiness")) == 0) return;
    static const Mesh ring = MakeRing();
    static PaintedPicture form("scud_form", {1024, 256});
    BindTexture(unit::picture, form.Texture());
    const PlaceRows place{};
    DrawSkyLayer(picture, "scud", ring, {&place, 1});
}

} // namespace engine
