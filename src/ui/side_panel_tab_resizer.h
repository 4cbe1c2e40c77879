#pragma once

#include "core/prelude.h"
#include "engine/canvas/rect_transform.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"

namespace murkwell {

class SafeAreaFiller;

// Widens a side panel over the screen's unsafe edge while it hides, and narrows it when it shows.
class SidePanelTabResizer final : public Component {
public:
    void ResizeForShow() { StartResize(true); }
    void ResizeForHide() { StartResize(false); }

    static void Describe(TypeBuilder<SidePanelTabResizer>& type);

private:
    void OnCreated() override;
    void StartResize(bool showing);

    Ref<SafeAreaFiller> safeAreaFiller;
    Ref<RectTransform> rectTransform;
    Tween tween;
};

} // namespace murkwell
