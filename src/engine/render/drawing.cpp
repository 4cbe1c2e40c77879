#include "engine/render/drawing.h"

#include <GLES3/gl3.h>

#include <cstring>
#include <memory>

#include "engine/cameras/camera.h"
#include "engine/canvas/canvas.h"
#include "engine/render/gl/canvas_pass.h"
#include "engine/render/gl/drawn_texture.h"
#include "engine/render/gl/frame_block.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/scene_pass.h"
#include "engine/render/gl/session.h"
#include "engine/render/gl/target.h"
#include "engine/render/screen.h"
#include "engine/render/viewing.h"
#include "engine/render/window.h"

namespace engine {
namespace {

std::unique_ptr<Target> scene;

Target& SceneTarget(const IntVector2& size) {
    if (!scene || scene->size != size) scene = std::make_unique<Target>(size);
    return *scene;
}

void Clear(const Camera& camera) {
    const Colour& colour = camera.backgroundColour;
    glClearColor(colour.r, colour.g, colour.b, colour.a);
    glDepthMask(GL_TRUE);
    const bool hasColour = camera.clear == CameraClear::SKY || camera.clear == CameraClear::COLOUR;
    const GLbitfield depth = camera.clear == CameraClear::NOTHING ? 0 : GL_DEPTH_BUFFER_BIT;
    glClear(depth | (hasColour ? GL_COLOR_BUFFER_BIT : 0));
}

void Copy(const Target& from, GLuint to, const IntVector2& size) {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from.id);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
    const bool isSameSize = from.size == size;
    glBlitFramebuffer(0, 0, from.size.x, from.size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT,
                      isSameSize ? GL_NEAREST : GL_LINEAR);
}

// From the bound surface, whose rows count from below.
void ReadPixels(Texture& into) {
    const std::size_t row = into.width * 4u;
    std::vector<std::uint8_t> fromBelow(row * into.height);
    glReadPixels(0, 0, into.width, into.height, GL_RGBA, GL_UNSIGNED_BYTE, fromBelow.data());
    into.pixels.resize(fromBelow.size());
    for (int y = 0; y < into.height; ++y) {
        std::memcpy(&into.pixels[y * row], &fromBelow[(into.height - 1 - y) * row], row);
    }
}

Texture ReadScreen() {
    Texture picture;
    picture.SetSize(Screen::width, Screen::height);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    ReadPixels(picture);
    for (std::size_t opacity = 3; opacity < picture.pixels.size(); opacity += 4) picture.pixels[opacity] = 255;
    return picture;
}

} // namespace

void Drawing::Start(bool headless) { isHeadless = headless; }

void Drawing::End() {
    scene.reset();
    Programs::Clear();
    EndDrawingSession();
    isDrawing = false;
}

void Drawing::Run() {
    isDrawing = !isHeadless;
    Viewing::Run();
    if (!isDrawing) return;
    DrawCanvases(Canvases::DrawLists());
    Window::Show();
}

Texture Drawing::Shot() {
    if (!Window::IsOpen()) Window::Open("", Window::Kind::HIDDEN);
    isDrawing = true;
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    Viewing::Run();
    DrawCanvases(Canvases::DrawLists());
    isDrawing = false;
    return ReadScreen();
}

void Drawing::Draw(const View& view) {
    if (!isDrawing) return;
    const Camera& camera = *view.camera;
    const Target& target = SceneTarget(camera.PixelSize());
    target.Use();
    Clear(camera);
    FrameBlock(view).Upload();
    DrawScene(view);
    if (RenderTexture* texture = camera.targetTexture.Get(); texture && !texture->IsReleased()) {
        texture->wasDrawn = true;
        Copy(target, DrawnTexture::Of(*texture).Surface(), target.size);
    } else {
        Copy(target, 0, {Screen::width, Screen::height});
    }
}

void Drawing::ReadBack(RenderTexture& texture) {
    glBindFramebuffer(GL_FRAMEBUFFER, DrawnTexture::Of(texture).Surface());
    ReadPixels(texture);
}

} // namespace engine
