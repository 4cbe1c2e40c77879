#pragma once

namespace murkwell {

void AddTouchTypes();

} // namespace murkwell
