/*
 * Keeps a list of distinct actions in order of priority and passes resets and frame updates on to
 * them. Update tolerates listeners that change the list while it runs.
 */
#include "input/murkwell_player_action_set.h"

#include <algorithm>

#include "core/game_manager.h"

namespace murkwell {

bool MurkwellPlayerActionSet::HasAction(const Shared<MurkwellPlayerActionBase>& action) const {
    return std::ranges::find(playerActions, action) != playerActions.end();
}

bool MurkwellPlayerActionSet::AddAction(const Shared<MurkwellPlayerActionBase>& action) {
    if (HasAction(action)) return false;
    playerActions.push_back(action);
    // Stable, so actions of equal priority stay in the order in which they were added.
    std::ranges::stable_sort(playerActions, {}, [](const auto& one) { return one->priority; });
    return true;
}

bool MurkwellPlayerActionSet::RemoveAction(const Shared<MurkwellPlayerActionBase>& action) {
    // The copy matters when action refers to an element of this very list, which std::erase
    // overwrites as it moves the others up.
    return std::erase(playerActions, Shared(action)) > 0;
}

void MurkwellPlayerActionSet::ResetAllActions() {
    for (const auto& action : playerActions) action->Reset();
}

// Actions may add and remove others, and no press counts twice.
void MurkwellPlayerActionSet::Update() {
    // Walks a copy, as a listener may change the list; actions added meanwhile wait for the next
    // Update, and removed ones are skipped.
    for (const auto& action : std::vector(playerActions)) {
        if (!HasAction(action)) continue;
        if (action->evaluateWhenPaused || !Game().IsPaused) action->Update();
    }
}

void MurkwellPlayerActionSet::LateUpdate() {
    for (const auto& action : playerActions) action->LateUpdate();
}

} // namespace murkwell
