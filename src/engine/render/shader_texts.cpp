/*
 * Reads what shaders say about themselves in comment lines and answers questions about their
 * drawing from it. WordsAbout finds one such line; TurnOf gathers the answers for all shaders in a
 * table at its first call, and the functions at the end each look up one field.
 */
#include "engine/render/shader_texts.h"

#include <algorithm>
#include <sstream>
#include <unordered_map>

#include "engine/render/material.h"

namespace engine {

std::vector<std::string> WordsAbout(const std::string& shaderText, const std::string& about) {
    std::vector<std::string> words;
    const std::string line = "// " + about + ": ";
    const auto start = shaderText.find(line);
    if (start == std::string::npos) return words;
    const auto first = start + line.size();
    // In "// queue: 3000" this is just "3000". If the text ends without a line break, substr stops
    // at its end.
    std::istringstream rest(shaderText.substr(first, shaderText.find('\n', first) - first));
    for (std::string word; rest >> word;) words.push_back(word);
    return words;
}

namespace {

// What a shader says about when it is drawn.
struct Turn {
    int queue = 2000;
    bool isForEvenings = false;
    bool givesWay = false;
};

const Turn& TurnOf(const std::string& shader) {
    static const auto turns = [] {
        std::unordered_map<std::string, Turn> made;
        for (const auto& [name, text] : shaderTexts) {
            const auto queue = WordsAbout(text, "queue");
            // Without such a line the queue stays 2000; a first word that doesn't begin with a
            // number makes stoi throw.
            if (!queue.empty()) made[name].queue = std::stoi(queue.front());
            // Any word after the colon counts as yes.
            made[name].isForEvenings = !WordsAbout(text, "evenings").empty();
            made[name].givesWay = std::ranges::count(WordsAbout(text, "include"), "yielding") > 0;
        }
        return made;
    }();
    static const Turn usual;
    const auto found = turns.find(shader);
    return found == turns.end() ? usual : found->second;
}

} // namespace

int UsualQueue(const std::string& shader) { return TurnOf(shader).queue; }

bool IsForEvenings(const std::string& shader) { return TurnOf(shader).isForEvenings; }

bool GivesWay(const std::string& shader) { return TurnOf(shader).givesWay; }

} // namespace engine
