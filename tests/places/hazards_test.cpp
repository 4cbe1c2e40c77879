/*
 * The perils of the sea are set upon a boat one by one: the edge of the world, spores, roots,
 * mushrooms and falling rocks. Their objects are mostly built while switched off, so that
 * components wake up with their values already in place. A test then moves the boat or changes the
 * player's sanity, runs a few frames and looks at what the peril has done. Distances are measured
 * from the world's middle, where a peril stands unless it is moved.
 */
#include "dangers/player_sanity.h"
#include "dangers/world_event_manager.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/cameras/impulse.h"
#include "engine/physics/collider.h"
#include "places/boundary_enforcer.h"
#include "places/exploding_mushrooms.h"
#include "places/falling_rocks.h"
#include "places/root_wall.h"
#include "places/spore_collision.h"
#include "sound/vibration_data.h"
#include "support/sailing.h"

using namespace murkwell;
using testing::ElementsAre;

namespace {

class Perils : public Sailing {
public:
    // Sets the boat down at once instead of sailing it there; the frames let physics and
    // components take note of the new place.
    void SailTo(float x) {
        Body().SetPosition({x, 0, 0});
        engine.RunFrames(3);
    }
    // An object that is switched on once the test has set it up.
    static Ref<SceneObject> Prepare(const char* name) {
        const auto made = SceneObject::Make(name);
        made->SetActive(false);
        return made;
    }
    // The parameter's name is also the address of the controller. One looping state and a
    // parameter at 0 are enough for GetBool() to tell what a component has set.
    static Ref<Animator> AddAnimator(SceneObject& object, const char* parameter) {
        auto controller = std::make_unique<AnimatorController>();
        controller->parameters[parameter] = 0;
        controller->states.emplace_back().isLooping = true;
        Assets::Add(parameter, std::move(controller));
        const auto animator = object.Add<Animator>();
        animator->SetController(Assets::Get<AnimatorController>(parameter));
        return animator;
    }
};

} // namespace

TEST(Boundary, SendsSomethingOnceAnExcursion) {
    Perils sea;
    const auto events = SceneObject::Make("Events");
    events->SetActive(false); // nothing comes but what is sent
    Game().WorldEventManager = events->Add<WorldEventManager>();
    int attacks = 0;
    Events().OnWorldEvent.Add(&sea, [&attacks](const std::string&) { ++attacks; });
    const auto boundary = SceneObject::Make("Boundary")->Add<BoundaryEnforcer>();
    // The warning belongs to the soft edge at 900, the attack to the hard one at 1000.
    boundary->mainSoftBoundaryRadius = 900;
    boundary->mainHardBoundaryRadius = 1000;
    boundary->outOfBoundsWarning = SceneObject::Make("Warning");
    boundary->leviathanAttackEvent = Assets::Get<WorldEventData>("events/whale");
    struct Step {
        float distance;
        bool warns;
        int attacks;
    };
    // The first trip to 1010 brings an attack. Going back to 950 does not end the excursion, so
    // the second trip to 1010 brings none. At 890 the boat is inside the soft edge again, and the
    // next crossing counts anew.
    for (const auto& [distance, warns, expected] :
         {Step{800, false, 0}, Step{950, true, 0}, Step{1010, true, 1}, Step{950, true, 1}, Step{1010, true, 1},
          Step{890, false, 1}, Step{1010, true, 2}}) {
        sea.SailTo(distance);
        // Cleared after every step, so that it is the excursion and not an event still under way
        // that holds back a second attack.
        Game().WorldEventManager->CurrentEvent = nullptr; // it is soon over
        EXPECT_EQ(boundary->outOfBoundsWarning->IsActive(), warns) << distance;
        EXPECT_EQ(attacks, expected) << distance;
    }
}

TEST(Spores, TouchFreshFishFirstAndThenRotOne) {
    Perils sea;
    const auto fresh = sea.Put<FishItemInstance>("cod", 0, 0);
    const auto old = sea.Put<FishItemInstance>("cod", 0, 1);
    fresh->freshness = 3;
    old->freshness = 0.5f;
    // Lays a new cloud over the boat and tells whether it is still there after four frames. False
    // means that it has worked and switched itself off.
    const auto meetCloud = [&sea] {
        const auto cloud = Perils::Prepare("Cloud");
        cloud->Add<SphereCollider>()->isTrigger = true;
        cloud->Add<SporeCollision>()->delayBetweenEffects = 5;
        cloud->transform->SetPosition(sea.Body().Position());
        cloud->SetActive(true);
        sea.engine.RunFrames(4);
        return cloud->IsActive();
    };
    // Empties what the set-up has announced, so the count below belongs to the first cloud.
    sea.TakeNotifications();
    EXPECT_FALSE(meetCloud());
    // The fresh fish drops from 3 to just below 1, while the one that was already below 1 is left
    // alone.
    EXPECT_FLOAT_EQ(fresh->freshness, 0.99f);
    EXPECT_FLOAT_EQ(old->freshness, 0.5f);
    EXPECT_EQ(sea.TakeNotifications().size(), 1u);
    EXPECT_TRUE(meetCloud()) << "all clouds wait after one has worked";
    EXPECT_THAT(sea.IdsInHold(), ElementsAre("engine", "cod", "cod"));
    sea.engine.RunSeconds(5);
    // With the five seconds over and no fresh fish left, a cloud turns one of the two to rot.
    // Either may be hit, hence the comparison without order.
    EXPECT_FALSE(meetCloud());
    EXPECT_THAT(sea.IdsInHold(), testing::UnorderedElementsAre("engine", "cod", "rot"));
}

