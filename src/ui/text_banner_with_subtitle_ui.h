#pragma once

#include "core/prelude.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/rect_transform.h"

namespace murkwell {

// A title and a line below it that come in from both sides.
class TextBannerWithSubtitleUI final : public Component {
public:
    Ref<RectTransform> title;
    Ref<RectTransform> subtitle;
    Ref<CanvasGroup> canvasGroup;

    void AnimateIn();
    void AnimateOut();

    static void Describe(TypeBuilder<TextBannerWithSubtitleUI>& type);

private:
    void StopMoving();
};

} // namespace murkwell
