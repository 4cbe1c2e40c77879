/*
 * Checks when the manager rolls for a world event, which conditions let one come, how it is
 * remembered and how it ends, then ravens and parasites on their own. The tests share Waters, a
 * sea where a whale may come, so that a case can change one circumstance and look for the effect.
 * The clock is set by console commands, the luck is scripted, and the names of events that came
 * are collected from OnWorldEvent. The tables of circumstances set up new Waters for each case, as
 * a case may alter the clock, the scene or the whale's data.
 */
#include "abilities/ability.h"
#include "abilities/player_ability_manager.h"
#include "dangers/omens.h"
#include "dangers/player_sanity.h"
#include "dangers/ravens.h"
#include "dangers/whales.h"
#include "dangers/world_event_manager.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/console/console.h"
#include "engine/physics/collider.h"
#include "engine/render/particle_system.h"
#include "support/sailing.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// On deep water at noon, with a mind half lost. Each hour an event is rolled for. Whales come by day, knocks by night.
class Waters : public Sailing {
public:
    Ref<WorldEventManager> manager;

    Waters() {
        Config().worldEventChance = 0.5f;
        // Game time counts in days, so 0.04 is 0.96 of an hour. Nightmare rolls twice as often.
        Config().worldEventRollFrequency[GameMode::NORMAL] = 0.04f;
        Config().worldEventRollFrequency[GameMode::NIGHTMARE] = 0.02f;
        Body().SetPosition({100, 0, 0});
        SetSanity(0.5f);
        // Noon is set before the manager exists, so its first interval starts there.
        At("1.5");
        Events().OnWorldEvent.Add(this, [this](const std::string& name) { happened.push_back(name); });
        SceneObject::Make("Abilities")->Add<PlayerAbilityManager>();
        const auto events = SceneObject::Make("Events");
        // Inactive until the mask and both abilities are in place, so the manager doesn't wake
        // without them.
        events->SetActive(false);
        manager = events->Add<WorldEventManager>();
        manager->safeZoneHitCheckLayerMask = LayerMask::Of("Safe");
        manager->banishAbilityData = MakeAbility("banish");
        manager->foghornAbilityData = MakeAbility("foghorn");
        events->SetActive(true);
        engine.RunFrames(1);
    }

    Asset<WorldEventData> Kind(const std::string& name) { return Assets::Get<WorldEventData>("events/" + name); }
    // Sets the flag before telling of it, so a listener that looks at the ability finds the state
    // it was told.
    void Toggle(const char* ability, bool isOn) {
        const auto data = Assets::Get<AbilityData>(ability);
        Abilities().GetAbilityForData(data)->isActive = isOn;
        Events().TogglePlayerAbility(data, isOn);
    }
    void PlayIn(GameMode mode) { Settings().SetGameMode(static_cast<int>(mode)); }
    void At(const std::string& time) {
        // The frames that follow let the manager act on the new time, so a roll that is due has
        // happened when this returns.
        Console::Run("time.set " + time);
        engine.RunFrames(2);
    }
    // Empties the list as well, so a later call reports just what came in between.
    std::vector<std::string> TakeHappened() { return std::exchange(happened, {}); }

private:
    // Provides an ability in both its forms: the data as an asset under its name, and a component
    // in the scene that refers to it. The component gets its data while inactive, before it wakes.
    static Asset<AbilityData> MakeAbility(const char* name) {
        auto made = std::make_unique<AbilityData>();
        made->abilityKey = name;
        Assets::Add(name, std::move(made));
        const auto data = Assets::Get<AbilityData>(name);
        const auto object = SceneObject::Make(name);
        object->SetActive(false);
        object->Add<Ability>()->AbilityData = data;
        object->SetActive(true);
        return data;
    }

    std::vector<std::string> happened;
};

} // namespace

