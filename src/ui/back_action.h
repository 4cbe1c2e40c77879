#pragma once

#include "input/murkwell_player_action.h"

namespace murkwell {

// Closes what is open, also while the game is paused.
Shared<MurkwellPlayerActionPress> MakeBackAction(const Shared<InputAction>& control);

} // namespace murkwell
