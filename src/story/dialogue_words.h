#pragma once

#include "core/prelude.h"

namespace murkwell {

class MurkwellDialogueRunner;

// The functions and commands with which scripts ask the game and change it.
void AddItemQuestions(MurkwellDialogueRunner& runner);
void AddItemCommands(MurkwellDialogueRunner& runner);
void AddTradeWords(MurkwellDialogueRunner& runner);
void AddTimeWords(MurkwellDialogueRunner& runner);
void AddShowWords(MurkwellDialogueRunner& runner);
void AddWorldWords(MurkwellDialogueRunner& runner);
void AddQuestWords(MurkwellDialogueRunner& runner);
void AddGridWords(MurkwellDialogueRunner& runner);

} // namespace murkwell
