#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/math/dictionary.h"
#include "engine/math/vectors.h"
#include "items/item_enums.h"

namespace murkwell {

// How the tags look that name a kind of catch.
class HarvestTypeTagConfig final : public DataAsset {
public:
    Dictionary<HarvestableType, std::string> stringLookup; // keys of the table "Strings"
    Dictionary<HarvestableType, Colour> colorLookup;
    Dictionary<HarvestableType, Colour> textColorLookup;

    static void Describe(TypeBuilder<HarvestTypeTagConfig>& type);
};

// A number that content may keep.
class HarvestHelper final : public DataAsset {
public:
    int count = 0;

    static void Describe(TypeBuilder<HarvestHelper>& type);
};

} // namespace murkwell
