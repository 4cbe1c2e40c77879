/*
 * Reads, writes and replaces files through POSIX calls, and turns their failures into
 * std::system_error. OpenFile owns a descriptor for as long as a step needs it, and WriteAs does
 * the writing for the public functions. Replacing a file writes a neighbour, flushes it, renames
 * it and flushes the folder, in that order. Tests put entries in fileTroubles to make chosen files
 * fail along the same paths.
 */
#include "engine/services/files.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <span>
#include <system_error>

namespace engine {
namespace {

// Looks at the last part of the path, so an entry "save.json" strikes files of that name in every
// folder.
std::optional<FileTrouble> TroubleWith(const std::filesystem::path& path) {
    const auto found = fileTroubles.find(path.filename().string());
    return found == fileTroubles.end() ? std::nullopt : std::optional(found->second);
}

[[noreturn]] void Fail(int error, const std::filesystem::path& path) {
    throw std::system_error(error, std::generic_category(), path.string());
}

class OpenFile {
public:
    // The mode 0644 counts when O_CREAT makes a new file. When opening fails the constructor
    // throws, and the destructor, which would close a number that isn't one, doesn't run.
    OpenFile(const std::filesystem::path& path, int use) : path(path), number(open(path.c_str(), use, 0644)) {
        if (number < 0) Fail(errno, path);
    }
    // A copy would close the same number a second time.
    OpenFile(const OpenFile&) = delete;
    ~OpenFile() { close(number); }

    void Write(std::string_view content) const {
        // write may take less than it is given, or be interrupted by a signal before it takes
        // anything. If it takes 4096 of 10000 bytes, the next round offers the remaining 5904.
        while (!content.empty()) {
            const ssize_t written = write(number, content.data(), content.size());
            if (written < 0 && errno == EINTR) continue;
            if (written < 0) Fail(errno, path);
            content.remove_prefix(static_cast<std::size_t>(written));
        }
    }
    void Flush() const {
        if (fsync(number) != 0) Fail(errno, path);
    }
    std::size_t Size() const {
        struct stat about;
        if (fstat(number, &about) != 0) Fail(errno, path);
        return static_cast<std::size_t>(about.st_size);
    }
    // What follows in the file, until it or the place ends.
    std::size_t Read(std::span<char> into) const {
        std::size_t count = 0;
        while (count < into.size()) {
            const ssize_t got = read(number, into.data() + count, into.size() - count);
            if (got < 0 && errno == EINTR) continue;
            if (got < 0) Fail(errno, path);
            if (got == 0) break;
            count += static_cast<std::size_t>(got);
        }
        return count;
    }
    // The mapping outlives the descriptor, so the OpenFile may go while the text is in use. The
    // size must not be 0, which mmap refuses; whoever takes the text has to unmap it.
    std::string_view Map(std::size_t size) const {
        void* const place = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, number, 0);
        if (place == MAP_FAILED) Fail(errno, path);
        return {static_cast<const char*>(place), size};
    }

private:
    std::filesystem::path path;
    int number;
};

// With the trouble that a test has with the file of that other name. What can't be written whole leaves nothing behind.
void WriteAs(const std::filesystem::path& path, const std::filesystem::path& named, std::string_view content) {
    const auto trouble = TroubleWith(named);
    if (trouble == FileTrouble::DENIED) Fail(EACCES, named);
    // Both remaining troubles write half: of 9 bytes, 4.
    if (trouble) content = content.substr(0, content.size() / 2);
    std::filesystem::create_directories(std::filesystem::absolute(path).parent_path()); // it may have been removed
    const OpenFile file(path, O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC);
    try {
        file.Write(content);
        // Thrown inside the try, so that a pretended full disk goes through the same clearing up
        // as a real one.
        if (trouble == FileTrouble::DISK_FULL) Fail(ENOSPC, path);
    } catch (...) {
        // Takes the error of the removal, which would otherwise hide the one that is thrown on.
        std::error_code ignored;
        std::filesystem::remove(path, ignored);
        throw;
    }
}

} // namespace

