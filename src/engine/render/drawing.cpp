#include "engine/render/drawing.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cstring>
#include <memory>
#include <utility>

#include "engine/cameras/camera.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/draw_list.h"
#include "engine/input/cursor.h"
#include "engine/objects/scene.h"
#include "engine/render/gl/canvas_pass.h"
#include "engine/render/gl/debug_lines_pass.h"
#include "engine/render/gl/drawn_texture.h"
#include "engine/render/gl/effects_pass.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/scene_pass.h"
#include "engine/render/gl/session.h"
#include "engine/render/gl/target.h"
#include "engine/render/quality.h"
#include "engine/render/renderer.h"
#include "engine/render/screen.h"
#include "engine/render/viewing.h"
#include "engine/render/window.h"

namespace engine {
namespace {

// Pictures for the screen and for textures keep apart: a later camera may draw over what an earlier one has drawn.
struct Surfaces {
    std::unique_ptr<Target> drawn, resolved, behind, coarse;
};
Surfaces forScreen, forTextures;

// The device translates shaders when it first draws with them, which takes a while: each scene does so in its first
// picture. Scenes switch parts of shaders on that earlier ones did without.
struct ShaderWarmth final : Trackable {
    bool isWarm = false;
    void OnSceneLoaded(const Ref<Scene>& /*scene*/) { isWarm = false; }
};
std::shared_ptr<ShaderWarmth> warmth;

IntVector2 Scaled(const IntVector2& size) {
    const auto scale = [](int pixels) { return std::max(1, static_cast<int>(pixels * Quality::renderScale)); };
    return {scale(size.x), scale(size.y)};
}

// From the bound surface, whose rows count from below.
void ReadPixels(Texture& into) {
    const std::size_t row = into.width * 4u;
    std::vector<std::uint8_t> fromBelow(row * into.height);
    glReadPixels(0, 0, into.width, into.height, GL_RGBA, GL_UNSIGNED_BYTE, fromBelow.data());
    auto& pixels = into.Pixels();
    pixels.resize(fromBelow.size());
    for (int y = 0; y < into.height; ++y) {
        std::memcpy(&pixels[y * row], &fromBelow[(into.height - 1 - y) * row], row);
    }
}

Texture ReadScreen() {
    Texture picture;
    picture.SetSize(Screen::width, Screen::height);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    ReadPixels(picture);
    auto& pixels = picture.Pixels();
    for (std::size_t opacity = 3; opacity < pixels.size(); opacity += 4) pixels[opacity] = 255;
    return picture;
}

} // namespace

void Drawing::Start(bool headless) {
    isHeadless = headless;
    isDrawing = !headless;
    if (!headless) WarmUp();
}

void Drawing::WarmUp() {
    warmth = std::make_shared<ShaderWarmth>();
    Scenes::loaded.Add(warmth.get(), &ShaderWarmth::OnSceneLoaded);
}

void Drawing::End() {
    forScreen = {};
    forTextures = {};
    warmth = nullptr;
    Programs::Clear();
    EndDrawingSession();
    isDrawing = false;
}

void Drawing::Run() {
    if (isHeadless) return Viewing::Run();
    DrawFrame();
    Window::Show();
}

void Drawing::DrawFrame() {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    Viewing::Run();
    auto lists = Canvases::DrawLists();
    if (const CanvasDrawList* cursor = Cursor::DrawList()) lists.push_back(cursor);
    DrawCanvases(lists);
}

Texture Drawing::Shot() {
    if (!Window::IsOpen()) Window::Open("", Window::Kind::HIDDEN);
    isDrawing = true;
    DrawFrame();
    isDrawing = !isHeadless;
    return ReadScreen();
}

void Drawing::Draw(const View& view) {
    if (!isDrawing) return;
    const Camera& camera = *view.camera;
    RenderTexture* texture = camera.targetTexture.Get();
    if (texture && texture->IsReleased()) texture = nullptr;
    Surfaces& surfaces = texture ? forTextures : forScreen;
    const IntVector2 size = texture ? camera.PixelSize() : Scaled(camera.PixelSize());
    const int samples = camera.allowsMultisampling ? Quality::multisampleCount : 1;

    const Target& behind = Target::Sized(surfaces.behind, size);
    const Target* picture = &Target::Sized(surfaces.drawn, size, samples);
    const Target& coarse = Target::Sized(surfaces.coarse, size / 4);
    ScenePass(view, *picture, behind, coarse).DrawAll();
    if (!texture) DrawDebugLines();
    const bool isCold = warmth && !texture && !std::exchange(warmth->isWarm, true);
    if (isCold) WarmUpShaders();
    if (samples > 1) {
        const Target& resolved = Target::Sized(surfaces.resolved, size);
        picture->CopyColour(resolved.id, size);
        picture = &resolved;
    }
    if (texture) {
        texture->wasDrawn = true;
        picture->CopyColour(DrawnTexture::Of(*texture).Surface(), size);
    } else {
        if (isCold) WarmUpEffects(view, *picture, {Screen::width, Screen::height});
        FinishPicture(view, *picture, 0, {Screen::width, Screen::height});
    }
}

void Drawing::DrawAlone(const std::vector<Ref<Renderer>>& renderers, const glm::mat4& worldToCamera,
                        const glm::mat4& projection, RenderTexture& texture) {
    if (!isDrawing || texture.IsReleased()) return;
    View view(worldToCamera, projection);
    for (const auto& renderer : renderers) {
        if (renderer && renderer->IsActiveAndEnabled()) view.seen.push_back(renderer.Get());
    }
    const IntVector2 size{texture.width, texture.height};
    const Target& target = Target::Sized(forTextures.drawn, size);
    ScenePass(view, target, Target::Sized(forTextures.behind, size), Target::Sized(forTextures.coarse, size / 4))
        .DrawThings();
    target.CopyColour(DrawnTexture::Of(texture).Surface(), size);
    texture.wasDrawn = true;
}

void Drawing::ReadBack(RenderTexture& texture) {
    glBindFramebuffer(GL_FRAMEBUFFER, DrawnTexture::Of(texture).Surface());
    ReadPixels(texture);
}

} // namespace engine
