/*
 * Follows single actions through being pressed, held, filled and let go. HeardEvents joins what an
 * action raises into one text, so that both order and number of events are compared, and Take
 * starts a new text. Time is counted in frames of a sixtieth of a second, and Helm's Press already
 * runs the first one. A hold action that is full completes in each frame until Reset, whereas a
 * press action completes once a press.
 */
#include "input/helm.h"

using namespace murkwell;

namespace {

// Writes down what an action raises.
class HeardEvents : public Trackable {
public:
    explicit HeardEvents(MurkwellPlayerActionBase& action) {
        action.OnPressBegin.Add(this, [this] { Write("begin"); });
        action.OnPressHold.Add(this, [this] { Write("hold"); });
        action.OnPressEnd.Add(this, [this] { Write("end"); });
        action.OnPressComplete.Add(this, [this] { Write("complete"); });
        action.OnEnableStatusChanged.Add(this, [this](bool on) { Write(on ? "on" : "off"); });
    }
    std::string Take() { return std::exchange(heard, {}); }

private:
    void Write(const std::string& event) { heard += (heard.empty() ? "" : " ") + event; }
    std::string heard;
};

} // namespace

TEST(PressAction, CompletesOnceAPress) {
    Helm helm;
    const auto press = helm.Offer<MurkwellPlayerActionPress>(helm.Controls().Interact);
    HeardEvents events(*press);
    helm.Press("F");
    EXPECT_EQ(events.Take(), "begin hold complete");
    helm.engine.RunFrames(1);
    EXPECT_EQ(events.Take(), "hold");
    helm.Release("F");
    EXPECT_EQ(events.Take(), "end");
}

TEST(PressAction, CompletesOnceThoughItOffersMoreUrgentOnes) {
    Helm helm;
    const auto press = helm.Offer<MurkwellPlayerActionPress>(helm.Controls().Interact);
    const auto urgent = MakeShared<MurkwellPlayerActionPress>("prompt", helm.Controls().Back);
    // A lower number is more urgent. The new action goes ahead of this one while the layer is
    // being updated, and the press must not be taken up twice because of that.
    urgent->priority = press->priority - 1;
    int completed = 0;
    Trackable listener;
    press->OnPressComplete.Add(&listener, [&] {
        ++completed;
        helm.input->AddActionListener({urgent}, ActionLayer::BASE);
    });
    helm.Press("F");
    EXPECT_EQ(completed, 1);
}

TEST(PressAction, IgnoresAPressFromBeforeItWasReady) {
    Helm helm;
    Devices::SetValue(Devices::FindControl("F"), 1);
    const auto press = helm.Offer<MurkwellPlayerActionPress>(helm.Controls().Interact);
    HeardEvents events(*press);
    helm.engine.RunFrames(3);
    // A control that was down beforehand raises hold alone. As nothing began, its release raises
    // no end.
    EXPECT_EQ(events.Take(), "hold hold hold");
    helm.Release("F");
    EXPECT_EQ(events.Take(), "");
    helm.Press("F");
    EXPECT_EQ(events.Take(), "begin hold complete");
}

TEST(PressAction, CompletesOnceWhenAButtonOnTheScreenPressesIt) {
    Helm helm;
    const auto press = helm.Offer<MurkwellPlayerActionPress>(helm.Controls().Interact);
    HeardEvents events(*press);
    press->ForcePointerDown();
    helm.engine.RunFrames(3);
    // Three frames give a single hold here, unlike a held key: the button counts as held until the
    // press completes, and end waits for the pointer to go up.
    EXPECT_EQ(events.Take(), "begin hold complete");
    press->ForcePointerUp();
    helm.engine.RunFrames(2);
    EXPECT_EQ(events.Take(), "end");
}

TEST(PressAction, TellsThatItIsOffBeforeItsPressEnds) {
    Helm helm;
    const auto press = helm.Offer<MurkwellPlayerActionPress>(helm.Controls().Interact);
    HeardEvents events(*press);
    press->Disable(true);
    press->Disable(true);
    EXPECT_EQ(events.Take(), "off end");
    helm.Press("F");
    // F is still down when the action comes back, so it must be pressed anew before anything
    // begins.
    press->Enable();
    helm.engine.RunFrames(1);
    EXPECT_EQ(events.Take(), "on");
}

TEST(PressAction, WaitsForTheEndOfAPauseUnlessItIsMeantForIt) {
    Helm helm;
    const auto play = helm.Offer<MurkwellPlayerActionPress>(helm.Controls().Interact);
    const auto menu = helm.Offer<MurkwellPlayerActionPress>(helm.Controls().Interact);
    menu->evaluateWhenPaused = true;
    HeardEvents ofPlay(*play), ofMenu(*menu);
    Game().PauseLite();
    helm.Tap("F");
    EXPECT_EQ(ofPlay.Take(), "");
    EXPECT_EQ(ofMenu.Take(), "begin hold complete end");
    Game().UnpauseLite();
    helm.Press("F");
    EXPECT_EQ(ofPlay.Take(), "begin hold complete");
}

