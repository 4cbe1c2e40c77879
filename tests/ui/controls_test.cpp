/*
 * Checks two helpers of the controls on a real canvas. The focus frame has to follow whatever is
 * selected, be it by the mouse or by a controller, and vanish when that can't be used or is gone.
 * The button wrapper has to hold back clicks until its appearance has ended, also when it is
 * hidden and shown again.
 */
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/graphic_effect.h"
#include "support/saloon.h"
#include "ui/basic_button.h"
#include "ui/basic_button_wrapper.h"
#include "ui/controller_focus_grabber.h"
#include "ui/ui_focus_object.h"

using namespace murkwell;

namespace {

Vector2 MiddleOf(const Ref<SceneObject>& object) {
    // The area holds two opposite corners, x and y of one and z and w of the other. From {10, 20,
    // 30, 60} the middle is {20, 40}.
    const Vector4 area = RectTransform::Of(object.Get())->AreaOnScreen();
    return {(area.x + area.z) / 2, (area.y + area.w) / 2};
}

} // namespace

TEST(FocusFrame, LiesOverWhatTheMouseOrAControllerIsOn) {
    Saloon saloon;
    const auto frame = saloon.Put("ui/kit/focus_frame")->FindChild("Frame");
    const auto button = saloon.Put("ui/kit/button");
    // A corner away from the button, so that nothing is under the pointer.
    Devices::MovePointer({5, 5});
    saloon.engine.RunFrames(2);
    EXPECT_FALSE(frame->IsActive());
    Devices::MovePointer(MiddleOf(button));
    saloon.engine.RunFrames(2);
    EXPECT_TRUE(frame->IsActive());
    EXPECT_EQ(MiddleOf(frame), MiddleOf(button));
    EXPECT_EQ(EventSystem::Selected(), button);
    Devices::MovePointer({5, 5});
    saloon.engine.RunFrames(2);
    EXPECT_FALSE(frame->IsActive());
    EXPECT_FALSE(EventSystem::Selected());

    // The pointer is off the button by now, so the selection that follows comes from the grabber.
    const auto grabber = button->Add<ControllerFocusGrabber>();
    grabber->selectThis = button->Get<Selectable>();
    saloon.Tap("Pad.Up"); // he takes up the controller
    EXPECT_EQ(EventSystem::Selected(), button);
    EXPECT_TRUE(frame->IsActive());
    const auto group = button->Add<CanvasGroup>();
    // A group that takes no input hides the frame although the button is still selected, and the
    // frame comes back with it.
    for (const bool isUsable : {false, true}) { // as behind the settings
        group->SetInteractable(isUsable);
        saloon.engine.RunFrames(1);
        EXPECT_EQ(frame->IsActive(), isUsable);
    }
    // The button goes while it is selected, and the frame must not hold on to it.
    DestroyNow(button);
    saloon.engine.RunFrames(1);
    EXPECT_FALSE(frame->IsActive());
}

TEST(ButtonWrapper, CannotBeClickedBeforeItHasAppeared) {
    Saloon saloon;
    const auto drawer = RectTransform::Make("Drawer", saloon.canvas)->object;
    // Inactive until the fields are set, so the wrapper first appears with the delay and the
    // effect given below.
    drawer->SetActive(false);
    const auto wrapper = Instantiate<BasicButtonWrapper>(Assets::Get<ObjectTemplate>("ui/kit/button"), drawer);
    wrapper->automaticallyAnimateTransition = true;
    wrapper->transitionInDelaySec = 0.2f;
    wrapper->transitionEffect = wrapper->object->Add<TransitionEffect>();
    int clicks = 0;
    wrapper->OnClick.Add(&saloon, [&] { ++clicks; });
    drawer->SetActive(true);
    // The delay of 0.2 seconds and the effect are still running at 0.65 and over at 0.75, so only
    // the second click counts.
    saloon.engine.RunSeconds(0.65);
    // Raised on the inner button itself, past the pointer, so it is the wrapper that has to hold
    // the click back.
    wrapper->button->onClick.Raise();
    EXPECT_EQ(clicks, 0);
    saloon.engine.RunSeconds(0.1);
    wrapper->button->onClick.Raise();
    EXPECT_EQ(clicks, 1);

    drawer->SetActive(false); // while it appears again
    wrapper->automaticallyAnimateTransition = false;
    drawer->SetActive(true);
    saloon.engine.RunSeconds(0.3);
    drawer->SetActive(false);
    // Without the animation nothing is left to wait for, so a click right after this must count.
    // The interrupted appearance may not leave the button locked.
    drawer->SetActive(true);
    wrapper->button->onClick.Raise();
    EXPECT_EQ(clicks, 2);
}
