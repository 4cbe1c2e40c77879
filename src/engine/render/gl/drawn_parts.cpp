/*
 * Turns what a view sees into parts and draws them with few changes of device state. Collect
 * splits each renderer's mesh into parts, solid or transparent by their queue. SortSolid brings
 * equal kinds together, and DrawParts joins neighbours of one Kind into a single instanced draw,
 * changing the program only where the Look differs. Parts point to meshes, materials and pictures
 * without owning them, so those must outlive the lists. SampleParts builds parts from boxes
 * instead, to go through the shaders' variants.
 */
#include "engine/render/gl/drawn_parts.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>

#include "engine/cameras/camera.h"
#include "engine/objects/scene_object.h"
#include "engine/render/gl/drawn_mesh.h"
#include "engine/render/gl/drawn_texture.h"
#include "engine/render/gl/frame_block.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/way_cleared.h"
#include "engine/render/mesh.h"
#include "engine/render/outline.h"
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
    // ADD keeps all of what is there and puts light on top. Opacity adds up the same way for each
    // kind: 0.5 over 0.5 gives 0.75.
    glBlendFuncSeparate(GL_SRC_ALPHA, traits.blend == Blending::ADD ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA, GL_ONE,
                        GL_ONE_MINUS_SRC_ALPHA);
    set(GL_CULL_FACE, !traits.isTwoSided);
    glDepthMask(traits.writesDepth);
}

// Where the processor draws, a face that turns away takes half the time of one that shows. Wind turns faces, too.
bool HasManyBacks(const DrawnPart& part) {
    constexpr std::uint32_t many = 3 * 60; // corners
    // A part of exactly 60 triangles does not count yet. Moving shaders are left out because the
    // choice of faces knows only the mesh at rest.
    return part.queue < firstTransparentQueue && part.mesh->parts[part.index].indexCount > many &&
           !part.material->HasKeyword("SWAYING") && !part.material->HasKeyword("WAVING");
}

// All of one kind.
void DrawRun(std::span<const DrawnPart> run) {
    // The run must not be empty, and its parts must agree in Kind: mesh, winding and triangles are
    // taken from the first, and only the rows differ.
    thread_local std::vector<PlaceRows> places;
    places.clear();
    for (const DrawnPart& part : run) places.push_back(part.rows);
    DrawnMesh::SetPlaces(places);
    const DrawnPart& part = run.front();
    glFrontFace(part.isMirrored ? GL_CCW : GL_CW);
    const MeshPart& triangles = part.mesh->parts[part.index];
    // Which faces turn away depends on the eye in the part's own space, which differs from one
    // instance to the next. So only a single part can leave them out.
    if (run.size() == 1 && HasManyBacks(part)) {
        const GLsizei count = DrawnMesh::UseFacing(*part.mesh, triangles, part.eye);
        return glDrawElementsInstanced(GL_TRIANGLES, count, GL_UNSIGNED_INT, nullptr, 1);
    }
    DrawnMesh::Use(*part.mesh);
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(triangles.indexCount), GL_UNSIGNED_INT,
                            reinterpret_cast<const void*>(triangles.firstIndex * sizeof(std::uint32_t)),
                            static_cast<GLsizei>(run.size()));
}

