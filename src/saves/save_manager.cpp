/*
 * Keeps the active game and the settings in memory and moves them to and from the disk through
 * saveStrategy. InitAsync comes first: it creates the strategy, puts good copies in place of
 * damaged files and loads or creates the settings. Then Load, LoadLast or CreateSaveData sets
 * activeSaveData together with activeSaveSlot, and Save writes that pair. Game and settings both
 * pass through Write, which raises the events around the work on the disk. The copies in
 * allSaveData serve the list of slots, and neither loading nor saving the active game updates
 * them.
 */
#include "saves/save_manager.h"

#include <stdexcept>

#include "boat/player.h"
#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/async/background.h"
#include "engine/objects/time.h"
#include "engine/reflection/stream.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/window.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "saves/cloud_save_conflict_resolver.h"
#include "saves/cloud_saves.h"
#include "saves/resolve_save_conflict_window.h"
#include "saves/save_data_template.h"
#include "settings/settings_save_data.h"
#include "settings/settings_save_data_template.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {
namespace {

std::string Call(const std::string& operation, int slot) {
    return "[SaveManager] " + operation + "(" + std::to_string(slot) + ")";
}

const SettingsSaveDataTemplate& FirstSettings() { return *Config().SettingsSaveDataTemplate(); }

constexpr double cloudSyncSpinnerDelayLength = 0.5; // seconds

template <class Record>
std::vector<std::uint8_t> BytesOf(const Record& record) {
    return WriteStream(TypeInfoOf<Record>(), &record);
}

// The last slot is read from the settings file and can be any number, so it is checked before use.
// 0 to 3 pass.
bool IsSlot(int slot) { return slot >= 0 && slot < SaveManager::numSlots; }

// Moored, silent and with empty hands: nothing is under way that the save would lack.
bool IsGameAtRest() {
    // Also false while the player, the dialogue runner or the grid manager doesn't exist yet, so a
    // pause during startup saves nothing.
    const auto& game = GameManager::Instance;
    return game && game->Player && game->Player->IsDocked && game->DialogueRunner &&
           !game->DialogueRunner->IsDialogueRunning() && game->GridManager && !game->GridManager->currentlyHeldObject;
}

} // namespace

Task<void> SaveManager::InitAsync() {
    allSaveData = {};
    _saveConflictResolver = MakeShared<CloudSaveConflictResolver>();
    saveStrategy = MakeShared<AndroidSaveStrategy>(_saveConflictResolver);
    saveStrategy->Init();
    // Before the sync, so that it starts from the repaired files.
    RestoreDamagedSaves();
    saveStrategy->SyncCloudSaves();
    const std::string path = saveStrategy->GetMetaFilePath();
    // The result is dropped on purpose: didRestoreSave speaks of games, not of settings.
    saveStrategy->Restore(TypeInfoOf<SettingsSaveData>(), path);
    if (saveStrategy->HasFile(path)) {
        CustomDebug::Log("[SaveManager] Loading settings data " + path);
        const auto loading = SaveStrategyExtensions::GetDataAsync<SettingsSaveData>(saveStrategy, path);
        activeSettingsData = co_await loading;
        // CreateMetaData is about to write to the same path, and would replace the unreadable
        // settings if they weren't moved first.
        if (!activeSettingsData) saveStrategy->SetAside(path);
    }
    if (!activeSettingsData) CreateMetaData();
    // Runs for loaded and for new settings, and changes them in memory only. The file gets the
    // changes with the next SaveSettings.
    ApplyMetaFileFixes();
    ApplicationEvents::Instance->TriggerSaveManagerInitialized();
}

void SaveManager::RestoreDamagedSaves() {
    for (int slot = 0; slot < numSlots; ++slot) {
        if (saveStrategy->Restore(TypeInfoOf<murkwell::SaveData>(), saveStrategy->GetFilePath(slot))) {
            didRestoreSave = true;
        }
    }
}

void SaveManager::OnDestroyed() {
    CustomDebug::Log("[SaveManager] OnDestroy()");
    if (saveStrategy) saveStrategy->OnDestroy();
}

// Going to the background in the middle of a dialogue, at sea or with an item in hand writes
// nothing, and the last save stands.
void SaveManager::OnApplicationPaused(bool paused) {
    if (!paused || !IsGameAtRest()) return;
    Save();
    Background::Finish(); // the application may be gone at any time
}

// The order matters: activeSaveData is empty until a game was loaded or created, and IsGameAtRest
// keeps the last term from being reached without a player.
bool SaveManager::CanSaveNow() const { return IsGameAtRest() && allowSave && !activeSaveData->ForbidSave; }

