#pragma once

#include "boat/zone_enum.h"
#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/localisation/localised_string.h"
#include "engine/math/dictionary.h"
#include "engine/render/texture.h"

namespace murkwell {

// How the encyclopaedia calls and shows where fish live. Those of several regions have an entry for all of these
// together; NONE stands for a place that the player has yet to find.
class EncyclopediaConfig final : public DataAsset {
public:
    Dictionary<ZoneEnum, LocalisedString> zoneStrings;
    Dictionary<ZoneEnum, Asset<Sprite>> zoneIconSprites;

    static void Describe(TypeBuilder<EncyclopediaConfig>& type);
};

} // namespace murkwell
