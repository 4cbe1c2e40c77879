/*
 * Turns the stored graphics choices into engine state. Each responder filters OnSettingChanged by
 * its own type and does the work in Refresh, which rereads the settings. Before they have been
 * read the fallbacks differ: anti-aliasing and reflections are off, bloom is on, the render scale
 * takes the second option, and shadows stay as they are. Anti-aliasing works either through
 * post-processing on the camera or through the global sample count, and a console command can
 * change both until the next Refresh.
 */
#include "settings/graphics_setting_responders.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/quality.h"
#include "engine/services/adaptive_performance.h"
#include "sea/planar_reflections.h"
#include "settings/settings_save_data.h"

namespace murkwell {

void AntiAliasingSettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::ANTI_ALIASING) Refresh();
}

void AntiAliasingSettingResponder::Refresh() {
    const auto settings = SettingsIfRead();
    // Only a stored 1 turns it on; any other value, or no settings, turns it off.
    EnableAntiAliasing(settings && settings->antiAliasing == 1);
}

bool AntiAliasingSettingResponder::TargetsOpenGL() { return Quality::interface == GraphicsInterface::OPENGL_ES_3; }
bool AntiAliasingSettingResponder::TargetsMetal() { return Quality::interface == GraphicsInterface::METAL; }

void AntiAliasingSettingResponder::EnableAntiAliasing(bool state) {
    CustomDebug::Log(std::string("[AASettingResponder]: Turning Anti-Aliasing ") + (state ? "On" : "Off"));
    PrintGraphicsType();
    // OpenGL ES 3 and Metal smooth the finished picture; other interfaces use multisampling. The
    // two ways exclude each other, so the camera is set for one of them below.
    const bool isPostProcess = TargetsOpenGL() || TargetsMetal();
    cameraData->allowsMultisampling = !isPostProcess;
    // Both conditions are needed: on the multisampling path the camera's own smoothing stays off
    // even when the state is on.
    cameraData->antiAliasing = isPostProcess && state ? AntiAliasing::SMAA : AntiAliasing::NONE;
    if (isPostProcess) {
        cameraData->antiAliasingQuality = TargetsMetal() ? AntiAliasingQuality::LOW : AntiAliasingQuality::MEDIUM;
    } else {
        // One sample for each pixel is the same as no multisampling, so the camera may go on
        // allowing it while the setting is off.
        Quality::multisampleCount = state ? 2 : 1;
    }
}

void AntiAliasingSettingResponder::AddTerminalCommands() {
    // The two numbers demand exactly three arguments, which lets AAOn read places 0 to 2 without
    // checking how many there are.
    Console::Add(this, {{"aa.on", &AntiAliasingSettingResponder::AAOn, 3, 3, "aa.on [enable] [useMSAA] [quality]"},
                        {"aa.gtype", &AntiAliasingSettingResponder::PrintGraphicsType, 0, 0,
                         "prints graphics type and if its opengl"}});
}

void AntiAliasingSettingResponder::PrintGraphicsType() {
    CustomDebug::Log("[AASettingResponder] graphics device type: " + NameOf(Quality::interface));
    if (TargetsOpenGL()) CustomDebug::Log("[AASettingsResponder] Using open GL");
    if (TargetsMetal()) CustomDebug::Log("[AASettingsResponder] Using Metal");
}

void AntiAliasingSettingResponder::AAOn(const ConsoleArguments& arguments) {
    // For example, "aa.on 1 1 2" gives multisampling with 4 samples, and "aa.on 1 0 2" gives SMAA
    // at medium. With 0 first, the other two arguments are ignored.
    const bool isOn = arguments[0].Int() == 1;
    CustomDebug::Log(std::string("[AAOn]: Turning Anti-Aliasing ") + (isOn ? "On" : "Off"));
    if (!isOn) {
        cameraData->antiAliasing = AntiAliasing::NONE;
        Quality::multisampleCount = 1;
    } else if (arguments[1].Int() == 1) {
        UseMultisampling(arguments[2].Int());
    } else {
        UsePostProcessing(arguments[2].Int());
    }
}

void AntiAliasingSettingResponder::UseMultisampling(int quality) {
    cameraData->allowsMultisampling = true;
    cameraData->antiAliasing = AntiAliasing::NONE;
    // The sample count is a power of two, from 1 for quality 0 to 8 for quality 3. The check comes
    // before the shift, and a rejected quality leaves the count as it was.
    if (quality < 0 || quality > 3) {
        return CustomDebug::LogError("[AAOn] MSAA quality out of bounds: 0..3 see MsaaQuality");
    }
    Quality::multisampleCount = 1 << quality;
    CustomDebug::Log("[AAOn] aa mode = MSAA " +
                     (quality == 0 ? "off" : std::to_string(Quality::multisampleCount) + "x"));
}

