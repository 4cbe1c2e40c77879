#pragma once

#include "core/prelude.h"
#include "engine/async/routine.h"
#include "engine/objects/component.h"
#include "ui/screen_side_responder.h"
#include "ui/ui_enums.h"

namespace murkwell {

// One page of a tabbed container, which shows and hides it. Pages with content of their own override the steps and
// call the base's too.
class TabbedPanel : public Component, public IScreenSideSwitchResponder {
public:
    Ref<SceneObject> container; // its content
    Ref<SceneObject> sideSwitchIcon;
    murkwell::ScreenSide ScreenSide = murkwell::ScreenSide::NONE;

    virtual void ShowStart();
    virtual void ShowFinish() {}
    virtual void HideStart();
    virtual void HideFinish();
    bool IsShowing() const { return isShowing; }

    void SwitchToSide() override {}
    bool GetCanSwitchToThisIfHoldingItem() override { return true; }
    void ToggleSwitchIcon(bool show) final;

    static void Describe(TypeBuilder<TabbedPanel>& type);

protected:
    bool isShowing = false;

private:
    Routine RefreshLayout();

    RoutineHandle refresh;
};

} // namespace murkwell
