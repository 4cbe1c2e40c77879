#pragma once

#include <map>
#include <string>

namespace engine {

// What is in the folder shaders, by file name without ending. Made by the build.
extern const std::map<std::string, std::string, std::less<>> shaderTexts;

} // namespace engine
