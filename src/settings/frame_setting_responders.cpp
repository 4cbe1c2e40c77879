/*
 * Applies the frame rate, vertical sync and adaptive performance settings to the engine. Each
 * responder reacts only to its own SettingType and rereads the choice through SettingsIfRead,
 * which gives null until the settings have been read. The frame rate and the adaptive service
 * share Application::targetFrameRate, so the frame rate responder stands back while the service is
 * in charge. When the service is switched off, events for render resolution and frame rate bring
 * the player's own choices back.
 */
#include "settings/frame_setting_responders.h"

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "engine/console/console.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/quality.h"
#include "engine/services/adaptive_performance.h"
#include "engine/services/application.h"
#include "settings/display_utils.h"
#include "settings/settings_save_data.h"

namespace murkwell {

void FrameRateSettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::FRAME_RATE) Refresh();
}

void FrameRateSettingResponder::Refresh() {
    if (AdaptivePerformance::IsInCharge()) return;
    const auto settings = SettingsIfRead();
    if (!settings) {
        CustomDebug::Log("[FrameRateSettingResponder] Refresh(Default) " +
                         std::to_string(DisplayUtils::GetMaxRefreshRate()));
        return DisplayUtils::SetFrameRate(-1);
    }
    // The setting holds a place in the list of rates, not a rate: with 30, 60 and 120 on offer, a
    // stored 1 gives 60.
    DisplayUtils::SetFrameRate(DisplayUtils::RefreshRateAt(settings->frameRate));
    CustomDebug::Log("[FrameRateSettingResponder] Refresh: Target rate set to (" +
                     std::to_string(Application::targetFrameRate) + ")");
}

void VsyncSettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::VSYNC) Refresh();
}

void VsyncSettingResponder::Refresh() {
    // Zero turns it off and any other value turns it on; without settings the present state stays.
    if (const auto settings = SettingsIfRead()) Application::verticalSync = settings->vsync != 0;
}

void AdaptivePerformanceSettingResponder::OnFirstFrame() {
    Console::Add(this, {{"adpf.on", &AdaptivePerformanceSettingResponder::EnableADPF, 0, 0, ""},
                        {"adpf.off", &AdaptivePerformanceSettingResponder::DisableADPF, 0, 0, ""}});
}

void AdaptivePerformanceSettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::ADAPTIVE_PERFORMANCE) Refresh();
}

// Before the settings have been read, the scalers would take what the player chose for their own.
void AdaptivePerformanceSettingResponder::Refresh() {
    const auto settings = SettingsIfRead();
    if (!settings) return;
    AdaptivePerformance* service = AdaptivePerformance::Instance();
    if (!service) {
        // On a device without the service the choice itself is put back to 0, so the settings
        // don't claim that it is on.
        settings->adaptivePerformance = 0;
    } else if (settings->adaptivePerformance == 0) {
        CustomDebug::Log("ADPF: Disabling ADPF");
        // The service has to stop before the events go out: the responders for both settings
        // return early while it is in charge, and its last values would stay.
        service->Stop();
        ApplicationEvents::Instance->TriggerSettingChanged(SettingType::RENDER_RESOLUTION);
        ApplicationEvents::Instance->TriggerSettingChanged(SettingType::FRAME_RATE);
    } else if (!service->IsRunning()) {
        // A refresh while the service already runs does nothing, so the rate and scale it has
        // reached aren't thrown back to the defaults.
        CustomDebug::Log("ADPF: Enabling ADPF");
        service->Start();
        Application::targetFrameRate = DefaultFrameRate;
        Quality::renderScale = DefaultRenderScale;
    }
}

void AdaptivePerformanceSettingResponder::EnableADPF() {
    // The console commands act on the service alone: the stored choice stays, and neither the
    // default values nor the player's are applied.
    if (auto* service = AdaptivePerformance::Instance()) service->Start();
}

void AdaptivePerformanceSettingResponder::DisableADPF() {
    if (auto* service = AdaptivePerformance::Instance()) service->Stop();
}

void FrameRateSettingResponder::Describe(TypeBuilder<FrameRateSettingResponder>& type) {
    type.Base<SettingResponder>();
}

void VsyncSettingResponder::Describe(TypeBuilder<VsyncSettingResponder>& type) { type.Base<SettingResponder>(); }

void AdaptivePerformanceSettingResponder::Describe(TypeBuilder<AdaptivePerformanceSettingResponder>& type) {
    type.Base<SettingResponder>();
}

} // namespace murkwell
