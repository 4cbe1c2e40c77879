/*
 * Plays the part of an online game service with files on this machine: a signed-in mark,
 * achievements and saved games. The tasks pass through Reach first, which waits, applies troubles
 * that were planned for the operation and checks the sign-in. They then work on the JSON records
 * or the store inside Attempt, which turns exceptions into statuses. A saved game has to be opened
 * before it can be read or committed, and a commit closes it.
 */
#include "engine/services/game_services.h"

#include <limits>
#include <nlohmann/json.hpp>

#include "engine/console/log.h"
#include "engine/objects/time.h"
#include "engine/services/application.h"
#include "engine/services/files.h"

namespace engine {
namespace {

Shared<GameServices> services;

nlohmann::json ReadRecord(const std::filesystem::path& file) {
    // Parses without exceptions: damaged text gives a discarded value, which is no object. Callers
    // thus get an object to work on, and an empty one for a missing or damaged file.
    auto record = nlohmann::json::parse(ReadFile(file).value_or("{}"), nullptr, false);
    return record.is_object() ? record : nlohmann::json::object();
}

bool Holds(const nlohmann::json& record, const std::string& key) {
    const auto found = record.find(key);
    // The JSON value true counts and nothing else, neither 1 nor "true".
    return found != record.end() && *found == true;
}

void Remember(const std::filesystem::path& file, const std::string& key) {
    // Read, changed and written whole, so that the other keys stay.
    auto record = ReadRecord(file);
    record[key] = true;
    // Bytes in a key that aren't UTF-8 are replaced in the output; by default dump would throw.
    ReplaceFile(file, record.dump(2, ' ', false, nlohmann::json::error_handler_t::replace));
}

// Names become files, and lead nowhere else.
bool IsFileName(const std::string& name) { return !name.empty() && name.find('/') == name.npos; }

// The disk can fail; callers know statuses only.
template <class Work>
ServiceStatus Attempt(Work work) {
    try {
        work();
        return ServiceStatus::SUCCESS;
    } catch (const std::exception& error) {
        Log::Error(std::string("Game services: ") + error.what());
        return ServiceStatus::FAILED;
    }
}

// What a planned trouble makes of a game's bytes: something unrelated, the first half (4 of 9
// bytes), or all of them unchanged.
std::vector<std::uint8_t> Spoilt(const std::string& bytes, ServiceTrouble::Bytes how) {
    constexpr std::string_view foreign = "\x89 this is something else";
    if (how == ServiceTrouble::FOREIGN) return {foreign.begin(), foreign.end()};
    const std::size_t size = how == ServiceTrouble::CUT ? bytes.size() / 2 : bytes.size();
    return {bytes.begin(), bytes.begin() + static_cast<std::ptrdiff_t>(size)};
}

} // namespace

Shared<GameServices> GameServices::Instance() {
    // Callers get an empty pointer until firstFrame and have to check for it.
    if (Time::frame < firstFrame) return {};
    // Made at the first request, and again at the first one after Stop, from the same folder.
    if (!services) {
        const auto folder = std::filesystem::path(Application::DataFolder()) / "fake-services";
        services = MakeShared<GameServices>(folder, "cache");
    }
    return services;
}

void GameServices::Stop() { services = {}; }

// Two instances with the same folder and different devices share the cloud folder, the account and
// the achievements, but have a device folder each.
GameServices::GameServices(const std::filesystem::path& folder, const std::string& device)
    : folder(folder), store(folder / "cloud", folder / device) {}

Task<ServiceTrouble> GameServices::Reach(Operation operation) {
    ServiceTrouble trouble;
    auto& planned = troubles[operation];
    if (!planned.empty()) {
        trouble = planned.front();
        // The trouble is used up before the first wait, so that calls that overlap don't use the
        // same turn twice. With calls at 2 it strikes two calls and then makes way for the next in
        // the list; at 1 or below it strikes one.
        if (--planned.front().calls <= 0) planned.erase(planned.begin());
    }
    // The condition is never true, so the caller waits for good.
    if (trouble.neverAnswers) co_await Until([] { return false; });
    co_await LaterFrame(trouble.framesLate);
    // Looked at after the wait, so a sign-in that was completed meanwhile counts. A planned
    // failure keeps its own status, and signing in itself is let through.
    if (!isSignedIn && operation != Operation::SIGN_IN && trouble.status == ServiceStatus::SUCCESS) {
        trouble.status = ServiceStatus::NOT_SIGNED_IN;
    }
    if (logsCalls) Log::Information("Game services: " + NameOf(operation) + ": " + NameOf(trouble.status));
    co_return trouble;
}

Task<SignInStatus> GameServices::SignIn(bool isInteractive) {
    const ServiceTrouble trouble = co_await Reach(Operation::SIGN_IN);
    // Reach doesn't set this status for signing in, so here it comes from a planned trouble.
    if (trouble.status == ServiceStatus::NOT_SIGNED_IN) co_return SignInStatus::CANCELLED;
    if (trouble.status != ServiceStatus::SUCCESS) co_return SignInStatus::INTERNAL_ERROR;
    const auto account = folder / "account.json";
    // An interactive sign-in leaves a mark in the file; one without the player succeeds if the
    // mark is there already. Should writing it fail, Attempt logs that, and the reading below
    // still decides.
    if (isInteractive) Attempt([&] { Remember(account, "isSignedIn"); });
    isSignedIn = Holds(ReadRecord(account), "isSignedIn");
    co_return isSignedIn ? SignInStatus::SUCCESS : SignInStatus::CANCELLED;
}

Task<ServiceAnswer<std::vector<Achievement>>> GameServices::LoadAchievements() {
    const ServiceTrouble trouble = co_await Reach(Operation::LOAD_ACHIEVEMENTS);
    ServiceAnswer<std::vector<Achievement>> answer{trouble.status, {}};
    if (!answer.IsSuccess()) co_return answer;
    const auto record = ReadRecord(folder / "achievements.json");
    // Ids with a value other than true are listed as not completed.
    for (const auto& [id, isCompleted] : record.items()) answer.value.push_back({id, isCompleted == true});
    co_return answer;
}

Task<bool> GameServices::UnlockAchievement(std::string id) {
    const ServiceTrouble trouble = co_await Reach(Operation::UNLOCK_ACHIEVEMENT);
    if (trouble.status != ServiceStatus::SUCCESS) co_return false;
    // Unlocking an achievement again leaves the record as it was.
    co_return Attempt([&] { Remember(folder / "achievements.json", id); }) == ServiceStatus::SUCCESS;
}

Shared<SavedGame> GameServices::HandleOf(const std::string& fileName, bool isOpen) const {
    // Stays blank when the game is missing or the store fails, so that there is a handle either
    // way.
    StoredGame stored;
    Attempt([&] { stored = store.Find(fileName).value_or(StoredGame()); });
    return MakeShared<SavedGame>(SavedGame{fileName, stored.description, stored.playedTime, isOpen});
}

Task<ServiceAnswer<SavedGames>> GameServices::ListSavedGames(SavedGameSource source) {
    const ServiceTrouble trouble = co_await Reach(Operation::LIST_SAVED_GAMES);
    ServiceAnswer<SavedGames> answer{trouble.status, {}};
    if (!answer.IsSuccess()) co_return answer;
    // Asked before the store is touched, so an offline call for the network gives no stored names
    // in its place.
    if (source == SavedGameSource::NETWORK_ONLY && !store.isOnline) answer.status = ServiceStatus::UNREACHABLE;
    if (!answer.IsSuccess()) co_return answer;
    answer.status = Attempt([&] {
        // Other sources synchronise only while the store knows no names, and otherwise list what
        // it has.
        if (source == SavedGameSource::NETWORK_ONLY || store.Names().empty()) store.Synchronise();
        // Listed games are closed, so ReadSavedGame refuses them until they have been opened.
        for (const std::string& name : store.Names()) answer.value.push_back(HandleOf(name, false));
    });
    co_return answer;
}

Task<ServiceAnswer<Shared<SavedGame>>> GameServices::OpenSavedGame(std::string fileName, SavedGameSource source) {
    const ServiceTrouble trouble = co_await Reach(Operation::OPEN_SAVED_GAME);
    ServiceAnswer<Shared<SavedGame>> answer{trouble.status, {}};
    if (source == SavedGameSource::NETWORK_ONLY && !store.isOnline) answer.status = ServiceStatus::UNREACHABLE;
    // Comes last and so outweighs the statuses above: "a/b" is refused even when offline.
    if (!IsFileName(fileName)) answer.status = ServiceStatus::REFUSED;
    if (!answer.IsSuccess()) co_return answer;
    answer.status = Attempt([&] {
        // Comes before the search, so that a blank game is made only if synchronising didn't bring
        // one of that name.
        store.Synchronise(fileName);
        if (!store.Find(fileName)) store.Save(fileName, {});
        // A planned trouble can hand out a closed game along with success, which later reads and
        // commits refuse.
        answer.value = HandleOf(fileName, !trouble.givesClosedSave);
    });
    co_return answer;
}

Task<ServiceAnswer<std::vector<std::uint8_t>>> GameServices::ReadSavedGame(Shared<SavedGame> game) {
    const ServiceTrouble trouble = co_await Reach(Operation::READ_SAVED_GAME);
    ServiceAnswer<std::vector<std::uint8_t>> answer{trouble.status, {}};
    // Looked at after the wait, so a game that was committed or deleted meanwhile is refused.
    // Reading leaves it open.
    if (!game->isOpen) answer.status = ServiceStatus::REFUSED;
    if (!answer.IsSuccess()) co_return answer;
    answer.status = Attempt([&] {
        const auto stored = store.Find(game->fileName);
        // A game that the store doesn't have gives success with no bytes.
        if (stored) answer.value = Spoilt(stored->bytes, trouble.bytes);
    });
    co_return answer;
}

Task<ServiceAnswer<Shared<SavedGame>>> GameServices::CommitSavedGame(Shared<SavedGame> game,
                                                                     std::chrono::milliseconds playedTime,
                                                                     std::string description,
                                                                     std::vector<std::uint8_t> bytes) {
    // Closed before the wait, so a second commit of the same handle is refused even while the
    // first is under way. It stays closed when the commit fails, and the game must be opened
    // again.
    const bool wasOpen = std::exchange(game->isOpen, false);
    const ServiceTrouble trouble = co_await Reach(Operation::COMMIT_SAVED_GAME);
    ServiceAnswer<Shared<SavedGame>> answer{trouble.status, {}};
    if (!wasOpen) answer.status = ServiceStatus::REFUSED;
    if (!answer.IsSuccess()) co_return answer;
    StoredGame stored{
        .description = std::move(description), .playedTime = playedTime, .bytes = {bytes.begin(), bytes.end()}};
    answer.status = Attempt([&] {
        store.Save(game->fileName, std::move(stored));
        // The new handle is closed as well, so the next commit needs OpenSavedGame first.
        answer.value = HandleOf(game->fileName, false);
    });
    co_return answer;
}

// Works at once and without Reach, so neither planned troubles nor the sign-in matter. Closing the
// handle makes later reads and commits with it fail, and an error in the store is only logged.
void GameServices::DeleteSavedGame(const Shared<SavedGame>& game) {
    game->isOpen = false;
    Attempt([&] { store.Delete(game->fileName); });
}

} // namespace engine
