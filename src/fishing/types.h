#pragma once

namespace murkwell {

void AddFishingTypes();

} // namespace murkwell