TEST(WorldEvents, AreRolledForAtIntervalsOfGameTime) {
    struct Case {
        const char* name;
        std::function<void(Waters&)> prepare;
        float chance; // as drawn
        bool comes;
    };
    const Case cases[] = {
        {"by luck", [](Waters&) {}, 0.4f, true},
        {"no luck", [](Waters&) {}, 0.5f, false},
        {"too early", [](Waters& sea) { sea.At("1.53"); }, 0, false},
        {"docked", [](Waters& sea) { sea.Boat().IsDocked = true; }, 0, false},
        {"fishing", [](Waters& sea) { sea.Boat().IsFishing = true; }, 0, false},
        {"the last voyage", [](Waters&) { Events().TriggerFinaleVoyageStarted(); }, 0, false},
    };
    for (const auto& [name, prepare, chance, comes] : cases) {
        Waters sea;
        prepare(sea);
        // The first number is the luck and the second picks the event. The luck must be below the
        // chance of 0.5, so 0.4 brings an event and 0.5 does not.
        Random::Script({chance, 0});
        // The early case has already moved to 1.53, which is 0.03 after noon and short of the
        // interval of 0.04. For the others 0.05 passes.
        if (std::string(name) != "too early") sea.At("1.55");
        EXPECT_EQ(!sea.TakeHappened().empty(), comes) << name;
        EXPECT_EQ(bool(sea.manager->CurrentEvent), comes) << name;
    }
}

TEST(WorldEvents, SpendTheIntervalAlsoWhenNoneMayCome) {
    Waters sea;
    sea.Boat().IsDocked = true;
    // The interval is over at 1.55, but the docked boat gets no event. The next one is counted
    // from here, so at 1.58 just 0.03 has passed and at 1.6 it is 0.05. The scripted luck would
    // bring a whale at the first roll.
    sea.At("1.55");
    sea.Boat().IsDocked = false;
    Random::Script({0, 0});
    sea.At("1.58");
    EXPECT_THAT(sea.TakeHappened(), IsEmpty());
    sea.At("1.6");
    EXPECT_THAT(sea.TakeHappened(), ElementsAre("whale"));
}

