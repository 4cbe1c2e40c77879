/*
 * Runs path finding and agents on one fixed map, built anew for each test. The constructor places
 * the obstacles and then the surface; queries go through static Navigation calls, while agents are
 * moved by running frames of the test engine. Expected positions follow from the block sizes plus
 * a margin of 1, the agent's radius, so the island's shore at z = 5 becomes z = 6 on the mesh.
 * Obstacles or settings changed once the mesh is in use are followed by a call to Build.
 */
#include "engine/navigation/navigation.h"

#include <glm/geometric.hpp>

#include "engine/navigation/navigation_agent.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/objects/scene_object.h"
#include "engine/physics/collider.h"
#include "support/test_game.h"

using namespace engine;

// A sea of 200 by 200 metres with a long island across the middle, which leaves a way around at both ends, and a lagoon
// that nothing leads out of.
class NavigationTest : public testing::Test {
protected:
    NavigationTest() {
        // Sizes are full extents around the centre, so the island covers x from -60 to 60 and z
        // from -5 to 5.
        MakeBlock({0, 0, 0}, {120, 20, 10});
        for (const float side : {-1.0f, 1.0f}) {
            // The four walls overlap at their corners and enclose water from 60 to 80 in x and z.
            // Less the margin, 61 to 79 can be sailed inside, and outside the mesh begins again at
            // 55.
            MakeBlock({70 + 12 * side, 0, 70}, {4, 4, 28});
            MakeBlock({70, 0, 70 + 12 * side}, {28, 4, 4});
        }
        surface = SceneObject::Make("sea")->Add<NavigationSurface>();
        // Set after the component is added, yet no Build call is needed for the first query to use
        // it.
        surface->size = {200, 200};
    }

    static Ref<BoxCollider> MakeBlock(const Vector3& position, const Vector3& size) {
        const auto object = SceneObject::Make("block");
        object->transform->SetPosition(position);
        const auto collider = object->Add<BoxCollider>();
        collider->size = size;
        return collider;
    }
    static Ref<NavigationAgent> MakeAgent(const Vector3& position) {
        const auto object = SceneObject::Make("agent");
        object->transform->SetPosition(position);
        return object->Add<NavigationAgent>();
    }
    static float LengthOf(const NavigationPath& path) {
        float length = 0;
        // Starts at the second corner, so a path with one corner or none has length 0.
        for (std::size_t index = 1; index < path.corners.size(); ++index) {
            length += glm::distance(path.corners[index - 1], path.corners[index]);
        }
        return length;
    }

    // Declared before the reference to the surface, so that the engine is destroyed after it.
    TestEngine game;
    Ref<NavigationSurface> surface;
};

TEST_F(NavigationTest, PathsLeadAroundWhatBlocksThem) {
    const auto path = Navigation::FindPath({-20, 0, -30}, {-20, 0, 30});
    EXPECT_EQ(path.status, PathStatus::COMPLETE);
    EXPECT_EQ(path.corners.front(), Vector3(-20, 0, -30));
    EXPECT_NEAR(glm::distance(path.corners.back(), {-20, 0, 30}), 0, 0.01);
    // Along the corners of the island, an agent's radius away.
    const float shortest = 2 * glm::distance(Vector2(-20, -30), Vector2(-61, -6)) + 12;
    // Each slanted leg is 41 by 24, about 47.5 long; two of them and the 12 past the western end
    // make about 107. The eastern end would be a longer way.
    EXPECT_NEAR(LengthOf(path), shortest, 2);
}

