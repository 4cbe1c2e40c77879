/*
 * Picks from the screen's sizes those wide enough for the game. The ascending list is the base:
 * the descending one is its reverse and the best size is its last entry. Nothing here sorts, so
 * the order of Screen::sizes must already run from small to large.
 */
#include "settings/resolution_helper.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "engine/render/screen.h"

namespace murkwell {

// The limit itself is allowed: 1280 by 800 gives 1.6 and passes, 1280 by 1024 gives 1.25 and
// fails.
const Decimal ResolutionHelper::supportedAspectRatio = *Decimal::Parse("1.6");

bool ResolutionHelper::IsSupportedAspectRatio(float width, float height) {
    if (height <= 0) return false;
    const Decimal ratio = Decimal(width) / Decimal(height);
    const bool isValid = ratio >= supportedAspectRatio;
    CustomDebug::EditorLog("[ResolutionHelper] IsSupportedAspectRatio(" + Decimal(width).ToText() + "x" +
                           Decimal(height).ToText() + ") ratio:" + ratio.ToText() +
                           " supported:" + supportedAspectRatio.ToText() + " | valid:" + Written(isValid));
    return isValid;
}

std::vector<IntVector2> ResolutionHelper::GetSupportedResolutionsAscending() {
    std::vector<IntVector2> supported;
    for (const IntVector2& size : Screen::sizes) {
        // A size that the screen lists twice is kept once, at its first place.
        const bool isNew = std::ranges::find(supported, size) == supported.end();
        if (isNew && IsSupportedAspectRatio(static_cast<float>(size.x), static_cast<float>(size.y))) {
            supported.push_back(size);
        }
    }
    return supported;
}

std::vector<IntVector2> ResolutionHelper::GetSupportedResolutionsDescending() {
    std::vector<IntVector2> supported = GetSupportedResolutionsAscending();
    std::ranges::reverse(supported);
    return supported;
}

IntVector2 ResolutionHelper::GetBestSupportedResolution() {
    const auto supported = GetSupportedResolutionsAscending();
    return supported.empty() ? IntVector2(0) : supported.back();
}

bool ResolutionHelper::IsTabletAspectRatio() {
    // Avoids a division by zero; a screen without height counts as a tablet's.
    if (Screen::height == 0) return true;
    // 1024 by 768 gives about 1.33, a tablet; 1920 by 1080 gives about 1.78, none.
    return static_cast<float>(Screen::width) / static_cast<float>(Screen::height) <= tabletAspectRatio;
}

} // namespace murkwell
