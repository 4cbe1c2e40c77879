#pragma once

#include <chrono>
#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "engine/async/task.h"
#include "engine/events/event.h"
#include "engine/objects/shared.h"
#include "engine/services/saved_game_store.h"
#include "engine/services/service_call.h"

namespace engine {

enum class SignInStatus { SUCCESS, INTERNAL_ERROR, CANCELLED };

struct Achievement {
    std::string id;
    bool isCompleted = false;
};

// A saved game in the cloud. It can be read and written while it is open.
struct SavedGame {
    std::string fileName;
    std::string description;
    std::chrono::milliseconds playedTime{};
    bool isOpen = false;
};
using SavedGames = std::vector<Shared<SavedGame>>;

enum class SavedGameSource { CACHE_OR_NETWORK, NETWORK_ONLY };

// Signing in, saved games in the cloud and achievements, as phones offer them. Here a folder of this machine plays the
// cloud, and nothing leaves it. Two clients on one folder are two devices of one player.
class GameServices final : public Trackable {
public:
    // Empty while this device has none.
    static Shared<GameServices> Instance();
    static inline std::uint64_t firstFrame = 0; // with it the services appear; for tests

    GameServices(const std::filesystem::path& folder, const std::string& device);

    // Silent attempts succeed once an interactive one has, in any run.
    Task<SignInStatus> SignIn(bool isInteractive);
    bool IsSignedIn() const { return isSignedIn; }

    Task<ServiceAnswer<std::vector<Achievement>>> LoadAchievements();
    Task<bool> UnlockAchievement(std::string id);
    void ShowAchievements() const { onAchievementsAsked.Raise(); }
    static inline Event<> onAchievementsAsked; // the game has to show them, for this machine has no screen for it

    Task<ServiceAnswer<SavedGames>> ListSavedGames(SavedGameSource source);
    // A new, empty one when there is none of the name. Of different versions it is the one that was saved last.
    Task<ServiceAnswer<Shared<SavedGame>>> OpenSavedGame(std::string fileName, SavedGameSource source);
    Task<ServiceAnswer<std::vector<std::uint8_t>>> ReadSavedGame(Shared<SavedGame> game);
    // Closes the game; the answer is a closed one with the new description and time.
    Task<ServiceAnswer<Shared<SavedGame>>> CommitSavedGame(Shared<SavedGame> game, std::chrono::milliseconds playedTime,
                                                           std::string description, std::vector<std::uint8_t> bytes);
    void DeleteSavedGame(const Shared<SavedGame>& game);

    enum class Operation {
        SIGN_IN, // NOT_SIGNED_IN: the player cancels
        LOAD_ACHIEVEMENTS,
        UNLOCK_ACHIEVEMENT,
        LIST_SAVED_GAMES,
        OPEN_SAVED_GAME,
        READ_SAVED_GAME,
        COMMIT_SAVED_GAME,
    };
    std::map<Operation, std::vector<ServiceTrouble>> troubles; // one after the other
    bool logsCalls = false;
    void SetOnline(bool online) { store.isOnline = online; }

    static void Stop();

private:
    Task<ServiceTrouble> Reach(Operation operation);
    Shared<SavedGame> HandleOf(const std::string& fileName, bool isOpen) const;

    std::filesystem::path folder;
    SavedGameStore store;
    bool isSignedIn = false;
};

inline EnumTable Describe(GameServices::Operation) {
    using enum GameServices::Operation;
    return EnumTable::Of<SIGN_IN, LOAD_ACHIEVEMENTS, UNLOCK_ACHIEVEMENT, LIST_SAVED_GAMES, OPEN_SAVED_GAME,
                         READ_SAVED_GAME, COMMIT_SAVED_GAME>();
}

} // namespace engine
