#pragma once

namespace murkwell {

void AddItemTypes();

} // namespace murkwell
