/*
 * Runs lines through the console and compares the text that Console::Run gives back, which holds
 * what a command logged as well as any error. Commands are registered for a Trackable owner and
 * disappear when it dies or is removed. Each test makes its TestEngine first, so the owners
 * declared after it are destroyed while the engine still exists.
 */
#include "engine/console/console.h"

#include "support/test_game.h"

using namespace engine;

namespace {

class Boat final : public Trackable {
public:
    std::vector<std::string> calls;

    void AddCommands(const std::string& suffix = "") {
        // The two numbers are the fewest and the most arguments a command takes. The suffix gives
        // a further boat names that are still free.
        Console::Add(this, {{"boat.move" + suffix, &Boat::Move, 1, 2, "Moves the boat."},
                            {"turn" + suffix, &Boat::Turn, 1, 1, ""},
                            {"boat.note" + suffix, &Boat::Note, 0, Console::anyCount, ""}});
    }

private:
    void Move(const ConsoleArguments& arguments) {
        Log::Information("moving by " + std::to_string(arguments[0].Int() + 1));
    }
    // Float() has to throw for nan and -inf, since this comparison would fail the test if they
    // came through.
    void Turn(const ConsoleArguments& arguments) { EXPECT_GT(arguments[0].Float(), 0); }
    void Note(const ConsoleArguments& arguments) { calls.push_back(std::to_string(arguments.size())); }
};

} // namespace

TEST(Console, RunsALineAndAnswersWhatItSays) {
    TestEngine engine;
    Boat boat;
    boat.AddCommands();
    // Names match in any case, and spaces and tabs both separate words. 99999999999 is whole but
    // does not fit an int. The help for boat leaves out turn, whose name lacks that word.
    const std::pair<const char*, const char*> cases[] = {
        {"boat.move 4", "moving by 5\n"},
        {"  BOAT.Move\t-4  7 ", "moving by -3\n"},
        {"boat.move four", "error: four is no whole number.\n"},
        {"boat.move 4.5", "error: 4.5 is no whole number.\n"},
        {"boat.move 99999999999", "error: 99999999999 is no whole number.\n"},
        {"turn nan", "error: nan is no number.\n"},
        {"turn -inf", "error: -inf is no number.\n"},
        {"boat.move", "error: boat.move takes 1 to 2 arguments.\n"},
        {"boat.move 1 2 3", "error: boat.move takes 1 to 2 arguments.\n"},
        {"boat.sink", "error: There is no command boat.sink. Try help.\n"},
        {"help boat", "boat.move: Moves the boat.\nboat.note\n"},
        {"boat.note 1 2 3 4 5", ""},
        {" ", ""},
    };
    for (const auto& [line, answer] : cases) EXPECT_EQ(Console::Run(line), answer) << line;
    EXPECT_THAT(boat.calls, testing::ElementsAre("5"));
}

TEST(Console, ReadsNumbers) {
    TestEngine engine;
    EXPECT_EQ(ConsoleArgument("1.5").Float(), 1.5f);
    EXPECT_EQ(ConsoleArgument("+2").Int(), 2);
    EXPECT_ANY_THROW(ConsoleArgument("1,5").Float());
}

TEST(Console, KeepsTheFirstCommandOfANameWhileItsOwnerLives) {
    TestEngine engine;
    Boat second;
    {
        Boat first;
        first.AddCommands();
        // These names are taken, so the commands are dropped and not kept waiting: once first is
        // gone, boat.note is unknown until second adds it again.
        second.AddCommands();
        Console::Run("boat.note");
        EXPECT_EQ(first.calls.size(), 1);
    }
    EXPECT_EQ(Console::Run("boat.note"), "error: There is no command boat.note. Try help.\n");
    second.AddCommands();
    Console::Run("boat.note");
    EXPECT_EQ(second.calls.size(), 1);
    Boat third;
    third.AddCommands("2");
    Console::RemoveAllOf(second);
    // Completion goes by the start of a name and ignores case, so turn2 is missing here although
    // third still owns it.
    EXPECT_THAT(Console::Completions("Boat"), testing::ElementsAre("boat.move2", "boat.note2"));
}

TEST(Console, LogsAFailingCommand) {
    TestEngine engine;
    Trackable owner;
    Console::Add(&owner, {{"fail", [](const ConsoleArguments&) { throw std::runtime_error("no water"); }, 0, 0, ""}});
    // The exception does not leave Run. It becomes the answer and also one logged error.
    EXPECT_EQ(Console::Run("fail"), "error: [Console] fail: no water\n");
    EXPECT_EQ(engine.TakeErrors().size(), 1);
}
