#pragma once

#include <string>
#include <vector>

#include "engine/dialogue/dialogue_runner.h"
#include "engine/math/dictionary.h"

namespace engine {

// What the scripts may name besides nodes, lines, and the functions and commands that the runner has.
struct DialogueNames {
    Set<std::string> speakers;
    Set<std::string> laterOperations; // that objects add when they appear
    Set<std::string> starts;          // nodes that something outside of the scripts starts
    // What the first argument of a function or command may be, by its name.
    Dictionary<std::string, Set<std::string>> things;
};

// Looks through all scripts without running them, and says what would go wrong: nodes, lines, speakers, functions and
// commands that don't exist, nodes to which nothing leads, arguments that don't fit, and names that are used twice.
// Content tests expect nothing.
std::vector<std::string> CheckDialogue(const DialogueRunner& runner, const DialogueNames& names);

} // namespace engine
