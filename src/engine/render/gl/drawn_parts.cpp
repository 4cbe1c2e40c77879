#include "engine/render/gl/drawn_parts.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/cameras/camera.h"
#include "engine/objects/scene_object.h"
#include "engine/render/gl/drawn_mesh.h"
#include "engine/render/gl/drawn_texture.h"
#include "engine/render/gl/frame_block.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/session.h"
#include "engine/render/mesh.h"
#include "engine/render/renderer.h"
#include "engine/render/shader_texts.h"
#include "engine/render/shapes.h"
#include "engine/render/sorting_group.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

void Apply(const ShaderTraits& traits) {
    const auto set = [](GLenum what, bool isOn) { isOn ? glEnable(what) : glDisable(what); };
    set(GL_BLEND, traits.blend != Blending::NONE);
    glBlendFuncSeparate(GL_SRC_ALPHA, traits.blend == Blending::ADD ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA, GL_ONE,
                        GL_ONE_MINUS_SRC_ALPHA);
    set(GL_CULL_FACE, !traits.isTwoSided);
    glDepthMask(traits.writesDepth);
}

// All of one kind.
void DrawRun(std::span<const DrawnPart> run) {
    static std::vector<PlaceRows> places;
    places.clear();
    for (const DrawnPart& part : run) places.push_back(part.rows);
    DrawnMesh::SetPlaces(places);
    const DrawnPart& part = run.front();
    DrawnMesh::Use(*part.mesh);
    glFrontFace(part.isMirrored ? GL_CCW : GL_CW);
    const MeshPart& triangles = part.mesh->parts[part.index];
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(triangles.indexCount), GL_UNSIGNED_INT,
                            reinterpret_cast<const void*>(triangles.firstIndex * sizeof(std::uint32_t)),
                            static_cast<GLsizei>(run.size()));
}

// Calls prepare before each run of one kind, and draws it.
template <class Prepare>
void DrawRuns(std::span<const DrawnPart> parts, Prepare prepare) {
    for (std::size_t first = 0, next; first < parts.size(); first = next) {
        const auto kind = parts[first].Kind();
        for (next = first + 1; next < parts.size() && parts[next].Kind() == kind;) ++next;
        prepare(parts[first]);
        DrawRun(parts.subspan(first, next - first));
    }
}

bool IsForTheScene(const std::string& shaderText) {
    const auto included = WordsAbout(shaderText, "include");
    return std::ranges::count(included, "placed") + std::ranges::count(included, "water") > 0;
}

const std::string usualShader = "lit", yieldingShader = "yielding", seaShader = "sea";

bool IsInTheWay(const View& view, const Mesh& mesh, const Bounds& bounds) {
    return view.camera && bounds.DistanceTo(view.position) < view.camera->clearance && !mesh.isGround;
}

// Neighbours with the same look need no other shader values.
struct Look {
    const std::string* shader = nullptr;
    const Material* material = nullptr;
    unsigned shaderParts = 0;

    bool operator==(const Look&) const = default;
};

Look LookOf(const DrawnPart& part) {
    const MeshPart& faces = part.mesh->parts[part.index];
    return {part.isYielding ? &yieldingShader : &part.material->shader, part.material,
            part.mesh->isFaceted * FACETED | faces.isPlain * PLAIN | faces.isDull * DULL | faces.isCalm * CALM |
                part.isNearLamps * LAMPS | !part.isNearShadows * SUNLIT};
}

void AddToWarmUp(const Material& material, const Mesh& mesh, std::vector<DrawnPart>& parts) {
    const auto text = shaderTexts.find(material.shader);
    if (text == shaderTexts.end() || !IsForTheScene(text->second)) return;
    const std::size_t variants = text->second.find("PLAIN") == std::string::npos ? 1 : mesh.parts.size();
    for (std::uint32_t index = 0; index < variants; ++index) {
        DrawnPart& part = parts.emplace_back();
        part.mesh = &mesh;
        part.material = &material;
        part.index = index;
    }
}

} // namespace

bool IsSolid(const Renderer& renderer) { return renderer.MaterialOf(0).Queue() < firstTransparentQueue; }

