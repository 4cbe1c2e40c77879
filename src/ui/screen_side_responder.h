#pragma once

namespace murkwell {

// A panel on one half of the screen, to which a controller can move the focus.
class IScreenSideSwitchResponder {
public:
    virtual ~IScreenSideSwitchResponder() = default;
    virtual void SwitchToSide() = 0; // takes the focus
    virtual void ToggleSwitchIcon(bool show) = 0;
    virtual bool GetCanSwitchToThisIfHoldingItem() = 0;
};

// Hears when its half of the screen becomes the current one, and when the other does.
class IScreenSideActivationResponder {
public:
    virtual ~IScreenSideActivationResponder() = default;
    virtual void OnSideBecomeActive() = 0;
    virtual void OnSideBecomeInactive() = 0;
};

} // namespace murkwell
