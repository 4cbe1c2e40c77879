#pragma once

namespace murkwell {

void AddInterfaceTypes();

} // namespace murkwell
