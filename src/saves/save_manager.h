#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/async/task.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class AndroidSaveStrategy;
class CloudSaveConflictResolver;
class ResolveSaveConflictWindow;
class SaveData;
class SettingsSaveData;
struct SaveMetaData;

// Owns the state that outlives a run: the settings, and the game being played, which is kept in one of four slots.
class SaveManager final : public Component {
public:
    enum class LOAD_STATUS { SUCCESS, NO_SAVE, VERSION_MISMATCH, CORRUPT_DATA };

    static constexpr int order = -999;
    static constexpr int numSlots = 4;

    int activeSaveSlot = 0;
    Shared<murkwell::SaveData> activeSaveData; // empty until a game was loaded or created
    Shared<SettingsSaveData> activeSettingsData;
    bool allowSave = true;
    bool DidDeleteCorruptData = false; // until the title has told the player
    bool didRestoreSave = false;       // likewise
    bool hasSaveFailed = false;        // the active game's last one

    // Failures for tests and developers.
    bool forceCrashDuringSave = false;
    bool forceSaveBadData = false;
    bool forceLoadBadData = false; // once isLoadingForReal
    bool isLoadingForReal = false;

    Ref<murkwell::ResolveSaveConflictWindow> ResolveSaveConflictWindow; // the title's
    Event<> OnSaveDelete; // also when a slot has been filled from the cloud
    // For each file, and around a long wait for the cloud. A refused save is complete at once, without a start.
    Event<> OnSaveStart;
    Event<> OnSaveComplete;

    // Loads the settings. Nothing else works before.
    Task<void> InitAsync();

    // The game as it is now, then the settings. The game goes on while they are written; who can't wait for
    // OnSaveComplete calls Background::Finish.
    void Save();
    bool CanSaveNow() const; // else whoever leaves now loses what happened since the last save
    void SaveSettings();
    Task<void> SaveGameFile(bool useBackupHistory);
    void CreateMetaData(); // settings as they begin
    void CreateSaveData(int slot);

    bool HasSaveFile(int slot) const;
    bool HasAnySaveFiles() const;
    void DeleteSaveFile(int slot);

    // Copies of this device's slots for the list in which the player chooses one.
    void LoadAllIntoMemory();
    Shared<murkwell::SaveData> GetInMemorySaveDataForSlot(int slot) const { return allSaveData.at(slot); }
    // Of that copy, or of the cloud's.
    std::optional<SaveMetaData> GetSaveMetaData(int slot) const;
    void RemoveInMemorySaveDataForSlot(int slot);
    // The callback gets nothing when there is no readable save. The active game stays.
    void LoadIntoMemory(int slot, const Callback<Shared<murkwell::SaveData>>& callback);
    Task<Shared<murkwell::SaveData>> LoadIntoMemoryAsync(int slot);

    // Makes the slot's game the active one, if it can be read.
    Task<LOAD_STATUS> Load(int slot);
    bool CanLoadLast() const;
    // Fails with std::out_of_range when there is no game to play. A new one is never put in place of a damaged one.
    Task<void> LoadLast(bool canCreateNew);
    // Sets saves aside that can't be read.
    Task<void> CheckForCorruptData();
    // Brings this device and the cloud together. Where both have games of their own the player decides.
    Task<void> ResolveSaveConflicts(Callback<> onCompleted);

    static void Describe(TypeBuilder<SaveManager>& type);

private:
    void OnDestroyed() override;
    void OnApplicationPaused(bool paused) override;

    Task<void> SaveGameThenSettings();
    Task<void> Write(
        const TypeInfo& type, std::vector<std::uint8_t> data, std::string filePath, bool useBackupHistory,
        std::function<void(bool isWritten)> onEnd = [](bool) {});
    void ApplyMetaFileFixes();
    void RestoreDamagedSaves();
    LOAD_STATUS Activate(int slot, const Shared<murkwell::SaveData>& loaded);
    void ReplaceUnknownLastSlot();
    Task<void> WaitForCloudSync();

    std::array<Shared<murkwell::SaveData>, numSlots> allSaveData;
    Shared<AndroidSaveStrategy> saveStrategy;
    Shared<CloudSaveConflictResolver> _saveConflictResolver;
};

} // namespace murkwell
