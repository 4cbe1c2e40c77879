/*
 * A Component that is switched on from outside and off by itself. Its state here is just whether
 * it is enabled; the calls for the grids leave that alone.
 */
#include "harvest/harvester.h"

#include "engine/cameras/best_shot_camera.h"
#include "engine/cameras/free_look_camera.h"
#include "engine/reflection/type_builder.h"
#include "harvest/harvest_minigame_view.h"
#include "harvest/harvest_poi.h"
#include "input/murkwell_player_action.h"

namespace murkwell {

// Off from the start, until something else enables it. RequestExit leads back to this state.
void Harvester::OnCreated() { SetEnabled(false); }
void Harvester::OnEnabled() {}
void Harvester::OnDisabled() {}
void Harvester::OnDestroyed() {}
void Harvester::RequestExit() { SetEnabled(false); }
void Harvester::ShowHarvestGrid() {}
void Harvester::HideHarvestGrid() {}
void Harvester::ShowQuickHarvestGrid(QuickHarvestGridMode /*mode*/) {}
void Harvester::HideQuickHarvestGrid() {}

void Harvester::Describe(TypeBuilder<Harvester>& type) { type.Base<Component>(); }

} // namespace murkwell
