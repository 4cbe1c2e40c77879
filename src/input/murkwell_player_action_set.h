#pragma once

#include <vector>

#include "input/murkwell_player_action.h"

namespace murkwell {

// The actions of one layer, the lowest priority value first. Their handlers may add and remove actions.
class MurkwellPlayerActionSet final : public Trackable {
public:
    const std::vector<Shared<MurkwellPlayerActionBase>>& PlayerActions() const { return playerActions; }

    bool HasAction(const Shared<MurkwellPlayerActionBase>& action) const;
    bool AddAction(const Shared<MurkwellPlayerActionBase>& action);    // false when it is there already
    bool RemoveAction(const Shared<MurkwellPlayerActionBase>& action); // false when it isn't there
    void ResetAllActions();
    void Update();
    void LateUpdate();

private:
    std::vector<Shared<MurkwellPlayerActionBase>> playerActions;
};

} // namespace murkwell
