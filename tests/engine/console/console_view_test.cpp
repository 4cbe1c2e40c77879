/*
 * Drives the console window with simulated keys and typed text, and reads the outcome from the
 * texts of the objects named Input and Lines. The fixture runs frames after each input, because
 * the window handles input during a frame. One test follows a line from completion to recall, the
 * other checks which keys still reach the game.
 */
#include "engine/console/console_view.h"

#include "engine/input/devices.h"
#include "engine/text/text.h"
#include "support/test_game.h"

using namespace engine;
using testing::ElementsAre;

namespace {

struct ConsoleWindowTest : testing::Test {
    void Press(const char* key) {
        // Down and up are both set before a frame runs, so even so short a press has to be
        // noticed.
        Devices::SetValue(Devices::FindControl(key), 1);
        Devices::SetValue(Devices::FindControl(key), 0);
        engine.RunFrames(2);
    }
    void Type(const char* text) {
        Devices::TypeText(text);
        engine.RunFrames(1);
    }
    static std::string TextOf(const char* name) {
        const auto object = Scenes::FindObject(name);
        // The word none tells that there is no such object, which is how a closed window is
        // recognised.
        return object ? object->Get<Text>()->GetText() : "none";
    }
    void AddCommand(const char* name) {
        const auto hear = [this](const ConsoleArguments& words) { heard.push_back(words.at(0).Text()); };
        Console::Add(&owner, {{name, hear, 1, 1, ""}});
    }

    TestEngine engine;
    Trackable owner;
    std::vector<std::string> heard;
};

} // namespace

TEST_F(ConsoleWindowTest, CompletesEditsRunsAndRecallsLines) {
    Scenes::Make("test");
    AddCommand("time.set");
    AddCommand("time.wrap");
    Press("Backquote");
    Type("T");
    Press("Tab");
    // Both commands begin with time. and so Tab stops there and lists them. After the s only one
    // fits, and Tab completes it with a space. The bar marks the cursor.
    EXPECT_EQ(TextOf("Input"), "> time.|");
    Type("s");
    Press("Tab");
    // In UTF-8 the last two letters take two bytes each, yet one Backspace has to remove a whole
    // letter, leaving gr.
    Type("größ");
    Press("Backspace");
    Press("Backspace");
    Press("LeftArrow");
    Type("-");
    EXPECT_EQ(TextOf("Input"), "> time.set g-|r");
    Press("Return");
    Press("UpArrow");
    Press("Return");
    EXPECT_THAT(heard, ElementsAre("g-r", "g-r"));
    EXPECT_THAT(TextOf("Lines"), testing::EndsWith("time.set  time.wrap  \n> time.set g-r\n> time.set g-r"));
}

TEST_F(ConsoleWindowTest, TakesTheKeysWhileItIsOpen) {
    Scenes::Make("test");
    std::vector<ConsoleWindow> sizes;
    Console::windowChanged.Add(&owner, [&](ConsoleWindow size) { sizes.push_back(size); });
    const auto doesGameSee = [&](const char* key) {
        Devices::SetValue(Devices::FindControl(key), 1);
        engine.RunFrames(1);
        // Asked while the key is still held, so a miss means that the console has kept it from the
        // game.
        const bool sees = Devices::IsPressed(Devices::FindControl(key));
        Devices::SetValue(Devices::FindControl(key), 0);
        engine.RunFrames(1);
        return sees;
    };
    EXPECT_TRUE(doesGameSee("A"));
    EXPECT_FALSE(doesGameSee("Backquote"));
    EXPECT_FALSE(doesGameSee("A"));
    // The key that closes the window is withheld too, or the game would react to the same press.
    EXPECT_FALSE(doesGameSee("Escape"));
    EXPECT_TRUE(doesGameSee("A"));
    // Shift stays down during the next press, which makes Backquote open the full window instead
    // of the small one.
    Devices::SetValue(Devices::FindControl("LeftShift"), 1);
    Press("Backquote");
    EXPECT_THAT(sizes, ElementsAre(ConsoleWindow::SMALL, ConsoleWindow::CLOSED, ConsoleWindow::FULL));
    EXPECT_NE(TextOf("Lines"), "none");
    Console::SetWindow(ConsoleWindow::CLOSED);
    engine.RunFrames(1);
    EXPECT_EQ(TextOf("Lines"), "none");
}