// Calls prepare before each run of one kind, and draws it.
template <class Prepare>
void DrawRuns(std::span<const DrawnPart> parts, Prepare prepare) {
    // Only neighbours are joined: A A B makes two draws, but A B A makes three. The order of the
    // parts therefore decides how many draws there are.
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

// Neighbours with the same look need no other shader values.
struct Look {
    const std::string* shader = nullptr;
    const Material* material = nullptr;
    unsigned shaderParts = 0;

    bool operator==(const Look&) const = default;
};

Look LookOf(const DrawnPart& part) {
    const MeshPart& faces = part.mesh->parts[part.index];
    // Near lamps, shaders without shadows would save less time than the device takes to translate them.
    const bool isSunlit = !part.isNearShadows && !part.isNearLamps;
    // A bool times a flag gives the flag or 0. Nearness to shadows has no flag of its own and
    // counts only through SUNLIT, so near lamps it makes no difference.
    return {&part.material->shader, part.material,
            part.mesh->isFaceted * FACETED | faces.isPlain * PLAIN | faces.isDull * DULL | faces.isCalm * CALM |
                part.isNearLamps * LAMPS | isSunlit * SUNLIT | faces.isShaded * SHADED | part.isYielding * YIELDING};
}

const Program& ProgramFor(const Look& look) { return Programs::Get(*look.shader, look.material, look.shaderParts); }

void BindPicture(const DrawnPart& part) {
    const Asset<Texture>* shared = part.material->FindTexture("_MainTex");
    // The part's own picture goes before the material's. If there is neither, null is passed on
    // and DrawnTexture::Bind takes white.
    DrawnTexture::Bind(unit::picture, part.picture || !shared ? part.picture : shared->Get());
}

// Ten parts over the same triangles: for calm and not calm each, one that is not plain and four
// plain ones, dull or not and shaded or not.
ShapeMesh BoxOfAllKinds() {
    ShapeMesh box({Shape()});
    const std::uint32_t count = box.parts[0].indexCount;
    box.parts.clear();
    for (const bool isCalm : {false, true}) {
        box.parts.push_back({0, count, false, false, isCalm, false});
        for (const bool isDull : {false, true}) {
            for (const bool isShaded : {false, true}) box.parts.push_back({0, count, true, isDull, isCalm, isShaded});
        }
    }
    return box;
}

ShapeMesh SmoothBox() {
    ShapeMesh box({Shape()});
    box.isFaceted = false;
    return box;
}

// Adds nothing for a shader without text or one that is not for the scene. The samples keep the
// addresses of mesh and material.
void AddSamples(const Material& material, const Mesh& mesh, bool isYielding, std::vector<DrawnPart>& samples) {
    const auto text = shaderTexts.find(material.shader);
    if (text == shaderTexts.end() || !IsForTheScene(text->second)) return;
    // A shader that never mentions PLAIN is sampled with the first part alone. Otherwise a box of
    // ten parts gives up to 30 samples.
    const std::size_t kinds = text->second.find("PLAIN") == std::string::npos ? 1 : mesh.parts.size();
    // Lamps without shadows are missing, as LookOf gives them the same look as lamps with shadows.
    for (const auto& [isNearLamps, isNearShadows] : {std::pair(true, true), {false, true}, {false, false}}) {
        // PartOf always sets isNearShadows for the sea, so this variant would never be drawn.
        if (!isNearShadows && material.shader == seaShader) continue;
        for (std::uint32_t index = 0; index < kinds; ++index) {
            samples.push_back({.mesh = &mesh,
                               .material = &material,
                               .index = index,
                               .isNearLamps = isNearLamps,
                               .isNearShadows = isNearShadows,
                               .isYielding = isYielding});
        }
    }
}

bool IsNearShadows(Renderer& renderer, const View& view, const FrameBlock& light) {
    // The box around the whole renderer is the cheap test. Only if it reaches a shadow and the
    // renderer is solid do the finer boxes of its outline decide, and one of them is enough.
    bool isNear = light.ReachesShadow(renderer.WorldBounds());
    if (!isNear || !IsSolid(renderer)) return isNear;
    isNear = false;
    AddOutline(renderer, view, [&](const Bounds& box) { isNear = isNear || light.ReachesShadow(box); });
    return isNear;
}

// Whatever its parts have in common.
DrawnPart CommonOf(Renderer& renderer, const Mesh& mesh, const View& view, const FrameBlock& light) {
    // glm stores columns, so the columns of the transposed matrix are the rows that DrawnPart
    // keeps.
    const glm::mat4 placement = renderer.Placement(), rows = glm::transpose(placement);
    const auto isMirrored = [](const glm::mat4& matrix) { return glm::determinant(glm::mat3(matrix)) < 0; };
    const auto group = renderer.object->Get<SortingGroup>();
    // Two mirrorings cancel out: a mirrored object in a mirrored view has its corners in the usual
    // order again, hence the comparison of both. The eye is taken into the mesh's space, so that
    // faces can be tested against it without moving them.
    return {.mesh = &mesh,
            .picture = renderer.Picture(),
            .isMirrored = isMirrored(placement) != isMirrored(view.worldToCamera),
            .isNearLamps = light.ReachesLamp(renderer.WorldBounds()),
            .isNearShadows = IsNearShadows(renderer, view, light),
            .sortingLayer = group ? group->sortingLayer : renderer.sortingLayer,
            .sortingOrder = group ? group->sortingOrder : renderer.sortingOrder,
            .distance = glm::distance(renderer.WorldBounds().centre, view.position),
            .rows = {rows[0], rows[1], rows[2]},
            .eye = glm::inverse(placement) * view.Eye()};
}

DrawnPart PartOf(const DrawnPart& common, std::uint32_t index, const Material& material, bool isEvening) {
    DrawnPart part = common;
    const bool isSea = material.shader == seaShader;
    part.material = &material;
    part.index = index;
    // By day the sea counts as away from lamps, which spares it another change of shader.
    part.isNearLamps &= isEvening || !isSea;
    part.isNearShadows |= isSea; // so that the longest shader has fewer variants
    part.isYielding &= GivesWay(material.shader);
    part.isPlain = part.mesh->parts[index].isPlain;
    part.queue = material.Queue();
    part.version = part.mesh->version + material.version + (part.picture ? part.picture->version : 0);
    return part;
}

} // namespace

