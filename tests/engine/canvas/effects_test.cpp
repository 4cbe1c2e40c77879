/*
 * Puts effects on one opaque picture that spans x = 100 to 300 and judges them by the vertices
 * they produce. Each look at the vertices runs a frame first, so a change made just before is
 * included. Effects that take time are advanced by their own duration, so the tests hold for other
 * durations too.
 */
#include <algorithm>

#include "engine/canvas/graphic_effect.h"
#include "engine/canvas/image.h"
#include "engine/objects/time.h"
#include "support/test_canvas.h"

using namespace engine;

namespace {

class Effects : public testing::Test {
protected:
    const std::vector<CanvasVertex>& Drawn() {
        canvas.RunFrames(1);
        return canvas.canvas->DrawList().vertices;
    }
    // How far to the right something can be seen.
    float SeenUntil() {
        // Stays 0 if nothing has any alpha, which is how the tests recognise a fully covered
        // picture.
        float end = 0;
        for (const CanvasVertex& vertex : Drawn()) {
            if (vertex.colour >> 24 != 0) end = std::max(end, vertex.position.x);
        }
        return end;
    }

    TestCanvas canvas;
    Ref<SceneObject> picture = canvas.Add("picture", {}, {100, 100, 200, 50})->object;
    Ref<Image> image = picture->Add<Image>();
};

} // namespace

TEST_F(Effects, AnOutlineLiesAroundAndBehindThePicture) {
    auto outline = picture->Add<Outline>();
    outline->SetThickness(3);
    outline->SetColour({1, 0, 0, 1});
    EXPECT_FLOAT_EQ(SeenUntil(), 303);
    // What comes first in the list is drawn first and ends up behind, so the outline's red must
    // lead and the picture's white must close.
    EXPECT_EQ(Drawn().front().colour, 0xff0000ffu);
    EXPECT_EQ(Drawn().back().colour, 0xffffffffu);
    outline->SetEnabled(false);
    EXPECT_FLOAT_EQ(SeenUntil(), 300);
}

TEST_F(Effects, ATransitionUncoversAndCoversWhileTheGameStandsStill) {
    auto transition = picture->Add<TransitionEffect>();
    transition->SetEffectFactor(0);
    EXPECT_EQ(SeenUntil(), 0);
    // Game time stands still from here on, but the transition has to go on. The scale is shared by
    // the whole program and is set back at the end.
    Time::scale = 0;
    transition->Show();
    canvas.RunSeconds(transition->duration / 2);
    EXPECT_GT(SeenUntil(), 150);
    EXPECT_LT(SeenUntil(), 290);
    canvas.RunSeconds(transition->duration);
    EXPECT_EQ(SeenUntil(), 300);
    transition->Hide();
    canvas.RunSeconds(transition->duration + 0.1);
    EXPECT_EQ(transition->EffectFactor(), 0);
    EXPECT_EQ(SeenUntil(), 0);
    Time::scale = 1;
}

TEST_F(Effects, AShineSweepsOverThePictureOnce) {
    const std::size_t plain = Drawn().size();
    auto shine = picture->Add<ShineEffect>();
    EXPECT_EQ(Drawn().size(), plain);
    shine->Play();
    canvas.RunSeconds(shine->duration / 2);
    // The shine adds vertices only while it runs, so their number tells whether it is playing.
    EXPECT_GT(Drawn().size(), plain);
    canvas.RunSeconds(shine->duration);
    EXPECT_EQ(Drawn().size(), plain);
    shine->Play();
    canvas.RunSeconds(shine->duration / 2);
    shine->Stop();
    EXPECT_EQ(Drawn().size(), plain);
}
