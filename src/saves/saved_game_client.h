#pragma once

#include <chrono>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/async/task.h"
#include "engine/services/game_services.h"

namespace murkwell {

// The cloud says nothing, so it needn't be asked again at once.
class NoAnswer : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

struct FetchedSavedGames {
    SavedGames games;
    bool isFromNetwork = false; // else as this device remembers them
};

struct OpenedSavedGame {
    Shared<SavedGame> game;
    std::vector<std::uint8_t> bytes;
};

// What the game does with the cloud. Each throws when the cloud refuses, and NoAnswer when it takes too long.
struct SavedGameClientExtensions {
    static Task<FetchedSavedGames> TryFetchAllCloudSavedGamesAsync(Shared<GameServices> client);
    // A new, empty one when there is none of the name.
    static Task<OpenedSavedGame> OpenAndReadBinaryDataAsync(Shared<GameServices> client, std::string fileName,
                                                            SavedGameSource source);
    static Task<Shared<SavedGame>> CommitUpdateAsync(Shared<GameServices> client, Shared<SavedGame> game,
                                                     std::chrono::milliseconds playedTime, std::string description,
                                                     std::vector<std::uint8_t> bytes);
};

} // namespace murkwell
