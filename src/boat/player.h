#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// The boat.
class Player final : public Component {
public:
    bool IsDocked = false;
    bool CanMoveInstalledItems = true; // the shown grid says so
    bool IsImmuneModeEnabled = false;  // hits do no damage

    static void Describe(TypeBuilder<Player>& type);

private:
    void OnCreated() override;
    void OnDisabled() override;
};

} // namespace murkwell
