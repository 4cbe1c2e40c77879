/*
 * Checks how on-screen buttons and sticks turn fingers into values of controller controls. The
 * fixture's Touch places or lifts a finger through Devices and runs a frame, after which the tests
 * read the target control, an action bound to it or the stick's knob. Fingers are told apart by
 * number and stay down until lifted, so several can be down at once.
 */
#include "engine/input/touch_controls.h"

#include "engine/input/input_action_set.h"
#include "support/test_canvas.h"

using namespace engine;

namespace {

const Control south = Devices::FindControl("Pad.South");
const Control stickUp = Devices::FindControl("Pad.LeftStick.Up");
const Control stickRight = Devices::FindControl("Pad.LeftStick.Right");

class TouchTest : public testing::Test {
protected:
    TestCanvas canvas;

    void Touch(std::int64_t finger, const Vector2& place, bool isDown = true) {
        Devices::SetTouch(finger, place, isDown);
        canvas.RunFrames(1);
    }
    Ref<TouchButton> AddButton(const Rect& place) {
        auto button = canvas.Add("button", {}, place)->object->Add<TouchButton>();
        button->target = south;
        return button;
    }
};

} // namespace

TEST_F(TouchTest, AButtonIsHeldWhileTheFingerStays) {
    InputActionSet actions;
    const auto horn = actions.Add("horn", {south});
    AddButton({100, 100, 50, 50});
    Touch(1, {90, 120});
    EXPECT_FALSE(horn->IsPressed()) << "beside it";
    Touch(2, {120, 120});
    EXPECT_TRUE(horn->WasPressed()) << "in the frame of the touch, in which the canvas hears of it too";
    EXPECT_EQ(actions.LastStyle(), DeviceStyle::TOUCH);
    // Sliding off the button doesn't release it; lifting the finger does.
    Touch(2, {300, 300});
    EXPECT_TRUE(horn->IsPressed());
    Touch(2, {300, 300}, false);
    EXPECT_TRUE(horn->WasReleased());
}

TEST_F(TouchTest, AButtonThatCantBeSeenIsNotHeld) {
    auto button = AddButton({100, 100, 50, 50});
    // Switching off either the component or its object has to release the control, and switching
    // it on again must not take up the finger that is still down. A stick does take it up, as
    // AStickKnowsTheFingerThatStayedWhileItWasAway shows.
    const std::pair<const char*, std::function<void(bool)>> switches[] = {
        {"component", [&](bool on) { button->SetEnabled(on); }},
        {"object", [&](bool on) { button->object->SetActive(on); }},
    };
    for (const auto& [name, set] : switches) {
        Touch(1, {120, 120});
        EXPECT_TRUE(Devices::IsPressed(south)) << name;
        set(false);
        canvas.RunFrames(1);
        EXPECT_FALSE(Devices::IsPressed(south)) << name;
        set(true);
        canvas.RunFrames(1);
        EXPECT_FALSE(Devices::IsPressed(south)) << name << ": the finger has to come again";
        Touch(1, {120, 120}, false);
    }
}

TEST_F(TouchTest, AButtonMayLeaveDragsToTheStickBelow) {
    // The button lies within the stick's rectangle, so both could take a finger that starts on it.
    AddButton({100, 100, 50, 50})->leavesDrags = true;
    auto stick = canvas.Add("stick", {}, {0, 0, 400, 400})->object->Add<TouchStick>();
    stick->startsAtFinger = true;

    Touch(1, {120, 120});
    EXPECT_FALSE(Devices::IsPressed(south)) << "it may become a drag";
    // A tap is known only when the finger leaves, so the press comes with the lifting and lasts
    // one frame.
    Touch(1, {120, 120}, false);
    EXPECT_TRUE(Devices::IsPressed(south)) << "a tap";
    canvas.RunFrames(1);
    EXPECT_FALSE(Devices::IsPressed(south));

    Touch(2, {120, 120});
    canvas.RunFrames(20);
    EXPECT_TRUE(Devices::IsPressed(south)) << "held";
    Touch(2, {120, 120}, false);

    Touch(3, {120, 120});
    // The move hands the finger to the stick. Lifting it later is no tap on the button, although
    // it began there.
    Touch(3, {120, 320});
    EXPECT_TRUE(Devices::IsPressed(stickUp));
    canvas.RunFrames(20);
    Touch(3, {120, 320}, false);
    EXPECT_FALSE(Devices::IsPressed(south));
}

TEST_F(TouchTest, AButtonOnACanvasWithoutPointersTakesNoFinger) {
    AddButton({100, 100, 50, 50});
    canvas.canvas->acceptsPointers = false;
    Touch(1, {120, 120});
    EXPECT_FALSE(Devices::IsPressed(south));
}

