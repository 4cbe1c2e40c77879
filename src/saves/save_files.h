#pragma once

#include "saves/save_strategy.h"

namespace murkwell {

// Keeps saves in files of this device, whatever its system. Beside each lies a copy of its last write, with ".bak" at
// the end of its name.
class WindowsSaveStrategy final : public ISaveStrategy {
public:
    void Init() override;
    Task<bool> SaveData(const TypeInfo& type, std::vector<std::uint8_t> data, std::string filePath,
                        bool useBackupHistory) override;
    bool HasFile(const std::string& filePath) const override;
    void Delete(int slot) override;
    bool SetAside(const std::string& filePath) override;
    bool Restore(const TypeInfo& type, const std::string& filePath) override;
    void OnDestroy() override {}
    std::string GetFilePath(int slot) const override;
    std::string GetMetaFilePath() const override;
    void GetData(const TypeInfo& type, const std::string& filePath,
                 const std::function<void(std::shared_ptr<void>)>& callback) override;

private:
    bool CanRead(const TypeInfo& type, const std::string& filePath);
    void AddToHistory(const std::string& copyPath) const;

    std::string dataPath;     // of the slots
    std::string metaDataPath; // of the settings
};

} // namespace murkwell
