#pragma once

namespace murkwell {

void AddCoreTypes();

} // namespace murkwell
