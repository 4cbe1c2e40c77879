#pragma once

#include "docks/base_destination_ui.h"

namespace murkwell {

class PopupWindow;

// A destination that is nothing but a window. To close that is to leave.
class PopupDestinationUI : public BaseDestinationUI {
public:
    static void Describe(TypeBuilder<PopupDestinationUI>& type);

protected:
    PopupDestinationUI() { hasInput = false; } // the window has it

    void Open(const Ref<PopupWindow>& newWindow);

private:
    void OnWindowHideComplete();

    Ref<PopupWindow> window;
};

class ResearchDestinationUI final : public PopupDestinationUI {
public:
    static void Describe(TypeBuilder<ResearchDestinationUI>& type);

private:
    void ShowMainUI() override;
};

class UpgradeDestinationUI final : public PopupDestinationUI {
public:
    static void Describe(TypeBuilder<UpgradeDestinationUI>& type);

private:
    void ShowMainUI() override;
};

} // namespace murkwell
