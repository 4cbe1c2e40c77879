/*
 * Checks that the bar of control prompts shows pictures to match the device in use, and that a row
 * can be pressed with the mouse. A test offers an action on the active layer, feeds key, pad,
 * pointer or touch input and lets frames pass before it reads the bar. The input state is shared
 * by all steps of a test, so the order of taps and frames decides what the bar shows.
 */
#include "engine/input/keyboard.h"
#include "input/control_prompt_entry_ui.h"
#include "support/saloon.h"

using namespace murkwell;

namespace {

class Prompts : public testing::Test {
protected:
    Prompts() {
        bar = saloon.Put("ui/prompts");
        Input().SetActiveActionLayer(ActionLayer::BASE);
    }

    // Registers on the same BASE layer that the constructor made active. Two frames pass here
    // because some tests read the bar straight after the call.
    template <class Action, class... Arguments>
    Shared<Action> Offer(Arguments&&... arguments) {
        const auto action = MakeShared<Action>("prompt.place", std::forward<Arguments>(arguments)...);
        action->showInControlArea = true;
        Input().AddActionListener({action}, ActionLayer::BASE);
        saloon.engine.RunFrames(2);
        return action;
    }

    // The names of all pictures in the bar.
    std::string Pictures() const {
        // Names are parted by one space, so two pictures read "pad-lb pad-rb", and an empty string
        // means that no picture is there.
        std::string names;
        for (const auto& image : bar->GetAllInChildren<Image>()) {
            if (image->Name() == "Picture") names += (names.empty() ? "" : " ") + image->GetSprite()->name;
        }
        return names;
    }
    Ref<Image> Find(const std::string& path) const { return bar->FindChild(path)->Get<Image>(); }

    Saloon saloon;
    Ref<SceneObject> bar;
};

} // namespace

TEST_F(Prompts, FollowTheDevice) {
    Offer<MurkwellPlayerActionPress>(Input().Controls->Interact);
    saloon.Tap("Tab");
    EXPECT_EQ(Pictures(), "key-f");
    Devices::SetValue(Devices::FindControl("F"), 1);
    saloon.engine.RunFrames(1);
    EXPECT_EQ(Pictures(), "key-f-down");
    Devices::SetValue(Devices::FindControl("F"), 0);
    saloon.Tap("Pad.Up");
    EXPECT_EQ(Pictures(), "pad-a");
    Devices::SetTouch(1, {50, 60}, true);
    saloon.engine.RunFrames(2);
    EXPECT_EQ(Pictures(), "");
}

TEST_F(Prompts, ShowWhatThePlayerReadsOnTheKey) {
    Offer<MurkwellPlayerActionPress>(Input().Controls->Interact);
    saloon.Tap("Tab");
    // The control stays F throughout and just its print changes. With an empty print the picture
    // falls back to key-f.
    for (const auto& [print, picture] :
         {std::pair("Z", "key-z"), {"Ö", "key-o-umlaut"}, {"-", "key-minus"}, {"", "key-f"}}) {
        Keyboard::SetPrint(Devices::FindControl("F"), print);
        Keyboard::layoutChanged.Raise();
        saloon.engine.RunFrames(2);
        EXPECT_EQ(Pictures(), picture);
    }
}

TEST_F(Prompts, ShowTheDirectionsOfAnAxisThatTheDeviceHas) {
    Offer<MurkwellPlayerActionAxis>(Input().Controls->RotateItem);
    saloon.Tap("Tab");
    EXPECT_EQ(Pictures(), "mouse-right");
    saloon.Tap("Pad.Up");
    EXPECT_EQ(Pictures(), "pad-lb pad-rb");
}

TEST_F(Prompts, DrainTheRingOfAHeldAction) {
    saloon.Tap("Tab");
    const auto hold = Offer<MurkwellPlayerActionHold>(Input().Controls->Interact, 1.0f);
    // 0.4 of a one-second hold leaves 1 - 0.4 = 0.6 of the ring. The tolerance leaves room for the
    // frame that runs in between.
    hold->currentHoldTime = 0.4f;
    hold->maintainHoldProgress = true;
    saloon.engine.RunFrames(1);
    const auto ring = bar->GetInChildren<ControlPromptEntryUI>()->object->FindChild("Icon 1/Ring Fill");
    ASSERT_TRUE(ring->IsActive());
    EXPECT_NEAR(ring->Get<Image>()->FillAmount(), 0.6f, 0.03f);
}

TEST_F(Prompts, TurnAWheelWhileSomebodyElseEndsTheHold) {
    saloon.Tap("Tab");
    Offer<MurkwellPlayerActionHoldDelegate>(Input().Controls->Interact);
    const auto wheel = bar->GetInChildren<ControlPromptEntryUI>()->object->FindChild("Icon 1/Wheel");
    ASSERT_TRUE(wheel->IsActive());
    // The held key comes first, then the released one: the wheel has to turn during the first 0.3
    // seconds and rest during the second.
    for (const float isHeld : {1, 0}) {
        const Quaternion before = wheel->transform->Rotation();
        Devices::SetValue(Devices::FindControl("F"), isHeld);
        saloon.engine.RunSeconds(0.3);
        EXPECT_EQ(wheel->transform->Rotation() != before, isHeld == 1);
    }
}

TEST_F(Prompts, ArePressedByTheMouseButNotByTheFirstFingerAfterIt) {
    saloon.Tap("Tab");
    const auto press = Offer<MurkwellPlayerActionPress>(Input().Controls->Interact);
    int completed = 0;
    press->OnPressComplete.Add(&saloon, [&] { ++completed; });
    const Vector4 row = RectTransform::Of(bar->GetInChildren<ControlPromptEntryUI>()->object.Get())->AreaOnScreen();
    // Five units in from the corner of the row, so that the pointer lies on it and not on its
    // edge.
    Devices::MovePointer({row.x + 5, row.y + 5});
    saloon.engine.RunFrames(2);
    saloon.Tap("Mouse.Right");
    EXPECT_EQ(completed, 0);
    saloon.Tap("Mouse.Left");
    EXPECT_EQ(completed, 1);
    // The finger lands on the very spot the mouse clicked, yet the count has to stay at 1.
    Devices::SetTouch(1, {row.x + 5, row.y + 5}, true);
    saloon.engine.RunFrames(2);
    EXPECT_EQ(completed, 1);
}
