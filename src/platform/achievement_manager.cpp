#include "platform/achievement_manager.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void AchievementManager::OnCreated() { GameManager::Instance->AchievementManager = this; }

void AchievementManager::Describe(TypeBuilder<AchievementManager>& type) { type.Base<Component>(); }

} // namespace murkwell
