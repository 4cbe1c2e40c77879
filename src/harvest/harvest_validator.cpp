/*
 * Describes the validator to the type system as a Component, without fields.
 */
#include "harvest/harvest_validator.h"

#include "engine/reflection/type_builder.h"
#include "harvest/harvest_poi.h"
#include "harvest/item_poi.h"

namespace murkwell {

void HarvestValidator::OnCreated() {}
void HarvestValidator::OnEnabled() {}
void HarvestValidator::OnDisabled() {}
// The list is empty for every id, so callers have to cope with no result.
std::vector<std::string> HarvestValidator::GetIdsForItem(const std::string& /*id*/) const { return {}; }

void HarvestValidator::Describe(TypeBuilder<HarvestValidator>& type) { type.Base<Component>(); }

} // namespace murkwell