void Collect(const View& view, const FrameBlock& light, std::vector<DrawnPart>& solid,
             std::vector<DrawnPart>& transparent) {
    solid.clear();
    transparent.clear();
    if (view.camera) GlobalShaderValues().SetFloat("_Clearance", view.camera->clearance);
    const bool doLampsShowOnWater = light.groundLight.w > 0;
    const bool isViewMirrored = glm::determinant(glm::mat3(view.worldToCamera)) < 0;
    for (Renderer* renderer : view.seen) {
        const Mesh* mesh = renderer->Shape(view);
        if (!mesh) continue;
        const glm::mat4 placement = renderer->Placement();
        const glm::mat4 rows = glm::transpose(placement);
        const auto group = renderer->object->Get<SortingGroup>();
        const Bounds& bounds = renderer->WorldBounds();
        DrawnPart part{.mesh = mesh,
                       .material = nullptr,
                       .picture = renderer->Picture(),
                       .index = 0,
                       .isMirrored = (glm::determinant(glm::mat3(placement)) < 0) != isViewMirrored,
                       .isNearShadows = light.ReachesShadow(bounds),
                       .queue = 0,
                       .sortingLayer = group ? group->sortingLayer : renderer->sortingLayer,
                       .sortingOrder = group ? group->sortingOrder : renderer->sortingOrder,
                       .distance = glm::distance(bounds.centre, view.position),
                       .rows = {rows[0], rows[1], rows[2]}};
        const bool isInTheWay = IsInTheWay(view, *mesh, bounds), isNearLamps = light.ReachesLamp(bounds);
        for (; part.index < mesh->parts.size(); ++part.index) {
            if (mesh->parts[part.index].indexCount == 0) continue; // too far away for any of it
            part.isPlain = mesh->parts[part.index].isPlain;
            part.material = &renderer->MaterialOf(part.index);
            part.isNearLamps = isNearLamps && (doLampsShowOnWater || part.material->shader != seaShader);
            part.isYielding = isInTheWay && part.material->shader == usualShader;
            part.queue = part.isYielding ? UsualQueue(yieldingShader) : part.material->Queue();
            (part.queue < firstTransparentQueue ? solid : transparent).push_back(part);
        }
    }
}

void DrawParts(std::span<const DrawnPart> parts) {
    Look shown;
    DrawRuns(parts, [&](const DrawnPart& part) {
        const Look look = LookOf(part);
        if (look != shown) {
            const Program& program = Programs::Get(*look.shader, look.material, look.shaderParts);
            program.Use(look.material);
            Apply(program.traits);
            shown = look;
        }
        const Asset<Texture>* shared = part.material->FindTexture("_MainTex");
        DrawnTexture::Bind(unit::picture, part.picture || !shared ? part.picture : shared->Get());
    });
}

void WarmUpShaders() {
    ShapeMesh mesh({Shape()});
    const std::uint32_t count = mesh.parts[0].indexCount;
    mesh.parts.clear();
    for (const bool isCalm : {false, true}) {
        for (const auto& [isPlain, isDull] : {std::pair(false, false), {true, false}, {true, true}}) {
            mesh.parts.push_back({0, count, isPlain, isDull, isCalm});
        }
    }
    ShapeMesh smooth({Shape()}); // as particles are
    smooth.isFaceted = false;
    std::vector<Material> usual;
    for (const auto& [name, text] : shaderTexts) {
        if (IsForTheScene(text)) usual.emplace_back().shader = name;
    }
    std::vector<DrawnPart> parts;
    for (const Material& material : usual) {
        AddToWarmUp(material, mesh, parts);
        if (material.shader == usualShader) AddToWarmUp(material, smooth, parts);
    }
    for (const auto& material : Assets::GetAll<Material>()) AddToWarmUp(*material, mesh, parts);
    for (const auto& [isNearLamps, isNearShadows] :
         {std::pair(true, true), {true, false}, {false, true}, {false, false}}) {
        for (DrawnPart& part : parts) {
            part.isNearLamps = isNearLamps;
            part.isNearShadows = isNearShadows;
        }
        DrawParts(parts);
    }
}

void DrawDepth(std::span<const DrawnPart> parts) {
    Programs::Get("depth", nullptr).Use();
    DrawRuns(parts, [](const DrawnPart& /*part*/) {});
}

} // namespace engine
