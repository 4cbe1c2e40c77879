#include "engine/render/shader_texts.h"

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
    std::istringstream rest(shaderText.substr(first, shaderText.find('\n', first) - first));
    for (std::string word; rest >> word;) words.push_back(word);
    return words;
}

int UsualQueue(const std::string& shader) {
    static const auto queues = [] {
        std::unordered_map<std::string, int> made;
        for (const auto& [name, text] : shaderTexts) {
            const auto words = WordsAbout(text, "queue");
            made[name] = words.empty() ? 2000 : std::stoi(words.front());
        }
        return made;
    }();
    const auto found = queues.find(shader);
    return found == queues.end() ? 2000 : found->second;
}

} // namespace engine
