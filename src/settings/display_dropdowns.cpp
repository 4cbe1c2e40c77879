/*
 * Keeps dropdowns in step with the screen mode, window size, display and frame rate. A refresh
 * reads the present state and passes its index to Show, while a choice of mode, size or display
 * goes to Screen. Mode and size are also compared with the screen on every frame, because they can
 * change outside the settings. Moving to another display raises the monitor event, on which the
 * size and monitor dropdowns rebuild their options. The frame rate dropdown takes its index from
 * the setting input instead.
 */
#include "settings/display_dropdowns.h"

#include <algorithm>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "engine/async/waits.h"
#include "engine/reflection/type_builder.h"
#include "settings/display_utils.h"
#include "settings/dropdown_setting_input.h"
#include "settings/resolution_helper.h"

namespace murkwell {
namespace {

void Show(const Ref<DropdownSettingInput>& input, const Ref<Dropdown>& dropdown, int index) {
    // Set without notice, or each refresh would come back through onValueChanged as if the player
    // had chosen. The input gets the same index, so that the two agree.
    dropdown->SetValueWithoutNotice(index);
    input->CurrentIndex = index;
}

} // namespace

void ScreenModeDropdown::OnCreated() { dropdown->onValueChanged.Add(this, &ScreenModeDropdown::OnScreenModeSelected); }

void ScreenModeDropdown::OnEnabled() { StartRoutine(DelayedRefresh()); }

// Keys change the mode too.
void ScreenModeDropdown::OnFrame() {
    if (fullscreenModes.at(dropdown->Value()) != Screen::mode) RefreshFullScreenModes();
}

Routine ScreenModeDropdown::DelayedRefresh() {
    co_await EndOfFrame();
    RefreshFullScreenModes();
}

void ScreenModeDropdown::RefreshFullScreenModes() {
    // The position in fullscreenModes serves as the dropdown's index, so the options must stand in
    // that order and the list must contain the current mode.
    const auto mode = std::ranges::find(fullscreenModes, Screen::mode);
    Show(dropdownSettingInput, dropdown, static_cast<int>(mode - fullscreenModes.begin()));
}

void ScreenModeDropdown::OnScreenModeSelected(int index) {
    const ScreenMode mode = fullscreenModes.at(index);
    // Choosing the mode that is already active changes nothing on the screen.
    if (mode == Screen::mode) return;
    CustomDebug::Log("Setting FullScreenMode." + NameOf(mode));
    Screen::SetMode(mode);
}

void ResolutionDropdown::OnCreated() { dropdown->onValueChanged.Add(this, &ResolutionDropdown::OnResolutionSelected); }

void ResolutionDropdown::OnEnabled() {
    RefreshDropdown();
    Listen(ApplicationEvents::Instance->OnMonitorChanged, &ResolutionDropdown::RefreshDropdown);
}

// Players drag the window's edges and change its mode.
void ResolutionDropdown::OnFrame() {
    // An open list is left alone, since new options would shift under the player's choice. The
    // difference remains, so the refresh happens once the list closes.
    if ((shownSize != Screen::Size() || shownMode != Screen::mode) && !dropdown->IsOpen()) RefreshDropdown();
}

void ResolutionDropdown::RefreshDropdown() {
    shownSize = Screen::Size();
    shownMode = Screen::mode;
    resolutions = ResolutionHelper::GetSupportedResolutionsDescending();
    // A window can have a size of its own.
    if (std::ranges::find(resolutions, shownSize) == resolutions.end()) {
        // The sizes descend, so the window's own goes before the first narrower one: 1600 lands
        // between 1920 and 1280. If none is narrower, it goes to the end.
        const auto isSmaller = [&](const IntVector2& size) { return size.x < shownSize.x; };
        resolutions.insert(std::ranges::find_if(resolutions, isSmaller), shownSize);
    }
    std::vector<std::string> options;
    for (const IntVector2& size : resolutions) {
        options.push_back(std::to_string(size.x) + " x " + std::to_string(size.y));
    }
    dropdown->SetOptions(std::move(options));
    // The size is sure to be found, as it was added above if it was missing.
    Show(dropdownSettingInput, dropdown,
         static_cast<int>(std::ranges::find(resolutions, shownSize) - resolutions.begin()));
    dropdownSettingInput->SetReadonly(Screen::mode == ScreenMode::FULL_SCREEN_WINDOW);
}

void ResolutionDropdown::OnResolutionSelected(int index) {
    CustomDebug::EditorLog("[ResolutionDropdown] OnResolutionSelected(" + std::to_string(index) + ")");
    // The index belongs to the list of the last refresh, which has the same order as the options.
    const IntVector2 size = resolutions.at(index);
    Screen::SetSize(size.x, size.y, Screen::mode);
}

void MonitorDropdown::OnCreated() { dropdown->onValueChanged.Add(this, &MonitorDropdown::OnDisplaySelected); }

void MonitorDropdown::OnEnabled() {
    RefreshDropdown();
    Listen(ApplicationEvents::Instance->OnMonitorChanged, &MonitorDropdown::RefreshDropdown);
}

void MonitorDropdown::RefreshDropdown() {
    std::vector<std::string> options;
    // The size is read before the new option is added, so numbering starts at 1.
    for (const std::string& name : Screen::displays) options.push_back(std::to_string(options.size() + 1) + " " + name);
    dropdown->SetOptions(std::move(options));
    Show(dropdownSettingInput, dropdown, Screen::display);
    // With a single display there is nothing to choose.
    dropdownSettingInput->SetReadonly(Screen::displays.size() < 2);
}

void MonitorDropdown::OnDisplaySelected(int index) {
    // A choice made during a move is dropped, and so is the display already in use.
    if (!movingWindowInProgress && index != Screen::display) StartRoutine(MoveToDisplay(index));
}

Routine MonitorDropdown::MoveToDisplay(int index) {
    movingWindowInProgress = true;
    CustomDebug::EditorLog("Moving window to " + Screen::displays.at(index));
    Screen::MoveToDisplay(index);
    // The event waits for the next frame after the move. The flag is cleared before it, so its
    // handlers find no move in progress.
    co_await NextFrame();
    movingWindowInProgress = false;
    ApplicationEvents::Instance->TriggerMonitorChanged();
}

// No rate is above what the display can do, so that options and places in the settings are the same.
void FrameRateDropdown::RefreshDropdown() {
    CustomDebug::EditorLog("[FrameRateDropdown] RefreshDropdown(" + std::to_string(dropdownSettingInput->CurrentIndex));
    std::vector<std::string> options;
    for (const int rate : DisplayUtils::RefreshRateOptions()) {
        // Dropping rates keeps the places of the rest only if the rates ascend: with a maximum of
        // 75, 30 and 60 stay at 0 and 1, and 120 falls off the end.
        if (rate <= DisplayUtils::GetMaxRefreshRate()) options.push_back(std::to_string(rate));
    }
    const int last = static_cast<int>(options.size()) - 1;
    dropdown->SetOptions(std::move(options));
    // A stored index may exceed what this display offers: with three options, 5 becomes 2, and the
    // input takes that over. At least one option must remain, as std::clamp needs an upper bound
    // no lower than 0.
    Show(dropdownSettingInput, dropdown, std::clamp(dropdownSettingInput->CurrentIndex, 0, last));
}

void ScreenModeDropdown::Describe(TypeBuilder<ScreenModeDropdown>& type) {
    type.Base<Component>();
    type.Fields<&ScreenModeDropdown::dropdownSettingInput, &ScreenModeDropdown::dropdown>();
}

void ResolutionDropdown::Describe(TypeBuilder<ResolutionDropdown>& type) {
    type.Base<Component>();
    // The sizes and the mode last shown aren't described, because enabling the dropdown reads them
    // anew.
    type.Fields<&ResolutionDropdown::dropdownSettingInput, &ResolutionDropdown::dropdown>();
}

void MonitorDropdown::Describe(TypeBuilder<MonitorDropdown>& type) {
    type.Base<Component>();
    type.Fields<&MonitorDropdown::dropdownSettingInput, &MonitorDropdown::dropdown>();
}

void FrameRateDropdown::Describe(TypeBuilder<FrameRateDropdown>& type) {
    type.Base<Component>();
    type.Fields<&FrameRateDropdown::dropdownSettingInput, &FrameRateDropdown::dropdown>();
}

} // namespace murkwell