TEST(WorldEvents, ComeOnlyWhereTheirConditionsHold) {
    struct Case {
        const char* name;
        std::function<void(Waters&, WorldEventData&)> change;
        bool passes;
    };
    // Asks for a minimum depth along the path, whose points are offsets from the boat at x = 100.
    const auto deep = [](WorldEventData& whale, std::vector<Vector3> path) {
        whale.hasMinDepth = true;
        whale.minDepth = 0.5f; // the western half of the sea is shallower
        whale.depthTestPath = std::move(path);
    };
    // Puts a sphere of radius 5 on the layer that the manager's safe zone mask looks at.
    const auto addHarbour = [](float x) {
        const auto zone = SceneObject::Make("Harbour");
        zone->layer = Layers::Named("Safe");
        zone->transform->SetPosition({x, 0, 0});
        zone->Add<SphereCollider>()->radius = 5;
    };
    // The whale passes unchanged, so a refusal comes from the one circumstance that a case alters.
    // Sanity is tried just inside and outside the limits: 0.8 is still allowed, 0.81 and 0.19 are
    // not.
    const Case cases[] = {
        {"nothing special", [](Waters&, WorldEventData&) {}, true},
        {"passive", [](Waters& sea, WorldEventData&) { sea.PlayIn(GameMode::PASSIVE); }, false},
        {"passive, but harmless",
         [](Waters& sea, WorldEventData& whale) { sea.PlayIn(GameMode::PASSIVE), whale.allowInPassiveMode = true; },
         true},
        {"world phase", [](Waters&, WorldEventData& whale) { whale.minWorldPhase = 1; }, false},
        {"sane enough", [](Waters& sea, WorldEventData&) { sea.SetSanity(0.8f); }, true},
        {"too sane", [](Waters& sea, WorldEventData&) { sea.SetSanity(0.81f); }, false},
        {"too mad", [](Waters& sea, WorldEventData&) { sea.SetSanity(0.19f); }, false},
        {"banished", [](Waters& sea, WorldEventData&) { sea.Toggle("banish", true); }, false},
        {"too late", [](Waters& sea, WorldEventData&) { sea.At("1.71"); }, false},
        {"around midnight, at noon",
         [](Waters&, WorldEventData& whale) { whale.spawnStartTime = 0.8f, whale.spawnEndTime = 0.2f; }, false},
        {"around midnight, in the morning",
         [](Waters& sea, WorldEventData& whale) {
             // A start later than the end wraps around midnight. The clock at 1.1 is 0.1 into the
             // day and so inside 0.8 to 0.2, while noon at 0.5 is outside. Equal times mean the
             // whole day.
             whale.spawnStartTime = 0.8f, whale.spawnEndTime = 0.2f;
             sea.At("1.1");
         },
         true},
        {"all day", [](Waters&, WorldEventData& whale) { whale.spawnStartTime = whale.spawnEndTime = 0; }, true},
        {"harbour elsewhere", [&](Waters&, WorldEventData& whale) { whale.doSafeZoneHitCheck = true, addHarbour(120); },
         true},
        {"harbour here", [&](Waters&, WorldEventData& whale) { whale.doSafeZoneHitCheck = true, addHarbour(100); },
         false},
        {"harbour beside",
         [&](Waters&, WorldEventData& whale) {
             whale.doSafeZoneHitCheck = true, addHarbour(120);
             // The check moves with the offset: 100 + 20 lands on the harbour at 120, which does
             // no harm in the case without an offset.
             whale.safeZoneHitCheckOffset = {20, 0, 0};
         },
         false},
        {"deep",
         [&](Waters&, WorldEventData& whale) {
             // Ends at 100 - 50 = 50, still in the deep eastern half.
             deep(whale, {{0, 0, 0}, {-50, 0, 0}});
         },
         true},
        {"shallow",
         [&](Waters&, WorldEventData& whale) {
             // Ends at 100 - 150 = -50, in the shallow west.
             deep(whale, {{0, 0, 0}, {-150, 0, 0}});
         },
         false},
        {"a harbour on the way",
         [&](Waters& sea, WorldEventData& whale) {
             // The way leads from 100 to 160. The harbour at 136 covers 131 to 141 and touches
             // neither end, so it is found only if the stretch between is tested too.
             deep(whale, {{0, 0, 0}, {60, 0, 0}}), whale.isPath = true;
             sea.engine.RunFrames(1), addHarbour(136);
         },
         false},
        {"a region that it avoids", [](Waters&, WorldEventData& whale) { whale.forbiddenZones = ZoneEnum::OPEN_OCEAN; },
         false},
        {"another region", [](Waters&, WorldEventData& whale) { whale.forbiddenZones = ZoneEnum::THE_MARROWS; }, true},
        {"an empty hold",
         [](Waters&, WorldEventData& whale) {
             const auto fish = MakeShared<NumItemsOfTypeCondition>();
             // Asks for at least one fish, which the hold doesn't have.
             fish->minNumber = 1, fish->itemType = ItemType::GENERAL, fish->itemSubtype = ItemSubtype::FISH;
             whale.itemInventoryConditions = {fish};
         },
         false},
    };
    for (const auto& [name, change, passes] : cases) {
        Waters sea;
        sea.Body().SetRotation({1, 0, 0, 0});
        change(sea, *sea.Kind("whale"));
        sea.engine.RunFrames(1);
        EXPECT_EQ(sea.manager->TestWorldEvent(sea.Kind("whale"), true), passes) << name;
        // The conditions tried here must give the same answer whichever way the last argument is
        // set.
        EXPECT_EQ(sea.manager->TestWorldEvent(sea.Kind("whale"), false), passes) << name;
    }
}

TEST(WorldEvents, CountLargeAndSmallItems) {
    Waters sea;
    Hold().Clear(false);
    sea.Put("cod", 0, 0); // of two cells
    NumItemsOfSizeAndTypeCondition condition;
    condition.minNumber = 1;
    condition.itemType = ItemType::GENERAL;
    // Taken from the item, so the table follows its real size. With two cells, "at most 2" and "at
    // least 2" hold, while "at most 1" and "at least 3" do not. With neither flag set the
    // condition fails even for the exact size.
    const int cells = Hold().spatialItems[0]->GetItemData<SpatialItemData>()->GetSize();
    for (const auto& [size, max, min, holds] : {std::tuple{cells, false, false, false},
                                                {cells, true, false, true},
                                                {cells - 1, true, false, false},
                                                {cells, false, true, true},
                                                {cells + 1, false, true, false}}) {
        condition.size = size, condition.max = max, condition.min = min;
        EXPECT_EQ(condition.Evaluate(), holds) << size << max << min;
    }
}

