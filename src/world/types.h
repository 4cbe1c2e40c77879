#pragma once

namespace murkwell {

void AddWorldTypes();

} // namespace murkwell
