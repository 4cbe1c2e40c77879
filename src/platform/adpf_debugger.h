#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/async/routine.h"
#include "engine/canvas/rect_transform.h"
#include "engine/objects/component.h"

namespace engine {
class Canvas;
class Text;
} // namespace engine

namespace murkwell {

// Shows in development builds what adaptive performance does. Three fingers at once hide it and bring it back.
class ADPFDebugger final : public Component {
public:
    bool useTimingAverage = true;
    bool forceDisableScalars = false; // all of them, at the start
    bool showAppliedScalers = true;
    bool showUnappliedScalers = true;
    bool showDisabledScalers = true;
    int touchToggleCount = 3;

    void SetVisible(bool visible);

    static void Describe(TypeBuilder<ADPFDebugger>& type);

private:
    static constexpr int LINE_SPACING = 23; // canvas units

    void OnFirstFrame() override;
    void OnLateFrame() override;
    Routine Start();
    static void DisableAllScalars();
    void Refresh();
    std::string Report(int& lineCount) const;
    void Show(const std::string& report, int lineCount);

    Ref<Canvas> targetCanvas;
    Ref<RectTransform> containerTransform;
    Ref<Text> text;
    float updateInterval = 0.5f; // seconds
    float _timeSinceLastUpdate = 0;
    bool isVisible = true;
    bool isReady = false; // the service was found
    int lastTouchCount = 0;
    std::string _deviceInfoString;
};

} // namespace murkwell
