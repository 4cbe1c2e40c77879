/*
 * Turns the levels and scales of adaptive performance into changes of the picture. Constructors
 * set the limits, enabling a scaler notes or sets its starting point, and the level callbacks
 * apply the rest. Some scalers write straight to the quality values or the camera, while bloom and
 * reflections go through the player's settings and announce the change, leaving the work to the
 * responders. Frame rate is the exception: it steps up or down from the current rate.
 */
#include "platform/adaptive_scalers.h"

#include <algorithm>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "engine/cameras/camera.h"
#include "engine/objects/scene.h"
#include "engine/render/material.h"
#include "engine/render/quality.h"
#include "engine/services/adaptive_performance.h"
#include "engine/services/application.h"
#include "settings/display_utils.h"
#include "settings/frame_setting_responders.h"
#include "settings/settings_save_data.h"

namespace murkwell {
namespace {

using Responder = AdaptivePerformanceSettingResponder;

// Its responder applies it.
void Choose(SettingType setting, int SettingsSaveData::*field, int choice) {
    // With no settings or no events object the choice is dropped, not kept for later.
    const auto settings = SettingResponder::SettingsIfRead();
    if (!settings || !ApplicationEvents::Instance) return;
    (*settings).*field = choice;
    // Comes after the write, so that a handler that reads the settings finds the new value.
    ApplicationEvents::Instance->TriggerSettingChanged(setting);
}

void TraceLevel(const char* scaler, const std::string& level) {
    CustomDebug::Log(std::string("ADPF: ") + scaler + " adapter new level: " + level);
}

// Falls back to the first camera found when none is the main one. The result can still be empty,
// so callers check it.
Ref<Camera> MainCamera() {
    if (const auto main = Camera::Main()) return main;
    return Scenes::FindFirst<Camera>();
}

bool TargetsOpenGL() { return Quality::interface == GraphicsInterface::OPENGL_ES_3; }

} // namespace

AdaptiveCustomFramerate::AdaptiveCustomFramerate() {
    name = "Custom Adaptive Framerate";
    isEnabled = false;
    maxLevel = 60;
    minBound = 30;
    maxBound = 90;
}

void AdaptiveCustomFramerate::OnEnabled() {
    // The cap comes first because the lines below build on it. With the constructor's bounds, a 60
    // Hz display lowers maxBound from 90 to 60, which gives (60 - 30) / 5 = 6 levels. At least one
    // level is left even if the bounds meet.
    maxBound = std::min(static_cast<float>(DisplayUtils::GetMaxRefreshRate()), maxBound);
    Responder::DefaultFrameRate = static_cast<int>(maxBound);
    maxLevel = static_cast<int>(std::max((maxBound - minBound) / 5, 1.0f));
    DisplayUtils::SetFrameRate(static_cast<int>(maxBound));
}

void AdaptiveCustomFramerate::OnDisabled() { Application::targetFrameRate = 0; }

// A higher level means a lower rate: 5 frames per second less, or 10 when the service wants
// quality lowered fast. From 60 that gives 55 or 50.
void AdaptiveCustomFramerate::OnLevelIncrease() {
    const auto* service = AdaptivePerformance::Instance();
    const bool isUrgent = service && service->action == AdaptivePerformance::Action::LOWER_QUALITY_FAST;
    TryFrameRate(Application::targetFrameRate - (isUrgent ? 10 : 5));
}

void AdaptiveCustomFramerate::OnLevelDecrease() { TryFrameRate(Application::targetFrameRate + 5); }

// A rate outside the bounds is refused, not clamped. With a minBound of 30, an urgent step from 35
// asks for 25, and the rate stays at 35.
void AdaptiveCustomFramerate::TryFrameRate(int candidate) const {
    const auto rate = static_cast<float>(candidate);
    if (rate >= minBound && rate <= maxBound) DisplayUtils::SetFrameRate(candidate);
}

AdaptiveCustomLOD::AdaptiveCustomLOD() {
    name = "Custom Adaptive LOD";
    targets = PROCESSOR | GRAPHICS_PROCESSOR;
    maxLevel = 3;
    minBound = 0.8f;
}

// The quality value and the global shader value have to change together, or shaders would work
// with another bias than the rest of the renderer.
void AdaptiveCustomLOD::SetLODBias(float newBias) {
    Quality::detailBias = newBias;
    GlobalShaderValues().SetFloat("_lodBias", newBias);
}

// Each scale is applied to this remembered bias, not to the current one, so levels don't pile up:
// from 2, a scale of 0.8 gives 1.6 however often it changes. OnDisabled puts the same value back.
void AdaptiveCustomLOD::OnEnabled() { m_DefaultLodBias = Quality::detailBias; }

void AdaptiveCustomLOD::OnLevel() {
    if (ScaleChanged()) SetLODBias(m_DefaultLodBias * scale);
}

AdaptiveAntiAliasing::AdaptiveAntiAliasing() {
    name = "Adaptive AntiAliasing";
    targets = GRAPHICS_PROCESSOR;
    maxLevel = 3;
    maxBound = 3;
}

void AdaptiveAntiAliasing::OnEnabled() {
    Quality::multisampleCount = TargetsOpenGL() ? 1 : 2;
    if (const auto camera = MainCamera()) camera->allowsMultisampling = !TargetsOpenGL();
}

void AdaptiveAntiAliasing::OnLevel() {
    if (!ScaleChanged()) return;
    TraceLevel("Antialiasing", std::to_string(CurrentLevel()));
    struct Look {
        int samples;
        AntiAliasing mode;
        AntiAliasingQuality quality;
    };
    using enum AntiAliasing;
    using Fineness = AntiAliasingQuality;
    // Both tables are indexed by level, from the finest look to the cheapest. On OpenGL the sample
    // count stays at 1 and only the smoothing gets cheaper; elsewhere the samples go from 4 to 2
    // to 1 before FXAA takes over from SMAA.
    constexpr Look openGL[] = {
        {1, SMAA, Fineness::HIGH}, {1, SMAA, Fineness::MEDIUM}, {1, SMAA, Fineness::LOW}, {1, FXAA, Fineness::LOW}};
    constexpr Look others[] = {{4, NONE, Fineness::MEDIUM},
                               {2, NONE, Fineness::MEDIUM},
                               {1, SMAA, Fineness::MEDIUM},
                               {1, FXAA, Fineness::MEDIUM}};
    // Both tables end at level 3, so a level beyond that changes nothing.
    if (CurrentLevel() > 3) return;
    const Look& look = (TargetsOpenGL() ? openGL : others)[CurrentLevel()];
    Quality::multisampleCount = look.samples;
    const auto camera = MainCamera();
    if (!camera) return;
    camera->antiAliasing = look.mode;
    camera->antiAliasingQuality = look.quality;
}

AdaptiveBloom::AdaptiveBloom() {
    name = "Adaptive Bloom";
    visualImpact = VisualImpact::HIGH;
    targets = GRAPHICS_PROCESSOR;
    maxLevel = 2;
}

// Has to be noted before the first level change, because OnLevel writes to the same settings
// field. If the settings can't be had yet, chosenBloom keeps the value it had.
void AdaptiveBloom::OnEnabled() {
    if (const auto settings = SettingResponder::SettingsIfRead()) chosenBloom = settings->bloom;
}

void AdaptiveBloom::OnLevel() {
    if (!ScaleChanged()) return;
    TraceLevel("Bloom", std::to_string(CurrentLevel()));
    // Levels 0 and 1 write 1, and level 2 writes 0.
    Choose(SettingType::BLOOM, &SettingsSaveData::bloom, CurrentLevel() != 2);
}

void AdaptiveBloom::OnDisabled() { Choose(SettingType::BLOOM, &SettingsSaveData::bloom, chosenBloom); }

AdaptiveReflections::AdaptiveReflections() {
    name = "Adaptive Reflections";
    scale = 0;
    visualImpact = VisualImpact::LOW;
    targets = GRAPHICS_PROCESSOR;
}

void AdaptiveReflections::OnLevel() {
    if (!ScaleChanged()) return;
    TraceLevel("Reflections", std::to_string(CurrentLevel()));
    // Level 1 writes 0, and other levels write 1.
    Choose(SettingType::REFLECTIONS, &SettingsSaveData::reflections, CurrentLevel() != 1);
}

AdaptiveRenderScale::AdaptiveRenderScale() {
    name = "Adaptive RenderScale";
    isEnabled = false;
    visualImpact = VisualImpact::LOW;
    targets = GRAPHICS_PROCESSOR | FILL_RATE;
    maxLevel = 10;
    minBound = 0.75f;
}

void AdaptiveRenderScale::OnCreated() {
    if (auto* service = AdaptivePerformance::Instance()) service->renderScale = 1;
}

// The top of the range becomes both the current scale and the default that the responders share.
void AdaptiveRenderScale::OnEnabled() { Quality::renderScale = Responder::DefaultRenderScale = maxBound; }

void AdaptiveRenderScale::OnLevel() {
    if (!ScaleChanged()) return;
    TraceLevel("RenderScale", std::to_string(scale));
    Quality::renderScale = scale;
}

AdaptiveViewDistance::AdaptiveViewDistance() {
    name = "Adaptive View Distance";
    isEnabled = false;
    visualImpact = VisualImpact::LOW;
    targets = PROCESSOR | GRAPHICS_PROCESSOR;
    maxLevel = 10;
    minBound = 1500;
    maxBound = 2500;
}

// Passes no distance along: it only announces that the setting changed, and the handlers of the
// event work out the result.
void AdaptiveViewDistance::OnLevel() {
    if (!ScaleChanged()) return;
    TraceLevel("View Distance", std::to_string(CurrentLevel()));
    ApplicationEvents::Instance->TriggerSettingChanged(SettingType::CAMERA_VIEW_DISTANCE);
}

// A new scaler class needs its own line here, as defining it registers nothing.
void AddAdaptiveScalers() {
    AdaptivePerformance::AddScaler<AdaptiveCustomFramerate>();
    AdaptivePerformance::AddScaler<AdaptiveCustomLOD>();
    AdaptivePerformance::AddScaler<AdaptiveAntiAliasing>();
    AdaptivePerformance::AddScaler<AdaptiveBloom>();
    AdaptivePerformance::AddScaler<AdaptiveReflections>();
    AdaptivePerformance::AddScaler<AdaptiveRenderScale>();
    AdaptivePerformance::AddScaler<AdaptiveViewDistance>();
}

} // namespace murkwell
