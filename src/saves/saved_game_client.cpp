/*
 * Puts the calls to the cloud into a form where the caller gets either a value or an exception.
 * They all pass through InTime, which looks once a frame whether the answer has come and checks
 * its status. Silence becomes NoAnswer and a refusal a plain runtime_error, and the listing of the
 * games relies on that difference to choose whether to ask again.
 */
#include "saves/saved_game_client.h"

#include "core/custom_debug.h"
#include "engine/objects/time.h"

namespace murkwell {
namespace {

constexpr double patience = 5; // seconds of real time for each answer

std::string Trouble(const std::string& operation, const std::string& what) {
    return "[Game services - " + operation + "] " + what;
}

// Takes its parameters by value, as a coroutine can outlive the strings and the task it was called
// with. If it begins at 100 seconds, it gives up in the first frame at 105 or later that finds the
// call unfinished. An answer that is there by then still counts, even when a long frame ends at
// 107, because IsDone is asked first.
template <class T>
Task<T> InTime(Task<ServiceAnswer<T>> call, std::string operation, std::string failure) {
    const double end = engine::Time::realNow + patience;
    while (!call.IsDone()) {
        if (engine::Time::realNow >= end) throw NoAnswer(Trouble(operation, "gives no answer"));
        co_await NextFrame();
    }
    const ServiceAnswer<T> answer = call.Result();
    if (!answer.IsSuccess()) throw std::runtime_error(Trouble(operation, failure + ": " + NameOf(answer.status)));
    co_return answer.value;
}

} // namespace

// Without the network, the device's own memory has to do.
Task<FetchedSavedGames> SavedGameClientExtensions::TryFetchAllCloudSavedGamesAsync(Shared<GameServices> client) {
    try {
        const auto fetching = InTime(client->ListSavedGames(SavedGameSource::NETWORK_ONLY), "FetchAllSavedGamesAsync",
                                     "FAILED TO FETCH CLOUD SAVED GAMES");
        const SavedGames games = co_await fetching;
        co_return FetchedSavedGames{games, true};
    } catch (const NoAnswer&) {
        throw;
    } catch (const std::exception& trouble) {
        CustomDebug::Log(trouble.what());
    }
    // Reached only after a refusal. It stands behind the handlers because co_await isn't allowed
    // inside one, and a failure here goes to the caller.
    const auto remembering = InTime(client->ListSavedGames(SavedGameSource::CACHE_OR_NETWORK),
                                    "FetchAllSavedGamesAsync", "FAILED TO FETCH SAVED GAMES");
    const SavedGames games = co_await remembering;
    co_return FetchedSavedGames{games, false};
}

// Opening and reading each have their own five seconds, so the whole can take about ten.
Task<OpenedSavedGame> SavedGameClientExtensions::OpenAndReadBinaryDataAsync(Shared<GameServices> client,
                                                                            std::string fileName,
                                                                            SavedGameSource source) {
    const auto opening = InTime(client->OpenSavedGame(fileName, source), "Open", "FAILED TO FETCH SAVED GAME");
    const Shared<SavedGame> game = co_await opening;
    // A successful status doesn't rule out an empty game, so this comes before the first use of
    // it.
    if (!game) throw std::runtime_error(Trouble("Open", "metadata returned was null"));
    if (!game->isOpen) throw std::runtime_error(Trouble("Open", "metadata returned was not open"));
    const auto reading = InTime(client->ReadSavedGame(game), "Read", "Failed to read binary for " + fileName);
    const std::vector<std::uint8_t> bytes = co_await reading;
    co_return OpenedSavedGame{game, bytes};
}

Task<Shared<SavedGame>> SavedGameClientExtensions::CommitUpdateAsync(Shared<GameServices> client,
                                                                     Shared<SavedGame> game,
                                                                     std::chrono::milliseconds playedTime,
                                                                     std::string description,
                                                                     std::vector<std::uint8_t> bytes) {
    // No coroutine of its own: the caller waits directly for the task of InTime.
    return InTime(client->CommitSavedGame(game, playedTime, description, bytes), "Commit", "Failed to Commit update");
}

} // namespace murkwell
