#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Lets the player read on in the book that he has chosen, while the game's time passes by itself.
class ResearchCoroutine final : public Component {
public:
    float secondsBetweenChecks = 0;

    void AdjustResearchProgress(float proportionOfDayJustElapsed); // in game days

    static void Describe(TypeBuilder<ResearchCoroutine>& type);

private:
    void OnEnabled() override { loop = StartRoutine(ResearchLoop()); }
    void OnDisabled() override { loop.Stop(); }
    Routine ResearchLoop();

    RoutineHandle loop;
};

} // namespace murkwell
