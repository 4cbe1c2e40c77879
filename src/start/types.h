#pragma once

namespace murkwell {

void AddStartTypes();

} // namespace murkwell