TEST(RootWall, RisesOnlyBeforeATroubledMindAtADistance) {
    struct Case {
        float distance;
        float sanity;
        bool rises;
    };
    // The roots rise between 20 and 100 for a sanity below 0.5. The other rows miss one condition
    // each: a calm mind, a boat too near, a boat too far.
    for (const auto& [distance, sanity, rises] :
         {Case{50, 0.3f, true}, Case{50, 0.6f, false}, Case{10, 0.3f, false}, Case{200, 0.3f, false}}) {
        Perils sea;
        const auto wall = Perils::Prepare("Wall");
        const auto roots = wall->Add<TSRootWall>();
        roots->animator = Perils::AddAnimator(*wall, "isShowing");
        // With 100 seconds between checks, the wall's timer stays out of the way and the test
        // calls for the change itself.
        roots->minTimeBetweenChecks = roots->maxTimeBetweenChecks = 100;
        roots->minPlayerDistance = 20;
        roots->maxPlayerDistance = 100;
        roots->playerSanityThreshold = 0.5f;
        wall->SetActive(true);
        sea.SetSanity(sanity);
        sea.SailTo(distance);
        roots->TryChangeState();
        EXPECT_EQ(roots->animator->GetBool("isShowing"), rises) << distance << " " << sanity;
        if (!rises) continue;
        sea.SailTo(10);
        // Switching the wall off and on must not lose its state: the roots still stand, although
        // at 10 they would not have risen. The next check makes them sink.
        wall->SetActive(false);
        wall->SetActive(true);
        EXPECT_TRUE(roots->animator->GetBool("isShowing"));
        roots->TryChangeState();
        EXPECT_FALSE(roots->animator->GetBool("isShowing")) << "they sink before a near boat too";
    }
}

TEST(Mushrooms, SwellBeforeATroubledMind) {
    // The second value is the threshold itself, where the mushrooms stay as they are.
    for (const float sanity : {0.3f, 0.5f}) {
        Perils sea;
        sea.SetSanity(sanity);
        const auto mushrooms = Perils::Prepare("Mushrooms");
        mushrooms->Add<SphereCollider>()->isTrigger = true;
        const auto swelling = mushrooms->Add<ExplodingMushrooms>();
        swelling->growAudioSource = mushrooms->Add<AudioSource>();
        swelling->mushroomAnimator = Perils::AddAnimator(*mushrooms, "Explode");
        swelling->sanityThreshold = 0.5f;
        mushrooms->transform->SetPosition(sea.Body().Position());
        mushrooms->SetActive(true);
        sea.engine.RunFrames(4);
        EXPECT_EQ(swelling->mushroomAnimator->GetBool("Explode"), sanity < 0.5f);
    }
}

TEST(FallingRocks, FallAgainFromWhereTheyLay) {
    Perils sea;
    const auto cliff = SceneObject::Make("Cliff");
    cliff->transform->SetPosition({300, 50, 0});
    const auto rocks = cliff->Add<FallingRocks>();
    rocks->rockFallVibration = Assets::Get<VibrationData>("shake");
    rocks->rockFall = SceneObject::Make("Rocks", cliff);
    rocks->rockfallCollider = SceneObject::Make("Rock", rocks->rockFall)->Add<RigidBody>();
    rocks->rockfallImpulseSource = cliff->Add<ImpulseSource>();
    sea.engine.RunSeconds(2);
    // Makes sure that the rocks have left their height of 50, or their return would prove nothing.
    ASSERT_LT(rocks->rockfallCollider->Position().y, 40);
    rocks->TriggerRockfallDelayed(1);
    // Just before the delay of one second is over the rocks still lie below, and just after it
    // they are back at the top.
    sea.engine.RunSeconds(0.9);
    EXPECT_LT(rocks->rockfallCollider->Position().y, 40);
    sea.engine.RunSeconds(0.2);
    EXPECT_NEAR(rocks->rockfallCollider->Position().y, 50, 1);
    // A tenth of a second of falling gives about 1 m/s. Had the rocks kept the speed of their
    // first fall, it would be far more, so the speed has to be reset along with the place.
    EXPECT_GT(rocks->rockfallCollider->Velocity().y, -3);
}
