#pragma once

namespace murkwell {

void AddBoatTypes();

} // namespace murkwell
