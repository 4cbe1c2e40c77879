/*
 * Checks how the player's sanity moves with the clock, the zones around the boat and an ability,
 * and how zones weigh a point. Sea starts at noon with sanity at one half and round rates, so that
 * an expected change is a short sum. The table test gives each case a fresh Sea, prepares it,
 * waits until zones are noticed and then measures one second. The other tests ask for the limits
 * of sanity and the shape of zones directly, without letting time pass.
 */
#include "boat/player.h"
#include "dangers/player_sanity.h"
#include "dangers/sanity_modifier_detector.h"
#include "engine/physics/collider.h"
#include "support/harbour.h"

using namespace murkwell;
using testing::ElementsAre;

namespace {

// Sanity grows by day and falls by night, each at a rate of its own.
class Sea : public Harbour {
public:
    Sea() {
        Config().globalSanityModifier = 2;
        Config().daySanityModifier = 0.01f;
        Config().nightSanityModifier = -0.03f;
        Config().sleepingSanityModifier = 0.005f;
        // ChangeSanity takes a difference, so the current value is subtracted to land on 0.5 from
        // any start. The middle leaves room both ways: the fastest case below gains 0.3 a second,
        // about 0.48 in its 1.6 seconds, and still stays under the limit of 1.
        Sanity().ChangeSanity(0.5f - Sanity().CurrentSanity());
        SetHour(12);
    }

    PlayerSanity& Sanity() { return *Game().Player->Sanity; }
    void SetHour(int hour) {
        // The time is a fraction of a day, so 22 hours become about 0.917. The frame afterwards
        // lets the game act on the new hour before the test goes on.
        Record().SetTime(Decimal(hour) / 24);
        engine.RunFrames(1);
    }
    void PassTime() { Clock().IsPlayerPassingTimeManually = true; }
    Ref<SanityModifier> AddZone(float value, bool ignoresClock = false) {
        const auto zone = SceneObject::Make("zone")->Add<SanityModifier>();
        zone->transform->SetPosition(Game().Player->Position());
        // Equal radii leave no weaker edge, and day and night get the same value, so a zone made
        // here adds its full value at the boat whatever the hour.
        zone->zoneRadius = zone->fullValueRadius = zone->partialValueRadius = 100;
        zone->fullValueDay = zone->fullValueNight = value;
        zone->ignoreTimescale = ignoresClock;
        return zone;
    }
};

} // namespace

TEST(Sanity, FollowsTheTimeOfDayAndWhatIsAroundTheBoat) {
    struct Case {
        const char* name;
        std::function<void(Sea&)> prepare;
        float change; // in a second
    };
    // The rates in reach are added and then multiplied by the global 2. By day that is 0.01 * 2 =
    // 0.02, near a light at night (-0.03 + 0.05) * 2 = 0.04, and with the ability (0.01 - 0.02) *
    // 2 = -0.02. A zone that ignores the clock brings the day's rate along even while time stands
    // still: (0.01 + 0.04) * 2 = 0.1.
    const Case cases[] = {
        {"time stands still", [](Sea&) {}, 0},
        {"day", [](Sea& sea) { sea.PassTime(); }, 0.02f},
        {"night", [](Sea& sea) { sea.SetHour(22), sea.PassTime(); }, -0.06f},
        {"resilient at night",
         [](Sea& sea) {
             Game().PlayerStats->ResearchedSanityModifier = 0.5f;
             sea.SetHour(22), sea.PassTime();
         },
         -0.03f},
        {"near a light at night", [](Sea& sea) { sea.SetHour(22), sea.PassTime(), sea.AddZone(0.05f); }, 0.04f},
        {"near a light that went out and on again",
         [](Sea& sea) {
             sea.SetHour(22), sea.PassTime();
             const auto light = sea.AddZone(0.05f);
             // Each state is held for longer than the half second between two looks at the zones,
             // so the light is seen, lost and seen again. Counted twice, it would give (-0.03 +
             // 0.1) * 2 = 0.14 instead of 0.04.
             for (const bool isOn : {true, false, true}) {
                 light->SetEnabled(isOn);
                 sea.engine.RunSeconds(0.6);
             }
         },
         0.04f},
        {"with an ability", [](Sea& sea) { sea.PassTime(), sea.Sanity().AbilitySanityValue = -0.02f; }, -0.02f},
        {"asleep near something bad",
         [](Sea& sea) {
             // A zone of -1 would swamp the small gain of sleep, so the rise that is expected
             // shows that zones don't count while asleep.
             sea.AddZone(-1);
             Clock().ForcefullyPassTime(12, "", TimePassageMode::SLEEP);
         },
         0.3f},
        {"where the clock counts for nothing", [](Sea& sea) { sea.AddZone(0.04f, true); }, 0.1f},
        {"gone from there while that went off and on",
         [](Sea& sea) {
             const auto zone = sea.AddZone(0.04f, true);
             sea.engine.RunSeconds(0.6);
             // No frame runs between off and on, so the zone is enabled again before the next look
             // at it. Moved away, it must still be dropped, or the change would stay at 0.1.
             zone->SetEnabled(false);
             zone->SetEnabled(true);
             zone->transform->SetPosition({500, 0, 0});
         },
         0},
    };
    for (const auto& [name, prepare, change] : cases) {
        Sea sea;
        prepare(sea);
        sea.engine.RunSeconds(0.6); // zones are noticed twice a second
        const float before = sea.Sanity().CurrentSanity();
        sea.engine.RunSeconds(1);
        // The tolerance allows for frames that don't add up to exactly a second, yet is far below
        // 0.02, the smallest change in the table apart from none.
        EXPECT_NEAR(sea.Sanity().CurrentSanity() - before, change, 0.004f) << name;
        EXPECT_EQ(Record().Sanity(), sea.Sanity().CurrentSanity());
    }
}

