#include "engine/render/gl/ceiling_pass.h"

#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/render/cloud_ceiling.h"
#include "engine/render/cloud_field.h"
#include "engine/render/gl/drawn_mesh.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/target.h"
#include "engine/render/material.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

constexpr float tornFrom = 2350;                       // metres away, as the shader has it
constexpr float half = 0.53f * CloudCeiling::width;    // of a square, as its corners lie out of line
constexpr float closedReach = tornFrom - 1.42f * half; // to the middle of a square without a gap
constexpr float farthest = (CloudCeiling::side + CloudCeiling::width) / 2;

void DrawOnePart(const MeshPart& part) {
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(part.indexCount), GL_UNSIGNED_INT,
                            reinterpret_cast<const void*>(part.firstIndex * sizeof(std::uint32_t)), 1);
}

const Mesh& Ceiling() {
    static const Mesh ceiling = CloudCeiling::Make();
    return ceiling;
}

float Cover() { return CloudField::Cover(GlobalShaderValues().GetFloat("_Cloudiness")); }

// Leads from the eye to the ceiling's corner.
Vector2 WayToCorner(const View& view) {
    return CloudField::Drift(GlobalShaderValues().GetFloat("_WindSpeed")) - Vector2(view.position.x, view.position.z);
}

void UseCeiling(const Target& picture, const View& view) {
    const Vector2 corner = WayToCorner(view);
    const PlaceRows place{Vector4(corner.x, -std::abs(view.position.y), corner.y, CloudCeiling::side)};
    picture.Use();
    glDisable(GL_CULL_FACE);
    DrawnMesh::SetPlaces({&place, 1});
    DrawnMesh::Use(Ceiling());
}

// Those whose middles are so many metres away.
void DrawSquares(const View& view, float from, float to) {
    Programs::Get("ceiling", nullptr).Use(nullptr);
    glDepthMask(GL_TRUE); // bulges hide what is behind them
    const Vector2 corner = WayToCorner(view);
    for (int square = 0; square < CloudCeiling::squares * CloudCeiling::squares; ++square) {
        Vector2 way = CloudCeiling::MiddleOf(square) + corner;
        way -= CloudCeiling::side * glm::round(way / CloudCeiling::side);
        const float away = glm::length(way);
        if (away < from || away >= to) continue;
        const Vector3 middle = view.position + Vector3(way.x, 300, way.y);
        if (view.Sees(Bounds{middle, {half, 200, half}})) DrawOnePart(Ceiling().parts[square]);
    }
    glDepthMask(GL_FALSE);
}

} // namespace

void DrawClosedCeiling(const Target& picture, const View& view) {
    if (Cover() < 1) return;
    UseCeiling(picture, view);
    glDisable(GL_BLEND);
    DrawSquares(view, 0, closedReach);
}

void DrawOpenCeiling(const Target& picture, const View& view) {
    const float cover = Cover();
    if (cover == 0) return;
    UseCeiling(picture, view);
    glEnable(GL_BLEND);
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    DrawSquares(view, cover < 1 ? 0 : closedReach, farthest);
}

} // namespace engine
