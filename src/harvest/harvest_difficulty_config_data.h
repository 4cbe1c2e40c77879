/*
 * Declares a data asset that adds no fields to those of DataAsset.
 */
#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"

namespace murkwell {

class HarvestDifficultyConfigData final : public DataAsset {
public:
    static void Describe(TypeBuilder<HarvestDifficultyConfigData>& type);
};

} // namespace murkwell
