#pragma once

namespace murkwell {

void AddEnvironmentTypes();

} // namespace murkwell
