/*
 * Tests the form for feedback: writing in it, reading the report over, writing it to disk and
 * leaving again by key or controller. The fixture begins a game and opens the settings at their
 * page about the game, so each test starts with the form still closed. Tests then click or press,
 * let frames pass, and look at the text on screen or at the files under the data folder.
 */
#include "core/game_manager.h"
#include "engine/input/devices.h"
#include "engine/objects/scene.h"
#include "engine/objects/time.h"
#include "engine/services/application.h"
#include "engine/text/text.h"
#include "saves/save_data.h"
#include "support/drive.h"

using namespace murkwell;
using testing::HasSubstr;

namespace {

// The settings during a game, with the page about the game.
class Feedback : public testing::Test {
protected:
    Feedback() {
        game.BeginGame();
        game("press Escape 0.1");
        game.Click("'Game'");
    }
    void OpenForm() {
        game.Click("'Write feedback'");
        game("frames 5");
    }
    void Write(const char* words) {
        Devices::TypeText(words);
        game("frames 2");
    }
    std::string Report(const std::string& file) {
        // Reads from the first folder the iterator gives, in no set order, so it suits tests that
        // write a single report. The feedback folder must exist, or the iterator throws.
        for (const auto& folder : std::filesystem::directory_iterator(Application::DataFolder() + "/feedback")) {
            return ReadFile(folder.path() / file).value_or("");
        }
        return "";
    }

    Drive game;
};

} // namespace

TEST_F(Feedback, IsReadOverBeforeItIsWritten) {
    Record().SetStringVariable("boat", "Möwe");
    OpenForm();
    EXPECT_EQ(engine::Time::scale, 0);
    Write("The eels are sad");
    game("press Return 0.05");
    game("frames 5");
    Write("x marks the spot");
    game.Click("'Read it over'");
    game("frames 5");
    const std::string shown =
        Scenes::FindObject("/Settings/Feedback/Window/Box/Review/Contents/View/Entries/Text")->Get<Text>()->GetText();
    EXPECT_THAT(shown, HasSubstr("The eels are sad\nx marks the spot"));
    // The ö is one letter but two bytes in UTF-8, and it must come out as a single question mark.
    EXPECT_THAT(shown, HasSubstr("  boat: M?we\n"));
    EXPECT_THAT(shown, testing::Not(HasSubstr(Application::DataFolder())));
    // Reading over must leave nothing on disk; the folder may appear only once the report is
    // written.
    EXPECT_FALSE(FileExists(Application::DataFolder() + "/feedback"));

    game.Click("'Write the report'");
    game("frames 5");
    // JSON escapes the line break, so a backslash and an n are looked for here instead of the
    // break itself.
    EXPECT_THAT(Report("report.json"), HasSubstr("The eels are sad\\nx marks the spot"));
    EXPECT_THAT(shown, HasSubstr(Report("save.txt")));
    game.Click("/Settings/Feedback/Window/Box/Thanks/Done");
    EXPECT_EQ(engine::Time::scale, 0) << "the settings are still open";
    game("press Escape 0.1");
    game("until 3 GameManager.IsPaused = false");
    EXPECT_EQ(engine::Time::scale, 1);
}

TEST_F(Feedback, WaitsForWhoeverClosesTheForm) {
    OpenForm();
    Write("Later");
    // Escape closes the form but keeps its words, so typing " more" after reopening must give
    // "Later more".
    game("press Escape 0.1");
    game("frames 20");
    EXPECT_EQ(game("get FeedbackForm.IsOpen"), "false");
    OpenForm();
    Write(" more");
    game.Click("'Read it over'");
    game.Click("'Write the report'");
    EXPECT_THAT(Report("report.json"), HasSubstr("Later more"));
}

TEST_F(Feedback, LetsControllersOutAndTakesNoEmptyReport) {
    OpenForm();
    EXPECT_THAT(game.Refusal("click 'Read it over'"), HasSubstr("can't be used now"));
    for (const char* button : {"South", "East"}) {
        game("press Pad." + std::string(button) + " 0.1");
        game("frames 20");
    }
    EXPECT_EQ(game("get FeedbackForm.IsOpen"), "false");
    EXPECT_EQ(game("get GameManager.IsPaused"), "true") << "it closes nothing else";
    OpenForm();
    // Had the press of South put a line break into the text, the form would no longer count as
    // empty and the button would work.
    EXPECT_THAT(game.Refusal("click 'Read it over'"), HasSubstr("can't be used now")) << "no line break either";
}

TEST_F(Feedback, IsWrittenByAControllerAlone) {
    OpenForm();
    // Nothing is typed, so the sentence in the report can only come from what these buttons
    // choose.
    for (const char* button : {"Down", "South", "Down", "Down", "Right", "South", "Down", "South"}) {
        game("press Pad." + std::string(button) + " 0.1");
        game("frames 20");
    }
    EXPECT_THAT(Report("report.json"), HasSubstr("I'm stuck."));
}

TEST_F(Feedback, StaysOpenForTheKeyThatTakesALostControllersPlace) {
    for (const char* button : {"Down", "Down", "Down", "Down", "Down", "South"}) {
        game("press Pad." + std::string(button) + " 0.1");
        game("frames 20");
    }
    AttachedDevices::Detach(AttachedDevices::First(DeviceClass::CONTROLLER));
    game("frames 60");
    // With the controller gone, this first key only takes over from it. In an ordinary form Escape
    // would close it.
    game("press Escape 0.1");
    game("frames 30");
    EXPECT_EQ(game("get FeedbackForm.IsOpen"), "true");
}

TEST_F(Feedback, GoesWithoutTheGameWhenThePlayerWantsSo) {
    OpenForm();
    Write("Hello");
    // The game goes along unless this is clicked, so one click leaves it out.
    game.Click("'Add the game being played'");
    game.Click("'Read it over'");
    game.Click("'Write the report'");
    EXPECT_THAT(Report("report.json"), HasSubstr("Hello"));
    EXPECT_EQ(Report("save.txt"), "");
}
