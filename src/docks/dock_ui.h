#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

class Dock;

// What the player can do while the boat is moored.
class DockUI final : public Component {
public:
    void Show(Ref<Dock> newDock, float delaySec);
    void HideUI();
    void Leave();

    static void Describe(TypeBuilder<DockUI>& type);
};

} // namespace murkwell
