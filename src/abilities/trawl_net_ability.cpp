/*
 * Keeps the installed net at work from frame to frame: while it is out and the boat moves, game
 * time wears it down and counts towards the next roll for a catch, whereas a siphon gathers ooze.
 * TakeNet caches the net and its data together, and RefreshNetMode derives trawlMode from that
 * data; sounds, siphon and fullness all go by this mode. A change of net therefore needs TakeNet
 * first, then RefreshNetMode, then RefreshDeploymentState. Inventory events and cycling both go
 * through OnNetsChanged, which keeps this order.
 */
#include "abilities/trawl_net_ability.h"

#include <algorithm>

#include "abilities/ability_data.h"
#include "boat/boat_model_proxy.h"
#include "boat/player.h"
#include "boat/player_controller.h"
#include "boat/player_stats.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/console/console.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "items/trawl_nets.h"
#include "ooze/ooze_patch.h"
#include "ooze/ooze_patch_manager.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "sound/vibration_data.h"
#include "sound/vibration_manager.h"

namespace murkwell {
namespace {

Decimal CatchRateModifier() {
    const Decimal modifier = Game().PlayerStats->GetGadgetModifierForType(GadgetEffect::TRAWL_CATCH_RATE);
    // Zero or less counts as no modifier, so the result is above zero and can be divided by. A
    // modifier of 2 halves the wait between rolls and doubles the ooze.
    return modifier > 0 ? modifier : 1;
}

// Who only moves a net has not lost its catch.
bool IsNetInHand() {
    const auto& held = Grids().currentlyHeldObject;
    return held && held->ItemData()->itemSubtype == ItemSubtype::NET;
}

} // namespace

void TrawlNetAbility::OnEnabled() {
    Console::Add(this, {{"trawl.add", &TrawlNetAbility::AddTrawlItem, 0, 0,
                         "Adds an item to the trawl net based on the active harvest zone(s)"}});
    GameEvents& events = Events();
    Listen(events.OnBoatModelChanged, &TrawlNetAbility::RefreshDeploymentState);
    Listen(events.OnTeleportComplete, &TrawlNetAbility::RefreshDeploymentState);
    Listen(events.OnFinaleVoyageStarted, &TrawlNetAbility::OnFinaleVoyageStarted);
    TakeNet(Record().EquippedTrawlNetInstance());
    TrawlNets::SettleCatches();
    RefreshNetMode(trawlNetItemData);
}

// The console command added in OnEnabled calls a method of this object, so it has to go when the
// object is disabled.
void TrawlNetAbility::OnDisabled() { Console::RemoveAllOf(*this); }

// It stays in use, even worn out, until the player chooses another or it leaves the boat.
void TrawlNetAbility::TakeNet(const Shared<SpatialItemInstance>& net) {
    trawlNetItemInstance = net;
    trawlNetItemData = net ? net->GetItemData<DeployableItemData>() : nullptr;
    // With no net both fields are emptied, but the choice in the save stays as it was.
    if (net) Record().SetChosenTrawlNet(net->id);
}

void TrawlNetAbility::RefreshNetMode(const Asset<DeployableItemData>& net) {
    // Two kinds of net are told by being the very asset set in the fields; any other net is a
    // plain trawl. The test for null comes first, or a missing net could fall through to TRAWL.
    trawlMode = !net                     ? TrawlMode::NONE
                : net == oozeNetData     ? TrawlMode::TRAWL_OOZE
                : net == materialNetData ? TrawlMode::TRAWL_MATERIAL
                                         : TrawlMode::TRAWL;
    RefreshTrawlNetListeners();
}

void TrawlNetAbility::RefreshTrawlNetListeners() {
    // Ended before the grid is replaced: this runs again at each deployment, and would otherwise
    // listen twice to the same grid or go on hearing the former one.
    ofNet.End();
    trawlNet = Record().GetGridByKey(Record().GetCurrentTrawlNetGridKey());
    if (!trawlNet) return;
    ofNet.Add(trawlNet->OnItemAdded, this, &TrawlNetAbility::RefreshNetFullness);
    ofNet.Add(trawlNet->OnItemRemoved, this, &TrawlNetAbility::RefreshNetFullness);
    ofNet.Add(trawlNet->OnContentsUpdated, this, &TrawlNetAbility::TellItemCount);
}

int TrawlNetAbility::GetItemCount() { return static_cast<int>(Record().TrawlNet().spatialItems.size()); }
void TrawlNetAbility::TellItemCount() { ItemCountChanged.Raise(GetItemCount()); }

void TrawlNetAbility::RefreshNetFullness() {
    // Stays 0 for a siphon or no net. The grid is not read in those modes, so trawlNet may be null
    // then.
    float filled = 0;
    if (trawlMode == TrawlMode::TRAWL) filled = trawlNet->GetFillProportional(ItemSubtype::FISH);
    if (trawlMode == TrawlMode::TRAWL_MATERIAL) {
        // A material net holds both kinds, so their shares are added: 0.3 of material and 0.2 of
        // trinkets make 0.5.
        filled =
            trawlNet->GetFillProportional(ItemSubtype::MATERIAL) + trawlNet->GetFillProportional(ItemSubtype::TRINKET);
    }
    const auto& model = playerRef->BoatModelProxy;
    if (const auto animator = model ? model->GetTrawlNetAnimator() : nullptr) animator->SetFloat("fullness", filled);
}

// Brings the model in line with isActive and trawlMode, so both must be up to date before the
// call. The animator is that of the net shown at this moment, and there may be none.
void TrawlNetAbility::RefreshDeploymentState() {
    if (const auto& model = playerRef->BoatModelProxy) {
        if (const auto animator = model->GetTrawlNetAnimator()) animator->SetBool("isDeployed", isActive);
        if (const auto& siphon = model->TrawlNetOozeCollider) {
            siphon->SetActive(isActive && trawlMode == TrawlMode::TRAWL_OOZE);
        }
    }
    RefreshNetFullness();
}

// The very first catch comes after half an hour.
void TrawlNetAbility::RefreshTimeUntilNextCatchRoll() {
    // The wait is counted in game days, and 0.0208333 of 24 hours is half an hour.
    static const Decimal halfAnHour = *Decimal::Parse("0.0208333333333333333333333333");
    // The count rises with a catch, not with a roll, so a first roll that brings nothing is
    // followed by another half hour. The second test also keeps the line below from reading the
    // data of a missing net. Later on, 0.5 days between rolls and a modifier of 2 give a wait of
    // 0.25 days, or six hours.
    const bool isFirst = Record().NetFishCaught() <= 0 || !trawlNetItemData;
    timeUntilNextCatchRoll =
        isFirst ? halfAnHour : Decimal(trawlNetItemData->timeBetweenCatchRolls) / CatchRateModifier();
}

void TrawlNetAbility::OnItemInventoryChanged(Asset<SpatialItemData> spatialItemData) {
    const std::string kind = spatialItemData ? spatialItemData->name : "";
    CustomDebug::EditorLog("[TrawlNetAbility] OnItemInventoryChanged(" + kind + ")");
    if (IsNetInHand()) return;
    // A change that names no item may concern nets too, so it is handled like one. The list for
    // cycling is rebuilt in either case.
    if (!spatialItemData || spatialItemData->itemSubtype == ItemSubtype::NET) OnNetsChanged(kind);
    RefreshItemCyclingCollection();
}

void TrawlNetAbility::OnNetsChanged(const std::string& kind) {
    const auto previous = trawlNetItemInstance;
    TakeNet(Record().EquippedTrawlNetInstance());
    // This asks about the new net: without one, or with one worn out, trawling ends. trawlMode is
    // still that of the former net here, so the sounds match what was in the water.
    if (isActive && !HasWorkingNet()) Deactivate();
    TrawlNets::SettleCatches();
    TellItemCount();
    // With no net now, nothing has changed only if there was none before. Leaving here also spares
    // the countdown, which would otherwise start again at each such event and put off the catch.
    if (trawlNetItemInstance ? trawlNetItemInstance->Equals(previous.Get()) : !previous) {
        return CustomDebug::EditorLog("[TrawlNetAbility] OnItemInventoryChanged(" + kind +
                                      ") didn't actually change the currently equipped net. Returning.");
    }
    RefreshTimeUntilNextCatchRoll();
    RefreshNetMode(trawlNetItemData);
    Events().TriggerPlayerStatsChanged(); // so that the model shows this net
    // Comes after the event above, on which BoatSubModelToggler shows the object of the new net;
    // the animator can be found only on a net that is shown.
    RefreshDeploymentState();
}

void TrawlNetAbility::RefreshItemCyclingCollection() {
    CustomDebug::EditorLog("[TrawlNetAbility] RefreshItemCyclingCollection()");
    UniqueItemDatasUsedByAbility = KindsOf(Hold().GetAllItemsOfType(ItemType::EQUIPMENT, ItemSubtype::NET));
    if (const auto net = Record().EquippedTrawlNetInstance()) PointAt(net->GetItemData<SpatialItemData>());
    // A step of 0 runs the base class's part alone, since the override returns before it touches
    // the installed net.
    CycleItem(0);
}

// The chosen net is the installed one from now on; the other is brought in.
void TrawlNetAbility::CycleItem(int direction) {
    Ability::CycleItem(direction);
    if (direction == 0 || !CurrentlySelectedItem || CurrentlySelectedItem == trawlNetItemData) return;
    // Brought in while the cached net is still the former one, so its own durability and mode
    // choose the sound. The choice is saved next, because OnNetsChanged asks the save which net is
    // equipped.
    if (isActive) Deactivate();
    Record().SetChosenTrawlNet(CurrentlySelectedItem->id);
    OnNetsChanged(CurrentlySelectedItem->name);
}

bool TrawlNetAbility::HasWorkingNet() const { return trawlNetItemInstance && trawlNetItemInstance->durability > 0; }

bool TrawlNetAbility::Activate() {
    CustomDebug::EditorLog("[TrawlNetAbility] Activate()");
    if (isActive) {
        Deactivate();
        return false;
    }
    // Asked afresh, so that the durability tested below is that of the net equipped now.
    TakeNet(Record().EquippedTrawlNetInstance());
    if (!HasWorkingNet()) return false;
    PutOut();
    return Ability::Activate();
}

void TrawlNetAbility::PutOut() {
    // Set before the refreshes, as RefreshDeploymentState passes it on to the model. The mode has
    // to follow before the siphon, the audio sources and the deploy sound are chosen by it.
    isActive = true;
    RefreshNetMode(trawlNetItemData);
    // The wait starts anew at each deployment, so time counted before the net was last brought in
    // is lost.
    RefreshTimeUntilNextCatchRoll();
    RefreshDeploymentState();
    Shake(AbilityData->primaryVibration);
    if (trawlMode == TrawlMode::TRAWL_OOZE) {
        oozeGatheringActiveAudioSource->Play();
        oozeGatheringPassiveAudioSource->Play();
    }
    PlaySound(GetDeploySFX());
}

void TrawlNetAbility::Deactivate() {
    // Sounds and shake belong to a net that was out. The rest runs in any case, so a call while
    // nothing is out just silences the ooze and refreshes the model.
    if (isActive) {
        if (trawlMode == TrawlMode::TRAWL_OOZE) {
            PlaySound(oozeEndSFX, endSFXVolume);
        } else if (trawlMode != TrawlMode::NONE) {
            // Durability tells the two endings apart: a net with some left was brought in, one at
            // 0 has broken.
            HasWorkingNet() ? PlaySound(GetEndSFX(), endSFXVolume) : PlaySound(GetBreakSFX(), breakSFXVolume);
        }
        Shake(AbilityData->secondaryVibration);
    }
    oozeGatheringActiveAudioSource->Stop();
    oozeGatheringPassiveAudioSource->Stop();
    Ability::Deactivate();
    RefreshDeploymentState();
}

void TrawlNetAbility::OnFrame() {
    // Only Wear fills this, and only when the boat has moved. At rest it stays 0, so the net
    // neither wears nor comes nearer to a catch.
    change = 0;
    if (!isActive || !HasWorkingNet()) return;
    if (playerRef->Controller->didMoveThisFrame) Wear();
    // Asked again because Wear may just have used up the last durability. The net then breaks
    // without a catch in this frame, even if the countdown was due.
    if (!HasWorkingNet()) {
        Deactivate();
        return Events().TriggerItemInventoryChanged(trawlNetItemData);
    }
    // Gathering ooze does not depend on the change of time, so a siphon works on a patch even
    // while the boat lies still.
    trawlMode == TrawlMode::TRAWL_OOZE ? GatherOoze() : CountDownToCatch();
}

void TrawlNetAbility::Wear() {
    change = Clock().GetTimeChangeThisFrame();
    const float saved = Game().PlayerStats->ResearchedEquipmentMaintenanceModifier;
    // The modifier is the share of wear that is spared: at 0.25, a change of 0.004 days costs
    // 0.003 durability. The change itself stays whole, so research does not slow the countdown.
    trawlNetItemInstance->ChangeDurability(-(change * Decimal(1 - saved)).ToFloat());
}

void TrawlNetAbility::CountDownToCatch() {
    timeUntilNextCatchRoll -= change;
    if (timeUntilNextCatchRoll > 0) return;
    // The rate is the chance that a roll tries for a catch at all; AddTrawlItem may still find
    // nothing that fits.
    if (Random::Value() < trawlNetItemData->catchRate) AddTrawlItem();
    // Follows the catch, since the first one raises the count that ends the half-hour waits. Time
    // past zero is dropped, so a frame gives one roll at most.
    RefreshTimeUntilNextCatchRoll();
}

void TrawlNetAbility::GatherOoze() {
    const auto& ooze = Game().OozePatchManager;
    if (!ooze) return;
    currentOozePatch = ooze->TryGetOozePatchAtPosition(Position());
    // Between patches there is nothing to collect, yet the sounds below go on fading.
    if (currentOozePatch) OnOozeGathered(currentOozePatch->CollectOoze());
    UpdateOozePassiveSFX(ooze->isOozeNearToPlayer);
}

void TrawlNetAbility::OnOozeGathered(float amount) {
    Game().OozePatchManager->NotifyOozeGathered(amount * CatchRateModifier().ToFloat());
}

void TrawlNetAbility::UpdateOozePassiveSFX(bool isOozeNear) {
    // Both volumes move by the same share towards opposite ends, so one sound gives way to the
    // other. With a frame of 0.02 seconds and a modifier of 2, the share is 0.04.
    const float share = Time::delta * oozeGatheringChangeModifier;
    float& active = oozeGatheringActiveAudioSource->volume;
    float& passive = oozeGatheringPassiveAudioSource->volume;
    active = Approach(active, isOozeNear ? 1.0f : 0.0f, share);
    passive = Approach(passive, isOozeNear ? 0.0f : 1.0f, share);
}

void TrawlNetAbility::Describe(TypeBuilder<TrawlNetAbility>& type) {
    type.Base<Ability>();
    type.Fields<&TrawlNetAbility::playerRef, &TrawlNetAbility::endSFX, &TrawlNetAbility::breakSFX,
                &TrawlNetAbility::catchSFX, &TrawlNetAbility::deploySFX, &TrawlNetAbility::retractSFX,
                &TrawlNetAbility::fishAddedVibrationData, &TrawlNetAbility::oozeNetData, &TrawlNetAbility::oozeEndSFX,
                &TrawlNetAbility::oozeBreakSFX, &TrawlNetAbility::oozeDeploySFX, &TrawlNetAbility::oozeRetractSFX,
                &TrawlNetAbility::oozeGatheringActiveAudioSource, &TrawlNetAbility::oozeGatheringPassiveAudioSource,
                &TrawlNetAbility::oozeGatheringChangeModifier, &TrawlNetAbility::oozeGatheringVibrationData,
                &TrawlNetAbility::oozePassiveVibrationData, &TrawlNetAbility::oozeAddedVibrationData,
                &TrawlNetAbility::endSFXVolume, &TrawlNetAbility::breakSFXVolume, &TrawlNetAbility::catchSFXVolume,
                &TrawlNetAbility::materialNetData, &TrawlNetAbility::materialAddedVibrationData,
                &TrawlNetAbility::materialNetBreakSFX, &TrawlNetAbility::materialNetCatchSFX,
                &TrawlNetAbility::materialNetDeploySFX, &TrawlNetAbility::materialNetRetractSFX>();
}

} // namespace murkwell
