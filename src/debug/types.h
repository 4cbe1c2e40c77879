#pragma once

namespace murkwell {

void AddDebugTypes();

} // namespace murkwell