TEST(Sanity, StaysBetweenNothingAndAll) {
    Sea sea;
    sea.Sanity().ChangeSanity(9);
    EXPECT_EQ(Record().Sanity(), 1);
    sea.Sanity().ChangeSanity(-9);
    EXPECT_EQ(Record().Sanity(), 0);
}

TEST(SanityZones, WeakenTowardsTheirEdge) {
    Sea sea;
    const auto zone = sea.AddZone(1);
    zone->transform->SetPosition({0, 0, 0});
    zone->fullValueRadius = 10;
    zone->partialValueRadius = 20;
    zone->partialValueMinDay = 0.5f;
    // Between the radii 10 and 20 the value falls evenly from 1 to the 0.5 of partialValueMinDay,
    // so 15 gives 0.75. The outer radius itself still counts, and just past it the value drops to
    // 0.
    for (const auto& [distance, value] :
         {std::pair{0.0f, 1.0f}, {10.0f, 1.0f}, {15.0f, 0.75f}, {20.0f, 0.5f}, {20.1f, 0.0f}})
        EXPECT_FLOAT_EQ(zone->GetModifierValueForPoint({distance, 0, 0}), value) << distance;
    // The band between the radii now has no width, and a falloff worked out over it would divide
    // by zero. The point on the rim must get the full value.
    zone->fullValueRadius = 20; // without an edge
    EXPECT_FLOAT_EQ(zone->GetModifierValueForPoint({20, 0, 0}), 1);
}

TEST(SanityZones, CanBeCapsules) {
    Sea sea;
    const auto creature = SceneObject::Make("creature");
    creature->transform->SetPosition({100, 0, 0});
    const auto zone = creature->Add<TSMonsterSanityModifier>();
    EXPECT_FALSE(zone->IsIntersecting({100, 0, 0}, 1));
    sea.engine.TakeErrors();
    zone->collider = creature->Add<CapsuleCollider>();
    zone->collider->radius = 2;
    zone->collider->height = 10;
    struct Case {
        CapsuleAxis axis;
        float height;
        Vector3 boat;
        bool isInside;
    };
    // Along its axis the capsule reaches half its height, 5, and the boat's radius adds 1, so
    // 105.9 is inside and 106.1 is not. Across the axis it reaches 2 + 1 = 3. A height of 3 is
    // less than the diameter of 4, which leaves a sphere with the same reach of 3.
    for (const auto& [axis, height, boat, isInside] : {Case{CapsuleAxis::X, 10, {105.9f, 0, 0}, true},
                                                       {CapsuleAxis::X, 10, {106.1f, 0, 0}, false},
                                                       {CapsuleAxis::Z, 10, {105.9f, 0, 0}, false},
                                                       {CapsuleAxis::Y, 10, {100, 5.9f, 0}, true},
                                                       {CapsuleAxis::Y, 3, {102.9f, 0, 0}, true},
                                                       {CapsuleAxis::Y, 3, {103.1f, 0, 0}, false}}) {
        zone->collider->axis = axis;
        zone->collider->height = height;
        EXPECT_EQ(zone->IsIntersecting(boat, 1), isInside) << boat.x << " " << boat.y;
    }
}
