#pragma once

#include "abilities/ability.h"

namespace murkwell {

// Drives the boat faster while its engine heats up.
class BoostAbility final : public Ability {
public:
    bool useHasteVFX = true; // shakes the camera

    static void Describe(TypeBuilder<BoostAbility>& type);
};

} // namespace murkwell
