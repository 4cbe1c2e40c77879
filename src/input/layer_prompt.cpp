/*
 * Sets a canvas group fully visible or fully transparent, and lets clicks through it when
 * transparent, as the player's active actions change.
 */
#include "input/layer_prompt.h"

#include <algorithm>

#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"

namespace murkwell {

void LayerPrompt::OnEnabled() {
    Listen(Input().OnPlayerActionSetChanged, &LayerPrompt::Refresh);
    // The event tells only of later changes, so the present layer is read at once.
    Refresh();
}

void LayerPrompt::Refresh() {
    const bool isShown = std::ranges::count(layers, Input().GetActiveActionLayer()) > 0;
    canvasGroup->SetAlpha(isShown ? 1.0f : 0.0f);
    canvasGroup->SetBlocksRaycasts(isShown);
}

void LayerPrompt::Describe(TypeBuilder<LayerPrompt>& type) {
    type.Base<Component>();
    type.Fields<&LayerPrompt::canvasGroup, &LayerPrompt::layers>();
}

} // namespace murkwell
