#pragma once

namespace murkwell {

void AddStoryTypes();

} // namespace murkwell
