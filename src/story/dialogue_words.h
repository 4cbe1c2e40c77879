#pragma once

#include "core/prelude.h"

namespace murkwell {

class MurkwellDialogueRunner;

// The functions and commands with which scripts ask the game and change it.
void AddItemWords(MurkwellDialogueRunner& runner);
void AddQuestWords(MurkwellDialogueRunner& runner);

} // namespace murkwell
