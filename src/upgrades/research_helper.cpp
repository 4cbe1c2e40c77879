#include "upgrades/research_helper.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void ResearchHelper::OnEnabled() { GameManager::Instance->ResearchHelper = this; }

void ResearchHelper::Describe(TypeBuilder<ResearchHelper>& type) {
    type.Base<Component>();
    type.Fields<&ResearchHelper::researchItemData>();
}

} // namespace murkwell
