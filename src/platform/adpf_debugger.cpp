/*
 * Builds a text report on adaptive performance and shows it on a canvas, in development builds
 * only. A routine started on the first frame waits for the service and describes the device once;
 * until it is done, late frames handle nothing but the touch toggle. From then on the report is
 * rebuilt at a fixed interval while the panel is visible. The number of lines is counted along
 * with the text, because it decides the height of the container.
 */
#include "platform/adpf_debugger.h"

#include <algorithm>
#include <cstdio>
#include <utility>

#include "core/custom_debug.h"
#include "engine/async/waits.h"
#include "engine/canvas/canvas.h"
#include "engine/input/devices.h"
#include "engine/objects/scene.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/quality.h"
#include "engine/render/screen.h"
#include "engine/services/adaptive_performance.h"
#include "engine/services/application.h"
#include "engine/services/hardware.h"
#include "engine/text/text.h"
#include "platform/adpf_profile_manager.h"

namespace murkwell {
namespace {

// Text that doesn't fit is cut to 31 characters, which leaves room for the closing null.
std::string Number(float value, int places = 2) {
    char text[32];
    std::snprintf(text, sizeof text, "%.*f", places, value);
    return text;
}

std::string DescribeDevice() {
    const Hardware& device = Hardware::Here();
    return "CPU: " + std::to_string(device.processorCount) + "* " +
           Number(static_cast<float>(device.processorMegahertz) / 1000, 1) + " GHz (" + device.processorName +
           ") | GPU:  " + Number(static_cast<float>(device.graphicsMegabytes / 1024), 1) + " GB (" +
           device.graphicsInterface + ")";
}

// Brackets mark an overridden level: an override of 2 with a maxLevel of 3 reads (2)/3. A negative
// override means there is none, and the current level stands without brackets.
std::string DescribeScaler(const AdaptiveScaler& scaler) {
    const std::string level = scaler.overrideLevel >= 0 ? "(" + std::to_string(scaler.overrideLevel) + ")"
                                                        : std::to_string(scaler.CurrentLevel());
    return std::string(scaler.isEnabled ? "active" : "inactive") + " - Scale  " + Number(scaler.scale) + " | Level " +
           level + "/" + std::to_string(std::max(scaler.maxLevel, 0)) + " - (" + scaler.name + ")";
}

// The service's times are multiplied by 1000 to get milliseconds, so 0.0167 reads as 16.70 ms.
std::string FrameTimes(const AdaptivePerformance& service, bool isAverage) {
    const float processor = isAverage ? service.averageProcessorFrameTime : service.processorFrameTime;
    const float graphics = isAverage ? service.averageGraphicsFrameTime : service.graphicsFrameTime;
    return std::string(isAverage ? "Average" : "Current") + " CPU:  " + Number(processor * 1000) +
           " ms | GPU:  " + Number(graphics * 1000) + " ms";
}

std::string DescribeHeat(const AdaptivePerformance& service) {
    constexpr const char* warnings[] = {"No Warning", "Throttling Imminent", "Throttling"};
    // A warning level outside the table leaves the brackets empty instead of reading past its end.
    const bool isKnown = service.warningLevel >= 0 && service.warningLevel <= 2;
    return "Temp:  " + Number(service.temperatureLevel) + ", Trend:  " + Number(service.temperatureTrend) + " - (" +
           (isKnown ? warnings[service.warningLevel] : "") + ")";
}

} // namespace

void ADPFDebugger::OnFirstFrame() { StartRoutine(Start()); }

Routine ADPFDebugger::Start() {
    if (!Application::isDevelopmentBuild) {
        // Removes the whole object, not just this component.
        Destroy(object);
        co_return;
    }
    Scenes::KeepAcrossScenes(*object);
    // The service may turn up later than this component, so it gets up to 100 frames before the
    // debugger gives up.
    for (int frame = 0; frame < 100 && !AdaptivePerformance::Instance(); ++frame) co_await NextFrame();
    if (!AdaptivePerformance::Instance()) {
        CustomDebug::LogError("Failed to find Adaptive Performance Manager, destroying ADPFDebugger...");
        Destroy(object);
        co_return;
    }
    // Must stay below the check above, since DisableAllScalars uses the service without testing
    // for it.
    if (forceDisableScalars) DisableAllScalars();
    _deviceInfoString = DescribeDevice();
    isReady = true;
    Refresh();
}

void ADPFDebugger::OnLateFrame() {
    const int touches = static_cast<int>(Devices::Touches().size());
    // The exchange keeps the new count and returns the old one, so holding the fingers down
    // toggles only once: with touchToggleCount at 3, counts of 2, 3, 3 toggle at the first 3. This
    // runs before the visibility check, or a hidden panel could not be brought back.
    const bool isToggled = std::exchange(lastTouchCount, touches) != touches && touches == touchToggleCount;
    if (isToggled) SetVisible(!isVisible);
    if (!isVisible || !isReady) return;
    if (_timeSinceLastUpdate < updateInterval) {
        // Unscaled time keeps the report going while the game is slowed or paused.
        _timeSinceLastUpdate += Time::unscaledDelta;
        return;
    }
    _timeSinceLastUpdate = 0;
    Refresh();
}

void ADPFDebugger::Refresh() {
    if (!AdaptivePerformance::IsInCharge()) return Show("Adaptive Performance is not active", 2);
    int lineCount = 5;
    const std::string report = Report(lineCount);
    Show(report, lineCount);
}

// The lineCount comes in as 5 and gets 2 more for the seven fixed lines, the blank one included,
// then one for each scaler shown. With four scalers that makes 11, and Show sets a height of 11 *
// 23 = 253. Adding a fixed line means raising the count as well.
std::string ADPFDebugger::Report(int& lineCount) const {
    const AdaptivePerformance& service = *AdaptivePerformance::Instance();
    std::string report = "Adaptive Performance IS ACTIVE\n==============================\n";
    report += "Device Quality: " + NameOf(AdpfProfileManager::DeviceQuality) +
              " | Resolution: " + std::to_string(Screen::width) + "x" + std::to_string(Screen::height) + "*" +
              Number(Quality::renderScale) + "\n";
    report += "Target FPS: " + std::to_string(Application::targetFrameRate) + " | " +
              FrameTimes(service, useTimingAverage) + "\n";
    report += _deviceInfoString + "\n" + DescribeHeat(service) + "\n\n";
    lineCount += 2;
    const std::pair<bool, AdaptivePerformance::Scalers> groups[] = {{showUnappliedScalers, service.UnappliedScalers()},
                                                                    {showAppliedScalers, service.AppliedScalers()},
                                                                    {showDisabledScalers, service.DisabledScalers()}};
    for (const auto& [isShown, scalers] : groups) {
        if (!isShown) continue;
        // Walks each list from its end, so its last scaler is shown first.
        for (auto scaler = scalers.rbegin(); scaler != scalers.rend(); ++scaler, ++lineCount) {
            report += DescribeScaler(**scaler) + "\n";
        }
    }
    return report;
}

void ADPFDebugger::Show(const std::string& report, int lineCount) {
    containerTransform->SetHeight(static_cast<float>(lineCount * LINE_SPACING));
    text->SetText(report);
}

void ADPFDebugger::SetVisible(bool visible) {
    if (std::exchange(isVisible, visible) == visible) return;
    targetCanvas->SetEnabled(visible);
    // Fills up the timer so that the next check in OnLateFrame refreshes at once, instead of
    // leaving an old report on show for up to a whole interval.
    if (visible) _timeSinceLastUpdate = updateInterval;
}

void ADPFDebugger::DisableAllScalars() {
    for (AdaptiveScaler* scaler : AdaptivePerformance::Instance()->AllScalers()) scaler->isEnabled = false;
}

// Only what is set up from outside is listed; running state such as the timer and the touch count
// stays out.
void ADPFDebugger::Describe(TypeBuilder<ADPFDebugger>& type) {
    type.Base<Component>();
    type.Fields<&ADPFDebugger::useTimingAverage, &ADPFDebugger::forceDisableScalars, &ADPFDebugger::showAppliedScalers,
                &ADPFDebugger::showUnappliedScalers, &ADPFDebugger::showDisabledScalers,
                &ADPFDebugger::touchToggleCount, &ADPFDebugger::targetCanvas, &ADPFDebugger::containerTransform,
                &ADPFDebugger::text, &ADPFDebugger::updateInterval>();
}

} // namespace murkwell
