/*
 * Writes records to files and reads them back in such a way that a write broken off midway leaves
 * the previous file usable. SaveData does the slow part in the background: the bytes must parse,
 * then go to a ".bak" copy, then to a ".fresh" file, which takes the real name at the end. Restore
 * turns to the copy when the real file can't be read. Init must run before paths are asked for,
 * since it sets both folders. HasFile and Delete first wait for background work, so that they
 * don't meet a file that is still being written.
 */
#include "saves/save_files.h"

#include <filesystem>
#include <span>

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/async/background.h"
#include "engine/reflection/stream.h"
#include "engine/services/application.h"
#include "engine/services/files.h"
#include "saves/number_limits.h"
#include "saves/save_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr const char* saveFolder = "saves/";
constexpr const char* backupSavesFolder = "backup-saves/";
constexpr const char* copyExtension = ".bak";
constexpr const char* freshExtension = ".fresh";
constexpr const char* badDataWritten = "could not re-read written data. Save must have written bad data.";
constexpr int oldestBackup = 50;
// 32 << 20 is 32 * 1,048,576 = 33,554,432 bytes. ReadRecord compares the size first, so a longer
// file is refused before its content is loaded.
constexpr std::uintmax_t largestFile = 32 << 20; // many times what a long game needs

// False as well while there is no GameManager or no SaveManager in it, so that files can be
// handled before both exist.
bool IsForced(bool SaveManager::*failure) {
    const auto& game = GameManager::Instance;
    return game && game->SaveManager && (*game->SaveManager).*failure;
}

// SaveManager::LoadLast sets isLoadingForReal, so reads before it, such as that of the settings at
// startup, don't fail by this flag.
bool MustFailToRead() { return IsForced(&SaveManager::forceLoadBadData) && IsForced(&SaveManager::isLoadingForReal); }

std::string FileCall(const std::string& operation, const std::string& filePath) {
    return "[WindowsSaveStrategy] " + operation + "(" + filePath + ")";
}

std::shared_ptr<void> ReadRecord(const TypeInfo& type, const std::string& filePath) {
    if (std::filesystem::file_size(filePath) > largestFile) throw UnreadableStream(filePath + " is too long");
    const auto content = ReadFile(filePath);
    if (!content) throw std::runtime_error(filePath + " can't be read");
    auto record = ReadStream(type, {reinterpret_cast<const std::uint8_t*>(content->data()), content->size()});
    // Runs before the record is handed out, so no caller gets one that skipped the limits.
    NumberLimits().Apply(type, record.get());
    if (MustFailToRead())
        throw std::runtime_error("This is a fake exception because the forceLoadBadData flag is set.");
    return record;
}

// A file that can't be read gives an empty optional, which differs from any content, and so counts
// as badly written too.
void CheckWritten(const std::string& filePath, std::string_view content) {
    if (ReadFile(filePath) != content) throw std::runtime_error(badDataWritten);
}

// Nothing takes the old file's place before it was read back from the disk. What lies there as it was written can be
// read as well as that.
void WriteTested(const TypeInfo& type, std::span<const std::uint8_t> data, const std::string& filePath,
                 const char* forcedFailure) {
    // Parsed before the first write: bytes that couldn't be loaded again reach neither the copy
    // nor the real file.
    if (!ReadStream(type, data)) {
        throw std::runtime_error("failed to deserialize object into origin type. Will not write this data.");
    }
    const std::string_view content(reinterpret_cast<const char*>(data.data()), data.size());
    const std::string copyPath = filePath + copyExtension;
    WriteFile(copyPath, content);
    // Strikes between the two writes, as a crash might: the copy has the new content, and the real
    // file is still the old one.
    if (forcedFailure) throw std::runtime_error(forcedFailure);
    CheckWritten(copyPath, content);

    const std::string freshPath = filePath + freshExtension;
    // A write straight to filePath that stopped halfway would leave neither the old nor the new
    // content there. Under a name of its own it can fail without harm, and only the move touches
    // the real file.
    WriteFileThrough(freshPath, content);
    CheckWritten(freshPath, content);
    MoveFile(freshPath, filePath);
}

// A free name beside the file: what was set aside before stays too.
void KeepAsCorrupt(const std::string& filePath) {
    // If "a.bin.corrupt" and "a.bin.corrupt2" exist, the loop tries both and ends at
    // "a.bin.corrupt3".
    std::string kept = filePath + ".corrupt";
    for (int number = 2; FileExists(kept); ++number) kept = filePath + ".corrupt" + std::to_string(number);
    MoveFile(filePath, kept);
}

} // namespace

void WindowsSaveStrategy::Init() {
    metaDataPath = Application::DataFolder() + "/";
    dataPath = metaDataPath + saveFolder;
    std::filesystem::create_directories(dataPath);
    std::filesystem::create_directories(metaDataPath + backupSavesFolder);
}

std::string WindowsSaveStrategy::GetFilePath(int slot) const {
    return dataPath + "murkwell-save" + std::to_string(slot) + ".bin";
}
std::string WindowsSaveStrategy::GetMetaFilePath() const { return metaDataPath + "murkwell-settings.bin"; }
bool WindowsSaveStrategy::HasFile(const std::string& filePath) const {
    Background::Finish();
    return FileExists(filePath);
}

