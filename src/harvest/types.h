#pragma once

namespace murkwell {

void AddHarvestTypes();

} // namespace murkwell
