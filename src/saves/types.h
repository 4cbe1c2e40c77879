#pragma once

namespace murkwell {

void AddSaveTypes();

} // namespace murkwell
