/*
 * Plays the opening of the game through its real controls and checks which lesson shows at each
 * point. Pupil adds to Captain a wait for a named lesson and the way from the first dock to the
 * lesson about finding fish. The tests go on from there or from the dock: they catch a fish, cover
 * the lesson with the cargo panel, sail into the night, or end the game in the middle of a catch.
 */
#include "game/captain.h"
#include "input/murkwell_input_manager.h"
#include "settings/settings_save_data.h"
#include "start/scene_loader.h"

using namespace murkwell;

namespace {

class Pupil : public Captain {
public:
    void WaitForLesson(const std::string& name) {
        // The first wait only tells which step has been chosen; the second makes sure that it has
        // reached the screen before a test presses the next key.
        game("until 15 TutorialManager.currentlyShowingStepData = tutorial/" + name);
        game("until 2 TutorialManager.currentState = SHOWING");
    }
    void LearnToSteer() {
        BeginOrGoOn();
        CastOff();
        WaitForLesson("steer");
        game("press W 3.2");
        WaitForLesson("find_fish");
    }
};

} // namespace

TEST(Tutorial, TeachesTheFirstTripWhileOnePlaysIt) {
    Pupil player;
    player.LearnToSteer();
    player.GoTo(96, -38); // a wreck, which has no fish
    player.Press("F");
    player("until 3 TutorialPopup.IsShowing = false");
    player("frames 60");
    player.Press("X");
    // The same lesson must come back after the wreck: pressing F where there are no fish hid it
    // but did not complete it.
    player.WaitForLesson("find_fish");
    player.GoTo(50, -70);
    player.Press("F");
    player("until 3 TutorialPopup.IsShowing = false");
    player("frames 60");
    player.Press("F");
    player.ReelIn();
    player.WaitForLesson("turn");
    player.StowCatch();
    player.WaitForLesson("cargo");
    player.WaitForLesson("look");
    player("until 12 TutorialManager.currentlyShowingStepData = null");
}

TEST(Tutorial, MakesRoomAndComesBack) {
    Pupil player;
    player.BeginOrGoOn();
    player.CastOff();
    player.WaitForLesson("steer");
    for (int i = 0; i < 2; ++i) {
        player.Press("Tab");
        player("until 3 TutorialPopup.IsShowing = false");
        player("frames 60");
        player.Press("Tab");
        player("until 3 TutorialPopup.IsShowing");
    }
    // Tab has been pressed four times, so the panel is closed here. The next two presses open and
    // close it again, and what then keeps the popup away is the setting, not the panel.
    Settings().tutorials = 0;
    player.Press("Tab");
    player("frames 60");
    player.Press("Tab");
    player("frames 60");
    EXPECT_EQ(player("get TutorialPopup.IsShowing"), "false");
}

TEST(Tutorial, TeachesByNightWhatAWindowHidAtDusk) {
    Pupil player;
    player.BeginOrGoOn();
    // Marked as done before casting off, so that the first lessons don't stand in the way of the
    // one at dusk.
    for (const char* known : {"010", "020", "030", "037"}) {
        Record().SetBoolVariable(std::string("tutorial-step-complete-TUTORIAL_") + known, true);
    }
    player("console time.set 0.7");
    player.CastOff();
    player.WaitForLesson("dusk");
    player.Press("Tab");
    player("until 3 TutorialPopup.IsShowing = false");
    // Night falls while the panel is open, so the lessons for the night can only show once it is
    // closed.
    player("console time.set 0.85");
    player("frames 60");
    player.Press("Tab");
    player.WaitForLesson("panic");
    player.WaitForLesson("lights");
    EXPECT_EQ(Input().CurrentTutorialAbility, InteractionTypeEnum::ACTIVATE_LIGHT);
    Game().Loader->LoadTitleFromGame();
    player.game.ReachTitle();
    EXPECT_EQ(Input().CurrentTutorialAbility, InteractionTypeEnum::NONE) << "the next game doesn't teach it";
}

TEST(Tutorial, EndsWithAGameThatIsClosedWhileOneFishes) {
    Pupil player;
    player.LearnToSteer();
    player.GoTo(50, -70);
    player.Press("F");
    // Waiting for this lesson makes sure that the catch is under way when the game restarts.
    player.WaitForLesson("turn");
    player.game.Restart();
}
