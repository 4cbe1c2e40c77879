#pragma once

namespace murkwell {

void AddSeaTypes();

} // namespace murkwell
