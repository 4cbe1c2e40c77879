#pragma once

namespace murkwell {

void AddWindowTypes();

} // namespace murkwell
