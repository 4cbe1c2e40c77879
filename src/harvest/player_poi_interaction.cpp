/*
 * Describes the class to the type system as a Component. No fields are listed, so the handlers it
 * refers to aren't described here.
 */
#include "harvest/player_poi_interaction.h"

#include "engine/reflection/type_builder.h"
#include "harvest/poi.h"

namespace murkwell {

void PlayerPOIInteraction::OnEnabled() {}
void PlayerPOIInteraction::OnDisabled() {}
void PlayerPOIInteraction::OnTriggerEntered(Collider& /*other*/) {}
void PlayerPOIInteraction::OnTriggerLeft(Collider& /*other*/) {}

void PlayerPOIInteraction::Describe(TypeBuilder<PlayerPOIInteraction>& type) { type.Base<Component>(); }

} // namespace murkwell
