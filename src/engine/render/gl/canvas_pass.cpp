/*
 * Draws the batches of canvas lists onto the bound surface, either over what is there or into
 * chosen parts that are cleared first. Both ways set up the same state in Begin and go through
 * DrawWithin, which skips batches outside the area and cuts the others to it. Blending expects
 * colours already multiplied by their opacity.
 */
#include "engine/render/gl/canvas_pass.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

#include "engine/canvas/draw_list.h"
#include "engine/objects/time.h"
#include "engine/render/gl/drawn_mesh.h"
#include "engine/render/gl/drawn_texture.h"
#include "engine/render/gl/frame_block.h"
#include "engine/render/gl/program.h"
#include "engine/render/screen.h"

namespace engine {
namespace {

// Rounds outwards, so that pixels touched in part are kept: edges from 10.4 to 20.2 give 10 to 21.
// Sizes stop at 0 because glScissor refuses negative ones.
void Scissor(const Vector4& edges) {
    const auto left = static_cast<GLint>(std::floor(edges.x)), bottom = static_cast<GLint>(std::floor(edges.y));
    const auto right = static_cast<GLint>(std::ceil(edges.z)), top = static_cast<GLint>(std::ceil(edges.w));
    glScissor(left, bottom, std::max(0, right - left), std::max(0, top - bottom));
}

bool IsEmpty(const Vector4& area) { return area.x >= area.z || area.y >= area.w; }

void Draw(const CanvasBatch& batch) {
    static const std::string plain = "canvas";
    const unsigned parts = batch.isGlyphs * GLYPHS | (batch.mask != nullptr) * MASKED |
                           (batch.texture && batch.texture->isPremultiplied) * PREMULTIPLIED;
    const Program& program = Programs::Get(batch.material ? batch.material->shader : plain, batch.material, parts);
    program.Use(batch.material);
    DrawnTexture::Bind(unit::picture, batch.texture);
    if (batch.mask) {
        DrawnTexture::Bind(unit::mask, batch.mask);
        glUniform4fv(program.Find("maskArea"), 1, &batch.maskArea.x);
    }
    // The last argument is an offset in bytes into the bound index buffer: a firstIndex of 6
    // starts at byte 24.
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.indexCount), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(batch.firstIndex * sizeof(std::uint32_t)));
}

void Begin() {
    FrameBlock block({Screen::width, Screen::height});
    // Wrapped while still a double, as a float would lose its fine steps after a long run.
    block.time = static_cast<float>(std::fmod(Time::unscaledNow, FrameBlock::timeCycle));
    block.Upload();
    glViewport(0, 0, Screen::width, Screen::height);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_SCISSOR_TEST);
}

void DrawWithin(const Vector4& area, const std::vector<const CanvasDrawList*>& lists) {
    for (const CanvasDrawList* list : lists) {
        DrawnMesh::Use(*list);
        for (const CanvasBatch& batch : list->batches) {
            if (IsEmpty(Overlap(list->AreaOf(batch, list->IndicesOf(batch)), area))) continue;
            Scissor(Overlap(batch.clip, area));
            Draw(batch);
        }
    }
}

} // namespace

void DrawCanvases(const std::vector<const CanvasDrawList*>& lists) {
    Begin();
    DrawWithin({0, 0, Screen::width, Screen::height}, lists);
    // Left on, the scissor would also cut later clears and draws.
    glDisable(GL_SCISSOR_TEST);
}

void RedrawCanvases(const std::vector<const CanvasDrawList*>& lists, std::span<const Vector4> parts) {
    Begin();
    glClearColor(0, 0, 0, 0);
    for (const Vector4& part : parts) {
        // Whole pixels keep the outward rounding in Scissor from reaching beyond what was cleared,
        // where translucent canvases would be blended a second time.
        const Vector4 area = glm::round(part * Vector4(Screen::width, Screen::height, Screen::width, Screen::height));
        Scissor(area);
        glClear(GL_COLOR_BUFFER_BIT);
        DrawWithin(area, lists);
    }
    glDisable(GL_SCISSOR_TEST);
}

} // namespace engine