bool FileExists(const std::filesystem::path& path) {
    std::error_code ignored;
    // A path that can't be looked at counts as missing.
    return std::filesystem::exists(path, ignored);
}

std::optional<std::string> ReadFile(const std::filesystem::path& path) {
    if (TroubleWith(path) == FileTrouble::DENIED) return std::nullopt;
    try {
        const OpenFile file(path, O_RDONLY | O_CLOEXEC);
        std::string content(file.Size(), '\0');
        // A file that became shorter after its size was asked counts as unreadable. An empty file
        // gives an empty string, not nullopt.
        if (file.Read(content) == content.size()) return content;
    } catch (const std::system_error&) {
        // as if it weren't there
    }
    return std::nullopt;
}

FileContent::FileContent(const std::filesystem::path& path) {
    constexpr std::size_t large = 1 << 16; // below, copying takes less time than mapping
    const OpenFile file(path, O_RDONLY | O_CLOEXEC);
    const std::size_t size = file.Size();
    if (size >= large) {
        text = file.Map(size);
        return;
    }
    copy.resize(size);
    // The first resize makes room, and this one cuts it to what was read, should the file have
    // shrunk.
    copy.resize(file.Read(copy));
    text = copy;
}

FileContent::~FileContent() {
    // A mapped text is known by its empty copy: a small file with content has one, and an empty
    // file has neither.
    if (copy.empty() && !text.empty()) munmap(const_cast<char*>(text.data()), text.size());
}

void WriteFile(const std::filesystem::path& path, std::string_view content) { WriteAs(path, path, content); }

void WriteFileThrough(const std::filesystem::path& path, std::string_view content) {
    WriteFile(path, content);
    // fsync works on the file and not on what this descriptor wrote, so opening it again for
    // reading is enough.
    OpenFile(path, O_RDONLY | O_CLOEXEC).Flush();
}

void ReplaceFile(const std::filesystem::path& path, std::string_view content) {
    std::filesystem::path fresh = path;
    // "save.json" is first written as "save.json.new". Being in the same folder, it can be renamed
    // over the old file in one step.
    fresh += ".new";
    // Goes by the final name for troubles, so that a test needn't know of the ".new".
    WriteAs(fresh, path, content);
    // Before the renaming, or the name could lead to content that hasn't reached the disk when the
    // machine stops.
    OpenFile(fresh, O_RDONLY | O_CLOEXEC).Flush();
    MoveFile(fresh, path);
}

void MoveFile(const std::filesystem::path& from, const std::filesystem::path& to) {
    for (const auto& path : {from, to}) {
        if (TroubleWith(path) == FileTrouble::DENIED) Fail(EACCES, path);
    }
    std::filesystem::rename(from, to);
    // Flushes the folder, which holds the new name. absolute() is needed because a bare
    // "save.json" has an empty parent path.
    OpenFile(std::filesystem::absolute(to).parent_path(), O_RDONLY | O_DIRECTORY | O_CLOEXEC).Flush();
}

void DeleteFile(const std::filesystem::path& path) {
    if (TroubleWith(path) == FileTrouble::DENIED) Fail(EACCES, path);
    // Returns false for a missing file and doesn't throw.
    std::filesystem::remove(path);
}

TemporaryFolder::TemporaryFolder() {
    std::string name = (std::filesystem::temp_directory_path() / "run-XXXXXX").string();
    // mkdtemp puts the real name in place of the six X, which is why it works on a string that can
    // be changed.
    if (!mkdtemp(name.data())) throw std::system_error(errno, std::generic_category(), name);
    path = name;
}

TemporaryFolder::~TemporaryFolder() {
    // A destructor must not throw, so what can't be removed stays.
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
}

} // namespace engine
