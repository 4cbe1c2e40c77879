#pragma once

namespace murkwell {

void AddSavingTypes();

} // namespace murkwell
