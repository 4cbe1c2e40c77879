#pragma once

#include <string>

#include "core/prelude.h"
#include "sea/time_passage_mode.h"
#include "ui/tabbed_panel.h"

namespace murkwell {

class CanvasGroupDisabler;
class ControllerFocusGrabber;

// A tab of a window at a dock. It rests while hours are passed on purpose; then the focus is back where it was.
class StationPanel : public TabbedPanel {
public:
    void ShowFinish() override;
    void HideStart() override;

    static void Describe(TypeBuilder<StationPanel>& type);

private:
    void OnTimeForcefullyPassingChanged(bool isTimePassing, std::string reasonKey, TimePassageMode mode);

    Ref<CanvasGroupDisabler> canvasGroupDisabler;
    Ref<ControllerFocusGrabber> controllerFocusGrabber;
};

class ResearchPanel final : public StationPanel {
public:
    static void Describe(TypeBuilder<ResearchPanel>& type);
};

class UpgradePanel final : public StationPanel {
public:
    static void Describe(TypeBuilder<UpgradePanel>& type);
};

} // namespace murkwell
