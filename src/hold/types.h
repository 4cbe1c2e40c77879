#pragma once

namespace murkwell {

void AddHoldTypes();

} // namespace murkwell
