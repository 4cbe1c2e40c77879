#pragma once

namespace murkwell {

void AddPlaceTypes();

} // namespace murkwell
