/*
 * Holds a docked boat at the x and z it had when docking was announced, by putting it back late in
 * the frame if it has drifted.
 */
#include "boat/player_freeze_position_hack.h"

#include <glm/geometric.hpp>

#include "boat/player.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "docks/dock.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void PlayerFreezePositionHack::OnEnabled() {
    Listen(Events().OnPlayerDockedToggled, &PlayerFreezePositionHack::OnPlayerDockedToggled);
}
void PlayerFreezePositionHack::OnPlayerDockedToggled(Ref<Dock> dock) {
    isLocked = bool(dock);
    const Vector3 position = playerRef->Position();
    // Taken on leaving too, where it has no effect because isLocked is false.
    lockedPos = {position.x, position.z};
}

void PlayerFreezePositionHack::OnLateFrame() {
    if (!isLocked) return;
    const Vector3 position = playerRef->Position();
    // The body is moved only when it has to be: each move disturbs its bobbing.
    if (glm::distance(Vector2(position.x, position.z), lockedPos) < 1e-3f) return;
    // lockedPos.y holds z. The height is the current one, so the boat can still rise and fall at
    // the dock.
    playerRef->transform->SetPosition({lockedPos.x, position.y, lockedPos.y});
}

void PlayerFreezePositionHack::Describe(TypeBuilder<PlayerFreezePositionHack>& type) {
    type.Base<Component>();
    type.Fields<&PlayerFreezePositionHack::playerRef>();
}

} // namespace murkwell
