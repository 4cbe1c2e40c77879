/*
 * Sails a hull frame by frame and measures how far the mesh of its wake reaches.
 */
#include "engine/render/wake.h"

#include "engine/objects/scene_object.h"
#include "engine/render/viewing.h"
#include "support/test_game.h"

using namespace engine;

namespace {

class AWake : public testing::Test {
protected:
    AWake() { wake = SceneObject::Make("Hull")->Add<Wake>(); }

    // Counts on sixty frames a second: at 6 metres per second the hull moves 0.1 metres a frame,
    // 12 in 120 frames.
    void Sail(float metresPerSecond, int frames) {
        for (int frame = 0; frame < frames; ++frame) {
            wake->transform->SetPosition(wake->Position() + forward * (metresPerSecond / 60));
            game.RunFrames(1);
        }
    }
    Vector3 Reach() const {
        // Works on a copy, since Update changes the mesh whose bounds are wanted.
        Mesh mesh = *wake->Shape(View(glm::mat4(1), glm::mat4(1)));
        mesh.Update();
        return mesh.bounds.extents;
    }

    TestEngine game;
    Ref<Wake> wake;
};

} // namespace

TEST_F(AWake, SpreadsBehindAHullAndOnlyRipplesAroundItWhenItStands) {
    constexpr float ripples = 2.5f; // metres
    Sail(6, 120);
    EXPECT_GT(Reach().x, wake->width / 2 + ripples);
    EXPECT_GT(Reach().z, wake->length / 2 + ripples);
    Sail(0, 300);
    EXPECT_LT(Reach().x, wake->width / 2 + ripples);
    EXPECT_LT(Reach().z, wake->length / 2 + ripples);
}

TEST_F(AWake, IsNotDrawnAcrossAJump) {
    Sail(6, 120);
    wake->transform->SetPosition({500, 0, 0});
    Sail(6, 10);
    // A wake drawn across the jump would have an extent of about 250, half of 500.
    EXPECT_LT(Reach().x, 10);
}
