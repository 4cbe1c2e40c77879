/*
 * Publishes the newly created hub as GameEvents::Instance and registers it as a Component.
 */
#include "core/game_events.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void GameEvents::OnCreated() { Instance = this; }

void GameEvents::Describe(TypeBuilder<GameEvents>& type) { type.Base<Component>(); }

} // namespace murkwell