TEST(WorldEvents, ComeAgainOnlyAfterTheirDelay) {
    Waters sea;
    const auto whale = sea.Kind("whale");
    const auto maySoon = [&](float time) { return sea.manager->PassesRepeatDelayForWorldEvent(whale, time); };
    EXPECT_TRUE(maySoon(0));
    // Remembered as having come on day 3. The delay is two days and must be exceeded, so 5 is too
    // soon and 5.01 is not.
    sea.manager->AddWorldEventToHistory(whale, 3);
    EXPECT_FALSE(maySoon(5));
    EXPECT_TRUE(maySoon(5.01f));
    sea.PlayIn(GameMode::NIGHTMARE);
    // Nightmare shortens the delay: 0.6 of a day is enough here.
    EXPECT_TRUE(maySoon(3.6f));
    sea.manager->OnEventSpawnAborted(whale);
    // An aborted event is forgotten, so not even the day it was noted for is too soon.
    EXPECT_TRUE(maySoon(3));
}

TEST(WorldEvents, LastUntilTheyEndOrAreDrivenAway) {
    struct Case {
        const char* name;
        std::function<void(Waters&)> act;
        bool ends;
    };
    // Runs a frame after each switch, so that quick blasts are seen one by one.
    const auto toggle = [](Waters& sea, const char* ability, bool on) {
        sea.Toggle(ability, on);
        sea.engine.RunFrames(1);
    };
    // The foghorn drives an event away in two ways: by three separate blasts, or by a single one
    // held for two seconds.
    const Case cases[] = {
        {"its time is over", [](Waters& sea) { sea.engine.RunSeconds(10.1); }, true},
        {"leaving a dock", [](Waters&) { Events().TogglePlayerDocked({}); }, false},
        {"a passive mode", [](Waters& sea) { sea.PlayIn(GameMode::PASSIVE); }, true},
        {"banished", [&](Waters& sea) { toggle(sea, "banish", true); }, true},
        {"two blasts",
         [&](Waters& sea) {
             // Blasts are counted when the horn goes on, so on, off, on makes two, one short of
             // what is needed.
             for (const bool on : {true, false, true}) toggle(sea, "foghorn", on);
         },
         false},
        {"three blasts",
         [&](Waters& sea) {
             for (const bool on : {true, false, true, false, true}) toggle(sea, "foghorn", on);
         },
         true},
        {"a long blast", [&](Waters& sea) { toggle(sea, "foghorn", true), sea.engine.RunSeconds(2); }, true},
        {"destroyed", [](Waters& sea) { DestroyNow(sea.manager->CurrentEvent->object); }, true},
    };
    for (const auto& [name, act, ends] : cases) {
        Waters sea;
        // The name is given in capitals, yet it finds the whale, whose history entry is in small
        // letters.
        Console::Run("world.event WHALE");
        sea.engine.RunFrames(2);
        ASSERT_TRUE(sea.manager->CurrentEvent);
        // The entry holds the time at which the event came, noon of the first day.
        EXPECT_EQ(Record().eventHistory.GetOr("whale", 0), 1.5f);
        act(sea);
        EXPECT_EQ(!sea.manager->CurrentEvent, ends) << name;
    }
}

TEST(WorldEvents, MayBeOverAtOnce) {
    Waters sea;
    sea.manager->DoEvent(sea.Kind("knock"));
    // The knock is done within DoEvent and leaves no current event, but it is still remembered and
    // announced.
    EXPECT_FALSE(sea.manager->CurrentEvent);
    EXPECT_TRUE(Record().eventHistory.Contains("knock"));
    EXPECT_THAT(sea.TakeHappened(), ElementsAre("knock"));
    // The object itself is gone after the next frame.
    sea.engine.RunFrames(1);
    EXPECT_FALSE(Scenes::FindFirst<DistantSoundWorldEvent>());
}