void SaveManager::Save() {
    CustomDebug::Log("[SaveManager] Save()");
    // Cleared before the refusals below, so that a refused save doesn't show the failure of an
    // earlier one.
    hasSaveFailed = false;
    if (!allowSave) return OnSaveComplete.Raise();
    if (activeSaveData->ForbidSave) {
        CustomDebug::Log("[SaveManager] Save() this file is forbidden from being saved.");
        return OnSaveComplete.Raise();
    }
    // Not awaited: Save returns while the files are being written. OnSaveComplete comes once for
    // the game and, if that was written, again for the settings.
    SaveGameThenSettings();
}

Task<void> SaveManager::SaveGameThenSettings() {
    const auto saving = SaveGameFile(false);
    co_await saving;
    if (!hasSaveFailed) SaveSettings(); // else they would fail too, and tell so again
}

// Leaves onEnd at its empty default, so failed settings don't set hasSaveFailed, which belongs to
// the game.
void SaveManager::SaveSettings() {
    Write(TypeInfoOf<SettingsSaveData>(), BytesOf(*activeSettingsData), saveStrategy->GetMetaFilePath(), false);
}

// Doesn't look at allowSave or ForbidSave. Save checks them before it comes here, while
// CreateSaveData writes whatever they say.
Task<void> SaveManager::SaveGameFile(bool useBackupHistory) {
    // Another game may become active during the write. The callback must put the time on the one
    // that was saved, so it holds that one itself.
    const auto save = activeSaveData;
    const auto lastStamp = save->lastSavedTime;
    save->SetUsesFirstExpansion(true);
    save->SetUsesSecondExpansion(true);
    save->StampSaveTime();
    // The bytes are made before the write starts, so changes in the running game can't get into a
    // half-written file.
    auto data = BytesOf(*save);
    // The file carries the new time while memory goes back to the old one. If the last save was at
    // 10:00 and this one is at 10:20, the bytes say 10:20 and lastSavedTime says 10:00 until the
    // write succeeds. If it fails, 10:00 stays, which is still true of the disk.
    const auto stamp = std::exchange(save->lastSavedTime, lastStamp); // until this one is on the disk
    return Write(TypeInfoOf<murkwell::SaveData>(), std::move(data), saveStrategy->GetFilePath(activeSaveSlot),
                 useBackupHistory, [=, this](bool isWritten) {
                     if (isWritten) save->lastSavedTime = stamp;
                     hasSaveFailed = !isWritten;
                 });
}

// The path and onEnd are taken by value because the coroutine goes on after its caller has
// returned. The type is only referred to and must live as long as the task.
Task<void> SaveManager::Write(const TypeInfo& type, std::vector<std::uint8_t> data, std::string filePath,
                              bool useBackupHistory, std::function<void(bool)> onEnd) {
    CustomDebug::Log("[SaveManager] Save(" + filePath + ")");
    OnSaveStart.Raise();
    const auto writing = saveStrategy->SaveData(type, std::move(data), filePath, useBackupHistory);
    const bool isWritten = co_await writing;
    // Before the event, so that listeners of OnSaveComplete find hasSaveFailed and lastSavedTime
    // already settled.
    onEnd(isWritten);
    OnSaveComplete.Raise();
}

void SaveManager::CreateMetaData() {
    // The last slot survives a reset of the settings, so the player still comes back to the same
    // game. At the first start there are no settings, and it is 0.
    const int lastSaveSlot = activeSettingsData ? activeSettingsData->lastSaveSlot : 0;
    activeSettingsData = FirstSettings().GetData();
    activeSettingsData->lastSaveSlot = lastSaveSlot;
    if (!Window::HasGraphicsCard()) activeSettingsData->adaptivePerformance = 1;
    SaveSettings();
}

// Files of earlier builds lack these.
void SaveManager::ApplyMetaFileFixes() {
    SettingsSaveData& settings = *activeSettingsData;
    const SettingsSaveData& first = FirstSettings().settings;
    // A voiceVolume of 0 is taken as the mark of an earlier file. With voiceVolume 0 and frameRate
    // 0 both come from the template; with voiceVolume 0.5 and frameRate 0 the frame rate stays 0.
    if (settings.voiceVolume == 0) {
        settings.voiceVolume = first.voiceVolume;
        // In later files, 0 is the player's choice.
        if (settings.frameRate == 0) settings.frameRate = first.frameRate;
        if (settings.renderResolution == 0) settings.renderResolution = first.renderResolution;
    }
    // The two axes are tested one by one and don't depend on the mark above, so a file that lacks
    // just one of them keeps the other.
    if (settings.spyglassCameraSensitivityX == 0) {
        settings.spyglassCameraSensitivityX = first.spyglassCameraSensitivityX;
    }
    if (settings.spyglassCameraSensitivityY == 0) {
        settings.spyglassCameraSensitivityY = first.spyglassCameraSensitivityY;
    }
}