TEST(HoldAction, FillsInRealTimeAndDrainsWhenItIsLetGo) {
    Helm helm;
    // With the game's time stopped, the filling below has to come from real time.
    engine::Time::scale = 0;
    const auto hold = helm.Offer<MurkwellPlayerActionHold>(helm.Controls().Interact, 0.75f);
    int completed = 0, emptied = 0;
    hold->OnPressComplete.Add(&helm, [&] { ++completed; });
    hold->OnPressHoldEmptied.Add(&helm, [&] { ++emptied; });

    helm.Press("F");
    // With the frame of Press this makes 30 frames, or 0.5 s of the 0.75 s needed.
    helm.engine.RunFrames(29);
    EXPECT_NEAR(hold->currentHoldTime, 0.5f, 0.001f);
    helm.Release("F");
    // Draining is as fast as filling: the release and 28 frames make 29 of 30, so a little is
    // left.
    helm.engine.RunFrames(28);
    EXPECT_EQ(emptied, 0);
    helm.engine.RunFrames(10);
    EXPECT_EQ(emptied, 1);

    helm.Press("F");
    // 44 frames in all, one short of the 45 that 0.75 s takes.
    helm.engine.RunFrames(43);
    EXPECT_EQ(completed, 0);
    helm.engine.RunFrames(5);
    EXPECT_GE(completed, 3) << "in each frame until it is reset";
    hold->Reset();
    completed = 0;
    helm.engine.RunFrames(60);
    EXPECT_EQ(completed, 0) << "what is still held is no new press";
}

TEST(HoldAction, MayTakeAControlThatIsHeldAlready) {
    Helm helm;
    helm.Press("F");
    const auto hold = MakeShared<MurkwellPlayerActionHold>("prompt", helm.Controls().Interact, 0.5f);
    // Set before the action is added, which is why Offer is not used: it would add the action and
    // run a frame first.
    hold->allowPreholding = true;
    HeardEvents events(*hold);
    helm.input->AddActionListener({hold}, ActionLayer::BASE);
    helm.engine.RunFrames(3);
    EXPECT_EQ(events.Take(), "hold begin hold");
    EXPECT_GT(hold->currentHoldTime, 0);
}

TEST(HoldAction, BeginsOnceWhileAButtonOnTheScreenHoldsIt) {
    Helm helm;
    // 0.04 s is passed in the third frame, at 0.05 s. Completing also lets go of the forced press,
    // so the button can begin again after Reset without an end in between.
    const auto hold = helm.Offer<MurkwellPlayerActionHold>(helm.Controls().Interact, 0.04f);
    HeardEvents events(*hold);
    hold->ForcePointerDown();
    helm.engine.RunFrames(3);
    EXPECT_EQ(events.Take(), "begin hold hold hold complete");
    EXPECT_FALSE(hold->IsForcePressed());
    hold->Reset();
    helm.engine.RunFrames(1);
    hold->ForcePointerDown();
    helm.engine.RunFrames(1);
    EXPECT_EQ(events.Take(), "begin hold");
}

TEST(HoldDelegateAction, CompletesWhenItsOwnerSaysSo) {
    Helm helm;
    const auto hold = helm.Offer<MurkwellPlayerActionHoldDelegate>(helm.Controls().Interact);
    int completed = 0;
    hold->OnPressComplete.Add(&helm, [&] { ++completed; });
    helm.Press("F");
    helm.engine.RunFrames(59);
    // This kind has no time of its own: after 60 frames, one second, it still waits for Resolve.
    // From then on it completes in each frame until Reset, though F stays down.
    EXPECT_NEAR(hold->currentHoldTime, 1, 0.001);
    EXPECT_EQ(completed, 0);
    hold->Resolve();
    helm.engine.RunFrames(2);
    EXPECT_EQ(completed, 2);
    hold->Reset();
    helm.engine.RunFrames(2);
    EXPECT_EQ(completed, 2);
}

TEST(AxisActions, GiveTheirValueWhileTheirLayerIsLive) {
    Helm helm;
    const auto move = helm.Offer<MurkwellPlayerActionTwoAxis>(helm.Controls().Move);
    const auto turn = helm.Offer<MurkwellPlayerActionAxis>(helm.Controls().RotateItem);
    helm.Press("A");
    helm.Press("W");
    helm.Press("Mouse.Right");
    EXPECT_EQ(helm.input->GetValue(*move), Vector2(-1, 1));
    EXPECT_EQ(helm.input->GetValue(*turn), 1);
    EXPECT_TRUE(helm.input->GetIsActionHeld(*move));
    helm.input->SetActiveActionLayer(ActionLayer::DOCKED);
    // The keys are still down; the values drop to zero because BASE is no longer live.
    EXPECT_EQ(helm.input->GetValue(*move), Vector2(0, 0));
    EXPECT_EQ(helm.input->GetValue(*turn), 0);
    EXPECT_FALSE(helm.input->GetIsActionHeld(*move));
}
