#pragma once

namespace murkwell {

void AddScatterTypes();

} // namespace murkwell