TEST_F(NavigationTest, PathsSayHowFarTheyLead) {
    struct Case {
        const char* name;
        Vector3 from, to;
        PathStatus status;
        Vector3 end;
    };
    // A goal half a unit off the mesh still counts as reached, whereas one 5 units inside the
    // island gives a partial path to the nearest shore. Heights of start and goal are dropped to
    // the surface. Beyond the sea the path ends at 99, one radius before the edge at 100.
    const Case cases[] = {
        {"at another height", {0, 3, -30}, {30, -2, -30}, PathStatus::COMPLETE, {30, 0, -30}},
        {"close to the shore", {0, 0, -30}, {0, 0, -5.5f}, PathStatus::COMPLETE, {0, 0, -6}},
        {"inside the island", {0, 0, -30}, {10, 0, -1}, PathStatus::PARTIAL, {10, 0, -6}},
        {"into the lagoon", {70, 0, 30}, {70, 0, 70}, PathStatus::PARTIAL, {70, 0, 55}},
        {"out of the lagoon", {70, 0, 70}, {0, 0, 70}, PathStatus::PARTIAL, {61, 0, 70}},
        {"beyond the sea", {0, 0, 50}, {0, 0, 300}, PathStatus::PARTIAL, {0, 0, 99}},
    };
    for (const auto& [name, from, to, status, end] : cases) {
        const auto path = Navigation::FindPath(from, to);
        EXPECT_EQ(path.status, status) << name;
        // Ends the test here, because taking the last corner of an empty path is undefined.
        ASSERT_FALSE(path.corners.empty()) << name;
        EXPECT_LT(glm::distance(path.corners.back(), end), 1.1f) << name;
    }
    // A start inside the island, too far from the mesh, gives no path at all, unlike a goal there.
    EXPECT_EQ(Navigation::FindPath({0, 0, 0}, {0, 0, 50}).status, PathStatus::INVALID);
}

TEST_F(NavigationTest, SamplesLieOnTheMeshWithinTheRadius) {
    EXPECT_EQ(Navigation::Sample({20, 0, -20}, 1), Vector3(20, 0, -20));
    EXPECT_EQ(Navigation::Sample({20, 3, -20}, 5), Vector3(20, 0, -20));
    // The radius counts height too: 8 above the mesh is out of reach for 5, while 3 above was not.
    EXPECT_FALSE(Navigation::Sample({20, 8, -20}, 5));
    EXPECT_FALSE(Navigation::Sample({0, 0, 0}, 5));
    const auto shore = Navigation::Sample({0, 0, 2}, 5);
    ASSERT_TRUE(shore);
    EXPECT_NEAR(shore->z, 6, 0.6);
}

TEST_F(NavigationTest, AreasCanBeLeftOut) {
    const auto object = SceneObject::Make("reef");
    object->transform->SetPosition({-80, 0, 0});
    const auto reef = object->Add<NavigationArea>();
    // Covers x from -102.5 to -57.5, past both the sea's edge at -100 and the island's end at -60,
    // so it closes the western passage completely.
    reef->size = {45, 20};
    const Vector3 from{-90, 0, -30}, to{-90, 0, 30};
    EXPECT_LT(LengthOf(Navigation::FindPath(from, to)), 65);
    // The value 1 admits open water but not the reef, which 2 admits. The straight way is 60 long;
    // the detour around the eastern end is about 318.
    const auto around = Navigation::FindPath(from, to, 1);
    EXPECT_EQ(around.status, PathStatus::COMPLETE);
    EXPECT_GT(LengthOf(around), 250);
    EXPECT_FALSE(Navigation::Sample({-80, 0, 0}, 3, 1));
    EXPECT_TRUE(Navigation::Sample({-80, 0, 0}, 3, 2));
}

TEST_F(NavigationTest, AgentsSailToTheirGoalAndStop) {
    const auto agent = MakeAgent({0, 1, -20});
    EXPECT_EQ(agent->Position(), Vector3(0, 0, -20));
    agent->speed = 10;
    agent->SetDestination({0, 0, 20});
    EXPECT_EQ(agent->Status(), PathStatus::COMPLETE);
    float fastest = 0;
    // The way around is about 137 long and takes at least 13.7 seconds at speed 10, so a much
    // shorter run would end before the agent arrives.
    for (int frame = 0; frame < 60 * 20; ++frame) {
        game.RunFrames(1);
        fastest = std::max(fastest, glm::length(agent->Velocity()));
        // Checked after each frame, with half a unit of slack for cutting the corners of the mesh
        // at 6 and 61.
        ASSERT_TRUE(std::abs(agent->Position().z) > 5.5f || std::abs(agent->Position().x) > 60.5f);
    }
    EXPECT_NEAR(fastest, 10, 0.01);
    EXPECT_NEAR(glm::distance(agent->Position(), {0, 0, 20}), 0, 0.1);
    EXPECT_NEAR(glm::length(agent->Velocity()), 0, 0.01);
}

