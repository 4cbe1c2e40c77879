/*
 * Rates the device by its processor, then switches each recognised scaler of the adaptive
 * performance service on or off and sets its limits from a profile. All the work happens in the
 * AdpfProfileManager constructor: it stores the rating in the static DeviceQuality, fills two
 * dictionaries keyed by scaler type, one with the profile's groups and one with the service's
 * scalers, and joins them in ApplySettings. GetScalerType ties the two sides together by turning a
 * scaler's name into the type that the profile uses.
 */
#include "platform/adpf_profile_manager.h"

#include <algorithm>
#include <array>
#include <stdexcept>
#include <utility>

#include "core/custom_debug.h"
#include "engine/reflection/type_builder.h"
#include "engine/services/adaptive_performance.h"
#include "engine/services/hardware.h"

namespace murkwell {

EnumTable Describe(SCALER_TYPE) {
    using enum SCALER_TYPE;
    return EnumTable::Of<FrameRate, Resolution, Batching, LOD, LUT, MSAA, Shadow_Cascade, Shadow_Distance,
                         Shadow_Resolution, Shadow_Quality, Sorting, Transparency, View_Distance, SCALER_TYPE::Physics,
                         Decals, Layer_Culling, VarialbeRefreshRate, Custom_AntiAliasing, Custom_Bloom,
                         Custom_FrameRate, Custom_Reflections, Custom_RenderScale, Custom_LOD>();
}

// The bounds are copied out even when the result is false. An unlisted quality throws before they
// are touched.
bool ScalerSettingsGroup::UseForDeviceQuality(DEVICE_QUALITY quality, ScalerBounds& bounds) const {
    switch (quality) {
        case DEVICE_QUALITY::HIGH:
            bounds = highQuality;
            break;
        case DEVICE_QUALITY::MEDIUM:
            bounds = mediumQuality;
            break;
        case DEVICE_QUALITY::LOW:
            bounds = lowQuality;
            break;
        default:
            throw std::out_of_range("quality");
    }
    return bounds.Enabled;
}

DEVICE_QUALITY AdpfDeviceScalerProfileScalerScriptableObject::GetDeviceQuality() const {
    const Hardware& device = Hardware::Here();
    const int score = device.processorCount * device.processorMegahertz;
    // A product below 1 says nothing useful about the device, so it counts as medium whatever the
    // thresholds are.
    if (score < 1) return DEVICE_QUALITY::MEDIUM;
    // Both thresholds are inclusive, and the high one is tested first. With a high threshold of
    // 20000 and a low one of 10000, 8 processors at 2400 MHz score 19200 and are medium; exactly
    // 20000 is high and exactly 10000 is low.
    if (score >= minHighQualityScoreThreshold) return DEVICE_QUALITY::HIGH;
    return score > maxLowQualityScoreThreshold ? DEVICE_QUALITY::MEDIUM : DEVICE_QUALITY::LOW;
}

AdpfProfileManager::AdpfProfileManager(const Asset<AdpfDeviceScalerProfileScalerScriptableObject>& profile)
    : _scalerProfileScalerScriptableObject(profile) {
    if (!profile) throw std::invalid_argument("AdpfProfileManager: deviceProfileScaler is null");
    if (!AdaptivePerformance::Instance()) {
        throw std::invalid_argument("AdpfProfileManager: ADPF Failed to start, cannot create ProfileManager");
    }
    // The rating must come before ApplySettings, which reads it to choose the bounds. Being
    // static, it is shared by all managers and outlives this one.
    DeviceQuality = profile->GetDeviceQuality();
    InitScalerData(*profile);
    ApplySettings();
}

void AdpfProfileManager::InitScalerData(const AdpfDeviceScalerProfileScalerScriptableObject& profile) {
    for (const ScalerSettingsGroup& group : profile.Scalers()) {
        // When a profile lists a type twice, the first group counts and later ones are ignored.
        if (!_scalerSettingsGroupsDict.Contains(group.scalerType)) _scalerSettingsGroupsDict[group.scalerType] = group;
    }
    for (AdaptiveScaler* scaler : AdaptivePerformance::Instance()->AllScalers()) {
        // GetScalerType throws for a name it does not know. Catching that inside the loop costs
        // only the one scaler, which stays out of the dictionary and so keeps its settings.
        try {
            const SCALER_TYPE type = GetScalerType(scaler->name);
            if (!_adpfScalersDict.Contains(type)) _adpfScalersDict[type] = scaler;
        } catch (const std::out_of_range& unknown) {
            CustomDebug::LogWarning(std::string("[AdpfProfileManager] ") + unknown.what());
        }
    }
}

void AdpfProfileManager::ApplySettings() {
    for (const auto& [type, scaler] : _adpfScalersDict) {
        const ScalerSettingsGroup* group = _scalerSettingsGroupsDict.Find(type);
        ScalerBounds bounds;
        // A scaler without a group in the profile is switched off. The null test comes first, so
        // bounds is filled only where there is a group to fill it from.
        scaler->isEnabled = group && group->UseForDeviceQuality(DeviceQuality, bounds);
        // A scaler that is switched off keeps its earlier impact, targets and limits.
        if (!scaler->isEnabled) continue;
        scaler->visualImpact = group->visualImpact;
        scaler->targets = group->target;
        scaler->minBound = bounds.bounds.x;
        scaler->maxBound = bounds.bounds.y;
        scaler->maxLevel = bounds.maxLevel;
    }
}

SCALER_TYPE AdpfProfileManager::GetScalerType(std::string_view scalerName) {
    using enum SCALER_TYPE;
    const auto& builtIn = AdaptivePerformance::builtInNames;
    const auto known = std::ranges::find(builtIn, scalerName);
    // The position in the service's list becomes the enum value, so the start of SCALER_TYPE must
    // keep the same order as builtInNames. A name found at index 3, for example, becomes LOD.
    if (known != builtIn.end()) return static_cast<SCALER_TYPE>(known - builtIn.begin());
    static constexpr std::array ours = std::to_array<std::pair<std::string_view, SCALER_TYPE>>({
        {"Adaptive Variable Refresh Rate", VarialbeRefreshRate},
        {"Adaptive AntiAliasing", Custom_AntiAliasing},
        {"Adaptive Bloom", Custom_Bloom},
        {"Custom Adaptive Framerate", Custom_FrameRate},
        {"Adaptive Reflections", Custom_Reflections},
        {"Adaptive RenderScale", Custom_RenderScale},
        {"Custom Adaptive LOD", Custom_LOD},
    });
    // Compares whole names, case included, with the first half of each pair.
    const auto found = std::ranges::find(ours, scalerName, &std::pair<std::string_view, SCALER_TYPE>::first);
    if (found == ours.end()) throw std::out_of_range("scalerName: " + std::string(scalerName));
    return found->second;
}

void ScalerBounds::Describe(TypeBuilder<ScalerBounds>& type) {
    type.Fields<&ScalerBounds::Enabled, &ScalerBounds::bounds, &ScalerBounds::maxLevel>();
}

void ScalerSettingsGroup::Describe(TypeBuilder<ScalerSettingsGroup>& type) {
    type.Fields<&ScalerSettingsGroup::scalerType, &ScalerSettingsGroup::visualImpact, &ScalerSettingsGroup::target,
                &ScalerSettingsGroup::highQuality, &ScalerSettingsGroup::mediumQuality,
                &ScalerSettingsGroup::lowQuality>();
}

void AdpfDeviceScalerProfileScalerScriptableObject::Describe(
    TypeBuilder<AdpfDeviceScalerProfileScalerScriptableObject>& type) {
    using Profile = AdpfDeviceScalerProfileScalerScriptableObject;
    type.Base<DataAsset>();
    type.Fields<&Profile::minHighQualityScoreThreshold, &Profile::maxLowQualityScoreThreshold, &Profile::scalers>();
}

} // namespace murkwell
