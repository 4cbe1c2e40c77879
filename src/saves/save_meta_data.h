#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/prelude.h"
#include "engine/localisation/localised_string.h"

namespace murkwell {

class SaveData;

// What a list tells of a saved game. It lies beside the cloud's copy as a line of JSON.
struct SaveMetaData {
    std::optional<std::string> dockId;
    Decimal time;
    int numRelics = 0;
    bool hasDLC1 = false;
    bool hasDLC2 = false;

    static SaveMetaData Of(const SaveData& save);
    static std::optional<SaveMetaData> Parse(std::string_view json); // empty for anything else
    std::string ToJson() const;

    std::vector<TextArgument> Arguments() const; // the dock's name, the day being played and the relics
};

} // namespace murkwell
