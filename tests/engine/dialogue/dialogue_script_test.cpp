/*
 * Covers what happens to a dialogue script before it is played: reading it, taking markup out of
 * its lines, and checking it against the game. Reading stops at a fault, logs it with the script's
 * name and line, and gives no script. The check instead gathers all its findings from the loaded
 * scripts and compares them with the names the runner knows and those the caller lists.
 */
#include "engine/dialogue/dialogue_check.h"
#include "tavern.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(DialogueScript, SaysWhatCannotBeRead) {
    TestEngine engine;
    // Lines count from 1. A block left open is reported where it began, not where the next node
    // shows that its end is missing. An else uses up its if, so a second one is told that there is
    // none.
    const std::pair<const char*, const char*> cases[] = {
        {"say sign", "1: a file begins with a node"},
        {"node A\n sing", "2: there is no statement sing"},
        {"node A\n say", "2: the line's id is missing"},
        {"node A\n say MAN sign one", "2: \"one\" does not belong here"},
        {"node A\n if 1 <", "2: a value is missing"},
        {"node A\n if (1 < 2", "2: \")\" belongs here, not the end of the line"},
        {"node A\n set x = 1", "2: \"$\" belongs here, not \"x = 1\""},
        {"node A\n set $x = \"open", "2: a text has no closing quote"},
        {"node A\n set $x = 1.2.3", "2: 1.2.3 is no number"},
        {"node A\n do Wait", "2: \"(\" belongs here, not the end of the line"},
        {"node A\n if true\nnode B", "2: this has no end"},
        {"node A\n end", "2: there is nothing to end"},
        {"node A\n else", "2: there is no if"},
        {"node A\n if true\n else\n else\n end", "4: there is no if"},
        {"node A\n option sign", "2: an option belongs into a choice"},
        {"node A\n choose\n say sign\n end", "3: a choice begins with an option"},
    };
    for (const auto& [text, problem] : cases) {
        const std::string_view bytes = text;
        EXPECT_EQ(ReadDialogueScript("talk", std::vector<std::uint8_t>(bytes.begin(), bytes.end())), nullptr);
        // Taking the errors also empties them, so each case sees only its own.
        EXPECT_THAT(engine.TakeErrors(), ElementsAre(std::string("talk.talk:") + problem)) << text;
    }
}

TEST(DialogueScript, MarkupIsTakenOut) {
    const struct {
        const char* written;
        const char* shown;
        std::vector<DialogueAttribute> attributes;
    } cases[] = {
        {"a [c1]b [s1]ö[/C1] d", "a b ö d", {{"c1", 2, 4}, {"s1", 4, 4}}},
        {"[c1]a[c1]b[/c1]c[/c1]", "abc", {{"c1", 0, 3}, {"c1", 1, 1}}},
        {"\\[c1] [no markup] [] [/c1] [", "[c1] [no markup] [] [/c1] [", {}},
    };
    for (const auto& [written, shown, attributes] : cases) {
        std::string text = written;
        // TakeMarkup changes the text it is given and returns the attributes, so it has to run
        // before the text is compared.
        EXPECT_EQ(TakeMarkup(text), attributes) << written;
        EXPECT_EQ(text, shown);
    }
}

TEST(DialogueScript, IsCheckedAgainstTheGame) {
    Tavern tavern;
    // Keeper also exists in the tavern content, which is why names and tags can clash with those
    // elsewhere. The second keeper.leave brings no complaint about tags, as it carries #exit.
    const std::string text = R"(node Keeper
say WAITER keeper.greet
say keeper.unknown
choose
option keeper.leave
option keeper.leave #exit if Knows("rum", -1)
end
goto Nowhere
do Pour("GIN")
do Pour("RUM" == "RUM")
do Pour($drink, 1)
do Sing()
do Dance()
node Cellar
goto Cellar)";
    // The script joins the loaded assets, as the check looks through those and is handed only the
    // runner and the names.
    Assets::Add("test", std::unique_ptr<DataAsset>(
                            ReadDialogueScript("test", std::vector<std::uint8_t>(text.begin(), text.end()))));
    tavern.runner->AddFunction("Knows", tavern.guest.Get(), [](const std::string&, int) { return true; });
    tavern.runner->AddCommand("Pour", tavern.guest.Get(), [](Drink) {});
    // Names in laterOperations count as known although nobody has registered them yet, so Dance is
    // accepted while Sing is not. For Knows, ale is the only thing allowed. Keeper is a start and
    // needs no node leading to it.
    const DialogueNames names{.speakers = {"KEEPER"},
                              .laterOperations = {"Dance", "GetName", "GetFunds", "ChangeFunds", "IsFull", "Sleep"},
                              .starts = {"Keeper"},
                              .things = {{"Knows", {"ale"}}}};
    EXPECT_THAT(CheckDialogue(*tavern.runner, names),
                ElementsAre("test.talk:2: in Keeper: another node has this name too",
                            "test.talk:2: in Keeper: there is no speaker WAITER",
                            "test.talk:2: in Keeper: keeper.greet has other tags elsewhere",
                            "test.talk:3: in Keeper: keeper.unknown has no text",
                            "test.talk:5: in Keeper: keeper.leave has other tags elsewhere",
                            "test.talk:6: in Keeper: Knows: there is no rum",
                            "test.talk:8: in Keeper: there is no node Nowhere",
                            "test.talk:9: in Keeper: Pour: \"GIN\" is no Drink",
                            "test.talk:11: in Keeper: Pour: it takes 1, not 2 arguments",
                            "test.talk:12: in Keeper: Sing: there is no such command",
                            "test.talk:15: in Cellar: nothing leads here"));
}
