#pragma once

namespace murkwell {

void AddSoundTypes();

} // namespace murkwell
