#pragma once

namespace murkwell {

void AddIceTypes();

} // namespace murkwell
