#pragma once

#include "core/prelude.h"
#include "engine/canvas/canvas_group.h"
#include "engine/objects/component.h"

namespace engine {
class RectTransform;
}

namespace murkwell {

// A title across the top of the screen, such as a dock's name.
class TextBannerUI final : public Component {
public:
    Ref<RectTransform> rectTransform;
    Ref<CanvasGroup> canvasGroup;

    void AnimateIn();
    void AnimateOut();

    static void Describe(TypeBuilder<TextBannerUI>& type);
};

} // namespace murkwell
