#include "input/layer_prompt.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"

namespace murkwell {

void LayerPrompt::OnEnabled() {
    Listen(GameManager::Instance->Input->OnPlayerActionSetChanged, &LayerPrompt::Refresh);
    Refresh();
}

void LayerPrompt::Refresh() {
    canvasGroup->SetAlpha(GameManager::Instance->Input->GetActiveActionLayer() == layer ? 1.0f : 0.0f);
}

void LayerPrompt::Describe(TypeBuilder<LayerPrompt>& type) {
    type.Base<Component>();
    type.Fields<&LayerPrompt::canvasGroup, &LayerPrompt::layer>();
}

} // namespace murkwell
