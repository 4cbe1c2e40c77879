#pragma once

namespace murkwell {

void AddOozeTypes();

} // namespace murkwell
