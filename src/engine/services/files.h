#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace engine {

bool FileExists(const std::filesystem::path& path);

// Empty when there is no such file or it can't be read.
std::optional<std::string> ReadFile(const std::filesystem::path& path);

// What lies in a file. Of a large one, only what somebody looks at is read.
class FileContent {
public:
    explicit FileContent(const std::filesystem::path& path); // throws std::system_error when it can't be read
    FileContent(const FileContent&) = delete;
    ~FileContent();

    std::string_view Text() const { return text; }
    std::span<const std::uint8_t> Bytes() const {
        return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
    }

private:
    std::string_view text;
    std::string copy; // of a small file
};

// Quick, but when the machine stops meanwhile the file may be lost. Like those below, it makes the folder when that is
// missing. Throws std::system_error when it can't be written.
void WriteFile(const std::filesystem::path& path, std::string_view content);
// Comes back once the file is on the disk.
void WriteFileThrough(const std::filesystem::path& path, std::string_view content);

// The file has either its old content or all of the new one, also when the machine stops meanwhile. Throws
// std::system_error when it can't be written.
void ReplaceFile(const std::filesystem::path& path, std::string_view content);

// To another name in the same folder, in place of what has that name. Throws std::system_error when that fails; then
// both are as they were.
void MoveFile(const std::filesystem::path& from, const std::filesystem::path& to);

// Throws std::system_error when the file can't be deleted; one that isn't there needn't be.
void DeleteFile(const std::filesystem::path& path);

// Lets a test decide how the functions above fare with a file, by its name without folders.
enum class FileTrouble {
    DENIED,      // nothing can be done with it
    DISK_FULL,   // half of it is written before this shows
    SHORT_WRITE, // half of it is written, and nobody says so
};
inline std::map<std::string, FileTrouble> fileTroubles;

// A new folder, which goes with all that is in it.
class TemporaryFolder {
public:
    TemporaryFolder();
    TemporaryFolder(const TemporaryFolder&) = delete;
    ~TemporaryFolder();

    std::filesystem::path path;
};

} // namespace engine
