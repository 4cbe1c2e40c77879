#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Empty when there is no such file or it can't be read.
std::optional<std::string> ReadFile(const std::filesystem::path& path);

// The file has either its old content or all of the new one, also when the machine stops meanwhile. Throws
// std::system_error when it can't be written.
void ReplaceFile(const std::filesystem::path& path, std::string_view content);

// A new folder, which goes with all that is in it.
class TemporaryFolder {
public:
    TemporaryFolder();
    TemporaryFolder(const TemporaryFolder&) = delete;
    ~TemporaryFolder();

    std::filesystem::path path;
};

} // namespace engine
