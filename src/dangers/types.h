#pragma once

namespace murkwell {

void AddDangerTypes();

} // namespace murkwell