TEST_F(NavigationTest, AgentsObeyTheirSettingsAtAnyTime) {
    const auto agent = MakeAgent({-50, 0, -40});
    agent->stoppingDistance = 10;
    agent->SetDestination({50, 0, -40});
    game.RunSeconds(3);
    EXPECT_NEAR(agent->Velocity().x, 3.5, 0.01);
    EXPECT_GT(agent->transform->Forward().x, 0.99);
    agent->turns = false;
    agent->transform->SetRotation({1, 0, 0, 0});
    // The height set by hand has to survive the rest of the voyage, as moving changes only x and z
    // here.
    agent->transform->SetPosition({agent->Position().x, -7, -40});
    agent->speed = 0;
    game.RunSeconds(1);
    EXPECT_EQ(agent->Velocity(), Vector3(0));
    agent->speed = 20;
    game.RunSeconds(8);
    // The goal at 50 less the stopping distance of 10.
    EXPECT_NEAR(agent->Position().x, 40, 0.3);
    EXPECT_EQ(agent->Position().y, -7);
    EXPECT_NEAR(agent->transform->Forward().z, 1, 1e-3);
}

TEST_F(NavigationTest, AgentsKeepTheirGoalWhenTheSurfaceIsBuiltAnew) {
    const auto agent = MakeAgent({0, 0, -40});
    agent->speed = 20;
    agent->SetDestination({40, 0, -40});
    // At speed 20 the agent has come 10 units at most, so the new block at 18 to 22 rises ahead of
    // it and not on top of it.
    game.RunSeconds(0.5f);
    MakeBlock({20, 0, -40}, {4, 4, 10});
    surface->Build();
    game.RunSeconds(8);
    EXPECT_NEAR(agent->Position().x, 40, 0.5);
    EXPECT_EQ(agent->Status(), PathStatus::COMPLETE);
}

TEST_F(NavigationTest, SwitchedOffItIsFreeAndSwitchedOnItIsPutOnTheMesh) {
    const auto agent = MakeAgent({0, 0, -40});
    agent->SetDestination({50, 0, -40});
    agent->SetEnabled(false);
    EXPECT_FALSE(agent->IsOnMesh());
    // This spot lies within the island. Switched on again, the agent is put on the nearest shore
    // at z = 6 and stays there, as its old destination is forgotten.
    agent->transform->SetPosition({0, 5, 3});
    game.RunSeconds(1);
    EXPECT_EQ(agent->Position(), Vector3(0, 5, 3));
    agent->SetEnabled(true);
    EXPECT_TRUE(agent->IsOnMesh());
    EXPECT_NEAR(glm::distance(agent->Position(), {0, 0, 6}), 0, 0.6);
    game.RunSeconds(1);
    EXPECT_NEAR(glm::distance(agent->Position(), {0, 0, 6}), 0, 0.6);
    const auto path = agent->FindPath({0, 0, 40});
    agent->SetPath(path);
    game.RunSeconds(3);
    EXPECT_GT(agent->Position().z, 10);
}

TEST_F(NavigationTest, ShallowGroundBlocksAndHighRocksDoNot) {
    MakeBlock({0, -3, 50}, {10, 5, 10});  // 0.5 below the surface
    MakeBlock({30, -3, 50}, {10, 3, 10}); // 1.5 below
    MakeBlock({60, 30, -50}, {10, 10, 10});
    // The first block's top at -0.5 is shallower than this draught and blocks; the second, at
    // -1.5, does not. The rock's underside is at 25, clear of a headroom of 20 but not of 40.
    surface->draught = 1;
    surface->headroom = 20;
    EXPECT_FALSE(Navigation::Sample({0, 0, 50}, 1));
    EXPECT_TRUE(Navigation::Sample({30, 0, 50}, 1));
    EXPECT_TRUE(Navigation::Sample({60, 0, -50}, 1));
    surface->headroom = 40;
    surface->Build();
    EXPECT_FALSE(Navigation::Sample({60, 0, -50}, 1));
}
