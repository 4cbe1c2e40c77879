#pragma once

namespace murkwell {

void AddStateTypes();

} // namespace murkwell
