/*
 * Plays short scripts through a DialogueRunner and checks what its view is shown, which commands
 * run and which errors are logged. OpenTavern adds a Bar to the Tavern fixture and registers its
 * methods under the names that scripts call. A test starts a node, runs frames, and answers lines
 * and choices through the callbacks the guest has stored. Answers take effect in a later frame, so
 * frames are run before the next check. Errors have to be taken from the engine by the tests that
 * cause them.
 */
#include "engine/dialogue/dialogue_runner.h"

#include "tavern.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Sells rum, and knows what was bought.
class Bar final : public Component {
public:
    Decimal funds = *Decimal::Parse("1234.50");
    std::vector<std::string> done;

    std::string GetName() const { return "Ann"; }
    Decimal GetFunds() const { return funds; }
    bool IsFull() const { return false; }
    void ChangeFunds(Decimal change) { funds += change; }
    // The reason is taken by value, so the coroutine keeps its own copy while it is suspended. A
    // talk has to wait until the routine has ended, not just until it first pauses.
    Routine Sleep(float seconds, std::string reason) {
        done.push_back("asleep with " + reason);
        co_await Seconds(seconds);
        done.push_back("awake");
    }
    void Pour(Drink drink, bool isLarge, int count) {
        done.push_back(NameOf(drink) + (isLarge ? " large " : " small ") + std::to_string(count));
    }
    void Write(const std::string& text) { done.push_back(text); }
    // Throws so that a test can tell whether the call was made at all, and how a failing call is
    // reported.
    int Break() { throw std::runtime_error("the glass is broken"); }

    // Functions give values to expressions, while commands are what a do statement calls. The two
    // are kept apart: do GetName() is reported as an unknown command.
    void Open(DialogueRunner& runner) {
        runner.AddFunction("GetName", this, &Bar::GetName);
        runner.AddFunction("GetFunds", this, &Bar::GetFunds);
        runner.AddFunction("IsFull", this, &Bar::IsFull);
        runner.AddFunction("Break", this, &Bar::Break);
        runner.AddCommand("ChangeFunds", this, &Bar::ChangeFunds);
        runner.AddCommand("Sleep", this, &Bar::Sleep);
        runner.AddCommand("Pour", this, &Bar::Pour);
        runner.AddCommand("Write", this, &Bar::Write);
    }

    static void Describe(TypeBuilder<Bar>& type) { type.Base<Component>(); }
};

class OpenTavern : public Tavern {
public:
    explicit OpenTavern(const std::string& content = "tavern") : Tavern(content) {
        // The type is registered before the first Bar is added. The runner already exists, since
        // the base class makes it.
        Types::Add<Bar>();
        bar = SceneObject::Make("bar")->Add<Bar>();
        bar->Open(*runner);
    }
    Ref<Bar> bar;
};

} // namespace

TEST(DialogueRunner, RunsATalk) {
    OpenTavern tavern;
    const auto& guest = tavern.guest;
    tavern.runner->StartNode("Keeper");
    EXPECT_TRUE(tavern.runner->IsDialogueRunning());
    EXPECT_THAT(guest->Heard(), IsEmpty()); // whoever started it can still prepare

    tavern.RunFrames(1);
    // 2,469 is twice the funds of 1234.50, written with a separator for thousands.
    EXPECT_THAT(guest->Heard(), ElementsAre("> Keeper", "KEEPER: Ahoy, Ann! 2,469 coins in your purse?"));
    EXPECT_THAT(guest->line.tags, ElementsAre("sigh", "aah"));
    // Positions count in the text without its markup: 6 and 3 cover the name Ann, 26 and 11 cover
    // the last two words with the question mark.
    EXPECT_THAT(guest->line.attributes, ElementsAre(DialogueAttribute{"c1", 6, 3}, DialogueAttribute{"s2", 26, 11}));
    guest->finish();
    tavern.RunFrames(1);
    // The minus marks an option that can't be chosen at the moment.
    EXPECT_THAT(guest->Heard(), ElementsAre("? keeper.ask-rum -keeper.ask-secret keeper.leave"));
    EXPECT_EQ(guest->options[0].line.text, "A [c2]rum[/c2]");
    EXPECT_TRUE(guest->options[2].line.HasTag("exit"));
    guest->choose(0);
    tavern.RunFrames(1);
    EXPECT_EQ(tavern.bar->funds.ToText(), "1232.00");
    EXPECT_THAT(guest->Heard(), ElementsAre("KEEPER: Here you are."));
    // Set before the answer, so the next line finishes itself and the talk reaches its end within
    // one frame.
    guest->isImpatient = true;
    guest->finish();
    tavern.RunFrames(1);
    EXPECT_THAT(guest->Heard(), ElementsAre("KEEPER: Come back later.", "< Keeper", "over"));
    EXPECT_FALSE(tavern.runner->IsDialogueRunning());

    tavern.runner->StartNode("Keeper");
    tavern.RunFrames(1);
    // Empties the record, so that the next check sees only what follows the choice.
    guest->Heard();
    guest->choose(1);
    tavern.RunFrames(1);
    // A goto completes the old node before the new one starts, and the end of the whole talk is
    // told once.
    EXPECT_THAT(guest->Heard(), ElementsAre("< Keeper", "> Keeper_Secret", "KEEPER: Nothing. Ask [nobody].",
                                            "< Keeper_Secret", "over"));
}

