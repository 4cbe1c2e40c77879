#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"

namespace murkwell {

// What the player has set up, for all games.
class SettingsSaveData final {
public:
    int units = 0; // metric; imperial when it is anything else

    static void Describe(TypeBuilder<SettingsSaveData>& type);
};

// How the settings begin.
class SettingsSaveDataTemplate final : public DataAsset {
public:
    int units = 0;

    static void Describe(TypeBuilder<SettingsSaveDataTemplate>& type);
};

} // namespace murkwell
