#pragma once

#include "core/prelude.h"
#include "engine/canvas/scroll_view.h"

namespace murkwell {

// Brings an element of a list into view when a controller selects it.
class ScrollRectMagnet final : public Component, public SelectHandler {
public:
    Ref<ScrollView> scrollRect;

    void ScrollToThis();
    void OnSelect(const CanvasEvent& event) override;

    static void Describe(TypeBuilder<ScrollRectMagnet>& type);
};

} // namespace murkwell