TEST(DialogueRunner, CountsEachAnswerOnce) {
    OpenTavern tavern;
    const auto& guest = tavern.guest;
    tavern.Run("say sign\n say keeper.later\n choose\n option keeper.leave\n say sign\n end\n say keeper.rum");
    // A copy is needed because guest->finish is replaced when the next line arrives. Two calls at
    // once and one during the second line must together finish only the first line.
    const auto finishFirst = guest->finish;
    finishFirst();
    finishFirst();
    tavern.RunFrames(2);
    finishFirst();
    tavern.RunFrames(2);
    EXPECT_THAT(guest->Heard(), ElementsAre("> Test", "CLOSED", "Come back later."));
    guest->finish();
    tavern.RunFrames(1);
    guest->choose(0);
    // The choice is already made and there is only one option, so this call must change nothing.
    guest->choose(7);
    tavern.RunFrames(1);
    EXPECT_THAT(guest->Heard(), ElementsAre("? keeper.leave", "CLOSED"));
}

TEST(DialogueRunner, RunsOneTalkAtATimeAndStopsSilently) {
    OpenTavern tavern;
    tavern.Run("say sign");
    tavern.runner->StartNode("Keeper");
    EXPECT_THAT(tavern.TakeErrors(), ElementsAre("The node Keeper can't start while Test is running"));
    tavern.runner->Stop();
    EXPECT_FALSE(tavern.runner->IsDialogueRunning());
    tavern.runner->StartNode("Keeper_Secret");
    // This is still the callback of the stopped talk's line. It must not finish anything in the
    // talk that has just been started.
    tavern.guest->finish();
    tavern.RunFrames(1);
    // Neither the completion of Test nor the end of a dialogue is heard, because Stop raises no
    // such events.
    EXPECT_THAT(tavern.guest->Heard(),
                ElementsAre("> Test", "CLOSED", "> Keeper_Secret", "KEEPER: Nothing. Ask [nobody]."));
    tavern.runner->Stop();
    tavern.runner->StartNode("Nowhere");
    EXPECT_THAT(tavern.TakeErrors(), ElementsAre("There is no dialogue node Nowhere"));
}

TEST(DialogueRunner, CommandsCanStopAndStartTalks) {
    OpenTavern tavern;
    // The command ends the very talk that is running it and starts another. The rest of the old
    // script, here the sign, must not be said afterwards.
    tavern.runner->AddCommand("Leave", tavern.bar.Get(), [&] {
        tavern.runner->Stop();
        tavern.runner->StartNode("Keeper_Secret");
    });
    tavern.Run("do Leave()\n say sign");
    tavern.RunFrames(1);
    EXPECT_THAT(tavern.guest->Heard(), ElementsAre("> Test", "> Keeper_Secret", "KEEPER: Nothing. Ask [nobody]."));
}

TEST(DialogueRunner, WaitsForRoutinesOfCommands) {
    OpenTavern tavern;
    tavern.Run("do Sleep(0.5, \"rum\")\n say sign");
    EXPECT_THAT(tavern.bar->done, ElementsAre("asleep with rum"));
    // 0.4 seconds are less than the 0.5 of the routine, so the sign is not shown yet. With 0.2
    // more the wait is over.
    tavern.RunSeconds(0.4);
    EXPECT_THAT(tavern.guest->Heard(), ElementsAre("> Test"));
    tavern.RunSeconds(0.2);
    EXPECT_THAT(tavern.guest->Heard(), ElementsAre("CLOSED"));
}

TEST(DialogueRunner, GoesOnWithoutItsView) {
    OpenTavern tavern;
    tavern.Run("say sign\n choose\n option keeper.leave\n say sign\n end\n do Write(\"done\")");
    // The view goes while a line waits for its answer. The runner has to get past that line, the
    // choice and the line within it without anyone to answer, and still reach the last command.
    Destroy(tavern.guest->object);
    tavern.RunFrames(3);
    EXPECT_THAT(tavern.bar->done, ElementsAre("done"));
    EXPECT_FALSE(tavern.runner->IsDialogueRunning());
    EXPECT_THAT(tavern.TakeErrors(), testing::Not(IsEmpty()));
}

