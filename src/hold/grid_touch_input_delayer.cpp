/*
 * Ties a block on the grids' touch input to this component: enabling sets it, and disabling lifts
 * it without waiting for a touch.
 */
#include "hold/grid_touch_input_delayer.h"

#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"

namespace murkwell {

void GridTouchInputDelayer::OnEnabled() { Grids().BlockTouchInputUntilNextTouch(); }
void GridTouchInputDelayer::OnDisabled() { Grids().UnblockTouchInput(); }

void GridTouchInputDelayer::Describe(TypeBuilder<GridTouchInputDelayer>& type) { type.Base<Component>(); }

} // namespace murkwell
