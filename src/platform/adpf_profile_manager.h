#pragma once

#include <string_view>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/math/dictionary.h"
#include "engine/math/vectors.h"
#include "engine/reflection/enum_table.h"
#include "engine/services/adaptive_scaler.h"

namespace murkwell {

enum class DEVICE_QUALITY { HIGH, MEDIUM, LOW };
inline EnumTable Describe(DEVICE_QUALITY) {
    using enum DEVICE_QUALITY;
    return EnumTable::Of<HIGH, MEDIUM, LOW>();
}

// The scalers that services bring along come first, in the service's own order.
enum class SCALER_TYPE {
    FrameRate,
    Resolution,
    Batching,
    LOD,
    LUT,
    MSAA,
    Shadow_Cascade,
    Shadow_Distance,
    Shadow_Resolution,
    Shadow_Quality,
    Sorting,
    Transparency,
    View_Distance,
    Physics,
    Decals,
    Layer_Culling,
    VarialbeRefreshRate,
    Custom_AntiAliasing,
    Custom_Bloom,
    Custom_FrameRate,
    Custom_Reflections,
    Custom_RenderScale,
    Custom_LOD,
};
EnumTable Describe(SCALER_TYPE);

// How far a scaler may go on devices of one quality.
struct ScalerBounds {
    bool Enabled = false;
    Vector2 bounds{0, 0}; // of its scale: the lowest and the highest
    int maxLevel = 0;

    static void Describe(TypeBuilder<ScalerBounds>& type);
};

struct ScalerSettingsGroup {
    SCALER_TYPE scalerType = SCALER_TYPE::FrameRate;
    VisualImpact visualImpact = VisualImpact::LOW;
    int target = 0; // what it relieves, a sum: 1 the processor, 2 the graphics processor, 4 its fill rate
    ScalerBounds highQuality, mediumQuality, lowQuality;

    // Whether the scaler is used there.
    bool UseForDeviceQuality(DEVICE_QUALITY quality, ScalerBounds& bounds) const;

    static void Describe(TypeBuilder<ScalerSettingsGroup>& type);
};

// Rates the device by its processor, and says what adaptive performance may change, and how far.
class AdpfDeviceScalerProfileScalerScriptableObject final : public DataAsset {
public:
    const std::vector<ScalerSettingsGroup>& Scalers() const { return scalers; }
    DEVICE_QUALITY GetDeviceQuality() const;

    static void Describe(TypeBuilder<AdpfDeviceScalerProfileScalerScriptableObject>& type);

private:
    int minHighQualityScoreThreshold = 0; // processors times megahertz
    int maxLowQualityScoreThreshold = 0;
    std::vector<ScalerSettingsGroup> scalers;
};

// Sets the scalers of adaptive performance up as the profile says.
class AdpfProfileManager final {
public:
    static inline DEVICE_QUALITY DeviceQuality = DEVICE_QUALITY::HIGH;

    // Throws without a profile or without the service.
    explicit AdpfProfileManager(const Asset<AdpfDeviceScalerProfileScalerScriptableObject>& profile);

    // Throws std::out_of_range for a name that nobody knows.
    static SCALER_TYPE GetScalerType(std::string_view scalerName);

private:
    void InitScalerData(const AdpfDeviceScalerProfileScalerScriptableObject& profile);
    void ApplySettings();

    Asset<AdpfDeviceScalerProfileScalerScriptableObject> _scalerProfileScalerScriptableObject;
    // The first of each type.
    Dictionary<SCALER_TYPE, AdaptiveScaler*> _adpfScalersDict;
    Dictionary<SCALER_TYPE, ScalerSettingsGroup> _scalerSettingsGroupsDict;
};

} // namespace murkwell
