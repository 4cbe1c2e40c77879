/*
 * Tests what hits do to the boat and how its model shows it. Hits writes down the collider's
 * events in order, so a test can compare whole sequences, and Damage lays damage into the hold and
 * raises the event by hand. The first tests cover single hits and real collisions, the next one
 * sinking, and the last two the parts and meshes of the model and its change with the hull.
 */
#include "boat/boat_model_proxy.h"
#include "engine/console/console.h"
#include "engine/objects/scene_object.h"
#include "engine/physics/collider.h"
#include "engine/render/mesh_renderer.h"
#include "support/sailing.h"

using namespace murkwell;
using testing::ElementsAre;

namespace {

// What the collider told, in order.
struct Hits : Trackable {
    explicit Hits(PlayerCollider& collider) {
        collider.OnCollisionEvent.Add(this, [this] { heard.push_back("damage"); });
        collider.OnSafeCollisionEvent.Add(this, [this] { heard.push_back("bump"); });
        collider.OnCollisionVibrationEvent.Add(
            this, [this](bool isMonster) { heard.push_back(isMonster ? "bite" : "crash"); });
    }
    std::vector<std::string> Take() { return std::exchange(heard, {}); }

    std::vector<std::string> heard;
};

void Damage(Sailing& sailing, int count) {
    // Fills rows of four: a count of 3 takes (0,0), (1,0) and (2,0), and a fifth would go to
    // (0,1).
    for (int cell = 0; cell < count; ++cell) sailing.Put("dmg", cell % 4, cell / 4);
    Events().TriggerOnPlayerDamageChanged();
}

} // namespace

TEST(Hits, HurtOnceInATimeUnlessTheyAreSoft) {
    Sailing sailing;
    sailing.engine.RunSeconds(2);
    PlayerCollider& hull = *sailing.Boat().Collider;
    Hits hits(hull);
    hull.ProcessHit(false, false, false);
    EXPECT_THAT(hits.Take(), ElementsAre("damage", "crash"));
    // No time has passed since the first hit, so this one is not told at all, while a soft one
    // still gives its bump.
    hull.ProcessHit(false, true, false);
    hull.ProcessHit(true, false, false);
    EXPECT_THAT(hits.Take(), ElementsAre("bump"));
    // After 1.1 seconds a hit hurts again.
    sailing.engine.RunSeconds(1.1);
    hull.ProcessHit(false, true, false);
    EXPECT_THAT(hits.Take(), ElementsAre("damage", "bite"));
    sailing.engine.RunSeconds(1.1);
    // The third argument leaves out the vibration but not the damage.
    hull.ProcessHit(false, false, true);
    EXPECT_THAT(hits.Take(), ElementsAre("damage"));
}

TEST(Hits, DependOnWhatTheBoatRunsInto) {
    Sailing sailing;
    Hits hits(*sailing.Boat().Collider);
    // Makes layer 7 count as ice. It hurts like rock until the icebreaker is on.
    sailing.Boat().Collider->iceLayer.Add(7);
    const auto rock = SceneObject::Make("Rock");
    rock->transform->SetPosition({0, 0, 5});
    const auto collider = rock->Add<BoxCollider>();
    const auto runInto = [&](const char* tag, int layer) {
        rock->tag = tag;
        rock->layer = layer;
        sailing.Start();
        // Longer than the 1.1 seconds used above, so the hit of one run can't swallow that of the
        // next.
        sailing.engine.RunSeconds(1.5);
        // At 10 a second, half a second covers 5, the rock's distance along z from the origin.
        sailing.Body().SetVelocity({0, 0, 10});
        sailing.engine.RunSeconds(0.5);
        return hits.Take();
    };
    EXPECT_THAT(runInto("", 0), ElementsAre("damage", "crash"));
    EXPECT_THAT(runInto("Monster", 0), ElementsAre("damage", "bite"));
    EXPECT_THAT(runInto("Soft", 0), ElementsAre("bump"));
    EXPECT_THAT(runInto("", 7), ElementsAre("damage", "crash"));
    Console::Run("icebreaker 1");
    EXPECT_THAT(runInto("", 7), ElementsAre("bump"));
}

