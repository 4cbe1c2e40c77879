/*
 * Checks the loading screen's fades in the cover scene: at once or within a second, in both
 * directions, in a pause and when reversed halfway. The fixture loads the scene and finds the
 * screen with its canvas group, and the tests compare these with a common idea of rest.
 */
#include "start/loading_screen.h"

#include "engine/canvas/canvas_group.h"
#include "support/test_game.h"
#include "types.h"

using namespace engine;

namespace {

class Cover : public testing::Test {
    struct GameTypes {
        GameTypes() { murkwell::AddGameTypes(); }
    } types;

protected:
    Cover() {
        Scenes::Load("scenes/cover");
        engine.RunFrames(2);
        screen = Scenes::FindFirst<murkwell::LoadingScreen>();
        group = screen->object->Get<CanvasGroup>();
    }
    // The time scale is global, so a test that pauses would otherwise stop time for those after
    // it.
    ~Cover() override { Time::scale = 1; }

    void ExpectAtRest(bool isShown) {
        EXPECT_TRUE(screen->HasAnimatedLoadingScreen());
        EXPECT_EQ(group->Alpha(), isShown ? 1 : 0);
        EXPECT_EQ(group->BlocksRaycasts(), isShown);
        EXPECT_EQ(screen->object->FindChild("Sign")->IsActive(), isShown);
    }

    TestEngine engine{"cover"};
    Ref<murkwell::LoadingScreen> screen;
    Ref<CanvasGroup> group;
};

} // namespace

TEST_F(Cover, ComesAndGoesAtOnceOrWithinASecondAlsoInAPause) {
    Time::scale = 0;
    for (const bool isShown : {true, false}) {
        screen->Fade(isShown, false);
        ExpectAtRest(isShown);
        screen->Fade(!isShown, true);
        EXPECT_FALSE(screen->HasAnimatedLoadingScreen());
        // Clicks are held off during a fade in either direction, not just once the screen is fully
        // shown.
        EXPECT_TRUE(group->BlocksRaycasts());
        engine.RunSeconds(0.5);
        EXPECT_NEAR(group->Alpha(), 0.5, 0.04);
        engine.RunSeconds(0.6);
        ExpectAtRest(!isShown);
    }
}

TEST_F(Cover, TurnsBackFromWhereItIs) {
    screen->Fade(true, true);
    engine.RunSeconds(0.4);
    screen->Fade(false, true);
    EXPECT_NEAR(group->Alpha(), 0.4, 0.04);
    // From 0.4 the way back takes 0.4 s; a fade that began again from 1 would not be done by now.
    engine.RunSeconds(0.5);
    ExpectAtRest(false);
}
