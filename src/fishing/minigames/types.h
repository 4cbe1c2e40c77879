#pragma once

namespace murkwell {

void AddMinigameTypes();

} // namespace murkwell
