#pragma once

namespace murkwell {

void AddAbilityTypes();

} // namespace murkwell