void SaveManager::CreateSaveData(int slot) {
    CustomDebug::Log(Call("Create", slot));
    // A damaged file also blocks the slot, since only its existence is asked for.
    if (HasSaveFile(slot)) throw std::logic_error(Call("Create", slot) + " would replace a save");
    activeSaveData = MakeShared<murkwell::SaveData>(*Config().saveDataTemplate);
    activeSaveSlot = slot;
    SaveGameFile(false);
    // The write runs in the background and isn't awaited here. Waiting for it means that it has
    // ended before listeners hear of the new game.
    Background::Finish();
    ApplicationEvents::Instance->TriggerSaveFileCreated(slot);
}

// Says that a file exists, not that it can be read. Activate and CheckForCorruptData build on this
// difference.
bool SaveManager::HasSaveFile(int slot) const { return saveStrategy->HasFile(saveStrategy->GetFilePath(slot)); }

bool SaveManager::HasAnySaveFiles() const {
    for (int slot = 0; slot < numSlots; ++slot) {
        if (HasSaveFile(slot)) return true;
    }
    return false;
}

void SaveManager::DeleteSaveFile(int slot) {
    CustomDebug::Log(Call("DeleteSaveFile", slot));
    saveStrategy->Delete(slot);
    OnSaveDelete.Raise();
    RemoveInMemorySaveDataForSlot(slot);
}

void SaveManager::RemoveInMemorySaveDataForSlot(int slot) {
    CustomDebug::Log(Call("RemoveInMemorySaveDataForSlot", slot));
    // For a slot outside 0 to 3, at throws std::out_of_range instead of writing past the array.
    allSaveData.at(slot) = nullptr;
}

void SaveManager::LoadAllIntoMemory() {
    CustomDebug::Log("[SaveManager] LoadAllIntoMemory()");
    for (int slot = 0; slot < numSlots; ++slot) allSaveData[slot] = saveStrategy->GetLocalData(slot);
}

std::optional<SaveMetaData> SaveManager::GetSaveMetaData(int slot) const {
    const auto save = GetInMemorySaveDataForSlot(slot);
    // A slot has no copy when it is empty, but also before LoadAllIntoMemory has run. In both
    // cases the strategy is asked.
    return save ? SaveMetaData::Of(*save) : saveStrategy->GetSaveMetaData(slot);
}

void SaveManager::LoadIntoMemory(int slot, const Callback<Shared<murkwell::SaveData>>& callback) {
    CustomDebug::Log(Call("LoadIntoMemory", slot));
    // The record comes back as an untyped pointer. The cast below fits only because the same type
    // is passed here, so the two must be changed together. Null stays null through the cast.
    saveStrategy->GetData(TypeInfoOf<murkwell::SaveData>(), saveStrategy->GetFilePath(slot),
                          [callback](const std::shared_ptr<void>& record) {
                              callback(Shared(std::static_pointer_cast<murkwell::SaveData>(record)));
                          });
}

Task<Shared<SaveData>> SaveManager::LoadIntoMemoryAsync(int slot) {
    CustomDebug::Log(Call("LoadIntoMemory", slot));
    return SaveStrategyExtensions::GetDataAsync<murkwell::SaveData>(saveStrategy, saveStrategy->GetFilePath(slot));
}

Task<SaveManager::LOAD_STATUS> SaveManager::Load(int slot) {
    CustomDebug::Log(Call("Load", slot));
    const auto loading = LoadIntoMemoryAsync(slot);
    const auto loaded = co_await loading;
    co_return Activate(slot, loaded);
}

// A failed load returns before anything is assigned, so the game that was active stays so. Null
// doesn't tell why it failed: a file that is still there means CORRUPT_DATA, none means NO_SAVE.
SaveManager::LOAD_STATUS SaveManager::Activate(int slot, const Shared<murkwell::SaveData>& loaded) {
    if (!loaded) {
        CustomDebug::LogError(Call("Load", slot) + " failed. No Save Found.");
        return HasSaveFile(slot) ? LOAD_STATUS::CORRUPT_DATA : LOAD_STATUS::NO_SAVE;
    }
    activeSaveData = loaded;
    activeSaveSlot = slot;
    hasSaveFailed = false;
    const int version = Config().saveDataTemplate->version;
    // By now the game is active whatever its version. A mismatch is only reported, and LoadLast
    // goes on with it as with a success.
    if (loaded->version == version) return LOAD_STATUS::SUCCESS;
    CustomDebug::LogError(Call("Load", slot) + " succeeded, but version mismatch detected.");
    CustomDebug::LogError(Call("Load", slot) + " has version " + std::to_string(loaded->version) + " in place of " +
                          std::to_string(version));
    return LOAD_STATUS::VERSION_MISMATCH;
}

