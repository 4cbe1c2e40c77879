/*
 * Restores the player's state once the game scene has begun. The first frame starts one routine
 * that docks the boat, recreates the saved pots, waits a frame and then restores the teleport
 * anchor. Each step raises its own flag, and IsDone needs all three. An exception sets hasFailed
 * instead, so whoever waits for the end has to watch both. CreatePlacedHarvestPOI is public, so a
 * single pot can also be placed from outside this sequence.
 */
#include "start/game_scene_initializer.h"

#include <stdexcept>

#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "docks/dock.h"
#include "docks/dock_data.h"
#include "engine/math/rotations.h"
#include "engine/objects/scene.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_poi.h"
#include "fishing/serialized_crab_pot_poi_data.h"
#include "items/item_logic_handler.h"
#include "places/culling_brain.h"
#include "points/dock_poi.h"
#include "saves/save_data.h"
#include "saves/save_data_template.h"
#include "sea/wave_controller.h"

namespace murkwell {
namespace {

const Quaternion unturned{1, 0, 0, 0};

// The first place with the id decides. If it has no slots the search ends empty, even if another
// place shares the id. A dock that is returned has at least one slot, which PlacePlayer relies on.
Ref<DockPOI> FindDock(const std::string& id) {
    for (const auto& place : Scenes::FindAll<DockPOI>()) {
        if (place->dock->dockData->id != id) continue;
        if (!place->dockSlots.empty()) return place;
        CustomDebug::LogError("Dock id " + id + " has no slots to spawn player in.");
        return {};
    }
    CustomDebug::LogError("Failed to find dock with id: " + id + " to spawn player at");
    return {};
}

// Where the save says, or else where new games begin, or else anywhere.
Ref<DockPOI> FindDockToBeginAt() {
    if (const auto saved = FindDock(Record().dockId.value_or(""))) return saved;
    if (const auto first = FindDock(Config().saveDataTemplate->dockId)) return first;
    // The last resort takes the first dock with a slot, whatever its id, so that a stale id in the
    // save doesn't prevent the start.
    for (const auto& place : Scenes::FindAll<DockPOI>()) {
        if (!place->dockSlots.empty()) return place;
    }
    throw std::runtime_error("There is no dock to begin at");
}

float WaterHeightAt(const Vector3& position) {
    const auto& waves = Game().WaveController;
    // Without a wave controller the water counts as flat at height 0.
    return waves ? waves->HeightAt(position) : 0;
}

} // namespace

void GameSceneInitializer::OnCreated() {
    CustomDebug::EditorLog("[GameSceneInitializer] OnCreated()");
    Instance = this;
}

void GameSceneInitializer::OnFirstFrame() {
    CustomDebug::EditorLog("[GameSceneInitializer] OnFirstFrame()");
    StartRoutine(LoadAll());
}

Routine GameSceneInitializer::LoadAll() {
    try {
        // Without a reference there is nothing to load, yet the flag below is still raised, or
        // IsDone could not become true.
        if (playerPrefabReference.IsSet()) co_await LoadPlayer();
        IsPlayerLoaded = true;
        LoadPOIs();
        co_await NextFrame();
        LoadTeleportAnchor();
    } catch (...) {
        // The flags of the remaining steps stay down, so IsDone stays false. The exception goes on
        // to whatever runs the routine.
        hasFailed = true;
        throw;
    }
}

Routine GameSceneInitializer::LoadPlayer() {
    const auto loading = Assets::Load(playerPrefabReference);
    const auto source = co_await loading;
    if (!source) throw std::runtime_error("There is no boat");
    PlacePlayer(source, *FindDockToBeginAt());
}

void GameSceneInitializer::PlacePlayer(const Asset<ObjectTemplate>& source, const DockPOI& place) {
    const auto& slots = place.dockSlots;
    const auto saved = static_cast<std::size_t>(Record().dockSlotIndex);
    // With three slots a saved index of 5 falls back to slot 0. A negative index turns into a huge
    // number in the cast and ends there too.
    const Transform& slot = *slots[saved < slots.size() ? saved : 0];
    const auto boat = Instantiate(source, slot.Position(), unturned);
    // Docking comes before the final rotation and position, so these replace any pose the boat has
    // got by then.
    boat->GetInChildren<Player>()->Dock(place.dock, 0, false);
    boat->transform->SetRotation(LookRotation(slot.Forward()));
    const Vector3 mooring = slot.Position();
    // The slot gives only x and z. With water at 0.4 and an offset of 0.1 the boat lies at 0.5,
    // however high the slot itself is.
    boat->transform->SetPosition({mooring.x, WaterHeightAt(mooring) + playerSpawnYOffset, mooring.z});
}

void GameSceneInitializer::LoadPOIs() {
    for (const auto& pot : Record().serializedCrabPotPOIs) CreatePlacedHarvestPOI(pot);
    ArePOIsLoaded = true;
}

void GameSceneInitializer::LoadTeleportAnchor() {
    const SaveData& save = Record();
    if (save.GetHasTeleportAnchor()) {
        Game().ItemLogicHandler->CreateTeleportAnchor(save.GetTeleportAnchorPosition(), false);
    }
    // Raised for a save without an anchor too, since IsDone would otherwise wait for something
    // that doesn't exist.
    IsTeleportAnchorLoaded = true;
}

void GameSceneInitializer::CreatePlacedHarvestPOI(Shared<SerializedCrabPotPOIData> data) {
    CustomDebug::EditorLog(
        "[GameSceneInitializer] CreatePlacedHarvestPOI() instantiating from data SerializedCrabPotPOIData");
    data->Init();
    // Checked only after Init. An entry that still has no item data is passed over without an
    // object, and the loop in LoadPOIs goes on to the next.
    if (!data->deployableItemData) return;
    // The data supplies x, z and the turn about the vertical axis; the height is fixed at 0.
    const auto placed = Instantiate(data->IsForMaterials() ? placedMaterialPOIPrefab : placedPOIPrefab,
                                    {data->x, 0, data->z}, FromEuler({0, data->yRotation, 0}), harvestPoiContainer);
    placed->name = "PlacedHarvestPOI";
    if (const auto spot = placed->Get<HarvestPOI>()) spot->SetHarvestable(data);
    CullingBrain::AddMade(*placed);
}

void GameSceneInitializer::Describe(TypeBuilder<GameSceneInitializer>& type) {
    type.Base<Component>();
    type.Fields<&GameSceneInitializer::harvestPoiContainer, &GameSceneInitializer::placedPOIPrefab,
                &GameSceneInitializer::placedMaterialPOIPrefab, &GameSceneInitializer::playerPrefabReference,
                &GameSceneInitializer::playerSpawnYOffset>();
    type.Property<&GameSceneInitializer::IsDone>("IsDone");
}

} // namespace murkwell
