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

void Use(const char* shader) {
    const Program& program = Programs::Get(shader, nullptr);
    program.Use();
    program.Apply(nullptr);
}

void DrawOnePart(const MeshPart& part) {
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(part.indexCount), GL_UNSIGNED_INT,
                            reinterpret_cast<const void*>(part.firstIndex * sizeof(std::uint32_t)), 1);
}

// drift leads from the eye to its corner.
void DrawSquares(const Mesh& ceiling, const View& view, const Vector2& drift) {
    for (int square = 0; square < CloudCeiling::squares * CloudCeiling::squares; ++square) {
        Vector2 way = CloudCeiling::MiddleOf(square) + drift;
        way -= CloudCeiling::side * glm::round(way / CloudCeiling::side);
        constexpr float reach = (CloudCeiling::side + CloudCeiling::width) / 2;
        if (glm::length(way) > reach) continue;
        const Vector3 middle = view.position + Vector3(way.x, 300, way.y);
        constexpr float half = 0.53f * CloudCeiling::width; // its corners lie out of line
        if (view.Sees(Bounds{middle, {half, 200, half}})) DrawOnePart(ceiling.parts[square]);
    }
}

} // namespace

void DrawCloudCeiling(const Target& picture, const View& view) {
    const ShaderValues& global = GlobalShaderValues();
    if (CloudField::Cover(global.GetFloat("_Cloudiness")) == 0) return;
    static const Mesh ceiling = CloudCeiling::Make();
    const Vector2 drift = CloudField::Drift(global.GetFloat("_WindSpeed")) - Vector2(view.position.x, view.position.z);
    const PlaceRows place{Vector4(drift.x, -std::abs(view.position.y), drift.y, CloudCeiling::side)};
    picture.Use();
    glEnable(GL_BLEND);
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_CULL_FACE);
    DrawnMesh::SetPlaces({&place, 1});
    DrawnMesh::Use(ceiling);
    glDepthMask(GL_TRUE); // bulges hide what is behind them
    Use("ceiling");
    DrawSquares(ceiling, view, drift);
    glDepthMask(GL_FALSE);
    Use("shower");
    DrawOnePart(ceiling.parts.back());
}

} // namespace engine
