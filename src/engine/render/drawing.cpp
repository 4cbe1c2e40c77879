#include "engine/render/drawing.h"

#include <GLES3/gl3.h>
#include <malloc.h>

#include <algorithm>
#include <cstring>
#include <memory>
#include <optional>
#include <utility>

#include "engine/cameras/camera.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/draw_list.h"
#include "engine/input/cursor.h"
#include "engine/objects/lifecycle.h"
#include "engine/objects/scene.h"
#include "engine/objects/time.h"
#include "engine/render/gl/canvas_layer.h"
#include "engine/render/gl/canvas_pass.h"
#include "engine/render/gl/debug_lines_pass.h"
#include "engine/render/gl/drawn_texture.h"
#include "engine/render/gl/picture_finish.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/scene_pass.h"
#include "engine/render/gl/session.h"
#include "engine/render/gl/target.h"
#include "engine/render/gl/warm_up.h"
#include "engine/render/quality.h"
#include "engine/render/renderer.h"
#include "engine/render/screen.h"
#include "engine/render/viewing.h"
#include "engine/render/window.h"

namespace engine {
namespace {

// The screen's picture in this frame.
struct BegunPicture {
    ScenePass pass;
    PictureFinish finish;
    enum { PREPARED, BEGUN, WHOLE } stage = PREPARED;
};

// What the screen shows. It stays on a surface of its own while the next picture is begun.
struct ShownPicture {
    const Target& target;
    PictureFinish finish;
    bool isFinished = false;
};

// All by which the world's picture changes at once while time stands still.
struct Sight {
    std::vector<glm::mat4> views;
    std::uint64_t rendererChanges = 0;

    static Sight Now() {
        Sight sight{.views = {}, .rendererChanges = Viewing::changes};
        for (const auto& camera : Camera::AllEnabled()) {
            sight.views.push_back(camera->Projection() * camera->WorldToCamera());
        }
        return sight;
    }
    bool operator==(const Sight&) const = default;
};

struct State {
    bool isHeadless = true;
    bool isDrawing = false; // somebody will look at it

    // Pictures for the screen and for textures keep apart: a later camera may draw over what an earlier one has drawn.
    Surfaces forScreen, forTextures;
    std::optional<BegunPicture> begun;
    std::optional<ShownPicture> shown;
    std::unique_ptr<Target> spare;
    CanvasLayer canvasLayer;

    std::optional<WarmUp> warmUp; // while it goes on
    bool isWarm = false;
    std::uint64_t lastWarmedFrame = 0;

