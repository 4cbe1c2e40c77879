/*
 * Keeps saves on the device and copies them to the cloud while the player is signed in. SaveData
 * writes locally first, then Upload queues the save for its slot and Write commits it if the cloud
 * holds nothing unknown to this device. SyncCloudSaves compares all slots, settles the clear cases
 * and leaves the others to the conflict resolver, which answers through OnConflictResolvedAsync.
 * The agreed and deleted times in the preferences tell known saves from foreign ones. While
 * isComparisonDue is set, nothing is uploaded.
 */
#include "saves/cloud_saves.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/console/log.h"
#include "engine/objects/time.h"
#include "engine/reflection/stream.h"
#include "engine/reflection/type_builder.h"
#include "engine/services/preferences.h"
#include "platform/sign_in_manager.h"
#include "saves/number_limits.h"
#include "saves/save_data.h"
#include "start/scene_loader.h"

namespace murkwell {
namespace {

constexpr std::string_view saveTitle = "murkwell-save";
// 32 << 20 is 33,554,432 bytes. ReadRecord refuses anything longer before it parses it.
constexpr std::size_t largestSave = 32 << 20; // bytes, many times what a long game needs

void Trace(const std::string& operation, const std::string& message) {
    CustomDebug::Log("[AndroidSaveStrategy - " + operation + "] " + message);
}

// Used as the cloud's file name and also as the file path while signed in, from which SlotOf gets
// the slot back. Slot 2 gives "murkwell-save2".
std::string CloudName(int slot) { return std::string(saveTitle) + std::to_string(slot); }

// -1 for any other path, which is one of this device.
int SlotOf(const std::string& filePath) {
    for (int slot = 0; slot < SaveManager::numSlots; ++slot) {
        if (filePath == CloudName(slot)) return slot;
    }
    return -1;
}

// Times of saves that this device remembers for a slot, 0 for none.
std::string AgreedKey(int slot) { return "android_cloudsave_" + CloudName(slot); }
std::string DeletedKey(int slot) { return "android_cloudsave_deleted_" + CloudName(slot); }

std::int64_t Remembered(const std::string& key) {
    return Decimal::Parse(Preferences::GetText(key)).value_or(0).ToInteger();
}
void Remember(const std::string& key, std::int64_t savedTime) {
    Preferences::SetText(key, std::to_string(savedTime));
    Preferences::Save();
}

// No bytes mean no save, which is an empty pointer and not an error. The number limits are applied
// before anyone sees the record.
std::shared_ptr<void> ReadRecord(const std::vector<std::uint8_t>& bytes) {
    if (bytes.empty()) return {};
    if (bytes.size() > largestSave) throw std::runtime_error("The cloud's save is too long");
    const auto record = ReadStream(TypeInfoOf<SaveData>(), bytes);
    NumberLimits().Apply(TypeInfoOf<SaveData>(), record.get());
    return record;
}

Shared<SaveData> ReadSave(const std::vector<std::uint8_t>& bytes) {
    return Shared(std::static_pointer_cast<SaveData>(ReadRecord(bytes)));
}

// A deletion covers saves up to its remembered time: with 500 remembered, saves of 480 and 500 are
// deleted and one of 510 is not. The key is tested first because a missing one reads as 0, which
// would cover a save with time 0.
bool HasDeleted(int slot, const SaveData& save) {
    return Preferences::Has(DeletedKey(slot)) && save.lastSavedTime <= Remembered(DeletedKey(slot));
}

bool IsPlaying() { return GameManager::Instance && Game().IsPlaying; }

} // namespace

AndroidSaveStrategy::AndroidSaveStrategy(Shared<CloudSaveConflictResolver> saveConflictResolver)
    : conflictResolver(std::move(saveConflictResolver)) {}

void AndroidSaveStrategy::Init() {
    SignInManager::OnSignInChanged.Add(this, &AndroidSaveStrategy::OnSignInChanged);
    local.Init();
}

void AndroidSaveStrategy::OnDestroy() {
    SignInManager::OnSignInChanged.Remove(this, &AndroidSaveStrategy::OnSignInChanged);
    allSavedGames.clear();
}

// During a game, what both sides have changes all the time. The title asks again.
void AndroidSaveStrategy::OnSignInChanged(bool isSignedIn) {
    if (!isSignedIn) return allSavedGames.clear();
    // Set during a game as well, so that Write holds back uploads until the saves have been
    // compared.
    isComparisonDue = true;
    if (!IsPlaying()) BringSaves();
}

// The title's menu depends on whether there are any.
Task<void> AndroidSaveStrategy::BringSaves() {
    const auto saves = Game().SaveManager;
    const bool hadSaves = saves->HasAnySaveFiles();
    const auto resolving = saves->ResolveSaveConflicts({});
    co_await resolving;
    // The manager may be gone after the wait, hence the second look at the reference. The title is
    // reloaded only if there were no saves before and there are some now.
    if (saves && !hadSaves && saves->HasAnySaveFiles()) Game().Loader->ReloadTitle();
}

std::string AndroidSaveStrategy::GetFilePath(int slot) const {
    return SignInManager::IsSignedIn() ? CloudName(slot) : local.GetFilePath(slot);
}

// Paths handed out while signed in are cloud names, which local storage doesn't use. Other paths
// pass through unchanged.
std::string AndroidSaveStrategy::LocalPath(const std::string& filePath) const {
    const int slot = SlotOf(filePath);
    return slot < 0 ? filePath : local.GetFilePath(slot);
}

bool AndroidSaveStrategy::HasFile(const std::string& filePath) const {
    if (local.HasFile(LocalPath(filePath))) return true;
    const int slot = SlotOf(filePath);
    return slot >= 0 && GetSaveMetaData(slot);
}

bool AndroidSaveStrategy::HasSaveEverBeenSynced(int slot) const { return Preferences::Has(AgreedKey(slot)); }

std::optional<SaveMetaData> AndroidSaveStrategy::GetSaveMetaData(int slot) const {
    const auto game = FindGame(slot);
    // A remembered deletion hides the cloud's game, even if the cloud could not delete it yet.
    if (!game || Preferences::Has(DeletedKey(slot))) return {};
    return SaveMetaData::Parse(game->description);
}

Shared<SavedGame> AndroidSaveStrategy::FindGame(int slot) const {
    const auto found = std::ranges::find(allSavedGames, CloudName(slot), &SavedGame::fileName);
    return found == allSavedGames.end() ? nullptr : *found;
}

void AndroidSaveStrategy::Forget(const Shared<SavedGame>& game) {
    std::erase_if(allSavedGames, [&](const auto& known) { return known->fileName == game->fileName; });
}

// Replaces an entry of the same file name, so that FindGame, which takes the first match, gets the
// latest one.
void AndroidSaveStrategy::UpdateOrAdd(const Shared<SavedGame>& game) {
    Forget(game);
    allSavedGames.push_back(game);
}

// Whether the cloud itself has answered.
Task<bool> AndroidSaveStrategy::FetchSavedGames() {
    try {
        const auto fetching = SavedGameClientExtensions::TryFetchAllCloudSavedGamesAsync(GameServices::Instance());
        const FetchedSavedGames fetched = co_await fetching;
        // Taken over even if the answer comes from a cache. The result then is false, and the
        // comparison doesn't rely on it.
        allSavedGames = fetched.games;
        Trace("FetchSavedGames", std::to_string(allSavedGames.size()) + " games");
        co_return fetched.isFromNetwork;
    } catch (const std::exception& trouble) {
        CustomDebug::LogWarning("[AndroidSaveStrategy] The cloud can't be asked: " + std::string(trouble.what()));
    }
    co_return false;
}

// The callback fills a local variable by reference, so this needs local storage to call back
// before GetData returns. Null can mean no file or an unreadable one; CompareSlot tells them apart
// with HasFile.
Shared<SaveData> AndroidSaveStrategy::GetLocalData(int slot) {
    Shared<murkwell::SaveData> save;
    local.GetData(TypeInfoOf<murkwell::SaveData>(), local.GetFilePath(slot), [&](const std::shared_ptr<void>& record) {
        save = Shared(std::static_pointer_cast<murkwell::SaveData>(record));
    });
    return save;
}

// Once both sides were compared, the device's own save is never the worse one.
void AndroidSaveStrategy::GetData(const TypeInfo& type, const std::string& filePath,
                                  const std::function<void(std::shared_ptr<void>)>& callback) {
    const int slot = SlotOf(filePath);
    // Starts the clock for the played time that the next upload adds.
    if (slot >= 0) slots[slot].openedAt = engine::Time::UnixSeconds();
    const std::string path = LocalPath(filePath);
    // The cloud is read only if the device has no file for the slot and the cloud lists one that
    // is not deleted. In that case the callback may come after this method has returned.
    if (slot < 0 || local.HasFile(path) || !GetSaveMetaData(slot)) return local.GetData(type, path, callback);
    LoadFromCloud(slot, callback);
}

Task<void> AndroidSaveStrategy::LoadFromCloud(int slot, std::function<void(std::shared_ptr<void>)> callback) {
    std::shared_ptr<void> save;
    try {
        const auto reading = SavedGameClientExtensions::OpenAndReadBinaryDataAsync(
            GameServices::Instance(), CloudName(slot), SavedGameSource::CACHE_OR_NETWORK);
        const OpenedSavedGame opened = co_await reading;
        save = ReadRecord(opened.bytes);
        if (save) {
            const auto writing =
                local.SaveData(TypeInfoOf<murkwell::SaveData>(), opened.bytes, local.GetFilePath(slot), false);
            const bool isOwn = co_await writing;
            // Agreed only once the device has the file too. Otherwise a later comparison would
            // take the cloud's save as already known here.
            if (isOwn) Remember(AgreedKey(slot), static_cast<const murkwell::SaveData*>(save.get())->lastSavedTime);
        }
    } catch (const std::exception& trouble) {
        CustomDebug::LogWarning("[AndroidSaveStrategy] The cloud's save can't be read: " + std::string(trouble.what()));
    }
    // Reached after a caught failure too, so that the caller gets an answer: an empty pointer if
    // reading failed, the save if only writing the local copy did.
    callback(save);
}

Task<bool> AndroidSaveStrategy::SaveData(const TypeInfo& type, std::vector<std::uint8_t> data, std::string filePath,
                                         bool useBackupHistory) {
    const int slot = SlotOf(filePath);
    const auto writing = local.SaveData(type, data, LocalPath(filePath), useBackupHistory);
    const bool isWritten = co_await writing;
    if (isWritten && slot >= 0) {
        DropQuestion(slot);
        // Not awaited: the result speaks for the device's file alone. The bytes are read back into
        // a separate record, which the running game can't change during the upload.
        Upload(slot, ReadSave(data));
    }
    co_return isWritten;
}

// It is about a game that is no longer the device's.
void AndroidSaveStrategy::DropQuestion(int slot) {
    if (std::erase_if(conflictResolver->KnownConflicts, [=](const auto& known) { return known.SlotId == slot; }) > 0) {
        // The dropped question has left the two sides unsettled, so they have to be compared
        // again.
        isComparisonDue = true;
    }
}

// One writer runs per slot, and only the newest waiting save is kept. If B and then C arrive while
// A is being written, C follows A and B is never sent. A call that finds a writer at work returns
// at once, so its end doesn't mean that the save was sent.
Task<void> AndroidSaveStrategy::Upload(int slot, Shared<murkwell::SaveData> save) {
    CloudSlot& state = slots[slot];
    if (state.next) Trace("Upload", "A more recent save has been requested");
    state.next = std::move(save);
    if (std::exchange(state.isWriting, true)) co_return;
    // Taking the save out empties the place, so one that arrives during the wait brings another
    // round.
    while (const auto next = std::exchange(state.next, nullptr)) {
        try {
            const auto writing = Write(slot, next);
            co_await writing;
        } catch (const std::exception& trouble) {
            CustomDebug::LogWarning("[AndroidSaveStrategy] The save is on this device only: " +
                                    std::string(trouble.what()));
        }
    }
    state.isWriting = false;
}

// Only while the cloud can be reached: what a device sends later would take the place of games that it never saw.
Task<void> AndroidSaveStrategy::Write(int slot, Shared<murkwell::SaveData> save) {
    // Upload catches this and logs it. The save stays on the device until a later save or
    // comparison sends it.
    if (isComparisonDue) throw std::runtime_error("it has still to be compared with the cloud");
    const auto client = GameServices::Instance();
    const auto reading =
        SavedGameClientExtensions::OpenAndReadBinaryDataAsync(client, CloudName(slot), SavedGameSource::NETWORK_ONLY);
    const OpenedSavedGame opened = co_await reading;
    if (!local.HasFile(local.GetFilePath(slot))) co_return; // the player has deleted it meanwhile
    const auto there = ReadSave(opened.bytes);
    if (there && IsFromElsewhere(slot, *there)) {
        isComparisonDue = true;
        throw std::runtime_error("another device has written to the cloud");
    }
    // Noted before the commit: if the cloud stores the save but its answer is lost,
    // IsFromElsewhere still knows it as this device's own.
    slots[slot].sent = save->lastSavedTime;
    const auto committing = SavedGameClientExtensions::CommitUpdateAsync(
        client, opened.game, opened.game->playedTime + TakePlayedTime(slot), SaveMetaData::Of(*save).ToJson(),
        WriteStream(TypeInfoOf<murkwell::SaveData>(), save.Get()));
    const Shared<SavedGame> committed = co_await committing;
    // Delete remembers at least the time in sent, so a deletion during the commit covers this save
    // as well.
    if (HasDeleted(slot, *save)) {
        client->DeleteSavedGame(committed); // the player has deleted it meanwhile
        co_return;
    }
    UpdateOrAdd(committed);
    // The slot has a newer game in the cloud now, which the earlier deletion must no longer hide.
    Preferences::Remove(DeletedKey(slot));
    Remember(AgreedKey(slot), save->lastSavedTime);
    Trace("Write", "Saved " + committed->fileName);
}

// Known are saves deleted here, the agreed one and the last one sent. With 700 agreed and 720
// sent, a cloud save of 720 is this device's own, while 710 comes from elsewhere.
bool AndroidSaveStrategy::IsFromElsewhere(int slot, const murkwell::SaveData& there) const {
    return !HasDeleted(slot, there) && there.lastSavedTime != Remembered(AgreedKey(slot)) &&
           there.lastSavedTime != slots[slot].sent;
}

// Counts the seconds since the last call or since the slot was opened, and starts anew. Opened at
// 1000 and saved at 1600 gives 600; the next save at 1900 gives 300. A slot never opened gives 0,
// as does a clock that was set back.
std::chrono::seconds AndroidSaveStrategy::TakePlayedTime(int slot) {
    const std::int64_t now = engine::Time::UnixSeconds();
    const std::int64_t openedAt = std::exchange(slots[slot].openedAt, now);
    return std::chrono::seconds(openedAt ? std::max<std::int64_t>(now - openedAt, 0) : 0);
}

// The player means the game that the slot shows. What the cloud got from elsewhere since this device's last is another.
void AndroidSaveStrategy::Delete(int slot) {
    const auto game = FindGame(slot);
    // Has to be found out before the local file is deleted, or each game would seem to be only in
    // the cloud.
    const bool isOnlyThere = game && !GetLocalData(slot);
    local.Delete(slot); // first, as the cloud keeps what this device can't delete
    const std::int64_t known = std::max(Remembered(AgreedKey(slot)), slots[slot].sent);
    if (known || isOnlyThere) {
        // Written before DeleteFromCloud, which checks the cloud's save against it. If this device
        // knows no time for the game, the present one is used, so that what the cloud has saved up
        // to now is covered.
        Remember(DeletedKey(slot), known ? known : engine::Time::UnixSeconds());
        if (game) DeleteFromCloud(slot);
    }
    // A save still waiting would otherwise bring the deleted game back to the cloud.
    slots[slot].next = nullptr;
    DropQuestion(slot);
    Preferences::Remove(AgreedKey(slot));
}

// Unless another device has played on. What the cloud can't delete now it deletes at the next comparison.
Task<void> AndroidSaveStrategy::DeleteFromCloud(int slot) {
    try {
        const auto client = GameServices::Instance();
        const auto reading = SavedGameClientExtensions::OpenAndReadBinaryDataAsync(client, CloudName(slot),
                                                                                   SavedGameSource::NETWORK_ONLY);
        const OpenedSavedGame opened = co_await reading;
        if (local.HasFile(local.GetFilePath(slot))) co_return; // a new game takes its place
        Shared<murkwell::SaveData> there;
        // A save that can't be read leaves this empty and is deleted like a known one, as nothing
        // shows that it is newer.
        engine::Guarded("The deleted game can't be read", [&] { there = ReadSave(opened.bytes); });
        if (there && !HasDeleted(slot, *there)) {
            isComparisonDue = true;
            co_return;
        }
        client->DeleteSavedGame(opened.game);
        Forget(opened.game);
    } catch (const std::exception& trouble) {
        CustomDebug::LogWarning("[AndroidSaveStrategy] The cloud keeps the deleted game: " +
                                std::string(trouble.what()));
    }
}

Task<void> AndroidSaveStrategy::SyncCloudSaves() {
    if (IsSyncing || conflictResolver->IsResolving || !SignInManager::IsSignedIn()) co_return;
    // Saves may have changed since conflicts were found.
    if (!isComparisonDue && !conflictResolver->HasConflicts()) co_return;
    IsSyncing = true;
    // Cleared before the comparison and not after it, so that a change found during the waits can
    // set it again without being lost.
    isComparisonDue = false;
    try {
        const auto comparing = DetermineCloudSyncConflictsAsync();
        co_await comparing;
    } catch (const std::exception& trouble) {
        CustomDebug::LogWarning("[AndroidSaveStrategy] The saves are compared later: " + std::string(trouble.what()));
        isComparisonDue = true;
    }
    IsSyncing = false;
}

Task<void> AndroidSaveStrategy::DetermineCloudSyncConflictsAsync() {
    const auto fetching = FetchSavedGames();
    const bool isFromNetwork = co_await fetching;
    // In an outdated list, a missing game would look like one deleted in the cloud, and decisions
    // about the device's saves would rest on that.
    if (!isFromNetwork) throw std::runtime_error("what the cloud has isn't known");
    // Only after the cloud has answered: a failed fetch leaves the earlier questions standing.
    conflictResolver->KnownConflicts.clear();
    for (int slot = 0; slot < SaveManager::numSlots; ++slot) {
        try {
            const auto comparing = CompareSlot(slot);
            co_await comparing;
        } catch (const NoAnswer&) {
            // Ends the whole comparison, unlike the trouble of a single slot, which is logged
            // before the next slot has its turn.
            throw;
        } catch (const std::exception& trouble) {
            CustomDebug::LogWarning("[AndroidSaveStrategy] " + CloudName(slot) + " stays as it is: " + trouble.what());
        }
    }
}

// None when the player has deleted it on this device.
Task<Shared<SaveData>> AndroidSaveStrategy::FetchCloudSave(int slot) {
    const auto game = FindGame(slot);
    if (!game) co_return nullptr;
    const auto client = GameServices::Instance();
    const auto reading =
        SavedGameClientExtensions::OpenAndReadBinaryDataAsync(client, game->fileName, SavedGameSource::NETWORK_ONLY);
    const OpenedSavedGame opened = co_await reading;
    const auto save = ReadSave(opened.bytes);
    if (!save || !HasDeleted(slot, *save)) co_return save;
    client->DeleteSavedGame(opened.game);
    Forget(game);
    co_return nullptr;
}

Task<void> AndroidSaveStrategy::CompareSlot(int slot) {
    const auto fetching = FetchCloudSave(slot);
    const auto cloud = co_await fetching;
    // A fetch that throws doesn't get here, so the deletion stays remembered for the next attempt.
    Preferences::Remove(DeletedKey(slot));
    const auto own = GetLocalData(slot);
    const std::string path = local.GetFilePath(slot);
    // A file without a readable save is left alone if the cloud has no replacement. If it has one,
    // the file must first be set aside, or the cloud's save would be written over it.
    if (!own && local.HasFile(path) && (!cloud || !local.SetAside(path))) co_return; // damaged
    // Kept for OnConflictResolvedAsync, which may run much later, after the player has answered.
    slots[slot].seen = cloud ? cloud->lastSavedTime : 0;
    if (!conflictResolver->CheckHasConflicts(slot, own, cloud)) {
        if (own) Remember(AgreedKey(slot), own->lastSavedTime);
        co_return;
    }
    if (own && MustPlayerChoose(slot, *own, cloud)) {
        conflictResolver->KnownConflicts.push_back({slot, own, cloud, this});
        co_return;
    }
    // One side exists for certain here, as two missing saves are no conflict. Without a save on
    // the device, the cloud's is taken over.
    const auto resolving = OnConflictResolvedAsync(slot, own ? own : cloud);
    co_await resolving;
}

// Not when this device's game goes on from the cloud's, or has never been there.
bool AndroidSaveStrategy::MustPlayerChoose(int slot, const murkwell::SaveData& own,
                                           const Shared<murkwell::SaveData>& cloud) const {
    // A game that was agreed before but is gone from the cloud was removed there, so the player
    // decides. One never agreed is simply uploaded.
    if (!cloud) return HasSaveEverBeenSynced(slot);
    // With 500 agreed, a cloud save of 500 and an own one of 650, the device has just played on
    // and nobody is asked. A cloud save of 560 means play elsewhere, and an own one of 450 is
    // older than the cloud's; both lead to a question.
    return cloud->lastSavedTime != Remembered(AgreedKey(slot)) || own.lastSavedTime <= cloud->lastSavedTime;
}

// Whoever decides knows what the cloud had then.
Task<void> AndroidSaveStrategy::OnConflictResolvedAsync(int slot, Shared<murkwell::SaveData> selected) {
    if (!selected) {
        local.Delete(slot);
        Preferences::Remove(AgreedKey(slot));
        co_return;
    }
    const TypeInfo& type = TypeInfoOf<murkwell::SaveData>();
    const auto writing = local.SaveData(type, WriteStream(type, selected.Get()), local.GetFilePath(slot), false);
    const bool isWritten = co_await writing;
    if (!isWritten) co_return;
    // Comes before Upload, since Write refuses to replace a cloud save that isn't known. If the
    // cloud has changed again since the comparison, its time differs from this one and the upload
    // is still held back.
    if (slots[slot].seen) Remember(AgreedKey(slot), slots[slot].seen);
    const auto uploading = Upload(slot, selected);
    co_await uploading;
    Game().SaveManager->OnSaveDelete.Raise(); // the slots may look otherwise
}

} // namespace murkwell
