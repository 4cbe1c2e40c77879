#pragma once

#include <string>

namespace driving {

// The objects of all scenes, or those from the object at the path on, each with its components in a line.
std::string TreeText(const std::string& path);

} // namespace driving
