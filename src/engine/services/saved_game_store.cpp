/*
 * Keeps each saved game as one file in up to two folders, the shared cloud and this device's
 * cache. Reading and listing use the cache alone; Save() writes there first and then synchronises
 * that name. Synchronise() compares both copies by the upload mark and the time of saving, then
 * copies one over the other or deletes the cached one.
 */
#include "engine/services/saved_game_store.h"

#include <nlohmann/json.hpp>
#include <set>

#include "engine/console/log.h"
#include "engine/objects/time.h"
#include "engine/services/files.h"

namespace engine {
namespace {

constexpr const char* savedGameEnding = ".save";

std::filesystem::path FileOf(const std::filesystem::path& folder, const std::string& name) {
    return folder / (name + savedGameEnding);
}

// A line of JSON, and then the game itself: one file is always of one piece.
std::optional<StoredGame> Read(const std::filesystem::path& folder, const std::string& name) {
    const auto file = FileOf(folder, name);
    // An empty answer means only that there is no such file. One that can't be read has to throw,
    // or Synchronise() would take it for a deleted game.
    if (!FileExists(file)) return {};
    const auto content = ReadFile(file);
    if (!content) throw std::runtime_error(file.string() + " can't be read");
    // Without a line break find gives npos, so the whole content counts as the header and the
    // game's bytes are empty.
    const std::size_t lineEnd = std::min(content->find('\n'), content->size());
    try {
        const auto json = nlohmann::json::parse(content->substr(0, lineEnd));
        return StoredGame{.description = json.at("description"),
                          .playedTime = std::chrono::milliseconds(json.at("playedMilliseconds").get<std::int64_t>()),
                          .savedAt = json.at("savedAt"),
                          .isUploaded = json.at("isUploaded"),
                          .bytes = content->substr(std::min(lineEnd + 1, content->size()))};
    } catch (const nlohmann::json::exception& error) {
        throw std::runtime_error(file.string() + " is damaged: " + error.what());
    }
}

void Write(const std::filesystem::path& folder, const std::string& name, const StoredGame& game) {
    const nlohmann::json json{{"description", game.description},
                              {"playedMilliseconds", game.playedTime.count()},
                              {"savedAt", game.savedAt},
                              {"isUploaded", game.isUploaded}};
    // An indent of -1 keeps the JSON on one line, and line breaks in the description are escaped.
    // So the first line break in the file ends the header, whatever the bytes after it hold.
    ReplaceFile(FileOf(folder, name),
                json.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace) + "\n" + game.bytes);
}

std::set<std::string> NamesIn(const std::filesystem::path& folder) {
    std::set<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        if (file.path().extension() == savedGameEnding) names.insert(file.path().stem());
    }
    return names;
}

} // namespace

SavedGameStore::SavedGameStore(std::filesystem::path cloud, std::filesystem::path cache)
    : cloud(std::move(cloud)), cache(std::move(cache)) {
    // Without them the calls fail, and the game goes on.
    Guarded("Saved games have no place", [&] {
        std::filesystem::create_directories(this->cloud);
        std::filesystem::create_directories(this->cache);
    });
}

void SavedGameStore::Synchronise() {
    auto names = NamesIn(cloud);
    // A name that both folders have stays in the set once.
    names.merge(NamesIn(cache));
    for (const std::string& name : names) {
        Guarded("A saved game stays as it is", [&] { Synchronise(name); });
    }
}

void SavedGameStore::Synchronise(const std::string& name) {
    if (!isOnline) return;
    const auto shared = Read(cloud, name);
    auto own = Read(cache, name);
    // Only a version that hasn't been uploaded can win over the cloud's. Saved at 200 it replaces
    // a cloud version of 150 or 200, but gives way to one of 250.
    if (own && !own->isUploaded && (!shared || own->savedAt >= shared->savedAt)) {
        own->isUploaded = true;
        // The cloud comes first: if this write throws, the cached file still says that it isn't
        // uploaded, and the next call tries again.
        Write(cloud, name, *own);
        Write(cache, name, *own);
    } else if (shared) {
        if (own != shared) Write(cache, name, *shared);
    } else {
        DeleteFile(FileOf(cache, name)); // another device has deleted it
    }
}

std::vector<std::string> SavedGameStore::Names() const {
    const auto names = NamesIn(cache);
    return {names.begin(), names.end()};
}

std::optional<StoredGame> SavedGameStore::Find(const std::string& name) const { return Read(cache, name); }

void SavedGameStore::Save(const std::string& name, StoredGame game) {
    // The time and the mark are set here, whatever the caller put in, because Synchronise()
    // decides by them.
    game.savedAt = Time::UnixSeconds();
    game.isUploaded = false;
    Write(cache, name, game);
    Synchronise(name);
}

void SavedGameStore::Delete(const std::string& name) {
    DeleteFile(FileOf(cache, name));
    if (isOnline) DeleteFile(FileOf(cloud, name));
}

} // namespace engine
