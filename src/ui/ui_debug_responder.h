#pragma once

#include "core/prelude.h"
#include "engine/canvas/canvas_group.h"

namespace murkwell {

// Hides a canvas while the whole interface is to be away.
class UIDebugResponder final : public Component {
public:
    Ref<CanvasGroup> canvasGroup;

    static void Describe(TypeBuilder<UIDebugResponder>& type);

private:
    void OnCreated() override;
    void OnUIDebugToggled(bool visible);
};

} // namespace murkwell
