/*
 * The boat registers itself as the game's player, hands itself to its parts, shows the hull model
 * for its tier and reacts to hits. A collision adds damage to the inventory, and when the damage
 * is reported as changed, the number of damaged slots decides whether the boat dies. Models load
 * through two handles, one for the request under way and one for the model on show, so the old
 * hull stays until the new one has come.
 */
#include "boat/player.h"

#include <algorithm>

#include "boat/boat_model_proxy.h"
#include "boat/player_collider.h"
#include "boat/player_controller.h"
#include "boat/player_stats.h"
#include "boat/player_teleport.h"
#include "boat/player_zone_detector.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "dangers/sanity_modifier_detector.h"
#include "docks/dock.h"
#include "docks/dock_data.h"
#include "engine/objects/scene.h"
#include "engine/physics/rigid_body.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_zone_detector.h"
#include "fishing/harvester.h"
#include "hold/grid_manager.h"
#include "points/dock_poi_handler.h"
#include "saves/save_data.h"
#include "sound/hit_audio.h"
#include "sound/vibration_manager.h"
#include "story/murkwell_dialogue_runner.h"
#include "upgrades/upgrade_data.h"

namespace murkwell {

void Player::OnCreated() {
    CustomDebug::EditorLog("[Player] OnCreated()");
    Game().Player = this;
    // Controller, Sanity and Collider are used without a check and have to be set, while Docker
    // may be missing.
    Controller->IsMovementAllowed = true;
    Controller->PlayerRef = this;
    Sanity->PlayerRef = this;
    if (Docker) Docker->PlayerRef = this;
}

void Player::OnEnabled() {
    GameEvents& events = Events();
    Listen(events.OnUpgradesChanged, &Player::OnUpgradesChanged);
    Listen(events.OnPlayerDamageChanged, &Player::OnPlayerDamageChanged);
    Listen(events.OnActivelyHarvestingChanged, &Player::OnActivelyHarvestingChanged);
    Listen(Collider->OnCollisionEvent, &Player::OnCollision);
    Listen(Collider->OnSafeCollisionEvent, &Player::OnSafeCollision);
    Listen(Collider->OnCollisionVibrationEvent, &Player::OnCollisionVibration);
    // OnDisabled clears this reference, so enabling the boat again has to restore it.
    Game().Player = this;
    // The tier on record gives the hull to start with, and later upgrades come through
    // OnUpgradesChanged.
    AdjustHullToTier(Record().HullTier());
}

void Player::OnFirstFrame() {
    Console::Add(this,
                 {{"player.die", &Player::Die, 0, 0, "Kills the player"},
                  {"player.god", &Player::SetGodMode, 1, 1, "Sets godmode 0 = off | 1 = on"},
                  {"player.immune", &Player::SetImmuneMode, 1, 1, "Sets immune to equipment damage 0 = off | 1 = on"},
                  {"dest.unlock", &Player::UnlockDestination, 1, 1, "Unlocks a destination by id"},
                  {"dest.list", &Player::ListDestinations, 0, 0, "Lists all destination ids"},
                  {"icebreaker", &Player::SetIcebreaker, 1, 1, "Sets icebreaker 0 = off | 1 = on"}});
}

void Player::OnDisabled() {
    // The manager may already be gone when the boat is disabled, as when the game shuts down.
    if (GameManager::Instance) Game().Player = nullptr;
}

int Player::RemainingHealth() const {
    // With a threshold of 3 an undamaged boat has 4 left, and with three damaged slots 1. It
    // reaches 0 just when OnPlayerDamageChanged calls Die, so the two have to change together.
    return Game().PlayerStats->DamageThreshold - Record().GetNumberOfDamagedSlots() + 1;
}

bool Player::IsBelowInsaneTooltipThreshold() const {
    return Sanity->CurrentSanity() <= Config().insaneTooltipThreshold;
}

void Player::AdjustHullToTier(int tier) {
    const int last = static_cast<int>(allBoatModelProxies.size());
    if (last == 0) return CustomDebug::EditorLogError("[Player] The boat has no models");
    // Tiers count from 1 and the list from 0. With four models, tier 1 takes index 0, tier 0 also
    // takes the first, and tier 7 takes the last.
    LoadBoat(allBoatModelProxies[std::clamp(tier, 1, last) - 1]);
}

// Only the model that was asked for last may come.
void Player::LoadBoat(const AssetReference<ObjectTemplate>& address) {
    // This drops a request that is still under way. The model on show belongs to boatModel and
    // stays.
    loadingBoatModel.Release();
    loadingBoatModel = InstanceHandle::Make(address, object, {this, &Player::TakeBoatModel});
    // With no model yet, code that uses BoatModelProxy, such as ToggleBoatModel, would find null,
    // so the first load is waited for. Later ones needn't block, as the old hull is still there.
    if (!BoatModelProxy) loadingBoatModel.WaitForCompletion();
}

void Player::TakeBoatModel(Ref<SceneObject> model) {
    // After a failed load the boat keeps the hull it has.
    if (!model) return CustomDebug::EditorLogError("[Player] The boat's model can't be loaded");
    // The inner exchange empties loadingBoatModel and yields its handle, and the outer one puts
    // that into boatModel and yields the old handle.
    InstanceHandle previous = std::exchange(boatModel, std::exchange(loadingBoatModel, {}));
    BoatModelProxy = model->Get<murkwell::BoatModelProxy>();
    // The model is a new instance and doesn't know the boat's body yet. It has to before the
    // event, whose listeners may use the proxy.
    BoatModelProxy->SetRigidBody(Controller->rigidBody);
    Events().TriggerBoatModelChangedEvent();
    // The old hull goes last, when BoatModelProxy no longer points to it and the listeners have
    // been told of the new one.
    previous.Release();
}

void Player::ToggleBoatModel(bool enabled) { BoatModelProxy->object->SetActive(enabled); }
void Player::ToggleBoatEngineAudio(bool enabled) { playerEngineAudio->SetActive(enabled); }

void Player::OnUpgradesChanged(Asset<UpgradeData> upgradeData) {
    // Upgrades of other kinds leave the hull as it is.
    if (const auto hull = upgradeData.As<HullUpgradeData>()) AdjustHullToTier(hull->tier);
}

void Player::OnCollision() {
    // A boat that is already lost takes no further damage.
    if (IsAlive) Grids().AddDamageToInventory(1, -1, -1);
}

void Player::OnSafeCollision() { Shake(SafeCollisionVibration, false); }

// This is only the feel of a hit. Its damage comes through the separate event that OnCollision
// listens to.
void Player::OnCollisionVibration(bool isMonster) {
    CustomDebug::EditorLog(isMonster ? "MONSTER VIBRATION" : "COLLISION VIBRATION");
    Shake(isMonster ? EnemyAttackVibration : FastCollisionVibration);
}

void Player::IgnoreDamage() {
    // Safe collisions are still felt, as their listener stays. OnEnabled would add the removed
    // ones again.
    Collider->OnCollisionEvent.Remove(this, &Player::OnCollision);
    Collider->OnCollisionVibrationEvent.Remove(this, &Player::OnCollisionVibration);
}

void Player::OnPlayerDamageChanged() {
    // The boat survives as many damaged slots as the threshold says: with 3, the fourth one sinks
    // it.
    if (Record().GetNumberOfDamagedSlots() > Game().PlayerStats->DamageThreshold) Die();
}

void Player::Die() {
    CustomDebug::EditorLog("[Player] Die()");
    // A second call does nothing, so the death event and the game over come once, even if more
    // damage is reported afterwards.
    if (IsGodModeEnabled || !IsAlive) return;
    // The collider and the flag change before the event goes out, so its listeners already find
    // the boat dead and no longer colliding.
    Collider->SetEnabled(false);
    IsAlive = false;
    Events().TriggerPlayerDeath();
    Game().GameOver(GameOverMode::DEATH);
}

// Just 1 switches the mode on, and another number switches it off. An argument has to be there, as
// front() on an empty list is undefined.
void Player::SetGodMode(const ConsoleArguments& arguments) { IsGodModeEnabled = arguments.front().Int() == 1; }
void Player::SetImmuneMode(const ConsoleArguments& arguments) { IsImmuneModeEnabled = arguments.front().Int() == 1; }

void Player::UnlockDestination(const ConsoleArguments& arguments) {
    Record().availableDestinations.Add(arguments.front().Text());
}

void Player::ListDestinations() {
    for (const auto& dock : Scenes::FindAll<murkwell::Dock>(true)) CustomDebug::EditorLog(dock->dockData->id);
}

void Player::SetIcebreaker(const ConsoleArguments& arguments) {
    Runner().SetIcebreakerEquipped(arguments.front().Int() == 1);
}

void Player::Describe(TypeBuilder<Player>& type) {
    type.Base<Component>();
    type.Fields<&Player::Controller, &Player::Sanity, &Player::SanityModifierDetector, &Player::PlayerZoneDetector,
                &Player::PlayerCollisionAudio, &Player::Docker, &Player::Harvester, &Player::HarvestZoneDetector,
                &Player::ColliderCenter, &Player::DevilsSpineMonsterAttachPoint, &Player::Collider,
                &Player::PlayerTeleport, &Player::playerEngineAudio, &Player::allBoatModelProxies,
                &Player::SafeCollisionVibration, &Player::FastCollisionVibration, &Player::EnemyAttackVibration,
                &Player::FishingBlipVibration, &Player::FishingSuccessVibration, &Player::FishingFailVibration,
                &Player::MurkwellingContinuousVibration, &Player::MurkwellingSwitchLaneVibration,
                &Player::MurkwellingSuccessVibration, &Player::MurkwellingFailVibration, &Player::SlowBoatVibration,
                &Player::MediumBoatVibration, &Player::FastBoatVibration, &Player::SlowCollisionVibration,
                &Player::MediumCollisionVibration>();
    type.Property<&Player::IsAlive>("IsAlive");
    type.Property<&Player::IsDocked>("IsDocked");
    type.Property<&Player::IsFishing>("IsFishing");
    type.Property<&Player::CurrentDock>("CurrentDock");
    type.Property<&Player::BoatModelProxy>("BoatModelProxy");
    // This is worked out by a method, so there is no stored count to keep in step with the damage.
    type.Property<&Player::RemainingHealth>("RemainingHealth");
    type.Method<&Player::IgnoreDamage>("IgnoreDamage");
    type.Method<&Player::ToggleBoatModel>("ToggleBoatModel");
    type.Method<&Player::ToggleBoatEngineAudio>("ToggleBoatEngineAudio");
}

} // namespace murkwell
