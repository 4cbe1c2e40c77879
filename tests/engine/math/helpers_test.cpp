/*
 * Checks the math helpers with inputs whose results can be worked out by hand. Curves and
 * gradients are evaluated at, between and beyond their keys, also after being read from JSON.
 * Random is steered through static state in two ways: Script fixes the coming draws for exact
 * results, Seed makes the statistical checks repeatable. A random test therefore scripts or seeds
 * before it draws.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <limits>
#include <set>

#include "engine/math/approach.h"
#include "engine/math/curve.h"
#include "engine/math/gradient.h"
#include "engine/math/noise.h"
#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/reflection/json_reader.h"
#include "engine/reflection/type_builder.h"

using namespace engine;

namespace {

constexpr float infinity = std::numeric_limits<float>::infinity();

// The tolerance is absolute and serves unit vectors and degrees alike. It knows no wrapping, so
// 359.99 against 0 fails. Pass the computed value first, as only that one is printed.
void ExpectAlike(const Vector3& a, const Vector3& b) {
    EXPECT_LT(glm::distance(a, b), 1e-4f) << a.x << " " << a.y << " " << a.z;
}

} // namespace

TEST(Curve, RunsSmoothlyThroughItsKeysAndStopsAtItsEnds) {
    // At 1.5 the line has covered a quarter of its span, 10 + 0.25 * 10 = 12.5. The ease follows
    // 3t² - 2t³, which at 0.25 is 0.1875 - 0.03125 = 0.15625.
    const Curve linear = Curve::Linear(1, 10, 3, 20), ease = Curve::Ease(0, 0, 1, 1);
    for (const auto& [time, value] : {std::pair{0.0f, 10.0f}, {1.5f, 12.5f}, {3.0f, 20.0f}, {9.0f, 20.0f}}) {
        EXPECT_FLOAT_EQ(linear.Evaluate(time), value);
    }
    EXPECT_FLOAT_EQ(ease.Evaluate(0.25f), 0.15625f);
    EXPECT_FLOAT_EQ(ease.Evaluate(0.5f), 0.5f);

    // The keys come unsorted. An infinite tangent holds the earlier value right up to the next
    // key, whose own value counts from its exact time on.
    const Curve steps({{2, 5, 0, 0}, {0, 1, 0, infinity}, {1, 3, infinity, infinity}});
    EXPECT_EQ(steps.Evaluate(0.99f), 1);
    EXPECT_EQ(steps.Evaluate(1), 3);
    EXPECT_EQ(Curve().Evaluate(1), 0);
}

TEST(Gradient, BlendsBetweenItsKeys) {
    const Gradient gradient({{1, {1, 1, 1, 0}}, {0, {0, 0, 0, 1}}});
    EXPECT_EQ(gradient.Evaluate(0.25f), (Colour{0.25f, 0.25f, 0.25f, 0.75f}));
    EXPECT_EQ(gradient.Evaluate(-1), (Colour{0, 0, 0, 1}));
    EXPECT_EQ(gradient.Evaluate(2), (Colour{1, 1, 1, 0}));
}

TEST(Keys, MayStandInAnyOrderInContent) {
    Curve curve;
    JsonReader("curve.json").Read(ValueTypeOf<Curve>(), &curve, ParseJson(R"({"keys": [
        {"time": 2, "value": 5}, {"time": 0, "value": 1}, {"time": 1, "value": 3}]})"));
    EXPECT_EQ(curve.Evaluate(0), 1);
    EXPECT_EQ(curve.Evaluate(1), 3);
    EXPECT_EQ(curve.Evaluate(2), 5);

    Gradient gradient;
    JsonReader("gradient.json").Read(ValueTypeOf<Gradient>(), &gradient, ParseJson(R"({"keys": [
        {"time": 1, "colour": [1, 1, 1, 0]}, {"time": 0, "colour": [0, 0, 0, 1]}]})"));
    EXPECT_EQ(gradient.Evaluate(0.25f), (Colour{0.25f, 0.25f, 0.25f, 0.75f}));
}

TEST(Random, ReachesBothEndsOfAFloatRangeAndNoTopOfAnIntegerRange) {
    // One value for each of the next four draws. An integer draw of 1 would land on the excluded 4
    // and must give 3; 0.5 of three numbers is 1.5, so index 1 is picked.
    Random::Script({0, 1, 1, 0.5f});
    EXPECT_EQ(Random::Range(2.0f, 4.0f), 2);
    EXPECT_EQ(Random::Range(2.0f, 4.0f), 4);
    EXPECT_EQ(Random::Range(2, 4), 3);
    const std::vector numbers{1, 2, 3};
    EXPECT_EQ(Random::Pick(numbers), 2);
    EXPECT_EQ(Random::Range(5, 5), 5);

    Random::Seed(7);
    std::set<int> seen;
    for (int draw = 0; draw < 200; ++draw) seen.insert(Random::Range(-2, 3));
    EXPECT_EQ(seen, (std::set{-2, -1, 0, 1, 2}));
    const float next = Random::Value();
    Random::Seed(7);
    for (int draw = 0; draw < 200; ++draw) Random::Range(-2, 3);
    EXPECT_EQ(Random::Value(), next);
}

TEST(Random, ChoosesByWeight) {
    // The draw is scaled by the sum of the weights: 0.25 * 4 = 1 still falls to the first entry,
    // 0.26 * 4 = 1.04 to the second. Zero, negative and NaN weights are passed over even by a draw
    // of 0. In the last row a draw of 1 must stop at the last positive weight, whatever the sum
    // rounds to.
    const struct {
        std::vector<float> weights;
        float drawn;
        int index;
    } cases[] = {{{}, 0, -1},
                 {{0, 0}, 0, -1},
                 {{1, 3}, 0.25f, 0},
                 {{1, 3}, 0.26f, 1},
                 {{0, 1}, 0, 1},
                 {{-5, 2}, 0.9f, 1},
                 {{std::nanf(""), 3}, 0, 1},
                 {{1, infinity, 2}, 0, 1},
                 {{.1f, .1f, .1f, .1f, .1f, .1f, .1f, 0}, 1, 6}};
    for (const auto& [weights, drawn, index] : cases) {
        Random::Script({drawn});
        EXPECT_EQ(Random::WeightedIndex(weights), index) << testing::PrintToString(weights);
    }
}

TEST(Random, SpreadsPointsEvenly) {
    Random::Seed(3);
    int inInnerHalf = 0;
    Vector3 sum(0);
    for (int draw = 0; draw < 4000; ++draw) {
        const Vector2 inDisc = Random::InDisc();
        EXPECT_LE(glm::length(inDisc), 1.0001f);
        // A circle of radius √0.5 has half the area of the disc, so even spreading puts about 2000
        // of 4000 points inside. The allowed 120 is almost four standard deviations of 31.6.
        if (glm::length(inDisc) < std::sqrt(0.5f)) ++inInnerHalf;
        const Vector3 onSphere = Random::OnSphere();
        EXPECT_NEAR(glm::length(onSphere), 1, 1e-5f);
        sum += onSphere;
    }
    EXPECT_NEAR(inInnerHalf, 2000, 120);
    EXPECT_LT(glm::length(sum) / 4000, 0.05f);
}

TEST(Noise, IsSmoothAndFillsItsRange) {
    float lowest = 1, highest = 0, last = Noise(-20, -20 * 0.37f);
    for (float x = -20; x < 20; x += 0.01f) {
        const float height = Noise(x, x * 0.37f);
        EXPECT_NEAR(height, last, 0.05f) << x;
        last = height;
        lowest = std::min(lowest, height);
        highest = std::max(highest, height);
    }
    EXPECT_GE(lowest, 0);
    EXPECT_LT(lowest, 0.25f);
    EXPECT_GT(highest, 0.75f);
    EXPECT_LE(highest, 1);
}

TEST(Approach, NeverPassesTheTarget) {
    EXPECT_EQ(MoveTowards(1.0f, -5.0f, 2), -1);
    EXPECT_EQ(MoveTowards(1.0f, 2.0f, 2), 2);
    EXPECT_EQ(MoveTowards(Vector3(0), Vector3(0, 10, 0), 3), Vector3(0, 3, 0));
    EXPECT_EQ(MoveTowards(Vector3(1), Vector3(1), 0), Vector3(1));
    EXPECT_EQ(Approach(10.0f, 20.0f, 0.1f), 11);
    EXPECT_EQ(Approach(10.0f, 20.0f, 1.7f), 20);
    EXPECT_EQ(RoundHalfToEven(2.5f), 2);
    EXPECT_EQ(RoundHalfToEven(-3.5f), -4);
    EXPECT_EQ(Normalized(Vector3(1e-6f, 0, 0)), Vector3(0));
}

TEST(Rotations, TurnClockwiseAsSeenFromTheTipOfTheirAxis) {
    ExpectAlike(FromEuler({0, 90, 0}) * forward, right);
    ExpectAlike(FromEuler({90, 0, 0}) * forward, -up);
    ExpectAlike(FromEuler({0, 0, 90}) * right, up);
    ExpectAlike(FromEuler({90, 90, 0}) * up, right); // x before y
    ExpectAlike(LookRotation({3, 0, 0}) * forward, right);
    ExpectAlike(LookRotation({0, 5, 0}) * forward, up);
    EXPECT_FLOAT_EQ(SignedAngle(forward, right, up), 90);
    EXPECT_FLOAT_EQ(SignedAngle(right, forward, up), -90);
    EXPECT_EQ(AngleBetween(Vector3(0), up), 0);
}

TEST(Rotations, KeepTheirEulerAngles) {
    for (const Vector3 degrees : {Vector3(10, 350, 20), Vector3(300, 45, 359), Vector3(0, 180, 0)}) {
        ExpectAlike(ToEuler(FromEuler(degrees)), degrees);
    }
    // Simply wrapped into 0 to 360, this tiny negative angle would round to 360 in a float.
    EXPECT_EQ(ToEuler(FromEuler({0, 0, -1e-6f})).z, 0);
    // With x at 90 the y and z turns share one axis, so different angles describe the same
    // rotation. Compare the rotations here, not the angles.
    const Quaternion steep = FromEuler({90, 30, 0});
    EXPECT_LT(AngleBetween(FromEuler(ToEuler(steep)), steep), 0.1f);
}

TEST(Rotations, TurnOneIntoAnother) {
    // The short way from 10 to 350 is 20 degrees, back through 0, so a step of 5 degrees and a
    // quarter of the way both arrive at 5.
    const Quaternion from = FromEuler({0, 10, 0}), to = FromEuler({0, 350, 0});
    EXPECT_NEAR(AngleBetween(from, to), 20, 1e-3f);
    ExpectAlike(ToEuler(RotateTowards(from, to, 5)), {0, 5, 0});
    EXPECT_LT(AngleBetween(RotateTowards(from, to, 50), to), 1e-3f);
    ExpectAlike(ToEuler(Slerp(from, to, 0.25f)), {0, 5, 0});
    EXPECT_LT(AngleBetween(Slerp(from, to, 2), to), 1e-3f);
}
