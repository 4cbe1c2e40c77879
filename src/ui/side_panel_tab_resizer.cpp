/*
 * Slides a tab between its plain width and the width that also fills the covered strip at the
 * screen's edge. It shares the width with SafeAreaFiller, which is held off once the panel is
 * shown.
 */
#include "ui/side_panel_tab_resizer.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "ui/safe_area.h"

namespace murkwell {

void SidePanelTabResizer::OnCreated() {
    safeAreaFiller = object->Get<SafeAreaFiller>();
    rectTransform = object->Get<RectTransform>();
}

void SidePanelTabResizer::StartResize(bool showing) {
    tween.Kill();
    // With a default of 300 and an inset of 50, showing leads to 300 and hiding to 350.
    const float width = safeAreaFiller->defaultSize + (showing ? 0 : safeAreaFiller->safeAreaSize);
    tween = TweenSize(*rectTransform, {width, rectTransform->Height()}, 0.5f).Ease(Easing::OUT_EXPONENTIAL);
    tween.OnCompleted(this, [this, showing] {
        // Set before Refresh, which would otherwise still go by the old state.
        safeAreaFiller->SuppressSafeArea(showing);
        safeAreaFiller->Refresh();
    });
}

void SidePanelTabResizer::Describe(TypeBuilder<SidePanelTabResizer>& type) {
    type.Base<Component>();
    type.Method<&SidePanelTabResizer::ResizeForShow>("ResizeForShow");
    type.Method<&SidePanelTabResizer::ResizeForHide>("ResizeForHide");
}

} // namespace murkwell
