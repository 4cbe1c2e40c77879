#pragma once

namespace murkwell {

void AddDockTypes();

} // namespace murkwell