TEST(WorldEvents, WithoutAnObjectLeaveTheRunningOneAlone) {
    Waters sea;
    const auto whale = sea.Kind("whale");
    sea.manager->DoEvent(whale);
    const auto running = sea.manager->CurrentEvent;
    // A copy, so that the change of type doesn't touch the whale that is already running.
    const auto ghost = Assets::CopyOf(whale);
    ghost->eventType = WorldEventType::FOG_GHOST;
    // No ghost is registered yet, so there is no object to use. The whale must stay current, keep
    // its own data and be the only event announced.
    sea.manager->DoEvent(ghost);
    EXPECT_EQ(sea.manager->CurrentEvent, running);
    EXPECT_EQ(running->worldEventData, whale);
    EXPECT_THAT(sea.TakeHappened(), ElementsAre("whale"));

    Ref<WorldEvent> nearest;
    // Distances from the boat at 100 are 100, 30, 10 and 40. The nearest is neither first nor
    // last, so the order of registration can't decide.
    for (const float x : {200.0f, 130.0f, 90.0f, 60.0f}) {
        const auto one = SceneObject::Make("Ghost")->Add<WhaleSightingWorldEvent>();
        one->transform->SetPosition({x, 0, 0});
        sea.manager->RegisterStaticWorldEvent(WorldEventType::FOG_GHOST, one);
        if (x == 90) nearest = one;
    }
    // Now that there are ghosts, the nearest takes the place of the running whale.
    sea.manager->DoEvent(ghost);
    EXPECT_EQ(sea.manager->CurrentEvent, nearest);
}

TEST(Ravens, StealSmallFishUntilThereAreNone) {
    Waters sea;
    Hold().Clear(false);
    sea.Put<FishItemInstance>("cod-horned", 0, 0); // nobody wants an aberration
    sea.Put<FishItemInstance>("cod", 2, 0);
    const auto flock = SceneObject::Make("Ravens");
    const auto ravens = flock->Add<RavenWorldEvent>();
    ravens->swirlingRavenParticleSystem = flock->Add<ParticleSystem>();
    ravens->audioSource = flock->Add<AudioSource>();
    ravens->ravenAnimator = flock->Add<Animator>();
    ravens->ravenAttackDelay = 2;
    ravens->numAttacksToMake = 5;
    ravens->finishDelaySec = 1;
    const auto cod = Hold().spatialItems[1]->GetItemData<SpatialItemData>();
    // Set to the cod's own size, which shows that a fish exactly at the threshold can still be
    // stolen.
    ravens->stealableFishSizeThreshold = cod->GetSize();
    ravens->Activate();
    EXPECT_EQ(flock->Parent(), sea.Boat().object);

    sea.Boat().IsDocked = true;
    // The attacks are called directly, without waiting for their delay. One on a docked boat takes
    // nothing.
    ravens->OnRavenAttackComplete();
    EXPECT_THAT(sea.IdsInHold(), ElementsAre("cod-horned", "cod"));
    sea.Boat().IsDocked = false;
    ravens->OnRavenAttackComplete();
    EXPECT_THAT(sea.IdsInHold(), ElementsAre("cod-horned"));
    EXPECT_FALSE(ravens->finishRequested);
    // This is the third call and five attacks were allowed. The visit ends early because nothing
    // is left that the ravens want.
    ravens->OnRavenAttackComplete();
    EXPECT_TRUE(ravens->finishRequested);
    // Just past finishDelaySec, after which the flock is destroyed.
    sea.engine.RunSeconds(1.1);
    EXPECT_FALSE(flock);
}

TEST(Parasites, LandUnlessTheyAreDrivenAway) {
    for (const bool isDrivenAway : {false, true}) {
        Waters sea;
        Hold().Clear(false);
        const auto fish = sea.Put<FishItemInstance>("cod", 0, 0);
        const auto fly = SceneObject::Make("Fly");
        const auto parasite = fly->Add<ParasiteWorldEvent>();
        parasite->particles = fly->Add<ParticleSystem>();
        parasite->particles->duration = 3;
        parasite->delayBeforeAddingParasite = 1;
        parasite->Activate();
        sea.engine.RunSeconds(0.9);
        // At 0.9 seconds the parasite has not landed yet, as its delay is 1. The next 0.3 seconds
        // carry the clock past that moment, so the fish is infected unless the finish was
        // requested in time.
        if (isDrivenAway) parasite->RequestEventFinish();
        sea.engine.RunSeconds(0.3);
        EXPECT_EQ(fish->isInfected, !isDrivenAway);
        // Makes 3.2 seconds in all, past the particles' duration of 3. The fly is gone by then in
        // both cases.
        sea.engine.RunSeconds(2);
        EXPECT_FALSE(fly);
    }
}
