#pragma once

namespace murkwell {

void AddTooltipTypes();

} // namespace murkwell
