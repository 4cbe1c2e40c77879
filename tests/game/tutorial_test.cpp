#include "game/captain.h"
#include "settings/settings_save_data.h"
#include "story/tutorial/tutorial_manager.h"

using namespace murkwell;

namespace {

class Pupil : public Captain {
public:
    void WaitForLesson(const std::string& name) {
        game("until 12 TutorialManager.currentlyShowingStepData = tutorial/" + name);
        game("until 2 TutorialManager.currentState = SHOWING");
    }
    void LookAround() {
        for (int i = 0; i < 60; ++i) {
            game("pointer " + std::to_string(500 + i * 12 % 240) + " 300");
            game("frames 1");
        }
    }
};

} // namespace

TEST(Tutorial, TeachesTheFirstTripWhileOnePlaysIt) {
    Pupil player;
    player.BeginOrGoOn();
    player.CastOff();
    player.WaitForLesson("steer");
    player("press W 3.2");
    player.WaitForLesson("find_fish");
    player.SailToFish();
    player.Press("F");
    player.WaitForLesson("reel");
    player.Press("F");
    player.Press("F");
    player("frames 60");
    EXPECT_NE(player("get TutorialPopup.IsShowing"), "true") << "there is nothing to turn yet";
    player.ReelIn();
    player.WaitForLesson("turn");
    player.StowCatch();
    player.WaitForLesson("cargo");
    player.game.Click("'Cargo'");
    player("frames 60");
    player.Press("Tab");
    player.WaitForLesson("look");
    player.LookAround();
    player("until 2 TutorialManager.currentlyShowingStepData = null");
}

TEST(Tutorial, GoesOnWithWhoeverDoesNotFollow) {
    Pupil player;
    player.BeginOrGoOn();
    player.CastOff();
    player("press W 3.2");
    player.WaitForLesson("find_fish");
    player("until 70 TutorialManager.currentlyShowingStepData = null");
}

TEST(Tutorial, TeachesReelingOnlyBesideItsOwnGame) {
    Pupil player;
    player.BeginOrGoOn();
    player.CastOff();
    player("console tp spot.wreck");
    player("frames 60");
    player.Press("F");
    player("frames 60");
    EXPECT_NE(player("get TutorialPopup.IsShowing"), "true");
    player.Press("X");
    player("frames 60");
    player("console tp spot.jetty");
    player("frames 60");
    player.Press("F");
    player.WaitForLesson("reel");
    player("frames 60");
    player.Press("X");
    player("until 5 TutorialManager.currentlyShowingStepData != tutorial/reel");
}

TEST(Tutorial, TeachesLampsOnlyToWhoeverHasNotUsedThem) {
    for (const bool hasUsedThem : {false, true}) {
        Pupil player;
        player.BeginOrGoOn();
        player("console time.set 0.5");
        player.CastOff();
        player("console time.stop");
        if (hasUsedThem) {
            player.ChooseAbility("Lights");
            player.HoldUntil(keyboard.ability, "5 LightAbility.isActive");
            player.HoldUntil(keyboard.ability, "5 LightAbility.isActive = false");
        }
        player("press W 3.2");
        player.WaitForLesson("find_fish");
        player("until 70 TutorialManager.currentlyShowingStepData != tutorial/find_fish");
        player("console time.set 0.85");
        bool isTaught = false;
        for (int seconds = 0; seconds < 120 && !isTaught; ++seconds) {
            player("frames 60");
            isTaught = player("get TutorialManager.currentlyShowingStepData").find("lights") != std::string::npos;
        }
        EXPECT_NE(isTaught, hasUsedThem);
    }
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
    Settings().tutorials = 0;
    player.Press("Tab");
    player("frames 60");
    player.Press("Tab");
    player("frames 60");
    EXPECT_EQ(player("get TutorialPopup.IsShowing"), "false");
}
