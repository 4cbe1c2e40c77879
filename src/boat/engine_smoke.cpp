#include "boat/engine_smoke.h"

#include "core/game_events.h"
#include "docks/dock.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"

namespace murkwell {

void EngineSmoke::OnEnabled() {
    Listen(GameEvents::Instance->OnPlayerDockedToggled, &EngineSmoke::OnPlayerDockedToggled);
}

void EngineSmoke::OnPlayerDockedToggled(Ref<Dock> dock) {
    const float width = dock ? widthMoored : widthAtSea;
    smoke->startSize = {width, width};
}

void EngineSmoke::Describe(TypeBuilder<EngineSmoke>& type) {
    type.Base<Component>();
    type.Fields<&EngineSmoke::smoke, &EngineSmoke::widthAtSea, &EngineSmoke::widthMoored>();
}

} // namespace murkwell