TEST_F(TouchTest, AControlCoversTheRectangleThatItIsGiven) {
    auto button = SceneObject::Make("button")->Add<TouchButton>();
    button->target = south;
    Touch(1, {120, 120});
    EXPECT_FALSE(button->HasReferences());
    EXPECT_FALSE(button->Contains({120, 120}));

    // This spans x 100 to 150 and y 100 to 130. The button takes the centre (125, 115) as its
    // position and the size as its scale.
    auto place = canvas.Add("place", {}, {100, 100, 50, 30});
    button->SetRectangle(place, canvas.canvas);
    EXPECT_TRUE(button->HasReferences());
    Touch(2, {120, 120});
    EXPECT_TRUE(Devices::IsPressed(south));
    EXPECT_EQ(button->Position(), Vector3(125, 115, 0));
    EXPECT_EQ(button->transform->LocalScale(), Vector3(50, 30, 1));

    // The button outlives its rectangle and has to release the control while finger 2 is still
    // down.
    DestroyNow(place->object);
    canvas.RunFrames(1);
    EXPECT_FALSE(Devices::IsPressed(south));
    EXPECT_FALSE(button->HasReferences());
}

TEST_F(TouchTest, AStickFollowsTheFingerAsFarAsItReaches) {
    auto stick = canvas.Add("stick", {}, {100, 100, 200, 100})->object->Add<TouchStick>();
    stick->knob = canvas.Add("knob");
    AddButton({100, 100, 20, 20});
    Touch(1, {110, 110});
    EXPECT_EQ(Devices::Value(stickRight), 0) << "the button above it has the finger";
    Touch(2, {200, 175});
    // The centre is (200, 150) and the reach 50, half the shorter side, so 25 upwards gives 0.5.
    EXPECT_FLOAT_EQ(Devices::Value(stickUp), 0.5f);
    EXPECT_EQ(Vector2(stick->knob->Position()), Vector2(200, 175));
    // The stick follows the finger outside its rectangle, but value and knob stop at the reach:
    // 200 + 50 = 250.
    Touch(2, {900, 150});
    EXPECT_FLOAT_EQ(Devices::Value(stickRight), 1);
    EXPECT_EQ(Devices::Value(stickUp), 0);
    EXPECT_EQ(Vector2(stick->knob->Position()), Vector2(250, 150));
    Touch(2, {900, 150}, false);
    EXPECT_EQ(Devices::Value(stickRight), 0);
    EXPECT_EQ(Vector2(stick->knob->Position()), Vector2(200, 150));

    stick->startsAtFinger = true;
    // Now the place of the first touch is the centre: it gives 0, and 25 upwards from there gives
    // 0.5.
    Touch(3, {130, 130});
    EXPECT_EQ(Devices::Value(stickUp), 0);
    Touch(3, {130, 155});
    EXPECT_FLOAT_EQ(Devices::Value(stickUp), 0.5f);
    Touch(3, {130, 155}, false);

    stick->SetJoystickVisible(false);
    EXPECT_FALSE(stick->knob->object->IsActive());
    Touch(4, {250, 150});
    EXPECT_EQ(Devices::Value(stickRight), 0);
}

TEST_F(TouchTest, AStickKnowsTheFingerThatStayedWhileItWasAway) {
    auto stick = canvas.Add("stick", {}, {0, 0, 200, 200})->object->Add<TouchStick>();
    stick->knob = canvas.Add("knob");
    for (const bool stays : {true, false}) {
        Touch(1, {100, 100});
        Touch(1, {100, 200});
        stick->object->SetActive(false);
        canvas.RunFrames(1);
        EXPECT_EQ(Devices::Value(stickUp), 0);
        if (!stays) Touch(1, {100, 200}, false);
        stick->object->SetActive(true);
        canvas.RunFrames(1);
        // A finger that stayed is again 100 above the centre, which is the full reach. One lifted
        // in the meantime must leave the stick at rest.
        EXPECT_EQ(Devices::Value(stickUp), stays ? 1 : 0);
        EXPECT_EQ(Vector2(stick->knob->Position()), Vector2(100, stays ? 200 : 100));
        Touch(1, {100, 200}, false);
    }
}

TEST_F(TouchTest, AStickTakesAFingerThatWasThereFirst) {
    auto stick = canvas.Add("stick", {}, {0, 0, 200, 200})->object->Add<TouchStick>();
    stick->object->SetActive(false);
    Touch(1, {100, 100});
    Touch(1, {100, 200});
    stick->object->SetActive(true);
    canvas.RunFrames(1);
    // The place is measured from the centre of the rectangle, not from where the stick first meets
    // the finger, which would give 0.
    EXPECT_EQ(Devices::Value(stickUp), 1);
    Touch(1, {100, 200}, false);
    EXPECT_EQ(Devices::Value(stickUp), 0);
}

TEST_F(TouchTest, TellsOncePerFrameThatControlsCameOrWent) {
    int notices = 0;
    TouchControls::changed.Add(canvas.canvas.Get(), [&] { ++notices; });
    AddButton({0, 0, 10, 10});
    auto second = AddButton({0, 0, 10, 10});
    // The list changes at once, while the notice waits for a frame. Two buttons added before it
    // make one notice, and the further frames add none.
    EXPECT_EQ(TouchControls::All().size(), 2u);
    canvas.RunFrames(3);
    EXPECT_EQ(notices, 1);
    second->object->SetActive(false);
    EXPECT_EQ(TouchControls::All().size(), 1u);
    canvas.RunFrames(3);
    EXPECT_EQ(notices, 2);
}