TEST(DialogueRunner, Calculates) {
    // Numbers are decimals, so 0.1 + 0.2 equals 0.3 exactly. A variable that was never set counts
    // as an empty text, as 0 and as false. The cases with Break() show that and and or skip their
    // right side once the left decides, and not 1 == 2 shows that not applies to the whole
    // comparison.
    const std::pair<const char*, const char*> cases[] = {
        {"1 + 2 * 3 - 4 / 8", "6.5"},
        {"(1 + 2) * -3", "-9"},
        {"7 % 4", "3"},
        {"0.1 + 0.2 == 0.3", "true"},
        {"-$unset", "0"},
        {"$unset == \"\" and $unset == 0 and not $unset", "true"},
        {"1 < 2 and 2 <= 2 and 3 > 2 and 3 >= 3 and 1 != 2", "true"},
        {"false or 1 > 2 or \"a\" == \"a\"", "true"},
        {"true or Break() == 1", "true"},
        {"false and Break() == 1", "false"},
        {"not 1 == 2", "true"},
        {"GetFunds() - 1234", "0.5"},
        {"\"say \\\"hi\\\" // \"", "\"say \"hi\" // \""},
    };
    for (const auto& [expression, result] : cases) {
        OpenTavern tavern;
        // The trailing comment has to be cut off in each case, but the slashes inside the quoted
        // text of the last one have to stay.
        tavern.Run("set $result = " + std::string(expression) + " // a comment");
        EXPECT_EQ(tavern.runner->variables["$result"].Written(), result) << expression;
    }
}

TEST(DialogueRunner, ConvertsArgumentsToWhatCommandsTake) {
    OpenTavern tavern;
    // Flags are named in the order of their table, not as written. 4 / 2 counts as a whole number,
    // a number given as text loses its trailing zeros, and a text that reads as a number is taken
    // as a decimal.
    tavern.Run("do Pour(\"RUM, WATER\", true, 4 / 2)\n do Write(3.0)\n do Write(2.50)\n do ChangeFunds(\"0.10\")");
    EXPECT_THAT(tavern.bar->done, ElementsAre("WATER, RUM large 2", "3", "2.5"));
    EXPECT_EQ(tavern.bar->funds.ToText(), "1234.60");
}

TEST(DialogueRunner, ReportsWrongCallsAndGoesOn) {
    // Each case logs a single error, and the talk then goes on with the next statement. A
    // condition that fails skips its block, and a choice without any available option is passed
    // over. An enum is taken by name only: "2" is refused although RUM has that value.
    const std::pair<const char*, const char*> cases[] = {
        {"do Pour(\"rum\", true, 2)", "Pour(\"rum\", true, 2): \"rum\" is no Drink"},
        {"do Pour(\"2\", true, 2)", "Pour(\"2\", true, 2): \"2\" is no Drink"},
        {"do Pour(\"RUM\", 1, 2)", "Pour(\"RUM\", 1, 2): 1 is neither true nor false"},
        {"do Pour(\"RUM\", true, 2.5)", "Pour(\"RUM\", true, 2.5): 2.5 is no whole number"},
        {"do Pour(\"RUM\")", "Pour(\"RUM\"): it takes 3, not 1 arguments"},
        {"do GetName()", "GetName(): there is no such command"},
        {"set $x = Sing(1)", "Sing(1): there is no such function"},
        {"if Break() == 1", "Break(): the glass is broken"},
        {"if GetName()", "\"Ann\" is neither true nor false"},
        {"if \"a\" == 1", "\"a\" can't be compared with 1"},
        {"set $x = 1 / 0", "a decimal is divided by 0"},
        {"goto Nowhere", "there is no node Nowhere"},
        {"choose\n option keeper.leave if false\n do Write(\"left\")", "no option can be chosen"},
    };
    for (const auto& [line, problem] : cases) {
        OpenTavern tavern;
        // Only the if and choose cases open a block, and these are the ones beginning with i or c.
        // They need an end before the last command, which would otherwise belong to the block.
        const bool isBlock = line[0] == 'i' || line[0] == 'c';
        tavern.Run(std::string(line) + (isBlock ? "\n end" : "") + "\n do Write(\"on\")");
        EXPECT_THAT(tavern.TakeErrors(),
                    ElementsAre(testing::AllOf(testing::StartsWith("test.talk:"), testing::EndsWith(problem))));
        EXPECT_THAT(tavern.bar->done, ElementsAre("on")) << line;
    }
}

TEST(DialogueRunner, EndsTalksThatGoRoundInCircles) {
    OpenTavern tavern;
    // Nothing in this circle ever waits for a frame or an answer, so without a limit in the runner
    // the call would not return.
    tavern.Run("goto Test");
    EXPECT_FALSE(tavern.runner->IsDialogueRunning());
    EXPECT_THAT(tavern.TakeErrors(), ElementsAre("test.talk:2: in Test: this never ends"));
}

TEST(DialogueRunner, NamesBelongToTheirLastOwner) {
    OpenTavern tavern;
    const auto second = SceneObject::Make("second bar")->Add<Bar>();
    // The bar has registered Write already, and the later owner takes the name over.
    tavern.runner->AddCommand("Write", second.Get(), &Bar::Write);
    tavern.Run("do Write(1)\n say sign\n do Write(2)");
    EXPECT_THAT(second->done, ElementsAre("1"));
    EXPECT_THAT(tavern.bar->done, IsEmpty());
    Destroy(second->object);
    tavern.RunFrames(1);
    tavern.guest->finish();
    tavern.RunFrames(1);
    // The name does not fall back to the first bar when its new owner dies. The call stands on the
    // fourth line, counting the node line that Run puts in front.
    EXPECT_THAT(tavern.TakeErrors(), ElementsAre("test.talk:4: in Test: Write(2): there is no such command"));
}
