#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/dialogue/dialogue_runner.h"
#include "engine/math/decimal.h"

namespace murkwell {

// Runs conversations and the commands in them.
class MurkwellDialogueRunner final : public engine::DialogueRunner {
public:
    static constexpr int order = -600;

    // Takes the amount from the funds when they are enough; -1 pays all that is left of the debt.
    void RepayDebt(const std::string& dockProgressType, Decimal amount);

    static void Describe(TypeBuilder<MurkwellDialogueRunner>& type);

private:
    void OnCreated() override;
    void OnDestroyed() override;
};

} // namespace murkwell
