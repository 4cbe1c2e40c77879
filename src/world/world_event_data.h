/*
 * Declares a data asset that adds only its own description.
 */
#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"

namespace murkwell {

class WorldEventData final : public DataAsset {
public:
    static void Describe(TypeBuilder<WorldEventData>& type);
};

} // namespace murkwell
