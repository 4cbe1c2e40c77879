/*
 * The smoke runs while the boat isn't docked: the state is read once on enabling and then follows
 * the docking event.
 */
#include "boat/engine_smoke.h"

#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/dock.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"

namespace murkwell {

void EngineSmoke::OnEnabled() {
    Listen(Events().OnPlayerDockedToggled, &EngineSmoke::OnPlayerDockedToggled);
    const Ref<Player>& player = Game().Player;
    // Without a player the smoke starts switched on.
    smoke->isEmitting = !player || !player->IsDocked; // a new hull is fitted in a dock
}

// Casting off sends the event with a null dock.
void EngineSmoke::OnPlayerDockedToggled(Ref<Dock> dock) { smoke->isEmitting = !dock; }

void EngineSmoke::Describe(TypeBuilder<EngineSmoke>& type) {
    type.Base<Component>();
    type.Field<&EngineSmoke::smoke>("smoke");
}

} // namespace murkwell
