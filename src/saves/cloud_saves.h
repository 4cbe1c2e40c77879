#pragma once

#include <array>
#include <chrono>
#include <optional>

#include "saves/cloud_save_conflict_resolver.h"
#include "saves/save_files.h"
#include "saves/save_manager.h"
#include "saves/save_meta_data.h"
#include "saves/save_strategy.h"
#include "saves/saved_game_client.h"

namespace murkwell {

// Keeps saves on this device and, while the player is signed in, in the cloud too. There, a path is the slot's name.
// No side is ever written over with a game that doesn't continue what lies there, unless the player has said so. For
// that, the device remembers by their time the game on which both sides last agreed, and the one deleted last.
class AndroidSaveStrategy final : public Trackable, public ISaveStrategy, public IConflictResolvedHandler {
public:
    bool IsSyncing = false;

    explicit AndroidSaveStrategy(Shared<CloudSaveConflictResolver> saveConflictResolver);

    void Init() override;
    void OnDestroy() override;

    // The cloud gets the save later; of several that wait, only the newest.
    Task<bool> SaveData(const TypeInfo& type, std::vector<std::uint8_t> data, std::string filePath,
                        bool useBackupHistory) override;
    bool HasFile(const std::string& filePath) const override;
    void Delete(int slot) override;
    bool SetAside(const std::string& filePath) override { return local.SetAside(LocalPath(filePath)); }
    bool Restore(const TypeInfo& type, const std::string& filePath) override {
        return local.Restore(type, LocalPath(filePath));
    }
    std::string GetFilePath(int slot) const override;
    std::string GetMetaFilePath() const override { return local.GetMetaFilePath(); }
    void GetData(const TypeInfo& type, const std::string& filePath,
                 const std::function<void(std::shared_ptr<void>)>& callback) override;

    Shared<murkwell::SaveData> GetLocalData(int slot);
    // What the cloud tells of the slot.
    std::optional<SaveMetaData> GetSaveMetaData(int slot) const;

    bool IsCloudAvaliable() const { return bool(GameServices::Instance()); }
    // Compares both sides, once after each sign-in and again after what got in the way. What only the player can decide
    // goes to the resolver. Not while a game is played.
    Task<void> SyncCloudSaves();
    bool HasSaveEverBeenSynced(int slot) const;
    Task<void> OnConflictResolvedAsync(int slot, Shared<murkwell::SaveData> selected) override;

private:
    struct CloudSlot {
        std::int64_t openedAt = 0; // when its game was last loaded or written
        std::int64_t seen = 0;     // the time of the game that the last comparison found
        std::int64_t sent = 0;     // of the one written last, which may still arrive
        bool isWriting = false;
        Shared<murkwell::SaveData> next;
    };

    void OnSignInChanged(bool isSignedIn);
    Task<void> BringSaves();
    std::string LocalPath(const std::string& filePath) const;

    Task<bool> FetchSavedGames();
    Shared<SavedGame> FindGame(int slot) const;
    void UpdateOrAdd(const Shared<SavedGame>& game);
    void Forget(const Shared<SavedGame>& game);

    Task<void> LoadFromCloud(int slot, std::function<void(std::shared_ptr<void>)> callback);
    Task<void> Upload(int slot, Shared<murkwell::SaveData> save);
    Task<void> Write(int slot, Shared<murkwell::SaveData> save);
    bool IsFromElsewhere(int slot, const murkwell::SaveData& there) const;
    std::chrono::seconds TakePlayedTime(int slot); // since its game was last loaded or written
    Task<void> DeleteFromCloud(int slot);
    void DropQuestion(int slot);
    Task<void> DetermineCloudSyncConflictsAsync();
    Task<Shared<murkwell::SaveData>> FetchCloudSave(int slot);
    Task<void> CompareSlot(int slot);
    bool MustPlayerChoose(int slot, const murkwell::SaveData& own, const Shared<murkwell::SaveData>& cloud) const;

    WindowsSaveStrategy local;
    Shared<CloudSaveConflictResolver> conflictResolver;
    SavedGames allSavedGames; // as last listed
    std::array<CloudSlot, SaveManager::numSlots> slots;
    bool isComparisonDue = true;
};

} // namespace murkwell
