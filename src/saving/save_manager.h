/*
 * Holds the save and the settings in use as shared objects, which other code reads and replaces
 * directly.
 */
#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class SaveData;
class SettingsSaveData;

class SaveManager final : public Component {
public:
    static constexpr int order = -999;

    Shared<SaveData> activeSaveData;
    Shared<SettingsSaveData> activeSettingsData;

    static void Describe(TypeBuilder<SaveManager>& type);
};

} // namespace murkwell
