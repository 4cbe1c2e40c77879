/*
 * Plays the crab's animations on the beach and checks states, transitions, notices and the values
 * that states move. The tests set parameters or name a state, run frames or seconds and then
 * compare the current state and what the crab has written down. Transitions need a frame after a
 * parameter is set, while Play takes hold at once. Some tests change the controller itself to
 * bring in faults or a blend.
 */
#include "beach.h"

using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(Beach, ATriggerPlaysAStateWhoseNoticesComeInTimeAndThatLeadsBack) {
    animator->SetTrigger("attack");
    game.RunFrames(1);
    EXPECT_EQ(animator->CurrentState(), "attack");
    // Throws away what the idle state has said so far, so that the next lines come from the attack
    // alone.
    Heard();
    game.RunSeconds(0.3);
    EXPECT_THAT(Heard(), ElementsAre("bite 50"));
    game.RunSeconds(0.3);
    EXPECT_THAT(Heard(), ElementsAre("done"));
    EXPECT_EQ(animator->CurrentState(), "idle");
    game.RunSeconds(1);
    EXPECT_THAT(Heard(), ElementsAre("tick", "tick"));
}

TEST_F(Beach, ALongFrameTellsAllNoticesThatItPassesInOrder) {
    animator->SetTrigger("attack");
    game.RunFrames(1);
    Heard();
    // The one frame now counts for sixty times its length. It runs through the attack, over its
    // end and into the idle state, and the notices must come in that order.
    animator->speed = 60;
    game.RunFrames(1);
    EXPECT_THAT(Heard(), ElementsAre("bite 50", "done", "tick"));
}

TEST_F(Beach, ParametersChooseTheState) {
    // Starts from the idle state, so that each answer depends on the parameters and not on where
    // the last check ended.
    const auto stateAfter = [&](auto set) {
        animator->Play("idle");
        set();
        game.RunFrames(1);
        return animator->CurrentState();
    };
    EXPECT_EQ(stateAfter([&] { animator->SetFloat("proximity", 0.5f); }), "idle");
    EXPECT_EQ(stateAfter([&] { animator->SetFloat("proximity", 0.6f); }), "near");
    // Parameters outlast a change of state. Left at 0.6, this one would lead to "near" again in
    // the next check.
    animator->SetFloat("proximity", 0);
    // An unknown trigger changes nothing, and an unknown flag reads as false.
    EXPECT_EQ(stateAfter([&] { animator->SetTrigger("unheard of"); }), "idle");
    EXPECT_FALSE(animator->GetBool("unheard of"));

    EXPECT_EQ(stateAfter([&] { animator->SetBool("detectsPlayer", true); }), "raised");
    animator->SetBool("detectsPlayer", false);
    // The flag is already off, yet the state holds until its end, between 0.9 and 1.1 seconds
    // after it began.
    game.RunSeconds(0.9);
    EXPECT_EQ(animator->CurrentState(), "raised"); // which waits for its end
    game.RunSeconds(0.2);
    EXPECT_EQ(animator->CurrentState(), "idle");

    animator->Play("attack");
    animator->SetBool("banished", true);
    game.RunFrames(1);
    EXPECT_EQ(animator->CurrentState(), "gone"); // from any state
}

TEST_F(Beach, AStateMovesWhatLiesBelow) {
    const auto claw = crab->object->FindChild("Claw");
    EXPECT_FALSE(claw->IsActive());
    animator->Play("attack");
    // No frame has run since Play, so the new state's values must be applied in the call itself.
    EXPECT_TRUE(claw->IsActive());
    game.RunSeconds(0.25);
    EXPECT_NEAR(claw->transform->LocalEulerAngles().x, 45, 0.1);
    animator->Play("idle");
    animator->SetFloat("fullness", 0.5f);
    game.RunFrames(1);
    // The belly's scale follows the parameter and not a curve over time: a fullness of 0.5 gives
    // 1.5.
    EXPECT_EQ(crab->object->FindChild("Belly")->transform->LocalScale(), Vector3(1.5f));
}

