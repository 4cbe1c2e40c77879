#pragma once

#include <string>

#include "engine/assets/asset.h"
#include "engine/localisation/locale.h"
#include "engine/math/dictionary.h"

namespace engine {

// The texts of one table in one language, by their keys.
class StringTable final : public DataAsset {
public:
    std::string table;
    Asset<Locale> locale;
    using Entry = std::string;
    Dictionary<std::string, Entry> entries;

    static void Describe(TypeBuilder<StringTable>& type);
};

// Fonts, pictures and other assets that differ by language, by their keys.
class AssetTable final : public DataAsset {
public:
    std::string table;
    Asset<Locale> locale;
    using Entry = Asset<DataAsset>;
    Dictionary<std::string, Entry> entries;

    static void Describe(TypeBuilder<AssetTable>& type);
};

} // namespace engine
