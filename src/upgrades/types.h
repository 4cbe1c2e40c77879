#pragma once

namespace murkwell {

void AddUpgradeTypes();

} // namespace murkwell
