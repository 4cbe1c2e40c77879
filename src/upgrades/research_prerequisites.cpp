#include "upgrades/research_prerequisites.h"

#include "engine/reflection/type_builder.h"
#include "items/item_data.h"

namespace murkwell {

void OwnedItemResearchablePrerequisite::Describe(TypeBuilder<OwnedItemResearchablePrerequisite>& type) {
    type.Fields<&OwnedItemResearchablePrerequisite::itemData>();
}

void ResearchedItemResearchablePrerequisite::Describe(TypeBuilder<ResearchedItemResearchablePrerequisite>& type) {
    type.Fields<&ResearchedItemResearchablePrerequisite::itemData>();
}

} // namespace murkwell
