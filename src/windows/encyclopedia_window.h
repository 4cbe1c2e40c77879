#pragma once

#include "ui/popup_window.h"

namespace murkwell {

// Holds the encyclopaedia, which is at work while the window's container is there.
class EncyclopediaWindow final : public PopupWindow {
public:
    static void Describe(TypeBuilder<EncyclopediaWindow>& type);
};

} // namespace murkwell
