#include "engine/render/gl/sky_pass.h"

#include <GLES3/gl3.h>

#include <glm/geometric.hpp>
#include <vector>

#include "engine/render/gl/frame_block.h"
#include "engine/render/gl/full_screen.h"
#include "engine/render/material.h"

namespace engine {
namespace {

constexpr int columnCount = 32, rowCount = 18;

// Around the sun and the moon, and in a band below dark clouds, light changes from point to point.
bool IsSmooth(const FrameBlock& block, const Vector4& area) {
    constexpr float nearest = 0.92f; // cosine of the way to the sun
    if (block.lowLight.w > 0) return false;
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
    for (int cell = 0; cell < columnCount * rowCount; ++cell) {
        const float column = cell % columnCount, row = cell / columnCount;
        const Vector4 area =
            Vector4(column, row, column + 1, row + 1) / Vector4(columnCount, rowCount, columnCount, rowCount);
        (IsSmooth(block, area) ? smooth : uneven).push_back(area);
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
