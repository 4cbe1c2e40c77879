/*
 * Checks how Devices turns raw input, which may arrive several times between two frames, into a
 * state that is read frame by frame. The tests feed in values, touches and pointer positions and
 * compare the state after each frame. Presses and taps wait for frames of their own, so none is
 * lost, whereas mouse movement within a frame is added up.
 */
#include "engine/input/devices.h"

#include "support/test_game.h"

using namespace engine;

namespace {

std::string Edges(Control control) {
    std::string edges = Devices::IsPressed(control) ? "down" : "up";
    if (Devices::WasPressed(control)) edges += " pressed";
    if (Devices::WasReleased(control)) edges += " released";
    return edges;
}

std::vector<Touch::Phase> Phases() {
    std::vector<Touch::Phase> phases;
    for (const Touch& touch : Devices::Touches()) phases.push_back(touch.phase);
    return phases;
}

} // namespace

TEST(Devices, SpreadPressesOfOneFrameOverSeveral) {
    TestEngine engine;
    const Control space = Devices::FindControl("Space");
    for (const float value : {1, 0, 1, 0}) Devices::SetValue(space, value);
    EXPECT_EQ(Edges(space), "up");
    // Each of the four changes gets its own frame, and the fifth frame shows that the last edge
    // doesn't linger.
    for (const char* edges : {"down pressed", "up released", "down pressed", "up released", "up"}) {
        engine.RunFrames(1);
        EXPECT_EQ(Edges(space), edges);
    }
}

TEST(Devices, SpreadATapOfOneFrameOverTwo) {
    TestEngine engine;
    Devices::SetTouch(7, {10, 20}, true);
    Devices::SetTouch(7, {11, 20}, false);
    Devices::SetTouch(7, {50, 20}, true);
    for (const auto phase : {Touch::BEGAN, Touch::ENDED, Touch::BEGAN, Touch::STATIONARY}) {
        engine.RunFrames(1);
        EXPECT_EQ(Phases(), std::vector{phase});
    }
    EXPECT_EQ(Devices::PointerPosition(), Vector2(50, 20));
    Devices::ReleaseAll();
    engine.RunFrames(1);
    EXPECT_EQ(Phases(), std::vector{Touch::CANCELLED});
    engine.RunFrames(1);
    EXPECT_EQ(Phases(), std::vector<Touch::Phase>());
}

TEST(Devices, ClearedStateIsSilentForAFrameAndHoldsAreNoNewPresses) {
    TestEngine engine;
    const Control space = Devices::FindControl("Space");
    Devices::SetValue(space, 1);
    engine.RunFrames(1);
    // Clearing hides the held key at once but doesn't let go of it, so the next frame finds it
    // down without a new press. ReleaseAll does let go.
    Devices::ClearState();
    EXPECT_EQ(Edges(space), "up");
    engine.RunFrames(1);
    EXPECT_EQ(Edges(space), "down");
    Devices::ReleaseAll();
    engine.RunFrames(1);
    EXPECT_EQ(Edges(space), "up released");
}

TEST(Devices, MeasureMouseMovementBySpeed) {
    TestEngine engine;
    const Control right = Devices::FindControl("Mouse.MoveRight");
    Devices::MovePointer({400, 300});
    engine.RunFrames(1);
    EXPECT_EQ(Devices::Value(right), 0) << "where the pointer starts is no movement";
    Devices::MovePointer({472, 300});
    engine.RunFrames(1);
    EXPECT_NEAR(Devices::Value(right), 6, 0.001);
    engine.RunFrames(1);
    EXPECT_EQ(Devices::Value(right), 0);
}

TEST(Devices, MouseMovementGoesOnWhereThePointerStops) {
    TestEngine engine;
    const Control right = Devices::FindControl("Mouse.MoveRight");
    Devices::MovePointer({1270, 300});
    engine.RunFrames(1);
    // From 1270 the steps would lead to 1342, but the pointer stops at 1279. In the second round
    // it can't move at all, and the movement still reads 6.
    for (int frame = 0; frame < 2; ++frame) {
        Devices::MovePointerBy({30, 0});
        Devices::MovePointerBy({42, 0});
        engine.RunFrames(1);
        EXPECT_NEAR(Devices::Value(right), 6, 0.001);
        EXPECT_EQ(Devices::PointerPosition(), Vector2(1279, 300));
    }
}
