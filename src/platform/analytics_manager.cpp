#include "platform/analytics_manager.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void AnalyticsManager::OnCreated() { GameManager::Instance->AnalyticsManager = this; }

void AnalyticsManager::Describe(TypeBuilder<AnalyticsManager>& type) { type.Base<Component>(); }

} // namespace murkwell
