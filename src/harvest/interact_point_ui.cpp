/*
 * Describes the interaction display to the type system as a Component, without fields. The calls
 * that show and hide leave its state as it is, so they can come in any order.
 */
#include "harvest/interact_point_ui.h"

#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "harvest/poi.h"

namespace murkwell {

void InteractPointUI::OnCreated() {}
void InteractPointUI::OnEnabled() {}
void InteractPointUI::OnDisabled() {}
void InteractPointUI::OnDestroyed() {}
void InteractPointUI::SetCurrentPOI(Ref<POI> /*poi*/, bool /*showIndicator*/) {}
void InteractPointUI::Show(Ref<POI> /*poi*/) {}
void InteractPointUI::Hide() {}
void InteractPointUI::ShowInteractionIconOnly(Ref<POI> /*poi*/) {}
// Gives a default Look for every point, an empty Ref included.
InteractPointUI::Look InteractPointUI::FindInteractionPointTypeAndSprite(const Ref<POI>& /*poi*/) const { return {}; }

void InteractPointUI::Describe(TypeBuilder<InteractPointUI>& type) { type.Base<Component>(); }

} // namespace murkwell
