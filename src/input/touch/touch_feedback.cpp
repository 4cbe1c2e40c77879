/*
 * Lights up an image where a finger lands on something marked with TouchFeedbackFinder, and fades
 * it out when the finger lifts. Only the first touch in the list is followed, and one image serves
 * all taps.
 */
#include "input/touch/touch_feedback.h"

#include <algorithm>

#include "engine/canvas/button.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/input/devices.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/screen.h"

namespace murkwell {
namespace {

bool CanLightUpAt(const Vector2& place) {
    std::vector<RaycastHit> hits;
    Canvases::Raycast(place, hits);
    // The first marked hit decides, and unmarked ones before it are skipped. A marked object
    // without a Button lights up too.
    const auto found =
        std::ranges::find_if(hits, [](const RaycastHit& hit) { return bool(hit.object->Get<TouchFeedbackFinder>()); });
    if (found == hits.end()) return false;
    const auto button = found->object->Get<Button>();
    return !button || button->IsInteractable();
}

} // namespace

void TouchFeedback::OnFirstFrame() {
    image = object->Get<Image>();
    const Canvas* canvas = Canvas::Around(image->Rectangle());
    // A tenth of the screen each way, in canvas units: 1920 by 1080 at a scale of 2 gives 96 by
    // 54.
    image->Rectangle().SetSize(Vector2(Screen::width, Screen::height) / (10 * canvas->ScaleFactor()));
    Hide();
}

void TouchFeedback::OnFrame() {
    const auto& touches = Devices::Touches();
    if (touches.empty()) return;
    const Touch& touch = touches.front();
    if (touch.phase == Touch::ENDED) FadeOut();
    if (touch.phase == Touch::BEGAN && CanLightUpAt(touch.position)) ShowAt(touch.position);
}

void TouchFeedback::ShowAt(const Vector2& place) {
    transform->SetPosition({place, 0});
    // A fade-out still running would otherwise dim the new light and then hide it.
    Tweens::KillAll(*image);
    image->SetColour({1, 1, 1, 0});
    image->SetEnabled(true);
    TweenAlpha(*image, 0.5f, 0.25f).Unscaled();
}

void TouchFeedback::FadeOut() {
    Tweens::KillAll(*image);
    // After a short tap the fade starts from whatever alpha was reached.
    TweenAlpha(*image, 0, 0.1f).Unscaled().OnCompleted(this, &TouchFeedback::Hide);
}

void TouchFeedbackFinder::Describe(TypeBuilder<TouchFeedbackFinder>& type) { type.Base<Component>(); }
void TouchFeedback::Describe(TypeBuilder<TouchFeedback>& type) { type.Base<Component>(); }

} // namespace murkwell
