#pragma once

namespace murkwell {

void AddInputTypes();

} // namespace murkwell
