#include "boat/player.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void Player::OnCreated() { GameManager::Instance->Player = this; }
void Player::OnDisabled() { GameManager::Instance->Player = nullptr; }

void Player::Describe(TypeBuilder<Player>& type) { type.Base<Component>(); }

} // namespace murkwell
