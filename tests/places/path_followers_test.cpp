/*
 * A creature swims by means of a navigation agent, either along a route of waypoints or after a
 * target. The fixture lays out water with one island and gives the creature a quick agent. Each
 * test adds a follower, hands it the agent and its thresholds, and calls Init() last before the
 * engine runs. Callbacks count finished routes and failed paths.
 */
#include "places/path_followers.h"

#include "engine/navigation/navigation_agent.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/physics/collider.h"
#include "support/harbour.h"

using namespace murkwell;

namespace {

// A creature at the middle of the water, an island, and places to go to.
class Water : public Harbour {
public:
    // Members are made after the base class, so the harbour already stands when these objects
    // enter the scene.
    Ref<SceneObject> creature = SceneObject::Make("Creature");
    Ref<SceneObject> land = SceneObject::Make("Land");
    Ref<NavigationAgent> agent;

    Water() {
        // The island covers 25 to 45 along both x and z. The mask takes in all layers, so its
        // collider counts as an obstacle whatever its layer.
        land->transform->SetPosition({35, 0, 35});
        land->Add<BoxCollider>()->size = {20, 20, 20};
        SceneObject::Make("Water")->Add<NavigationSurface>()->obstacles = LayerMask(LayerMask::all);
        agent = creature->Add<NavigationAgent>();
        // Full speed is reached after 0.2 seconds and 2 metres, so even short ways are swum mostly
        // at 20.
        agent->speed = 20;
        agent->acceleration = 100;
    }
    Ref<Transform> Mark(float x, float z) {
        const auto mark = SceneObject::Make("Mark");
        mark->transform->SetPosition({x, 0, z});
        return mark->transform;
    }
    float DistanceTo(const Transform& mark) { return glm::distance(creature->transform->Position(), mark.Position()); }
};

} // namespace

TEST(SimplePathFollow, GoesItsRoute) {
    struct Case {
        const char* name;
        bool loops;
        int startIndex;
        RouteDirection direction;
        int end; // the waypoint where it stands, or goes to next
    };
    // Without a loop the route ends at its last waypoint in the chosen direction and completes
    // once. With one, a start at 1 leads forwards over 2 to 0 and backwards over 0 to 2, and it
    // never completes.
    for (const auto& [name, loops, startIndex, direction, end] :
         {Case{"forwards", false, 0, RouteDirection::FORWARDS, 2},
          Case{"backwards", false, 2, RouteDirection::BACKWARDS, 0},
          Case{"round", true, 1, RouteDirection::FORWARDS, 0},
          Case{"round backwards", true, 1, RouteDirection::BACKWARDS, 2}}) {
        Water water;
        const std::vector route{water.Mark(0, 12), water.Mark(12, 12), water.Mark(12, 0)};
        const auto follower = water.creature->Add<SimplePathFollow>();
        follower->navMeshAgent = water.agent;
        follower->waypointDistanceThreshold = 1;
        follower->loop = loops;
        int completions = 0;
        follower->OnPathComplete.Add(&water, [&completions] { ++completions; });
        follower->Init({route, startIndex, direction});
        if (loops) {
            // Past the last waypoint it turns to the other end.
            const int last = direction == RouteDirection::FORWARDS ? 2 : 0;
            // Waits for the last waypoint first, so a creature that took a short cut to the end
            // would not pass. The limit of 200 frames turns a stuck creature into a failure
            // instead of a hang.
            for (int i = 0; i < 200 && water.DistanceTo(*route[last]) > 1; ++i) water.engine.RunFrames(1);
            for (int i = 0; i < 200 && water.DistanceTo(*route[end]) > 1; ++i) water.engine.RunFrames(1);
        } else {
            water.engine.RunSeconds(5);
        }
        EXPECT_LT(water.DistanceTo(*route[end]), 1.1f) << name;
        EXPECT_EQ(completions, loops ? 0 : 1) << name;
    }
}

TEST(SimplePathFollow, GoesOnAfterItWasSwitchedOff) {
    Water water;
    const auto goal = water.Mark(0, 30);
    const auto follower = water.creature->Add<SimplePathFollow>();
    follower->navMeshAgent = water.agent;
    follower->waypointDistanceThreshold = 1;
    follower->Init({{goal}});
    // The goal is 30 away, about 1.6 seconds, so the creature is switched off in the middle of its
    // way. It has to go on afterwards without a second Init().
    water.engine.RunSeconds(0.5);
    water.creature->SetActive(false);
    water.engine.RunSeconds(0.5);
    water.creature->SetActive(true);
    water.engine.RunSeconds(3);
    EXPECT_LT(water.DistanceTo(*goal), 1.1f);
}

TEST(TargetFollow, SaysWhenNothingLeadsThere) {
    Water water;
    const auto prey = water.Mark(-20, 0);
    const auto follower = water.creature->Add<TargetFollow>();
    follower->navMeshAgent = water.agent;
    follower->arriveThreshold = 2;
    follower->pathLockThreshold = 1;
    int errors = 0;
    follower->OnPathError.Add(&water, [&errors] { ++errors; });
    follower->Init(prey->object);
    water.engine.RunSeconds(2);
    // The target moves without a new Init(), so the follower has to notice its new place by
    // itself.
    prey->SetPosition({-20, 0, -20});
    water.engine.RunSeconds(2);
    EXPECT_LT(water.DistanceTo(*prey), 4.1f); // it shoots past a little
    EXPECT_EQ(errors, 0);
    // The middle of the island cannot be reached. No error had come before, so those counted now
    // stem from this move.
    prey->SetPosition(water.land->transform->Position());
    water.engine.RunSeconds(1);
    EXPECT_GT(errors, 0);
}
