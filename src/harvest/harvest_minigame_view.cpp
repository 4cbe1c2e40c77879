/*
 * Describes the view to the type system as a Component, without fields. Its other methods change
 * no state, so their order doesn't matter.
 */
#include "harvest/harvest_minigame_view.h"

#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void HarvestMinigameView::Show(Ref<HarvestPOI> /*harvestPOI*/) {}
void HarvestMinigameView::Hide() {}
void HarvestMinigameView::SwitchToSide() {}
void HarvestMinigameView::ToggleSwitchIcon(bool /*show*/) {}

void HarvestMinigameView::Describe(TypeBuilder<HarvestMinigameView>& type) { type.Base<Component>(); }

} // namespace murkwell
