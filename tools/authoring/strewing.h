#pragma once

#include <string>

namespace authoring {

// Writes down what the scatters and planted woods of a template strew: in a template of its own beside it.
void Strew(const std::string& address);

// Writes a template that looks like another one, with a single mesh for each material.
void Merge(const std::string& address);

} // namespace authoring
