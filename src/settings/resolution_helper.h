#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/math/decimal.h"
#include "engine/math/vectors.h"

namespace murkwell {

// The sizes of the screen that suit the game.
class ResolutionHelper {
public:
    static const Decimal supportedAspectRatio; // width by height, and all wider ones
    static constexpr float tabletAspectRatio = 1.4f;

    static bool IsSupportedAspectRatio(float width, float height);
    static std::vector<IntVector2> GetSupportedResolutionsAscending();
    static std::vector<IntVector2> GetSupportedResolutionsDescending();
    static IntVector2 GetBestSupportedResolution(); // 0 × 0 when there is none
    static bool IsTabletAspectRatio();              // of the screen as it is
};

} // namespace murkwell