    std::vector<std::uint32_t> shownVersions; // of the canvases' lists
    Sight shownSight;
    double lastLook = 0;        // at the world, in unscaled seconds
    std::size_t sceneCount = 0; // a frame ago
};
std::optional<State> state(std::in_place);

// Then only menus move. What they set, such as the quality of shadows, shows within a moment.
bool DoesShownPictureStay() {
    constexpr double moment = 0.25;
    if (!state->shown || Time::scale != 0) return false;
    Sight sight = Sight::Now();
    if (sight == state->shownSight && Time::unscaledNow < state->lastLook + moment) return true;
    state->shownSight = std::move(sight);
    state->lastLook = Time::unscaledNow;
    return false;
}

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

// From then on the picture needs only be copied to the screen.
void FinishShown() {
    auto& shown = state->shown;
    if (shown->isFinished) return;
    const Target& finished = Target::Sized(state->spare, {Screen::width, Screen::height});
    shown->finish.Show(shown->target, finished.id, finished.size);
    std::swap(state->forScreen.drawn, state->spare);
    shown.emplace(finished, PictureFinish(), true);
}

void ClearScreen() {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
}

// Whether canvases show what they showed a frame ago.
bool IsStill() {
    std::vector<std::uint32_t> versions;
    for (const CanvasDrawList* list : Canvases::DrawLists()) {
        versions.push_back(list->indices.empty() ? 0 : list->version);
    }
    return std::exchange(state->shownVersions, versions) == versions;
}

// Where the processor draws, they take the most of its memory.
void FreeShaders() {
    if (!Window::HasGraphicsCard()) Programs::FreeUnused();
}

// Scenes that have gone leave much behind.
void CleanUpAfterScenes() {
    const std::size_t count = Scenes::Loaded().size();
    if (count >= std::exchange(state->sceneCount, count)) return;
    DrawnTexture::FreeUnseen();
    FreeShaders();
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

void Drawing::Start(bool isHeadless) {
    state->isHeadless = isHeadless;
    state->isDrawing = !isHeadless;
}

void Drawing::End() {
    state.emplace();
    Programs::Clear();
    EndDrawingSession();
}

bool Drawing::WarmUp() {
    if (state->isHeadless || state->isWarm) return false;
    if (std::exchange(state->lastWarmedFrame, Time::frame) == Time::frame) return true; // that was enough for one
    if (!state->warmUp) state->warmUp.emplace();
    if (state->warmUp->GoOn()) return true;
    state->warmUp.reset();
    state->isWarm = true;
    FreeShaders();
    malloc_trim(0); // what translating took; later it would hold up something that moves
    return false;
}

void Drawing::Run() {
    if (!state->isHeadless && DoesShownPictureStay()) {
        FinishShown();
        Show();
        return Window::Show();
    }
    state->isHeadless ? RunCameras() : RunWithScreen();
    Viewing::TellChanges();
}

// Where the processor draws, each picture is shown once the next one is prepared. Graphics cards overlap their work by
// themselves.
void Drawing::RunWithScreen() {
    if (!state->isWarm && !state->shown && IsStill()) WarmUp(); // which nobody sees then
    const bool isLate = state->shown && !Window::HasGraphicsCard();
    state->begun.reset(); // which a fault may have left
    if (isLate) std::swap(state->forScreen.drawn, state->spare);
    RunCameras();
    if (!isLate) KeepPicture();
    Show();
    if (isLate) BeginPicture();
    Window::Show();
    if (isLate) KeepPicture();
    if (!state->warmUp) CleanUpAfterScenes();
}

Texture Drawing::Shot() {
    if (!Window::IsOpen()) Window::Open("", Window::Kind::HIDDEN);
    state->isDrawing = true;
    state->begun.reset();
    RunCameras();
    KeepPicture();
    Show();
    Viewing::TellChanges();
    state->isDrawing = !state->isHeadless;
    return ReadScreen();
}

void Drawing::RunCameras() {
    for (const auto& camera : Camera::AllEnabled()) {
        if (!camera) continue;
        EndPicture(); // of the camera before
        Camera::SetCurrent(camera);
        Guarded(*camera, "begins", [&] { Camera::begins.Raise(camera); });
        if (!camera) continue;
        const View view = Viewing::From(*camera);
        Viewing::NoteSeen(view);
        Draw(view);
    }
}

void Drawing::DrawNow(const Camera& camera) {
    Draw(Viewing::From(camera));
    EndPicture();
}

// A picture for the screen is only prepared: BeginPicture and EndPicture draw it.
void Drawing::Draw(const View& view) {
    if (!state->isDrawing) return;
    const Camera& camera = *view.camera;
    RenderTexture* texture = camera.targetTexture.Get();
    if (texture && texture->IsReleased()) texture = nullptr;
    Surfaces& surfaces = texture ? state->forTextures : state->forScreen;
    const IntVector2 size = texture ? camera.PixelSize() : Scaled(camera.PixelSize());
    const int samples = camera.allowsMultisampling ? Quality::multisampleCount : 1;

    ScenePass pass(view, surfaces.Sized(size, samples));
    pass.Prepare();
    if (!texture) {
        state->begun.emplace(std::move(pass), PictureFinish(view));
        if (!state->isHeadless && !Window::HasGraphicsCard()) camera.TellShown(view);
        return;
    }
    pass.Begin();
    pass.End();
    surfaces.Resolve().CopyColour(DrawnTexture::Of(*texture).Surface(), size);
    texture->wasDrawn = true;
}

void Drawing::BeginPicture() {
    auto& begun = state->begun;
    if (!begun || begun->stage != BegunPicture::PREPARED) return;
    begun->pass.Begin();
    begun->stage = BegunPicture::BEGUN;
}

void Drawing::EndPicture() {
    auto& begun = state->begun;
    if (!begun || begun->stage == BegunPicture::WHOLE) return;
    BeginPicture();
    begun->pass.End();
    DrawDebugLines();
    begun->stage = BegunPicture::WHOLE;
}

void Drawing::KeepPicture() {
    EndPicture();
    state->shown.reset();
    if (!state->begun) return;
    state->shown.emplace(state->forScreen.Resolve(), std::move(state->begun->finish));
    state->begun.reset();
}

void Drawing::Show() {
    const auto canvases = Canvases::DrawLists();
    auto& shown = state->shown;
    CanvasLayer& layer = state->canvasLayer;
    layer.Update(canvases);
    if (!shown || Window::HasGraphicsCard()) ClearScreen(); // which spares some cards a look at the old picture
    if (shown) shown->finish.Show(shown->target, 0, {Screen::width, Screen::height}, layer.Leaves());
    layer.Show(canvases);
    if (const CanvasDrawList* cursor = Cursor::DrawList()) DrawCanvases({cursor}); // which moves in most frames
}

void Drawing::ReadBack(RenderTexture& texture) {
    glBindFramebuffer(GL_FRAMEBUFFER, DrawnTexture::Of(texture).Surface());
    ReadPixels(texture);
}

} // namespace engine
