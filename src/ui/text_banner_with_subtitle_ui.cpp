/*
 * Brings a title and a subtitle in from opposite sides while they fade in together, and sends them
 * back out the same way. Both directions first stop the tweens that still run on the three
 * targets, so a call made halfway through an animation does not compete with the earlier one.
 */
#include "ui/text_banner_with_subtitle_ui.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {
namespace {

constexpr float seconds = 0.35f;
constexpr float distance = 250;
constexpr float place = 1;

} // namespace

void TextBannerWithSubtitleUI::AnimateIn() {
    StopMoving();
    object->SetActive(true);
    TweenAlpha(*canvasGroup, 1, seconds).From(0);
    TweenAnchoredX(*title, place, seconds).From(distance);
    // The sign is turned round: the title starts at 250 and the subtitle at -250, and both end at
    // 1.
    TweenAnchoredX(*subtitle, place, seconds).From(-distance);
}

void TextBannerWithSubtitleUI::AnimateOut() {
    StopMoving();
    // The object goes inactive only when the fade has ended, or the way out would not be seen.
    TweenAlpha(*canvasGroup, 0, seconds).OnCompleted(this, [this] { object->SetActive(false); });
    TweenAnchoredX(*title, distance, seconds);
    TweenAnchoredX(*subtitle, -distance, seconds);
}

void TextBannerWithSubtitleUI::StopMoving() {
    Tweens::KillAll(*canvasGroup);
    Tweens::KillAll(*title);
    Tweens::KillAll(*subtitle);
}

void TextBannerWithSubtitleUI::Describe(TypeBuilder<TextBannerWithSubtitleUI>& type) {
    type.Base<Component>();
    type.Fields<&TextBannerWithSubtitleUI::title, &TextBannerWithSubtitleUI::subtitle,
                &TextBannerWithSubtitleUI::canvasGroup>();
}

} // namespace murkwell
