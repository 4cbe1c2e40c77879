/*
 * Checks what docking does to the boat, to the save record and to the engine's smoke. Each test
 * sets up its own Sailing and a DockData on the stack, gets a dock for it from MakeDock and then
 * calls Dock on the boat. Saves are watched through the SaveManager of the running game, with
 * allowSave switched off where nothing should be written.
 */
#include "boat/engine_smoke.h"
#include "docks/dock.h"
#include "docks/dock_data.h"
#include "engine/async/background.h"
#include "engine/objects/scene_object.h"
#include "engine/render/particle_system.h"
#include "support/sailing.h"

using namespace murkwell;

namespace {

Ref<Dock> MakeDock(DockData& data) {
    data.id = "dock.pier";
    const auto dock = SceneObject::Make("Pier")->Add<Dock>();
    // The asset is made from the address of the caller's object, so data has to live as long as
    // the dock is in use.
    dock->dockData = Asset<DockData>(&data);
    return dock;
}

} // namespace

TEST(Docking, HoldsTheBoatUntilTheGameIsSaved) {
    Sailing sailing;
    DockData data;
    const auto dock = MakeDock(data);
    sailing.Start();
    sailing.Body().SetVelocity({0, 0, 5});
    sailing.Boat().Dock(dock, 2, false);
    EXPECT_TRUE(Record().GetBoolVariable("has-visited-dock-dock.pier", false));
    // With false as the last argument the visit is noted, but the dock is not yet recorded as
    // dockId. IsRememberedInTheSave passes true and finds it there.
    EXPECT_NE(Record().dockId, "dock.pier");
    // Neither a second of full throttle nor the speed of 5 given before may move a docked boat.
    sailing.Push(0, 1);
    sailing.engine.RunSeconds(1);
    EXPECT_NEAR(sailing.Boat().Position().z, 0, 0.001f);

    Game().SaveManager->allowSave = false;
    // Starts as false, so the check holds only if a save completes during Undock while the boat
    // still counts as docked.
    bool wasDockedWhenSaved = false;
    Game().SaveManager->OnSaveComplete.Add(&sailing, [&] { wasDockedWhenSaved = sailing.Boat().IsDocked; });
    sailing.Boat().Undock();
    EXPECT_TRUE(wasDockedWhenSaved);
    EXPECT_FALSE(sailing.Boat().IsDocked);
    EXPECT_EQ(sailing.Boat().PreviousDock, dock);
    EXPECT_EQ(sailing.Boat().CurrentDock, nullptr);
    sailing.engine.RunSeconds(1);
    EXPECT_GT(sailing.Boat().Position().z, 0.01f);
}

TEST(Docking, EndsWithASaveOfItsOwnHoweverSlowTheDisk) {
    Sailing sailing;
    DockData data;
    SaveManager& saves = *Game().SaveManager;
    saves.InitAsync();
    Background::isInPlace = false;
    int written = 0;
    saves.OnSaveComplete.Add(&sailing, [&] { ++written; });
    sailing.Boat().Dock(MakeDock(data), 0, true);
    sailing.Boat().Undock();
    EXPECT_FALSE(sailing.Boat().IsDocked);
    // Counted before Background::Finish, so Undock itself must have waited for the saves.
    EXPECT_EQ(written, 3) << "the arrival, its settings and the departure";
    Background::Finish();
}

TEST(Docking, IsRememberedInTheSave) {
    Sailing sailing;
    DockData data;
    Game().SaveManager->allowSave = false;
    sailing.Boat().Dock(MakeDock(data), 2, true);
    EXPECT_EQ(Record().dockId, "dock.pier");
    EXPECT_EQ(Record().dockSlotIndex, 2);
}

TEST(Docking, LetsTheEngineRest) {
    Sailing sailing;
    DockData data;
    const auto dock = MakeDock(data);
    const auto chimney = SceneObject::Make("Chimney");
    chimney->SetActive(false);
    const auto smoke = chimney->Add<ParticleSystem>();
    chimney->Add<EngineSmoke>()->smoke = smoke;
    chimney->SetActive(true);
    sailing.Start();
    sailing.Boat().Dock(dock, 0, false);
    EXPECT_FALSE(smoke->isEmitting);
    smoke->isEmitting = true; // as that of a new hull
    // Switching the object off and on makes EngineSmoke look at the docked state again, without a
    // new docking.
    chimney->SetActive(false);
    chimney->SetActive(true);
    EXPECT_FALSE(smoke->isEmitting);
    Game().SaveManager->allowSave = false;
    sailing.Boat().Undock();
    EXPECT_TRUE(smoke->isEmitting);
}
