#pragma once

namespace murkwell {

void AddMonsterTypes();

} // namespace murkwell
