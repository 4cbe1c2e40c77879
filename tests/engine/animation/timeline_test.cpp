/*
 * Plays the storm's timeline in simulated time and compares what it has done after each stretch
 * with what was due by then. Heard() is read before Play so that earlier entries don't count, and
 * each later reading is expected to hold just what came since the one before.
 */
#include "beach.h"
#include "engine/render/light.h"

using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(Beach, ATimelineMovesValuesPlaysAnimatorsAndSignals) {
    const auto light = storm->object->GetInChildren<Light>();
    Heard();
    storm->Play();
    EXPECT_TRUE(storm->IsPlaying());
    game.RunSeconds(0.45);
    EXPECT_EQ(animator->CurrentState(), "attack");
    EXPECT_THAT(Heard(), ElementsAre("begins", "bite 50"));
    // The stretches add up to 1.0, 1.6 and 2.1 seconds. Nothing is read at 1.6, so "thunder" and
    // "over" may come anywhere after 1.0.
    game.RunSeconds(0.55);
    EXPECT_THAT(Heard(), ElementsAre("hidden", "done", "tick"));
    EXPECT_NEAR(light->colour.r, 0.5f, 0.01f);
    EXPECT_EQ(light->colour.g, 0.25f);
    EXPECT_EQ(storm->Position().y, 4);
    game.RunSeconds(0.6);
    EXPECT_EQ(animator->CurrentState(), "near");
    EXPECT_FALSE(crab->object->FindChild("Claw")->IsActive());
    EXPECT_FALSE(light->IsEnabled());
    game.RunSeconds(0.5);
    EXPECT_FALSE(storm->IsPlaying());
    EXPECT_THAT(Heard(), ElementsAre("thunder", "over"));
}

TEST_F(Beach, AStoppedTimelineDoesNotCompleteAndBeginsAnewWhenItIsEnabled) {
    Heard();
    storm->Play();
    game.RunSeconds(1);
    storm->Stop();
    game.RunSeconds(2);
    EXPECT_THAT(Heard(), testing::Not(testing::Contains("over")));

    storm->playsWhenEnabled = true;
    storm->SetEnabled(false);
    storm->timeline = nullptr;
    storm->SetEnabled(true);
    EXPECT_THAT(Heard(), IsEmpty());
    // Assigning a timeline starts nothing by itself; the switch off and on does.
    storm->SetEnabled(false);
    storm->timeline = Assets::Get<Timeline>("timelines/storm");
    storm->SetEnabled(true);
    EXPECT_THAT(Heard(), ElementsAre("begins"));
}
