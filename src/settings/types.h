#pragma once

namespace murkwell {

void AddSettingsTypes();

} // namespace murkwell
