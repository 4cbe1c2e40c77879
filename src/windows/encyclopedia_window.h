#pragma once

#include "ui/popup_window.h"

namespace murkwell {

// Holds the encyclopaedia, which is at work while the window's container is there.
class EncyclopediaWindow final : public PopupWindow {
public:
    void OnCloseSubmitted() { Hide(WindowHideMode::CLOSE); }

    static void Describe(TypeBuilder<EncyclopediaWindow>& type);
};

} // namespace murkwell
