#pragma once

namespace murkwell {

void AddScreenTypes();

} // namespace murkwell
