#pragma once

namespace murkwell {

// The classes that content and saves can name. Before the engine starts.
void AddGameTypes();

} // namespace murkwell
