#pragma once

namespace murkwell {

void AddTextTypes();

} // namespace murkwell
