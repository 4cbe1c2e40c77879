/*
 * Fades a banner in while it slides from x 250 to its resting x of 1, both over 0.35 seconds;
 * hiding has no tween and takes effect at once.
 */
#include "ui/text_banner_ui.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/rect_transform.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void TextBannerUI::AnimateIn() {
    constexpr float seconds = 0.35f;
    // AnimateOut leaves the object inactive, so it is switched on before the tweens start.
    object->SetActive(true);
    TweenAlpha(*canvasGroup, 1, seconds).From(0);
    TweenAnchoredX(*rectTransform, 1, seconds).From(250);
}

void TextBannerUI::AnimateOut() { object->SetActive(false); }

void TextBannerUI::Describe(TypeBuilder<TextBannerUI>& type) {
    type.Base<Component>();
    type.Fields<&TextBannerUI::rectTransform, &TextBannerUI::canvasGroup>();
}

} // namespace murkwell
