#include "engine/render/gl/sky_pass.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <glm/geometric.hpp>
#include <vector>

#include "engine/render/gl/frame_block.h"
#include "engine/render/gl/full_screen.h"
#include "engine/render/material.h"

namespace engine {
namespace {

constexpr Vector2 cellSize{128, 64}; // pixels: software draws such squares as a whole

// Around the sun and the moon, and in a band below dark clouds, light changes from point to point.
bool IsSmooth(const FrameBlock& block, const Vector4& area) {
    constexpr float nearest = 0.92f; // cosine of the way to the sun
    if (block.darkClouds > 0) return false;
    const Vector2 middle = Vector2(area.x + area.z, area.y + area.w) - 1.0f;
    const Vector3 towards(block.cameraAhead + block.toRightEdge * middle.x + block.toTopEdge * middle.y);
    return glm::dot(glm::normalize(towards), Vector3(block.sunwards)) < nearest;
}

} // namespace

void DrawClearSky(const FrameBlock& block) {
    static std::vector<Vector4> smooth, uneven;
    static const ShaderValues byCorners = [] {
        ShaderValues values;
        values.SetKeyword("SMOOTH", true);
        return values;
    }();
    smooth.clear();
    uneven.clear();
    const Vector2 cell = cellSize * Vector2(block.pixel);
    for (float low = 0; low < 1; low += cell.y) {
        for (float left = 0; left < 1; left += cell.x) {
            const Vector4 area(left, low, std::min(left + cell.x, 1.0f), std::min(low + cell.y, 1.0f));
            (IsSmooth(block, area) ? smooth : uneven).push_back(area);
        }
    }
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    glDepthMask(GL_FALSE);
    glDepthFunc(GL_LEQUAL);
    FillAreas("sky", nullptr, uneven);
    FillAreas("sky", &byCorners, smooth);
    glDepthFunc(GL_LESS);
}

} // namespace engine
