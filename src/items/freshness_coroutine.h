#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

class SerializableGrid;

// Lets fish on board and in storage spoil as the game's time passes. Ice in the same grid slows that down, and melts.
class FreshnessCoroutine final : public Component {
public:
    float secondsBetweenChecks = 0;

    // The time that has passed, in game days.
    void AdjustItemFreshness(float proportionOfDayJustElapsed);
    void AdjustFreshnessForGrid(SerializableGrid& grid, float proportionOfDayJustElapsed);

    static void Describe(TypeBuilder<FreshnessCoroutine>& type);

private:
    void OnEnabled() override { loop = StartRoutine(ItemFreshnessLoop()); }
    void OnDisabled() override { loop.Stop(); }
    Routine ItemFreshnessLoop();

    RoutineHandle loop;
};

} // namespace murkwell
