/*
 * A data asset that holds starting settings and copies them out on request.
 */
#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/shared.h"
#include "settings/settings_save_data.h"

namespace murkwell {

// How the settings begin.
class SettingsSaveDataTemplate final : public DataAsset {
public:
    SettingsSaveData settings;

    // Makes a new object on each call, so two callers don't see each other's changes.
    Shared<SettingsSaveData> GetData() const;
    static std::string GetDefaultLanguage(); // the device's

    static void Describe(TypeBuilder<SettingsSaveDataTemplate>& type);
};

} // namespace murkwell
