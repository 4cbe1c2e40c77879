/*
 * Checks research requirements against the record: one kind asks whether an item was ever owned,
 * the other whether it has been researched.
 */
#include "upgrades/research_prerequisites.h"

#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "saves/save_data.h"

namespace murkwell {

bool OwnedItemResearchablePrerequisite::IsPrerequisiteMet() const {
    // Looks at the history, not at the present cargo, so an item since sold or lost still counts.
    return Record().historyOfItemsOwned.Contains(itemData->id);
}

bool ResearchedItemResearchablePrerequisite::IsPrerequisiteMet() const {
    return Record().GetIsItemResearched(*itemData);
}

// The base has no fields of its own to describe.
void ResearchPrerequisite::Describe(TypeBuilder<ResearchPrerequisite>&) {}

void OwnedItemResearchablePrerequisite::Describe(TypeBuilder<OwnedItemResearchablePrerequisite>& type) {
    type.Base<ResearchPrerequisite>();
    type.Fields<&OwnedItemResearchablePrerequisite::itemData>();
}

void ResearchedItemResearchablePrerequisite::Describe(TypeBuilder<ResearchedItemResearchablePrerequisite>& type) {
    type.Base<ResearchPrerequisite>();
    type.Fields<&ResearchedItemResearchablePrerequisite::itemData>();
}

} // namespace murkwell
