#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// What equipment and research make of the boat.
class PlayerStats final : public Component {
public:
    static constexpr int order = -950;

    int DamageThreshold = 0; // hits that the hull takes
    float EquipmentAberrationCatchModifier = 0;
    float ResearchedAberrationCatchModifier = 0;
    float ResearchedBarteringModifier = 1;

    float TotalAberrationCatchModifier() const {
        return EquipmentAberrationCatchModifier + ResearchedAberrationCatchModifier;
    }

    void CalculateDamageThreshold();

    static void Describe(TypeBuilder<PlayerStats>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
