#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/canvas/canvas_group.h"
#include "engine/objects/component.h"
#include "input/action_layer.h"

namespace murkwell {

// Shows its group only while the controls of one of its layers are the active ones.
class LayerPrompt final : public Component {
public:
    Ref<CanvasGroup> canvasGroup;
    std::vector<ActionLayer> layers;

    static void Describe(TypeBuilder<LayerPrompt>& type);

private:
    void OnEnabled() override;
    void Refresh();
};

} // namespace murkwell
