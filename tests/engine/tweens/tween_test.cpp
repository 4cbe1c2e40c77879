/*
 * Checks tweens by letting them move a number on a small component while the test engine runs for
 * set times. Most use linear easing, so the expected value follows directly from the time that has
 * passed. The component also writes down which callbacks it heard, which lets the tests check
 * their number and order. The last test covers the easing curves by themselves.
 */
#include "engine/tweens/tween.h"

#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/tweens/transform_tweens.h"
#include "support/test_game.h"

using namespace engine;

namespace {

class Dimmer : public Component {
public:
    float light = 0;
    // Gets a dot for a step, an exclamation mark for a completion and a word when a wait ends, in
    // the order they happen.
    std::string heard;

    void Count() { heard += '.'; }
    void Complete() { heard += '!'; }
    // The routine is suspended until the tween ends and only then writes its word.
    Routine WaitFor(Tween tween) {
        co_await tween;
        heard += "waited";
    }
    static void Describe(TypeBuilder<Dimmer>& type) { type.Base<Component>(); }
};

class Tweening : public testing::Test {
protected:
    Tweening() {
        Types::Add<Dimmer>();
        object = SceneObject::Make("lamp");
        lamp = object->Add<Dimmer>();
    }
    ValueTween<float> Light(float to, float seconds) { return TweenValue(*lamp, &Dimmer::light, to, seconds); }

    // Declared first, so the engine is there before the references below it and is destroyed after
    // them.
    TestEngine engine;
    Ref<SceneObject> object;
    Ref<Dimmer> lamp;
};

} // namespace

TEST_F(Tweening, MovesFromWhereTheValueStandsAndEndsExactlyThere) {
    lamp->light = 2;
    Tween tween = Light(4.1f, 1);
    tween.Ease(Easing::LINEAR).OnCompleted(lamp.Get(), &Dimmer::Complete);
    engine.RunSeconds(0.5);
    // Halfway from 2 to 4.1 is 2 + 2.1 / 2 = 3.05.
    EXPECT_NEAR(lamp->light, 3.05f, 0.001f);
    EXPECT_TRUE(tween.IsRunning());
    engine.RunSeconds(0.5);
    EXPECT_EQ(lamp->light, 4.1f);
    EXPECT_EQ(lamp->heard, "!");
    EXPECT_FALSE(tween.IsRunning());
}

TEST_F(Tweening, SetsTheStartAtOnceEvenBeforeADelay) {
    lamp->light = 5;
    // The delay and the movement take 0.6 seconds together. The test looks at 0.49, still within
    // the delay, and at 0.69, after the end.
    Light(1, 0.1f).From(0.5f).Delay(0.5f);
    EXPECT_EQ(lamp->light, 0.5f);
    engine.RunSeconds(0.49);
    EXPECT_EQ(lamp->light, 0.5f);
    engine.RunSeconds(0.2);
    EXPECT_EQ(lamp->light, 1);
}

TEST_F(Tweening, StandsStillWithTheGameUnlessUnscaled) {
    Tween tween = Light(1, 1).Ease(Easing::LINEAR);
    Time::scale = 0;
    engine.RunSeconds(0.5);
    EXPECT_EQ(lamp->light, 0);
    // A running tween can be switched over; the time that stood still before isn't made up for.
    tween.Unscaled();
    engine.RunSeconds(0.5);
    EXPECT_NEAR(lamp->light, 0.5f, 0.001f);
    Time::scale = 1;
}

TEST_F(Tweening, CanBeKilledInPlaceOrFinishedAtOnce) {
    Tween killed = Light(1, 1).Ease(Easing::LINEAR).OnCompleted(lamp.Get(), &Dimmer::Complete);
    engine.RunSeconds(0.5);
    killed.Kill();
    engine.RunSeconds(1);
    EXPECT_NEAR(lamp->light, 0.5f, 0.001f);
    EXPECT_EQ(lamp->heard, "");

    Tween finished = Light(2, 1).Delay(9).OnCompleted(lamp.Get(), &Dimmer::Complete);
    // Finishing passes over the nine seconds of delay, sets the end value and reports completion.
    // The second call does nothing more, so just one mark is heard.
    finished.Finish();
    finished.Finish();
    EXPECT_EQ(lamp->light, 2);
    EXPECT_EQ(lamp->heard, "!");

    Light(3, 1);
    Tween other = TweenLocalY(*lamp->transform, 5, 0.1f);
    // Only tweens whose target is the component itself end. The transform is a target of its own,
    // so its tween goes on to 5.
    Tweens::KillAll(*lamp);
    engine.RunSeconds(1);
    EXPECT_EQ(lamp->light, 2);
    EXPECT_EQ(lamp->transform->LocalPosition().y, 5);
}

TEST_F(Tweening, GoesOnWhileItsTargetIsOffAndEndsWithIt) {
    object->SetActive(false);
    Light(1, 0.1f);
    engine.RunSeconds(0.2);
    EXPECT_EQ(lamp->light, 1);

    bool isSet = false;
    Tween tween = TweenBetween(*lamp, 0.0f, 1, 1, [&](float) { isSet = true; });
    DestroyNow(object);
    // Cleared after the object is gone, so that only a later step could set it again.
    isSet = false;
    engine.RunFrames(2);
    EXPECT_FALSE(isSet || tween.IsRunning());
}