void AntiAliasingSettingResponder::UsePostProcessing(int quality) {
    cameraData->allowsMultisampling = false;
    // Quality 0 stands for FXAA, which takes no quality level; the others choose SMAA.
    cameraData->antiAliasing = quality == 0 ? AntiAliasing::FXAA : AntiAliasing::SMAA;
    // This has to come before the quality is used as a place in modes, which has four entries.
    if (quality < 0 || quality > 3) {
        return CustomDebug::LogError("[AAOn] SMAA quality out of bounds: 0..3 see AntiAliasingQuality");
    }
    // Qualities 1 to 3 become the enum values 0 to 2, so the enum has to run from low to high for
    // the logged names to fit.
    if (quality > 0) cameraData->antiAliasingQuality = static_cast<AntiAliasingQuality>(quality - 1);
    constexpr const char* modes[] = {"fast", "SM low", "SM medium", "SM high"};
    CustomDebug::Log(std::string("[AAOn] aa mode = ") + modes[quality]);
}

void ShadowQualitySettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::SHADOW_QUALITY) Refresh();
}

void ShadowQualitySettingResponder::Refresh() {
    const auto settings = SettingsIfRead();
    if (!settings) return;
    // A stored 2 gives 4096 and 1 gives 2048; every other value, 0 included, gives 1024.
    Quality::shadowSize = settings->shadowQuality == 2 ? 4096 : settings->shadowQuality == 1 ? 2048 : 1024;
}

void ReflectionSettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::REFLECTIONS) Refresh();
}

void ReflectionSettingResponder::Refresh() {
    const auto settings = SettingsIfRead();
    const bool isOn = settings && settings->reflections == 1;
    // The component and the material's keyword are switched together, so that the water's shader
    // and the reflections stay in step.
    reflectionsObject->SetEnabled(isOn);
    waterMat->SetKeyword("_REFLECTIONS", isOn);
}

void BloomSettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::BLOOM) Refresh();
}

void BloomSettingResponder::Refresh() {
    const auto settings = SettingsIfRead();
    VolumeEffect* bloom = volumeProfile->Find(EffectKind::BLOOM);
    // A profile without bloom is left alone. Otherwise only a stored 0 turns the effect off.
    if (bloom) bloom->isActive = !settings || settings->bloom != 0;
}

void RenderResolutionSettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::RENDER_RESOLUTION) Refresh();
}

void RenderResolutionSettingResponder::Refresh() {
    // An empty list would give std::clamp an upper bound of -1, below its lower one, which is
    // undefined. While the service is in charge, the scale belongs to it.
    if (renderResolutionOptions.empty() || AdaptivePerformance::IsInCharge()) return;
    const auto settings = SettingsIfRead();
    const int last = static_cast<int>(renderResolutionOptions.size()) - 1;
    // With the options 0.5, 0.75 and 1, a stored 5 is cut to the last and gives 1; without
    // settings, place 1 gives 0.75.
    Quality::renderScale = renderResolutionOptions[std::clamp(settings ? settings->renderResolution : 1, 0, last)];
    if (settings) {
        CustomDebug::Log("[RenderResolutionSettingResponder] Refresh: " + std::to_string(Quality::renderScale));
    }
}

void AntiAliasingSettingResponder::Describe(TypeBuilder<AntiAliasingSettingResponder>& type) {
    type.Base<SettingResponder>();
    type.Fields<&AntiAliasingSettingResponder::cameraData>();
}

void ShadowQualitySettingResponder::Describe(TypeBuilder<ShadowQualitySettingResponder>& type) {
    type.Base<SettingResponder>();
}

void ReflectionSettingResponder::Describe(TypeBuilder<ReflectionSettingResponder>& type) {
    type.Base<SettingResponder>();
    type.Fields<&ReflectionSettingResponder::reflectionsObject, &ReflectionSettingResponder::waterMat>();
}

void BloomSettingResponder::Describe(TypeBuilder<BloomSettingResponder>& type) {
    type.Base<SettingResponder>();
    type.Fields<&BloomSettingResponder::volumeProfile>();
}

void RenderResolutionSettingResponder::Describe(TypeBuilder<RenderResolutionSettingResponder>& type) {
    type.Base<SettingResponder>();
    type.Fields<&RenderResolutionSettingResponder::renderResolutionOptions>();
}

} // namespace murkwell
