/*
 * Turns what a view sees into instanced draw calls. Collect splits each seen renderer into pieces
 * and sorts them into solid and transparent by their material's queue. DrawPieces and DrawDepth
 * first put the matrix rows of a whole list into one shared buffer, then draw each run of
 * neighbours of one Kind with a single call. Nothing here reorders a list, so its order decides
 * both what is drawn over what and how many calls are needed.
 */
#include "engine/render/gl/pieces.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/render/gl/drawn_mesh.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/session.h"
#include "engine/render/mesh.h"
#include "engine/render/renderer.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

// Queue 2449 is still solid, 2450 already transparent.
constexpr int firstTransparentQueue = 2450;

using InstanceRows = std::array<Vector4, 3>;

GLuint instanceBuffer = 0;

// The last material serves all parts beyond it: with two materials, part 3 takes min(3, 1) = 1.
// The fallback is static, so the pointer that a piece keeps to it stays valid.
const Material& MaterialOf(const Renderer& renderer, std::size_t part) {
    static const Material fallback;
    if (renderer.materials.empty()) return fallback;
    const auto& material = renderer.materials[std::min(part, renderer.materials.size() - 1)];
    return material ? *material : fallback;
}

// A buffer's name means nothing in another session, so each session makes its own. Every upload
// replaces the last one, so a list has to be drawn before the next is uploaded.
void UploadInstances(const std::vector<Piece>& pieces) {
    static std::uint32_t session = 0;
    if (session != DrawingSession()) {
        session = DrawingSession();
        glGenBuffers(1, &instanceBuffer);
    }
    static std::vector<InstanceRows> instances;
    instances.clear();
    for (const Piece& piece : pieces) instances.push_back(piece.rows);
    glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(instances.size() * sizeof(InstanceRows)), instances.data(),
                 GL_STREAM_DRAW);
}

// OpenGL ES 3.0 can't start at a later instance, so the attributes themselves are moved. With rows
// of 16 bytes, instance 5 begins at byte 240 and its second row at 256. The divisor makes them
// advance by instance and not by vertex.
void PointAtInstance(std::size_t index) {
    glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
    for (GLuint row = 0; row < 3; ++row) {
        const std::size_t offset = index * sizeof(InstanceRows) + row * sizeof(Vector4);
        glEnableVertexAttribArray(4 + row);
        glVertexAttribPointer(4 + row, 4, GL_FLOAT, GL_FALSE, sizeof(InstanceRows),
                              reinterpret_cast<const void*>(offset));
        glVertexAttribDivisor(4 + row, 1);
    }
}

void Apply(const ShaderTraits& traits) {
    const auto set = [](GLenum what, bool isOn) { isOn ? glEnable(what) : glDisable(what); };
    set(GL_BLEND, traits.blend != Blend::NONE);
    glBlendFunc(GL_SRC_ALPHA, traits.blend == Blend::ADD ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
    set(GL_CULL_FACE, !traits.isTwoSided);
    // Clearing depth obeys this mask too, so whoever clears after a piece that doesn't write depth
    // must switch it on again.
    glDepthMask(traits.writesDepth);
}

void DrawInstances(const Piece& piece, const MeshPart& part, std::size_t first, std::size_t next) {
    DrawnMesh::Use(*piece.mesh);
    PointAtInstance(first);
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(part.indexCount), GL_UNSIGNED_INT,
                            reinterpret_cast<const void*>(part.firstIndex * sizeof(std::uint32_t)),
                            static_cast<GLsizei>(next - first));
}

} // namespace

void Collect(const View& view, std::vector<Piece>& solid, std::vector<Piece>& transparent) {
    solid.clear();
    transparent.clear();
    for (Renderer* renderer : view.seen) {
        const Mesh* mesh = renderer->Shape(view);
        if (!mesh) continue;
        // GLM keeps columns, so after transposing, [0] to [2] are the rows of the placement. The
        // fourth is dropped, as it is 0, 0, 0, 1 for any placement without perspective.
        const glm::mat4 rows = glm::transpose(renderer->Placement());
        const float distance = glm::distance(renderer->WorldBounds().centre, view.position);
        for (std::uint32_t part = 0; part < mesh->parts.size(); ++part) {
            const Material& material = MaterialOf(*renderer, part);
            auto& pieces = material.queue < firstTransparentQueue ? solid : transparent;
            pieces.push_back({renderer, mesh, &material, part, distance, {rows[0], rows[1], rows[2]}});
        }
    }
}

void DrawPieces(const std::vector<Piece>& pieces) {
    UploadInstances(pieces);
    const Program* program = nullptr;
    const Material* material = nullptr;
    for (std::size_t first = 0, next; first < pieces.size(); first = next) {
        const Piece& piece = pieces[first];
        // Kinds A A B A make three runs, for only neighbours are compared.
        for (next = first + 1; next < pieces.size() && pieces[next].Kind() == piece.Kind();) ++next;

        const Program& needed = Programs::Get(piece.material->shader, piece.material, piece.mesh->isFaceted * FACETED);
        if (&needed != program) {
            needed.Use();
            Apply(needed.traits);
        }
        // Uniform values belong to a program, so the same material must be applied again after a
        // change of program.
        if (&needed != program || piece.material != material) needed.Apply(piece.material);
        program = &needed;
        material = piece.material;
        DrawInstances(piece, piece.mesh->parts[piece.part], first, next);
    }
}

void DrawDepth(const std::vector<Piece>& pieces) {
    UploadInstances(pieces);
    Programs::Get("depth", nullptr).Use();
    for (std::size_t first = 0, next; first < pieces.size(); first = next) {
        const Piece& piece = pieces[first];
        for (next = first + 1; next < pieces.size() && pieces[next].Kind() == piece.Kind();) ++next;
        DrawInstances(piece, piece.mesh->parts[piece.part], first, next);
    }
}

} // namespace engine
