/*
 * Gives the dialogue tests an engine with a runner and a view that answers only when told to. The
 * runner hands each line or set of options to the Guest, which records it as text and keeps the
 * callback, and a test calls that callback when it wants the talk to go on. Node and dialogue
 * events go into the same record, so their order relative to the lines can be checked.
 */
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/dialogue/dialogue_runner.h"
#include "engine/reflection/type_builder.h"
#include "support/test_game.h"

// The values are single bits because the table treats them as flags, so a Drink can be both at
// once.
enum class Drink { WATER = 1, RUM = 2 };
// Inline, because more than one test file includes this header and would otherwise define the
// function again.
inline engine::EnumTable Describe(Drink) {
    return engine::EnumTable::Of<Drink::WATER, Drink::RUM>(engine::EnumTable::FLAGS);
}

// Writes down what a talk shows and does, and answers as the test says.
class Guest final : public engine::Component, public engine::DialogueView {
public:
    std::vector<std::string> heard;
    engine::DialogueLine line;
    std::vector<engine::DialogueOption> options;
    std::function<void()> finish;
    std::function<void(int)> choose;
    bool isImpatient = false; // finishes lines at once

    void RunLine(const engine::DialogueLine& newLine, std::function<void()> finished) override {
        line = newLine;
        heard.push_back((line.speaker.empty() ? "" : line.speaker + ": ") + line.text);
        // Everything is stored before finished() is called, since that call may lead to the next
        // line, whose callback must not be overwritten by this one.
        finish = finished;
        if (isImpatient) finished();
    }
    void DismissLine(std::function<void()> dismissed) override { dismissed(); }
    void RunOptions(const std::vector<engine::DialogueOption>& newOptions, std::function<void(int)> chosen) override {
        options = newOptions;
        choose = chosen;
        std::string offered = "?";
        // Gives, for example, "? a -b" when a can be chosen and b can't.
        for (const auto& option : options) offered += (option.isAvailable ? " " : " -") + option.line.id;
        heard.push_back(offered);
    }

    // Hands over the record and leaves it empty, so each check covers only what came since the
    // last one.
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }

    static void Describe(engine::TypeBuilder<Guest>& type) { type.Base<Component>(); }
};

// A running engine with a runner and a view for its talks.
class Tavern : public TestEngine {
public:
    explicit Tavern(const std::string& content = "tavern") : TestEngine(content) {
        engine::Types::Add<Guest>();
        engine::Scenes::Make("tavern");
        guest = engine::SceneObject::Make("guest")->Add<Guest>();
        runner = engine::SceneObject::Make("runner")->Add<engine::DialogueRunner>();
        runner->view = engine::Ref<engine::DialogueView>(guest.Get());
        // The guest owns these handlers, so they end with it and never write to a guest that is
        // gone.
        runner->onNodeStart.Add(guest.Get(), [this](std::string name) { guest->heard.push_back("> " + name); });
        runner->onNodeComplete.Add(guest.Get(), [this](std::string name) { guest->heard.push_back("< " + name); });
        runner->onDialogueComplete.Add(guest.Get(), [this] { guest->heard.push_back("over"); });
    }

    // Runs these lines of a script as the first node.
    void Run(const std::string& lines) {
        // The added node line is the first, so errors in the given lines count from 2.
        const std::string text = "node Test\n" + lines;
        auto* script = engine::ReadDialogueScript("test", std::vector<std::uint8_t>(text.begin(), text.end()));
        // The assets take ownership of the script. The lines have to be readable, since reading
        // gives null otherwise.
        engine::Assets::Add("test", std::unique_ptr<engine::DataAsset>(script));
        runner->StartNode("Test");
        // A started node runs only in the next frame, so this brings the talk to its first wait.
        RunFrames(1);
    }

    engine::Ref<Guest> guest;
    engine::Ref<engine::DialogueRunner> runner;
};
