#pragma once

#include <array>
#include <vector>

#include "core/prelude.h"
#include "engine/async/routine.h"
#include "engine/canvas/dropdown.h"
#include "engine/render/screen.h"
#include "settings/settings_refreshable.h"

namespace murkwell {

class DropdownSettingInput;

// Lists what the screen can do and changes it at once: the window keeps its state by itself, not in the settings. The
// dropdown input beside it is told what shows.
class ScreenModeDropdown final : public Component {
public:
    static constexpr std::array fullscreenModes{ScreenMode::FULL_SCREEN, ScreenMode::FULL_SCREEN_WINDOW,
                                                ScreenMode::WINDOWED}; // in the order of the options

    void OnScreenModeSelected(int index);

    static void Describe(TypeBuilder<ScreenModeDropdown>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    Routine DelayedRefresh();
    void RefreshFullScreenModes();

    Ref<DropdownSettingInput> dropdownSettingInput;
    Ref<Dropdown> dropdown;
};

// A game that fills the screen as a window has its size, and nothing to choose from.
class ResolutionDropdown final : public Component {
public:
    void OnResolutionSelected(int index);

    static void Describe(TypeBuilder<ResolutionDropdown>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void RefreshDropdown();

    Ref<DropdownSettingInput> dropdownSettingInput;
    Ref<Dropdown> dropdown;
    std::vector<IntVector2> resolutions;
    IntVector2 shownSize{0, 0};
    ScreenMode shownMode = ScreenMode::WINDOWED;
};

class MonitorDropdown final : public Component {
public:
    void OnDisplaySelected(int index);

    static void Describe(TypeBuilder<MonitorDropdown>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void RefreshDropdown();
    Routine MoveToDisplay(int index);

    Ref<DropdownSettingInput> dropdownSettingInput;
    Ref<Dropdown> dropdown;
    bool movingWindowInProgress = false;
};

// Its choice stands in the settings, as a place in DisplayUtils::RefreshRateOptions.
class FrameRateDropdown final : public Component, public ISettingsRefreshable {
public:
    void ForceRefresh() override { RefreshDropdown(); }

    static void Describe(TypeBuilder<FrameRateDropdown>& type);

private:
    void OnEnabled() override { RefreshDropdown(); }
    void RefreshDropdown();

    Ref<DropdownSettingInput> dropdownSettingInput;
    Ref<Dropdown> dropdown;
};

} // namespace murkwell