// The rows go in as columns, with the last row that any such placement has, and are then turned
// back.
glm::mat4 DrawnPart::Placement() const { return glm::transpose(glm::mat4(rows[0], rows[1], rows[2], {0, 0, 0, 1})); }

Bounds DrawnPart::WorldBounds() const { return mesh->bounds.Moved(Placement()); }

bool IsSolid(const Renderer& renderer) { return renderer.MaterialOf(0).Queue() < firstTransparentQueue; }

void Collect(const View& view, const FrameBlock& light, std::vector<DrawnPart>& solid,
             std::vector<DrawnPart>& transparent) {
    // Both lists start empty, whatever the caller left in them. A view without a camera leaves the
    // global value as it was.
    solid.clear();
    transparent.clear();
    if (view.camera) GlobalShaderValues().SetVector("_Clearing", view.camera->clearing);
    const bool isEvening = light.evening > 0;
    const WayCleared way(view);
    for (Renderer* renderer : view.seen) {
        const Mesh* mesh = way.IsLeftOut(*renderer) ? nullptr : renderer->Shape(view);
        if (!mesh) continue;
        // Worked out once for each renderer, as bounds, lamps and shadows are the same for its
        // parts. PartOf then corrects the copy for each material.
        DrawnPart common = CommonOf(*renderer, *mesh, view, light);
        common.isYielding = way.IsOpened(*renderer);
        for (std::uint32_t index = 0; index < mesh->parts.size(); ++index) {
            const Material& material = renderer->MaterialOf(index);
            if (mesh->parts[index].indexCount == 0) continue; // too far away for any of it
            if (!isEvening && IsForEvenings(material.shader)) continue;
            const DrawnPart part = PartOf(common, index, material, isEvening);
            (part.queue < firstTransparentQueue ? solid : transparent).push_back(part);
        }
    }
}

void SortSolid(std::vector<DrawnPart>& parts) {
    // Kind compares addresses, so the order among kinds has no meaning here. It only serves to
    // make equal ones neighbours.
    const auto group = [](const DrawnPart& part) { return std::tuple(part.queue, part.isNearShadows, part.Kind()); };
    std::ranges::sort(parts, {}, group);
    for (auto first = parts.begin(), next = first; first != parts.end(); first = next) {
        next = std::find_if(first, parts.end(), [&](const DrawnPart& part) { return group(part) != group(*first); });
        // The whole group takes the distance of its nearest part. With kind A at 5 and 40 and B at
        // 12, both A become 5 and stay ahead of B; with their own distances B would come between
        // them and split the run. Afterwards distance is no longer that of the single part.
        const float nearest = std::ranges::min_element(first, next, {}, &DrawnPart::distance)->distance;
        std::for_each(first, next, [&](DrawnPart& part) { part.distance = nearest; });
    }
    // Has to be stable: two kinds with the same nearest distance would otherwise mix.
    std::ranges::stable_sort(
        parts, {}, [](const DrawnPart& part) { return std::tuple(part.queue, part.isNearShadows, part.distance); });
}

void DrawParts(std::span<const DrawnPart> parts) {
    // Starts without a shader, so the first run always sets its program.
    Look shown;
    DrawRuns(parts, [&](const DrawnPart& part) {
        const Look look = LookOf(part);
        if (look != shown) {
            const Program& program = ProgramFor(look);
            program.Use(look.material);
            Apply(program.traits);
            shown = look;
        }
        // The picture belongs to Kind but not to Look, so it may change while the program stays.
        BindPicture(part);
    });
}

const Program& ProgramOf(const DrawnPart& part) { return ProgramFor(LookOf(part)); }

// Comes before DrawWith, which names neither the material nor the picture.
void BindLook(const DrawnPart& part) {
    ProgramOf(part).Use(part.material);
    BindPicture(part);
}

void DrawWith(const Program& program, const DrawnPart& part) {
    program.Use();
    Apply(program.traits);
    // As a run of one, it may also leave out the faces that turn away.
    DrawRun({&part, 1});
}

std::vector<DrawnPart> SampleParts() {
    // The samples point to these, so they have to stay after the return.
    static const ShapeMesh box = BoxOfAllKinds(), smoothBox = SmoothBox();
    static const Material usual;
    std::vector<DrawnPart> samples;
    AddSamples(usual, smoothBox, false, samples); // as particles are
    AddSamples(usual, box, true, samples);
    for (const auto& material : Assets::GetAll<Material>()) {
        AddSamples(*material, box, false, samples);
        if (GivesWay(material->shader)) AddSamples(*material, box, true, samples);
    }
    return samples;
}

// One program serves all runs, so nothing is prepared between them. Blending, culling and depth
// writing are not touched and remain as the caller set them.
void DrawDepth(std::span<const DrawnPart> parts) {
    Programs::Get("depth", nullptr).Use();
    DrawRuns(parts, [](const DrawnPart& /*part*/) {});
}

} // namespace engine