void WindowsSaveStrategy::Delete(int slot) {
    Background::Finish();
    DeleteFile(GetFilePath(slot));
}

// Renames instead of deleting. Afterwards HasFile is false for the path, and the next write can't
// replace the old copy. False means that a move failed and the file may still be in its place.
bool WindowsSaveStrategy::SetAside(const std::string& filePath) {
    try {
        // The copy of the last write may be whole.
        if (HasFile(filePath + copyExtension)) KeepAsCorrupt(filePath + copyExtension);
        KeepAsCorrupt(filePath);
        return true;
    } catch (const std::exception& failure) {
        CustomDebug::LogError(FileCall("SetAside", filePath) + " " + failure.what());
        return false;
    }
}

// A full read whose result is dropped. The lambda can hold canRead by reference because GetData
// calls it before returning. A missing file counts as unreadable.
bool WindowsSaveStrategy::CanRead(const TypeInfo& type, const std::string& filePath) {
    bool canRead = false;
    GetData(type, filePath, [&](const std::shared_ptr<void>& record) { canRead = record != nullptr; });
    return canRead;
}

// Acts only when the file exists but can't be read and its copy can. A missing file must not be
// restored: Delete leaves the copy behind, and a deleted game would come back.
bool WindowsSaveStrategy::Restore(const TypeInfo& type, const std::string& filePath) {
    const std::string copyPath = filePath + copyExtension;
    if (!HasFile(filePath) || CanRead(type, filePath) || !CanRead(type, copyPath)) return false;
    try {
        const std::string freshPath = filePath + freshExtension;
        // The replacement is on the disk before the damaged file is moved away, so a write that
        // fails here changes nothing about either.
        WriteFileThrough(freshPath, *ReadFile(copyPath));
        KeepAsCorrupt(filePath);
        MoveFile(freshPath, filePath);
        return true;
    } catch (const std::exception& failure) {
        CustomDebug::LogError(FileCall("Restore", filePath) + " " + failure.what());
        return false;
    }
}

Task<bool> WindowsSaveStrategy::SaveData(const TypeInfo& type, std::vector<std::uint8_t> data, std::string filePath,
                                         bool useBackupHistory) {
    CustomDebug::Log(FileCall("SaveData", filePath));
    if (IsForced(&SaveManager::forceSaveBadData)) data = {0};
    // The flags are read here, before the background job starts, and the job gets only the
    // resulting text.
    const char* forcedFailure = MustFailToRead() ? badDataWritten : nullptr;
    if (IsForced(&SaveManager::forceCrashDuringSave)) forcedFailure = "Forcing a save exception.";
    try {
        // The job owns the bytes and the path, but holds type by reference, so the type's
        // description must outlive the write.
        const auto writing = Background::Run([&type, data = std::move(data), filePath, forcedFailure] {
            WriteTested(type, data, filePath, forcedFailure);
        });
        co_await writing;
        if (useBackupHistory) AddToHistory(filePath + copyExtension);
        co_return true;
    } catch (const std::exception& failure) {
        CustomDebug::LogError(FileCall("SaveData", filePath) + " " + failure.what());
    }
    // During startup there may be no screens yet. The failure is then only logged and returned.
    if (GameManager::Instance && Game().UI) {
        Screens().ShowNotification(NotificationType::ERROR, "notification.save.failed");
    }
    co_return false;
}

void WindowsSaveStrategy::AddToHistory(const std::string& copyPath) const {
    const std::string name = metaDataPath + backupSavesFolder + std::filesystem::path(copyPath).filename().string();
    const auto backup = [&](int age) { return name + "_" + std::to_string(age); };
    // Goes from old to young, so that each name is free before the next younger backup moves into
    // it. 49 becomes 50 and replaces what was there, then 48 becomes 49, down to 0, which becomes
    // 1. The other way round, 0 would overwrite 1 before that had moved. Missing numbers are
    // skipped, and the new backup takes 0.
    for (int age = oldestBackup - 1; age >= 0; --age) {
        if (!FileExists(backup(age))) continue;
        CustomDebug::Log("Migrating backup from " + backup(age) + " to " + backup(age + 1));
        MoveFile(backup(age), backup(age + 1));
    }
    ReplaceFile(backup(0), ReadFile(copyPath).value());
}

// The callback runs once, before this returns, and gets null both for a missing file and for an
// unreadable one. Who must tell these apart asks HasFile, as SaveManager::Activate does.
void WindowsSaveStrategy::GetData(const TypeInfo& type, const std::string& filePath,
                                  const std::function<void(std::shared_ptr<void>)>& callback) {
    CustomDebug::Log(FileCall("GetData", filePath));
    std::shared_ptr<void> record;
    try {
        if (HasFile(filePath)) record = ReadRecord(type, filePath);
    } catch (const std::exception& failure) {
        CustomDebug::LogError(FileCall("GetData", filePath) + " " + failure.what());
    }
    // Outside the try, so that an exception from the callback isn't logged as a failed read.
    callback(record);
}

} // namespace murkwell
