#pragma once

#include <map>
#include <string>
#include <vector>

namespace engine {

// What is in the folder shaders, by file name without ending. Made by the build.
extern const std::map<std::string, std::string, std::less<>> shaderTexts;

// A shader's text says things about itself in lines such as "// blend: alpha". These are the words after the colon.
std::vector<std::string> WordsAbout(const std::string& shaderText, const std::string& about);

} // namespace engine
