#include "boat/engine_smoke.h"

#include "core/game_events.h"
#include "docks/dock.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"

namespace murkwell {

void EngineSmoke::OnEnabled() {
    Listen(GameEvents::Instance->OnPlayerDockedToggled, &EngineSmoke::OnPlayerDockedToggled);
}

void EngineSmoke::OnPlayerDockedToggled(Ref<Dock> dock) { smoke->isEmitting = !dock; }

void EngineSmoke::Describe(TypeBuilder<EngineSmoke>& type) {
    type.Base<Component>();
    type.Field<&EngineSmoke::smoke>("smoke");
}

} // namespace murkwell
