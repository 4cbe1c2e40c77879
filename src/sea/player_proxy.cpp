/*
 * Finds the position on which the fog is centred, from the boat or from a transform given to the
 * component.
 */
#include "sea/player_proxy.h"

#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

// Tries the boat, then the backup transform, then the origin, so callers get a position even while
// there is no player.
Vector3 RealPlayerProxy::GetPlayerPosition() {
    if (GameManager::Instance && Game().Player) return Game().Player->Position();
    return _backupPlayerPos ? _backupPlayerPos->Position() : Vector3(0);
}

void PlayerProxy::Describe(TypeBuilder<PlayerProxy>& type) { type.Base<Component>(); }
void RealPlayerProxy::Describe(TypeBuilder<RealPlayerProxy>& type) {
    type.Base<PlayerProxy>();
    type.Fields<&RealPlayerProxy::_backupPlayerPos>();
}
void DummyPlayerProxy::Describe(TypeBuilder<DummyPlayerProxy>& type) {
    type.Base<PlayerProxy>();
    type.Fields<&DummyPlayerProxy::fakePlayerTransform>();
}

} // namespace murkwell
