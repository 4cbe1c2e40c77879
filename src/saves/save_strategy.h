#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/async/task.h"
#include "engine/objects/shared.h"
#include "engine/reflection/type_info.h"

namespace murkwell {

// Where saves and settings are kept. Each file holds one record; its type says what it must read back as.
class ISaveStrategy {
public:
    virtual ~ISaveStrategy() = default;

    virtual void Init() = 0;
    // Ends when the file is on the disk, with false when that failed. Then it is as it was, and the player has been
    // told. What is asked of the files meanwhile waits for it.
    virtual Task<bool> SaveData(const TypeInfo& type, std::vector<std::uint8_t> data, std::string filePath,
                                bool useBackupHistory) = 0;
    virtual bool HasFile(const std::string& filePath) const = 0;
    virtual void Delete(int slot) = 0;
    // Keeps a file that can't be read under another name, so that nothing is written over it. False when that failed.
    virtual bool SetAside(const std::string& filePath) = 0;
    // Puts the copy of its last write in place of a file that can't be read. False when that wasn't needed or possible.
    virtual bool Restore(const TypeInfo& type, const std::string& filePath) = 0;
    virtual void OnDestroy() = 0;
    virtual std::string GetFilePath(int slot) const = 0;
    virtual std::string GetFilePathPre1_2(int slot) const { return GetFilePath(slot); }
    virtual std::string GetMetaFilePath() const = 0;
    // The callback gets nothing when the file is missing or unreadable.
    virtual void GetData(const TypeInfo& type, const std::string& filePath,
                         const std::function<void(std::shared_ptr<void>)>& callback) = 0;
};

class SaveStrategyExtensions {
public:
    template <class T>
    static Task<Shared<T>> GetDataAsync(Shared<ISaveStrategy> saveStrategy, std::string filePath) {
        TaskSource<Shared<T>> source;
        saveStrategy->GetData(TypeInfoOf<T>(), filePath, [source](std::shared_ptr<void> record) mutable {
            source.Finish(std::static_pointer_cast<T>(std::move(record)));
        });
        const Task<Shared<T>> reading = source.GetTask();
        const Shared<T> record = co_await reading;
        co_return record;
    }
};

} // namespace murkwell
