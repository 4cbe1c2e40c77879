#include "game/captain.h"
#include "story/tutorial/tutorial_manager.h"

using namespace murkwell;

namespace {

class Pupil : public Captain {
public:
    std::string Lesson() {
        const std::string name = game("get TutorialManager.currentlyShowingStepData");
        return game("get TutorialPopup.IsShowing") == "true" ? name : "";
    }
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
    player("shot /tmp/v1.png");
    player("press W 3.2");
    player.WaitForLesson("look");
    player.LookAround();
    player.WaitForLesson("find_fish");
    player("shot /tmp/v2.png");
    player.SailToFish();
    player.Press("F");
    player.WaitForLesson("reel");
    player("frames 60");
    player("shot /tmp/v3.png");
    player.Press("F");
    player.Press("F");
    player.WaitForLesson("turn");
    player("frames 60");
    player("shot /tmp/v4.png");
    player.ReelIn();
    player.StowCatch();
    player.WaitForLesson("cargo");
    player("frames 60");
    player("shot /tmp/v5.png");
    player.Press("Tab");
    player("frames 60");
    player("shot /tmp/v6.png");
}
