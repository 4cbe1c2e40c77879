/*
 * Draws the current debug lines from one mesh that is filled anew on each call. The lines that
 * things may hide come first in it and are drawn with the depth test, the others after them
 * without it. Depth testing is on again at the end, while blending and depth writing stay off.
 */
#include "engine/render/gl/debug_lines_pass.h"

#include <GLES3/gl3.h>

#include "engine/math/colours.h"
#include "engine/render/debug_lines.h"
#include "engine/render/gl/drawn_mesh.h"
#include "engine/render/gl/program.h"
#include "engine/render/mesh.h"

namespace engine {
namespace {

// Those that things may hide come first. Returns how many ends those have.
std::size_t FillWithLines(Mesh& mesh) {
    // With three lines that may be hidden and two others, this gives 10 ends and returns 6, where
    // the second draw starts.
    mesh.vertices.clear();
    mesh.indices.clear();
    std::size_t hiddenEnds = 0;
    for (const bool isHidden : {true, false}) {
        for (const DebugLines::Line& line : DebugLines::Current()) {
            if (line.isHidden != isHidden) continue;
            for (const Vector3& end : {line.from, line.to}) {
                mesh.indices.push_back(static_cast<std::uint32_t>(mesh.vertices.size()));
                mesh.vertices.push_back({end, up, Pack(line.colour), {0, 0}});
            }
        }
        if (isHidden) hiddenEnds = mesh.indices.size();
    }
    // Without a new version, DrawnMesh::Use would keep showing the lines of the first upload.
    ++mesh.version;
    return hiddenEnds;
}

void DrawEnds(std::size_t first, std::size_t end) {
    // The offset into the bound index buffer counts in bytes, not in ends.
    glDrawElements(GL_LINES, static_cast<GLsizei>(end - first), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(first * sizeof(std::uint32_t)));
}

} // namespace

void DrawDebugLines() {
    if (DebugLines::Current().empty()) return;
    static Mesh mesh;
    const std::size_t hiddenEnds = FillWithLines(mesh);
    DrawnMesh::Use(mesh);
    Programs::Get("debug_line", nullptr).Use();
    glDisable(GL_BLEND);
    glDepthMask(GL_FALSE);
    glLineWidth(2);
    DrawEnds(0, hiddenEnds);
    glDisable(GL_DEPTH_TEST);
    DrawEnds(hiddenEnds, mesh.indices.size());
    glEnable(GL_DEPTH_TEST);
}

} // namespace engine
