#include "engine/render/gl/scene_pass.h"

#include <algorithm>
#include <memory>

#include "engine/cameras/camera.h"
#include "engine/render/gl/frame_block.h"
#include "engine/render/gl/pieces.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/shadow_pass.h"
#include "engine/render/gl/target.h"
#include "engine/render/renderer.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

std::vector<Piece> solid, transparent;

void Clear(const Camera& camera) {
    const Colour& colour = camera.backgroundColour;
    glClearColor(colour.r, colour.g, colour.b, colour.a);
    glDepthMask(GL_TRUE);
    const GLbitfield colours = camera.clear == CameraClear::COLOUR ? GL_COLOR_BUFFER_BIT : 0;
    const GLbitfield depth = camera.clear == CameraClear::NOTHING ? 0 : GL_DEPTH_BUFFER_BIT;
    glClear(depth | colours);
}

// Where nothing else is.
void DrawSky() {
    const Program& sky = Programs::Get("sky", nullptr);
    sky.Use();
    sky.Apply(nullptr);
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    glDepthMask(GL_FALSE);
    glDepthFunc(GL_LEQUAL);
    static GLuint none = 0;
    if (!glIsVertexArray(none)) glGenVertexArrays(1, &none);
    glBindVertexArray(none);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

} // namespace

void DrawScene(const View& view, const Target& target, const Target& behind) {
    const Camera& camera = *view.camera;
    FrameBlock block(view);
    if (camera.drawsShadows && block.sunwards.w > 0) {
        block.worldToShadow = DrawShadows(view, block.sunwards);
    } else {
        block.sunwards.w = 0;
    }
    block.Upload();
    Collect(view, solid, transparent);
    std::ranges::sort(solid, {}, [](const Piece& piece) { return std::tuple(piece.material->queue, piece.Kind()); });
    std::ranges::sort(transparent, {}, [](const Piece& piece) {
        return std::tuple(piece.material->queue >= 2500, piece.renderer->sortingLayer, piece.renderer->sortingOrder,
                          piece.material->queue, -piece.distance);
    });

    target.Use();
    Clear(camera);
    glEnable(GL_DEPTH_TEST);
    glFrontFace(GL_CW);
    DrawPieces(solid);
    if (camera.clear == CameraClear::SKY) DrawSky();
    if (!transparent.empty()) {
        target.CopyDepth(behind);
        glActiveTexture(GL_TEXTURE0 + unit::sceneDepth);
        glBindTexture(GL_TEXTURE_2D, behind.depth);
        DrawPieces(transparent);
    }
    glDepthMask(GL_TRUE);
    glDepthFunc(GL_LESS);
}

} // namespace engine
