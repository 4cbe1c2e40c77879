/*
 * Compares pictures of a canvas that has been at rest and is then changed with pictures of the
 * same scene drawn afresh. The scene mixes what could go stale: overlapping translucent images, a
 * texture, a material, a camera's render texture, and a masked and faded window. The changes are
 * made one after another and add up, so each starts from the scene that the one before has left.
 */
#include <algorithm>
#include <cstdlib>
#include <functional>

#include "engine/cameras/camera.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/mask.h"
#include "engine/canvas/raw_image.h"
#include "engine/render/drawing.h"
#include "engine/render/material.h"
#include "engine/render/render_texture.h"
#include "engine/render/screen.h"
#include "support/test_canvas.h"

using namespace engine;

namespace {

Ref<Camera> AddCamera(const Colour& colour) {
    const auto camera = SceneObject::Make("Camera")->Add<Camera>();
    camera->clear = CameraClear::COLOUR;
    camera->backgroundColour = colour;
    return camera;
}

// In steps of a channel.
int FarthestApart(const Texture& a, const Texture& b) {
    int farthest = 0;
    // Goes by the size of the first picture, so the second must not be smaller.
    for (std::size_t at = 0; at < a.Pixels().size(); ++at) {
        farthest = std::max(farthest, std::abs(a.Pixels()[at] - b.Pixels()[at]));
    }
    return farthest;
}

} // namespace

// What stays as it is isn't drawn again. Each picture must be that of canvases which are shown for the first time.
TEST(CanvasLayer, LeavesNothingBehind) {
    TestCanvas canvas;
    AddCamera({0.3f, 0.5f, 0.7f, 1});
    const auto add = [&](const Rect& place, const Colour& colour, Ref<RectTransform> parent = {}) {
        const auto image = canvas.Add("image", parent, place)->object->Add<RawImage>();
        image->SetColour(colour);
        return image;
    };
    add({0, 0, 1200, 500}, {0.2f, 0.1f, 0, 0.6f});
    const auto image = add({100, 100, 90, 70}, {1, 0, 0, 0.5f});
    // Overlaps the image before it from x = 150 to 190. Both are translucent, so a wrong order or
    // a leftover shows in the blend.
    const auto inFront = add({150, 120, 90, 70}, {0, 1, 0, 0.5f});
    Texture dots;
    dots.SetSize(2, 2);
    dots.SetTexel(1, 1, {0, 1, 0, 1});
    inFront->SetTexture(Asset<Texture>(&dots));
    Material material;
    material.shader = "silhouette";
    add({400, 300, 50, 50}, {})->SetMaterial(Asset<Material>(&material));
    // This camera draws into a texture that an image shows, so the picture can change without any
    // change to the canvas itself.
    const auto filmed = AddCamera({0, 0, 1, 1});
    filmed->targetTexture = RenderTexture::Make(8, 8, "filmed");
    add({500, 300, 50, 50}, {})->SetTexture(filmed->targetTexture);
    const auto window = canvas.Add("window", {}, {700, 100, 200, 200});
    window->object->Add<Mask>();
    const auto group = window->object->Add<CanvasGroup>();
    // Reaches from 850 to 950, but the window ends at 900 and cuts it. When the window grows to
    // 220, another 20 come into sight.
    add({150, 150, 100, 100}, {1, 1, 1, 0.9f}, window);

    const std::function<void()> changes[] = {[&] {
                                                 image->Rectangle().SetAnchoredPosition({300, 130});
                                             },
                                             [&] {
                                                 image->SetColour({0, 0, 1, 0.2f});
                                             },
                                             [&] { inFront->object->SetSiblingIndex(0); },
                                             [&] {
                                                 // The texture changes in place, while the image goes
                                                 // on pointing to the same one.
                                                 dots.SetTexel(0, 0, {1, 1, 0, 1});
                                             },
                                             [&] {
                                                 material.SetColour("_Color", {0, 1, 1, 1});
                                             },
                                             [&] {
                                                 filmed->backgroundColour = {1, 0, 0, 1};
                                             },
                                             [&] {
                                                 window->SetSize({220, 220});
                                             },
                                             [&] { group->SetAlpha(0.3f); },
                                             [&] { image->object->SetActive(false); },
                                             [&] { canvas.canvas->SetEnabled(false); },
                                             [&] { canvas.canvas->SetEnabled(true); },
                                             [&] { Screen::width = 1000; }};
    const auto shot = [&] {
        canvas.RunFrames(20); // until it knows what hides the rest
        return Drawing::Shot();
    };
    for (const auto& change : changes) {
        // The scene has to be at rest before the change, or there would be nothing kept that could
        // be wrongly reused.
        for (int rest = 0; rest < 3; ++rest) shot();
        change();
        const Texture shown = shot();
        // Makes drawing start over, so the second shot serves as the standard for the first. A
        // difference of 2 steps per channel is allowed, and a failure names the index of the
        // change.
        Drawing::End();
        EXPECT_LE(FarthestApart(shown, shot()), 2) << &change - changes;
    }
    // The width is shared with other tests, and the last change has altered it.
    Screen::width = 1280;
}
