#include "input/layer_prompt.h"

#include <algorithm>

#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"

namespace murkwell {

void LayerPrompt::OnEnabled() {
    Listen(Input().OnPlayerActionSetChanged, &LayerPrompt::Refresh);
    Refresh();
}

void LayerPrompt::Refresh() {
    const ActionLayer active = Input().GetActiveActionLayer();
    canvasGroup->SetAlpha(std::ranges::count(layers, active) > 0 ? 1.0f : 0.0f);
}

void LayerPrompt::Describe(TypeBuilder<LayerPrompt>& type) {
    type.Base<Component>();
    type.Fields<&LayerPrompt::canvasGroup, &LayerPrompt::layers>();
}

} // namespace murkwell
