#pragma once

namespace murkwell {

void AddPointTypes();

} // namespace murkwell
