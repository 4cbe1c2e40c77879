#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

class SerializableGrid;

// Spreads infection from fish to fish, from time to time, and warns when it grows on board.
class InfectionHelper final : public Component {
public:
    void TryInfect();
    bool TryInfectGrid(SerializableGrid& grid, bool canBecomeAberration); // whether it has spread there
    int GetNumInfected() const;                                           // on board

    static void Describe(TypeBuilder<InfectionHelper>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;

    float gameTimeOfLastInfect = 0; // in days
};

} // namespace murkwell