bool SaveManager::CanLoadLast() const {
    const int slot = activeSettingsData->lastSaveSlot;
    return IsSlot(slot) && HasSaveFile(slot);
}

// No screen would show a game in a slot of another number.
void SaveManager::ReplaceUnknownLastSlot() {
    int& lastSlot = activeSettingsData->lastSaveSlot;
    if (IsSlot(lastSlot)) return;
    // Looks for the first slot without a file. For a last slot of 7 and files in 0 and 1 it ends
    // at 2. If 0, 1 and 2 are taken it ends at 3, free or not, and a game there is loaded rather
    // than replaced.
    lastSlot = 0;
    while (lastSlot < numSlots - 1 && HasSaveFile(lastSlot)) ++lastSlot;
}

Task<void> SaveManager::LoadLast(bool canCreateNew) {
    ReplaceUnknownLastSlot();
    const int slot = activeSettingsData->lastSaveSlot;
    CustomDebug::Log(Call("LoadLast", slot) + (canCreateNew ? " or a new game" : "") +
                     (CanLoadLast() ? "" : ", which is empty"));
    isLoadingForReal = true;
    // If the last slot is 2 and has no file, a new game begins in slot 2. A damaged file there
    // counts as present, so it goes on to Load and ends in the exception below.
    if (canCreateNew && !CanLoadLast()) {
        CreateSaveData(slot);
        co_return;
    }
    const auto loading = Load(slot);
    const LOAD_STATUS status = co_await loading;
    if (status == LOAD_STATUS::SUCCESS || status == LOAD_STATUS::VERSION_MISMATCH) co_return;
    // The number is the position in LOAD_STATUS: 1 for NO_SAVE, 3 for CORRUPT_DATA.
    throw std::out_of_range("loadStatus is " + std::to_string(static_cast<int>(status)));
}

Task<void> SaveManager::CheckForCorruptData() {
    for (int slot = 0; slot < numSlots; ++slot) {
        if (!HasSaveFile(slot)) continue;
        const auto loading = LoadIntoMemoryAsync(slot);
        const auto loaded = co_await loading;
        if (loaded) continue;
        CustomDebug::LogError("[SaveManager] CheckForCorruptData() failed to load data in slot " +
                              std::to_string(slot) + ".");
        // If the file can't be moved the slot is unchanged, so neither the flag nor the event
        // announces a loss.
        if (!saveStrategy->SetAside(saveStrategy->GetFilePath(slot))) continue;
        DidDeleteCorruptData = true;
        OnSaveDelete.Raise();
        RemoveInMemorySaveDataForSlot(slot);
    }
}

Task<void> SaveManager::ResolveSaveConflicts(Callback<> onCompleted) {
    if (saveStrategy->IsCloudAvaliable()) {
        const auto waiting = WaitForCloudSync();
        co_await waiting;
    }
    co_await NextFrame(); // a title that has just appeared is whole then
    // The component may be gone after the waits above. Then onCompleted isn't called.
    if (!IsAlive()) co_return;
    // Without its window, the title asks when it is there.
    if (ResolveSaveConflictWindow && _saveConflictResolver->HasConflicts()) {
        _saveConflictResolver->ResolveSaveConflictPopup = ResolveSaveConflictWindow;
        const auto resolving = _saveConflictResolver->ResolveConflicts();
        co_await resolving;
    }
    onCompleted();
}

// The player sees a sign when it takes long.
Task<void> SaveManager::WaitForCloudSync() {
    saveStrategy->SyncCloudSaves();
    const double signTime = engine::Time::realNow + cloudSyncSpinnerDelayLength;
    bool hasSign = false;
    // Looks again about every 0.1 seconds. A sync of 0.3 seconds raises no event; one of 2 seconds
    // raises OnSaveStart soon after 0.5 and OnSaveComplete at its end. hasSign keeps the two in
    // pairs, so that no completion comes without a start.
    while (saveStrategy->IsSyncing) {
        if (!hasSign && engine::Time::realNow > signTime) {
            hasSign = true;
            OnSaveStart.Raise();
        }
        co_await RealSeconds(0.1);
    }
    if (hasSign) OnSaveComplete.Raise();
}

// The switches, the slot number and the settings are described to the reflection. The active game
// isn't.
void SaveManager::Describe(TypeBuilder<SaveManager>& type) {
    type.Base<Component>();
    type.Fields<&SaveManager::allowSave, &SaveManager::forceCrashDuringSave, &SaveManager::forceSaveBadData,
                &SaveManager::forceLoadBadData, &SaveManager::isLoadingForReal>();
    type.Property<&SaveManager::activeSaveSlot>("activeSaveSlot");
    type.Property<&SaveManager::activeSettingsData>("activeSettingsData");
}

} // namespace murkwell
