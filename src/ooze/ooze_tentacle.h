#pragma once

#include "engine/async/routine.h"
#include "ooze/ooze_event.h"

namespace murkwell {

class AttackingTentacle;

// An arm that comes up through the ooze beside the boat and strikes.
class OozeTentacle final : public OozeEvent {
public:
    void RequestEventFinish() override;

    static void Describe(TypeBuilder<OozeTentacle>& type);

private:
    void OnFirstFrame() override;
    void OnBanish() override;
    void OnAttackComplete();
    Routine FinishAfterAttack();

    Ref<AttackingTentacle> attackingTentacle;
};

} // namespace murkwell
