#include "abilities/boost_ability.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void BoostAbility::Describe(TypeBuilder<BoostAbility>& type) { type.Base<Ability>(); }

} // namespace murkwell
