#pragma once

namespace murkwell {

void AddPlatformTypes();

} // namespace murkwell
