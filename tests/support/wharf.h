/*
 * Starts the save manager in a harbour and gives tests both sides of saving: the data in memory
 * and the files below the engine's data folder. A test can change the first, let the manager
 * write, and compare with what InFile or Files reads back. Calling Start again loads into the same
 * game.
 */
#pragma once

#include <map>

#include "engine/reflection/stream.h"
#include "engine/reflection/type_builder.h"
#include "settings/settings_save_data.h"
#include "support/harbour.h"

// A harbour with a save manager that has started, and its files.
class Wharf : public Harbour {
public:
    Wharf() { Start(); }
    // The troubles are shared by the whole program, so those that one test sets would otherwise
    // reach the next.
    ~Wharf() override { engine::fileTroubles.clear(); }

    // As the next run of the game would.
    void Start() {
        // With the old settings gone, those found afterwards cannot be left over from before.
        Saves().activeSettingsData = nullptr;
        Saves().InitAsync();
    }
    murkwell::SaveManager& Saves() { return *murkwell::Game().SaveManager; }
    murkwell::SettingsSaveData& Settings() { return *Saves().activeSettingsData; }

    std::string SlotFile(int slot = 0) const {
        return engine.dataFolder / "saves" / ("murkwell-save" + std::to_string(slot) + ".bin");
    }
    std::string SettingsFile() const { return engine.dataFolder / "murkwell-settings.bin"; }

    template <class Record>
    engine::Shared<Record> InFile(const std::string& path) const {
        // A file that cannot be read counts as empty, so the reader then gets zero bytes.
        const auto content = engine::ReadFile(path).value_or("");
        const auto record = engine::ReadStream(engine::TypeInfoOf<Record>(),
                                               {reinterpret_cast<const std::uint8_t*>(content.data()), content.size()});
        // The cast is unchecked. It relies on the reader having been given the type of the same
        // Record.
        return engine::Shared(std::static_pointer_cast<Record>(record));
    }
    engine::Decimal FundsInFile(const std::string& path) const { return InFile<murkwell::SaveData>(path)->Funds(); }

    // By path below the data folder.
    std::map<std::string, std::string> Files() const {
        std::map<std::string, std::string> files;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(engine.dataFolder)) {
            if (!entry.is_regular_file()) continue;
            // Keys look like "saves/murkwell-save0.bin", so they do not depend on where the
            // temporary folder lies.
            files[entry.path().lexically_relative(engine.dataFolder)] = *engine::ReadFile(entry.path());
        }
        return files;
    }
};