TEST_F(Tweening, LoopsWithoutEnd) {
    Light(1, 1).Ease(Easing::LINEAR).Loop(TweenLoop::PING_PONG);
    engine.RunSeconds(1.25);
    // After 1.25 seconds the value is a quarter of the way back, at 0.75. A second later it has
    // turned again and has risen to 0.25.
    EXPECT_NEAR(lamp->light, 0.75f, 0.001f);
    engine.RunSeconds(1);
    EXPECT_NEAR(lamp->light, 0.25f, 0.001f);
    // An endless tween would go on writing to the light during the next part.
    Tweens::KillAll(*lamp);

    lamp->light = 0;
    Light(1, 1).Ease(Easing::LINEAR).Loop(TweenLoop::RESTART);
    engine.RunSeconds(2.25);
    EXPECT_NEAR(lamp->light, 0.25f, 0.001f);
}

TEST_F(Tweening, RunsSequencesInTurnAndInLoops) {
    for (const auto loop : {TweenLoop::NONE, TweenLoop::RESTART, TweenLoop::PING_PONG}) {
        lamp->light = 0;
        lamp->heard = "";
        Tween rise = Light(1, 1).Delay(1).Ease(Easing::LINEAR).OnCompleted(lamp.Get(), &Dimmer::Complete);
        // One round takes three seconds: a delay, a rise from 0 to 1 and a rise from 1 to 3. The
        // second tween takes its start when its turn comes, so at 2.5 seconds the light is 2.
        Tween sequence = Tweens::Sequence({rise, Light(3, 1).Ease(Easing::LINEAR)}).Loop(loop);
        for (const float light : {0.0f, 0.5f, 2.0f}) {
            engine.RunSeconds(light == 0 ? 0.5 : 1);
            EXPECT_NEAR(lamp->light, light, 0.001f);
        }
        EXPECT_EQ(lamp->heard, "!");
        engine.RunSeconds(1);
        // At 3.5 seconds a restarted sequence is back in its first delay, which leaves the light
        // at 3. A ping-pong is half a second into its way back, at 2.
        const float afterwards = loop == TweenLoop::NONE ? 3 : loop == TweenLoop::RESTART ? 3 : 2;
        EXPECT_NEAR(lamp->light, afterwards, 0.001f);
        engine.RunSeconds(1);
        // At 4.5 seconds the restarted rise is halfway from its first start, 0, and not from the 3
        // it found. The ping-pong passes the same point from the other side.
        const float later = loop == TweenLoop::NONE ? 3 : 0.5f;
        EXPECT_NEAR(lamp->light, later, 0.001f);
        sequence.Kill();
    }
}

TEST_F(Tweening, CanBeWaitedForAndSteered) {
    Tween tween = Light(1, 0.1f);
    tween.OnStep(lamp.Get(), &Dimmer::Count).OnCompleted(lamp.Get(), &Dimmer::Complete);
    lamp->StartRoutine(lamp->WaitFor(tween));
    engine.RunSeconds(0.2);
    // All steps come before the completion, and the waiting routine goes on last.
    EXPECT_EQ(lamp->heard, "......!waited");
}

TEST_F(Tweening, TurnsTransformsTheShorterWay) {
    lamp->transform->SetLocalEulerAngles({0, 0, 10});
    TweenLocalRotation(*lamp->transform, {0, 0, -15}, 1).Ease(Easing::LINEAR);
    // From 10 to -15 is a turn of 25 degrees, and a fifth of it leads to 5. The long way round
    // would lead upwards instead.
    engine.RunSeconds(0.2);
    EXPECT_NEAR(lamp->transform->LocalEulerAngles().z, 5, 0.1f);
}

TEST_F(Tweening, LogsAFailureAndEnds) {
    TweenBetween(*lamp, 0.0f, 1, 1, [calls = 0](float) mutable {
        // The third call fails. Exactly one error in the whole second shows that the tween isn't
        // called again.
        if (++calls == 3) throw std::runtime_error("broken");
    });
    engine.RunSeconds(1);
    EXPECT_EQ(engine.TakeErrors(), std::vector<std::string>{"A tween failed: broken"});
}

TEST(Easing, StartsAtZeroAndEndsAtOneWithoutJumps) {
    // Goes through the enum's own table, so a new easing is tested without a change here.
    for (const auto& [name, value] : EnumTableOf<Easing>().members) {
        const auto easing = static_cast<Easing>(value);
        EXPECT_EQ(Ease(easing, 0), 0) << name;
        EXPECT_EQ(Ease(easing, 1), 1) << name;
        float last = 0;
        for (float time = 0; time <= 1; time += 0.001f) {
            const float eased = Ease(easing, time);
            // A thousandth of the time may move the value by 0.05 at most, which leaves room for
            // steep curves but not for jumps.
            EXPECT_NEAR(eased, last, 0.05f) << name << " at " << time;
            last = eased;
        }
    }
    // These pin down the shapes: 1 - 0.5² = 0.75, (1 - cos 45°) / 2 = 0.1464 and 1 - 2^-5 = 0.969.
    // The elastic curve has to shoot past 1.
    EXPECT_FLOAT_EQ(Ease(Easing::OUT_QUAD, 0.5f), 0.75f);
    EXPECT_FLOAT_EQ(Ease(Easing::IN_OUT_SINE, 0.25f), 0.14644662f);
    EXPECT_NEAR(Ease(Easing::OUT_EXPONENTIAL, 0.5f), 0.97f, 0.002f);
    EXPECT_GT(Ease(Easing::OUT_ELASTIC, 0.15f), 1.2f);
}
