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

std::unique_ptr<Target> scene, behind;

const Target& Sized(std::unique_ptr<Target>& target, const IntVector2& size) {
    if (!target || target->size != size) target = std::make_unique<Target>(size);
    return *target;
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
    behind.reset();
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
    const IntVector2 size = camera.PixelSize();
    const Target& target = Sized(scene, size);
    DrawScene(view, target, Sized(behind, size));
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