TEST_F(Beach, SwitchedOffItForgetsWhatItWasDoing) {
    animator->SetBool("detectsPlayer", true);
    game.RunFrames(1);
    animator->SetEnabled(false);
    animator->SetEnabled(true);
    EXPECT_EQ(animator->CurrentState(), "raised"); // the component alone only rests
    // Switching off the object, unlike the component, clears the state and the parameters. If the
    // flag had stayed set, the frame below would raise the claw again.
    crab->object->SetActive(false);
    crab->object->SetActive(true);
    game.RunFrames(1);
    EXPECT_EQ(animator->CurrentState(), "idle");
    EXPECT_FALSE(animator->GetBool("detectsPlayer"));
}

TEST_F(Beach, APauseStopsItUnlessItIgnoresScaledTime) {
    // The scale is shared by the whole program, so the fixture's destructor puts it back to 1.
    Time::scale = 0;
    Heard();
    game.RunSeconds(1);
    EXPECT_THAT(Heard(), IsEmpty());
    animator->isUnscaled = true;
    game.RunSeconds(1);
    EXPECT_THAT(Heard(), ElementsAre("tick", "tick"));
}

TEST_F(Beach, ANoticeMayDestroyItsOwnObject) {
    animator->SetBool("banished", true);
    // The notice destroys the crab while its animator is still telling notices, so the animator
    // must not touch itself afterwards. The reference turns false by itself.
    game.RunSeconds(1.1);
    EXPECT_FALSE(crab);
}

TEST_F(Beach, WhatANoticeGetsWrongIsLoggedAndTheNextIsTold) {
    const auto controller = Assets::Get<AnimatorController>("animators/crab");
    // The three are due at the same moment: one throws, one gets a word where a number belongs,
    // and the last must still be heard.
    controller->states[4].notices = {
        {0.1f, "", "Fail", {}}, {0.1f, "", "Bite", {"hard"}}, {0.1f, "", "Say", {"still here"}}};
    // The word "hard" can be found wrong beforehand, but that Fail throws shows only when it is
    // called.
    EXPECT_EQ(animator->Problems().size(), 1u);
    game.TakeErrors();
    Heard();
    animator->Play("gone");
    game.RunSeconds(0.2);
    EXPECT_THAT(Heard(), ElementsAre("still here"));
    EXPECT_GE(game.TakeErrors().size(), 2u);
}

TEST_F(Beach, ContentCanBeAskedWhatItOffersAndLacks) {
    const auto controller = Assets::Get<AnimatorController>("animators/crab");
    EXPECT_THAT(controller->Methods(), ElementsAre("Crab.Bite", "Leave", "Say"));
    EXPECT_THAT(animator->Problems(), IsEmpty());
    // A missing next state and a missing object give one problem each, and each names the culprit
    // so that it can be found in the content.
    controller->states[0].next = "nowhere";
    controller->states[1].values[0].object = "Third claw";
    EXPECT_THAT(animator->Problems(), ElementsAre(testing::HasSubstr("nowhere"), testing::HasSubstr("Third claw")));
}

TEST_F(Beach, ATransitionCanTakeItsTimeToReachTheNewPose) {
    const auto controller = Assets::Get<AnimatorController>("animators/crab");
    controller->states[3].values = {{"Belly", "Transform.localPosition.y", {Curve::Constant(8)}, ""}};
    // The blend lasts a second from 0 to 8, so the belly is at 4 after half of it. After 1.1
    // seconds it must be at exactly 8, with no rest of the old pose mixed in.
    controller->states[0].transitions[2].blend = 1;
    animator->SetFloat("proximity", 1);
    game.RunFrames(1);
    const auto belly = crab->object->FindChild("Belly")->transform;
    EXPECT_EQ(belly->LocalPosition().y, 0);
    game.RunSeconds(0.5);
    EXPECT_NEAR(belly->LocalPosition().y, 4, 0.01);
    game.RunSeconds(0.6);
    EXPECT_EQ(belly->LocalPosition().y, 8);
}
