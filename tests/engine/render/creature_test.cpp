/*
 * Checks that a creature's body carries its child objects along when it bends, whether a weight, a
 * clip or a turn bends it. The fixture loads the eel and holds on to its lamp, whose place is the
 * measure in each test. Tests change the pose first, then run frames, then look at the lamp.
 */
#include "engine/render/creature_renderer.h"

#include "engine/animation/animator.h"
#include "engine/assets/object_template.h"
#include "support/test_game.h"

using namespace engine;

namespace {

// Lies along z, with a lamp four metres ahead of its middle. The movement "rise" points all of it upwards.
class Eel : public testing::Test {
protected:
    Eel() {
        Scenes::Make("test");
        eel = Instantiate(Assets::Get<ObjectTemplate>("eel"));
        lamp = eel->FindChild("Body/Lamp")->transform;
        game.RunFrames(1);
    }
    bool IsLampAt(const Vector3& place) { return glm::distance(lamp->Position(), place) < 0.01f; }

    TestEngine game{"reef"};
    Ref<SceneObject> eel;
    Ref<Transform> lamp;
};

} // namespace

TEST_F(Eel, TakesWhatItCarriesAlongWhenItMoves) {
    EXPECT_TRUE(IsLampAt({0, 0, 4}));
    const auto body = eel->FindChild("Body")->Get<CreatureRenderer>();
    body->SetWeight("rise", 1);
    game.RunFrames(1);
    EXPECT_TRUE(IsLampAt({0, 4, 0}));
    EXPECT_GT(lamp->Forward().y, 0.99f);
    EXPECT_GT(body->WorldBounds().High().y, 5);
}

TEST_F(Eel, IsMovedByClipsWhichTellOfMisspeltMovements) {
    const auto animator = eel->Get<Animator>();
    animator->Play("rear");
    game.RunSeconds(0.6);
    EXPECT_TRUE(IsLampAt({0, 4, 0}));

    // Drops what was logged before, so that the pattern meets only the warnings of the next two
    // calls.
    Log::Take();
    animator->Play("strike");
    eel->FindChild("Body")->Get<CreatureRenderer>()->SetWeight("dive", 1);
    std::string told;
    for (const LogLine& line : Log::Take()) told += line.Marked() + '\n';
    EXPECT_THAT(told, testing::ContainsRegex("warning: .*stirke.*\nwarning: .*dive"));
}

TEST_F(Eel, BendsIntoItsTurns) {
    float heading = 0;
    const auto lampAsideAt = [&](float degreesPerSecond) {
        for (int frame = 0; frame < 120; ++frame) {
            // At 60 frames a second, 40 degrees a second add up to 80 in 120 frames; heading
            // carries over to the next call.
            heading += degreesPerSecond / 60;
            eel->transform->SetEulerAngles({0, heading, 0});
            game.RunFrames(1);
        }
        // In the eel's own space the turn cancels out, which leaves the sideways bend.
        return eel->transform->ToLocal(lamp->Position()).x;
    };
    EXPECT_GT(lampAsideAt(40), 1);
    EXPECT_LT(lampAsideAt(-40), -1);
    EXPECT_NEAR(lampAsideAt(0), 0, 0.2);
}
