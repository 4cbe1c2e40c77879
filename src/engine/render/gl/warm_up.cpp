/*
 * Spreads the first draws with many shaders over several frames. The constructor queues small
 * draws, and each call of GoOn does some of them in that order. First the scene's shaders are
 * handed to the translator's threads, and while these work, sample images and finishes are drawn
 * here. From firstTranslated on the same parts are drawn on this thread too, once the translator
 * is done, and then sky and canvases follow.
 */
#include "engine/render/gl/warm_up.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <glm/gtc/matrix_transform.hpp>
#include <memory>

#include "engine/render/gl/canvas_layer.h"
#include "engine/render/gl/canvas_pass.h"
#include "engine/render/gl/ceiling_pass.h"
#include "engine/render/gl/cloud_pass.h"
#include "engine/render/gl/painted_picture.h"
#include "engine/render/gl/picture_finish.h"
#include "engine/render/gl/session.h"
#include "engine/render/shader_texts.h"
#include "engine/render/texture.h"
#include "engine/render/viewing.h"
#include "engine/render/volume.h"

namespace engine {
namespace {

using Clock = std::chrono::steady_clock;

// 60 / 4 = 15 and 44 / 4 = 11, so the targets of a quarter's size have no powers of two either.
constexpr IntVector2 sampleSize{60, 44}; // no powers of two, as little as those of screens
constexpr std::array sampleCorner{Vector4(0, 0, 0.01f, 0.01f)};

View AnyView() { return View(glm::mat4(1), glm::perspectiveLH_NO(1.0f, 1.0f, 0.1f, 100.0f)); }

bool IsForCanvases(const std::string& shader) {
    const auto text = shaderTexts.find(shader);
    return text != shaderTexts.end() && std::ranges::count(WordsAbout(text->second, "include"), "canvas_parts") > 0;
}

// A clear triangle.
struct SampleCanvas {
    SampleCanvas(const CanvasBatch& kind, const IntVector2& pictureSize) {
        constexpr float side = 4;
        picture.SetSize(pictureSize.x, pictureSize.y);
        if (kind.isGlyphs) picture.MarkRows(0, pictureSize.y); // as fonts grow
        CanvasBatch& batch = list.batches.emplace_back(kind);
        // The batch points into this very object, which therefore must not move; AddCanvas shares
        // it between both draws by pointer.
        batch.texture = &picture;
        batch.clip = {0, 0, side, side};
        batch.indexCount = 3;
        list.vertices = {{{0, 0}, {0, 0}, 0}, {{0, side}, {0, 1}, 0}, {{side, 0}, {1, 0}, 0}};
        list.indices = {0, 1, 2};
        list.MarkChanged();
    }

    Texture picture;
    CanvasDrawList list;
};

} // namespace

// Surfaces are declared before the pass, so the targets exist when it is made.
WarmUp::WarmUp() : pass(AnyView(), surfaces.Sized(sampleSize)) {
    pass.BindAll();
    AddParts([this](const DrawnPart& part) { translator.Take(part); });
    draws.emplace_back([this] { pass.DrawSampleImages(); });
    AddFinish({});
    for (const auto& profile : Assets::GetAll<VolumeProfile>()) AddFinish(profile->effects);
    firstTranslated = draws.size();
    AddParts([](const DrawnPart& part) { DrawParts({&part, 1}); });
    AddSky();
    AddCanvases();
}

void WarmUp::AddParts(const std::function<void(const DrawnPart&)>& draw) {
    for (const DrawnPart& part : SampleParts()) {
        draws.emplace_back([draw, part] { draw(part); });
        if (part.material->shader != seaShader) continue;
        draws.emplace_back([draw, part] { // as the player may choose
            // On for this draw only, so that the later ones go without it again.
            GlobalShaderValues().SetKeyword("_REFLECTIONS", true);
            draw(part);
            GlobalShaderValues().SetKeyword("_REFLECTIONS", false);
        });
    }
}

void WarmUp::AddFinish(const std::vector<VolumeEffect>& effects) {
    for (const bool smoothsEdges : {false, true}) {
        PictureFinish finish(effects, smoothsEdges);
        draws.emplace_back([this, finish]() mutable { finish.Show(*surfaces.drawn, 0, sampleSize); });
    }
}

void WarmUp::AddSky() {
    for (PaintedPicture* picture : {&CloudForms(), &CeilingForm()}) {
        // With one draw a strip, GoOn can stop between two strips.
        for (int strip = 0; strip < PaintedPicture::strips; ++strip) {
            draws.emplace_back([picture] { picture->PaintStrip(); });
        }
    }
    draws.emplace_back([this] { pass.DrawSampleSky(1, false, false); });
    // The bits are the two switches: 0 sets none, 1 the first and 3 both; 2, the second alone, is
    // left out.
    for (const int kind : {0, 1, 3}) {
        draws.emplace_back([this, kind] { pass.DrawSampleSky(0.7f, kind & 1, kind & 2); }); // clouds of both kinds
    }
}

// The device also tells pictures apart by whether their sides are powers of two.
void WarmUp::AddCanvases() {
    draws.emplace_back([this] { CanvasLayer::ShowSample(*surfaces.drawn, sampleCorner); });
    AddCanvas({}, {1, 1});
    AddCanvas({.isGlyphs = true}, {2, 2});
    // 2 is a power of two and 3 is not, so these four have every mix of sides.
    for (const IntVector2 size : {IntVector2(2, 2), {2, 3}, {3, 2}, {3, 3}}) AddCanvas({}, size);
    for (const auto& material : Assets::GetAll<Material>()) {
        if (IsForCanvases(material->shader)) AddCanvas({.material = material.Get()}, {3, 3});
    }
}

void WarmUp::AddCanvas(const CanvasBatch& kind, const IntVector2& pictureSize) {
    const auto sample = std::make_shared<SampleCanvas>(kind, pictureSize);
    draws.emplace_back([sample] { RedrawCanvases({&sample->list}, sampleCorner); });
    draws.emplace_back([sample] {
        glBindFramebuffer(GL_FRAMEBUFFER, 0); // where they are drawn while most of them changes
        DrawCanvases({&sample->list});
    });
}

bool WarmUp::GoOn() {
    constexpr std::chrono::milliseconds enough(30); // for one frame
    const auto start = Clock::now();
    // The time is looked at only before a draw: if each takes 12 ms, the third still starts at 24
    // and ends at 36.
    while (next < draws.size() && Clock::now() - start < enough) {
        // By now all parts have been handed over. Stopping here returns true, as draws are left;
        // without threads the translator is never busy.
        if (next == firstTranslated && translator.IsBusy()) break;
        // Anew for each draw, as one before may have bound another framebuffer, such as 0 in
        // AddCanvas.
        surfaces.drawn->Use();
        glEnable(GL_DEPTH_TEST);
        draws[next++]();
        SettleTextures(); // else the time to draw would count for later frames
    }
    return next < draws.size();
}

} // namespace engine
