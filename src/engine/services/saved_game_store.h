#pragma once

#include <chrono>
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace engine {

struct StoredGame {
    std::string description;
    std::chrono::milliseconds playedTime{};
    std::int64_t savedAt = 0; // in seconds since 1970
    bool isUploaded = false;  // only in a device's cache
    std::string bytes;

    bool operator==(const StoredGame&) const = default;
};

// The saved games that all devices of a player share, and what one device remembers of them. Of two versions the one
// that was saved last stays.
class SavedGameStore {
public:
    SavedGameStore(std::filesystem::path cloud, std::filesystem::path cache);

    bool isOnline = true;

    // Brings the device up to date, and what it saved without the network into the cloud.
    void Synchronise();
    void Synchronise(const std::string& name);
    // In the device's cache.
    std::vector<std::string> Names() const;
    std::optional<StoredGame> Find(const std::string& name) const;
    void Save(const std::string& name, StoredGame game);
    void Delete(const std::string& name);

private:
    std::filesystem::path cloud;
    std::filesystem::path cache;
};

} // namespace engine
