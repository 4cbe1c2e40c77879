#pragma once

#include <cstdint>
#include <span>
#include <string>

namespace engine {

class DataAsset;

// Makes a template from a glTF 2.0 file. Its meshes and materials become assets below the template's address.
DataAsset* ReadModel(const std::string& address, std::span<const std::uint8_t> bytes);

} // namespace engine
