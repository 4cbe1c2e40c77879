#include "ui/tab_show_query.h"

#include "boat/ability_data.h"
#include "docks/upgrade_data.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

bool BuildingTabShowQuery::GetCanNavigate() { return true; }
bool ResearchTabShowQuery::GetCanNavigate() { return true; }

void TabShowQuery::Describe(TypeBuilder<TabShowQuery>& type) {
    type.Base<Component>();
    type.Fields<&TabShowQuery::canNavigateChanged, &TabShowQuery::canShowChanged>();
}

void BuildingTabShowQuery::Describe(TypeBuilder<BuildingTabShowQuery>& type) {
    type.Base<TabShowQuery>();
    type.Fields<&BuildingTabShowQuery::BuildingTierId>();
}

void ResearchTabShowQuery::Describe(TypeBuilder<ResearchTabShowQuery>& type) {
    type.Base<TabShowQuery>();
    type.Fields<&ResearchTabShowQuery::dependentUpgrade, &ResearchTabShowQuery::dependentAbility>();
}

} // namespace murkwell