TEST(Damage, SinksTheBoatBeyondItsThreshold) {
    Sailing sailing;
    int deaths = 0;
    Events().OnPlayerDeath.Add(&sailing, [&] { ++deaths; });
    ASSERT_EQ(sailing.Stats().DamageThreshold, 3);
    // Damage equal to the threshold is still survived: 3 of 3 leaves a health of 1, and the fourth
    // sinks the boat.
    Damage(sailing, 3);
    EXPECT_TRUE(sailing.Boat().IsAlive);
    EXPECT_EQ(sailing.Boat().RemainingHealth(), 1);

    Console::Run("player.god 1");
    // The next free cell after the three, and so the fourth damage.
    sailing.Put("dmg", 3, 0);
    Events().TriggerOnPlayerDamageChanged();
    Console::Run("player.god 0");
    EXPECT_TRUE(sailing.Boat().IsAlive) << "until it is hit again";
    Events().TriggerOnPlayerDamageChanged();
    // Raised once more after the sinking, to show that death is told only once.
    Events().TriggerOnPlayerDamageChanged();
    EXPECT_FALSE(sailing.Boat().IsAlive);
    EXPECT_EQ(deaths, 1);
    EXPECT_FALSE(Game().IsPlaying);
    EXPECT_FLOAT_EQ(sailing.Gain(1), 0);
}

TEST(BoatModel, ShowsDamageCargoAndEngines) {
    Sailing sailing;
    sailing.Stats().DamageThreshold = 6;
    const auto model = sailing.Boat().BoatModelProxy->object;
    const auto shows = [&](const char* part) { return model->FindChild(part)->IsActive(); };
    EXPECT_TRUE(shows("Engine 1"));
    EXPECT_FALSE(shows("Engine 2"));
    // The item in the first cell is the engine behind "Engine 1": once it is damaged, that part is
    // hidden.
    Hold().GetItemAtPosition({0, 0, 0})->SetIsOnDamagedCell(true);
    Events().TriggerEquipmentDamageChanged({});
    EXPECT_FALSE(shows("Engine 1"));

    const auto hull = model->FindChild("Hull")->Get<MeshRenderer>();
    // With a threshold of 6, the mesh changes at 1 and again at 3, and then stays. Smoke comes
    // only at 6.
    const std::pair<int, const char*> cases[] = {{1, "sphere"}, {2, "sphere"}, {3, "cone"}, {5, "cone"}, {6, "cone"}};
    EXPECT_EQ(hull->GetMesh()->name, "box");
    int damage = 0;
    for (const auto& [count, mesh] : cases) {
        // The count runs on between cases, so only the difference is added: from 3 to 5 that is
        // two more, at (0,1) and (1,1).
        for (; damage < count; ++damage) sailing.Put("dmg", damage % 3, damage / 3);
        Events().TriggerOnPlayerDamageChanged();
        EXPECT_EQ(hull->GetMesh()->name, mesh) << count;
        EXPECT_EQ(shows("Smoke"), count == 6) << count;
    }

    EXPECT_FALSE(shows("Crate 1"));
    Items().DebugNextFishSize = 0.5f;
    // Two fish are enough for the second crate but not for the third.
    for (const int x : {0, 2}) sailing.Put<FishItemInstance>("cod", x, 1);
    EXPECT_TRUE(shows("Crate 2"));
    EXPECT_FALSE(shows("Crate 3"));
}

TEST(BoatModel, GrowsWithTheHull) {
    Sailing sailing;
    const auto model = [&] { return sailing.Boat().BoatModelProxy->Name(); };
    EXPECT_EQ(model(), "Skiff");
    // Three changes without a frame between them: the last one asked for has to win, whatever
    // order the models arrive in.
    sailing.Boat().AdjustHullToTier(5);
    sailing.Boat().AdjustHullToTier(1);
    sailing.Boat().AdjustHullToTier(2);
    EXPECT_EQ(model(), "Skiff") << "until the new one is there";
    sailing.engine.RunFrames(3);
    EXPECT_EQ(model(), "Cutter");
    // A single model is left, so neither the old one nor those overtaken on the way stay behind.
    EXPECT_EQ(Scenes::FindAll<BoatModelProxy>(true).size(), 1);
}
