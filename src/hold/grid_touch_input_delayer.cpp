#include "hold/grid_touch_input_delayer.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"

namespace murkwell {

void GridTouchInputDelayer::OnEnabled() { GameManager::Instance->GridManager->BlockTouchInputUntilNextTouch(); }
void GridTouchInputDelayer::OnDisabled() { GameManager::Instance->GridManager->UnblockTouchInput(); }

void GridTouchInputDelayer::Describe(TypeBuilder<GridTouchInputDelayer>& type) { type.Base<Component>(); }

} // namespace murkwell
