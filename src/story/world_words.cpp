#include "boat/boat_sub_model_toggler.h"
#include "boat/player.h"
#include "boat/player_zone_detector.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "core/managers.h"
#include "dangers/player_sanity.h"
#include "fishing/conversation_poi.h"
#include "ooze/ooze_patch_manager.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "sea/weather_controller.h"
#include "start/auto_splitter_data.h"
#include "story/dialogue_words.h"
#include "story/murkwell_dialogue_runner.h"

// Words for the world: its phases, its dangers and its end.
namespace murkwell {
namespace {

std::string TrapKey(int id) { return "trap-" + std::to_string(id) + "-state"; }

const Ref<OozePatchManager>& Ooze() { return GameManager::Instance->OozePatchManager; }
int AreaWithOoze() { return Ooze() ? Ooze()->GetAreaIndexWithOozePresent() : -1; } // -1 without any

void IncreaseWorldPhase() {
    Save().SetWorldPhase(Save().WorldPhase() + 1);
    Events().TriggerWorldPhaseChanged(Save().WorldPhase());
}

void SetVexWorldPhase(int phase) {
    Save().SetVEXWorldPhase(phase);
    Events().TriggerVEXWorldPhaseChanged(phase);
}

void SetIcebreakerEquipped(bool isEquipped) {
    Save().SetBoolVariable(BoatSubModelToggler::ICEBREAKER_EQUIP_STRING_KEY, isEquipped);
    Events().TriggerIcebreakerEquipChanged();
}

void DoFinalePreparations() {
    Save().ForbidSave = true;
    GameManager::Instance->Time->ToggleFreezeTime(true);
    Events().TriggerFinaleVoyageStarted();
}

} // namespace

int MurkwellDialogueRunner::GetActiveTrapState(int id) const { return Save().GetIntVariable(TrapKey(id), 0); }
void MurkwellDialogueRunner::SetActiveTrapState(int id, int state) { Save().SetIntVariable(TrapKey(id), state); }

void AddWorldWords(MurkwellDialogueRunner& runner) {
    const auto function = [&runner](const char* name, auto answer) { runner.AddFunction(name, &runner, answer); };
    const auto command = [&runner](const char* name, auto act) { runner.AddCommand(name, &runner, act); };

    function("GetCurrentZone",
             [] { return engine::NameOf(GameManager::Instance->Player->PlayerZoneDetector->GetCurrentZone()); });
    function("GetHeading", [] { return GameManager::Instance->Player->transform->EulerAngles().y; }); // 0 is north
    function("GetHullTier", [] { return Save().HullTier(); });
    function("GetWorldPhase", [] { return Save().WorldPhase(); });
    command("IncreaseWorldPhase", &IncreaseWorldPhase);
    function("GetLornWorldPhase", [] { return Save().LORNWorldPhase(); });
    command("IncreaseLornWorldPhase", [] { Save().SetLORNWorldPhase(Save().LORNWorldPhase() + 1); });
    function("GetVexWorldPhase", [] { return Save().VEXWorldPhase(); });
    command("SetVexWorldPhase", &SetVexWorldPhase);
    command("RecordRelicHandedIn", [] { ++AutoSplitterData::relicsRelinquished; });

    function("GetActiveTrapState", &MurkwellDialogueRunner::GetActiveTrapState);
    command("SetActiveTrapState", &MurkwellDialogueRunner::SetActiveTrapState);
    command("ChangeWeather", [](const std::string& weatherName) {
        GameManager::Instance->WeatherController->ChangeWeather(weatherName);
    });
    command("EmitLightning", [] { GameManager::Instance->WeatherController->EmitLightning(); });
    function("GetPlayerSanity", [] { return GameManager::Instance->Player->Sanity->CurrentSanity(); });
    command("DetonateExplosives", [&runner] {
        if (runner.CurrentExplosivePOI) runner.CurrentExplosivePOI->Detonate();
    });
    function("GetOozePatchArea", [] {
        const int area = AreaWithOoze();
        return area == -1 && Ooze() ? Ooze()->RepopulateRandomAreaWithOoze() : area;
    });
    function("GetIsAnyOozeInWorld", [] { return AreaWithOoze() != -1; });
    command("ShowRigTentacles", [] { Events().TriggerShowRigTentacles(); });
    command("SetIcebreakerEquipped", &SetIcebreakerEquipped);
    command("DoFinalePreparations", &DoFinalePreparations);
    command("DoFinaleCutscenePreparations", [] { Events().TriggerFinaleCutsceneStarted(); });
}

} // namespace murkwell
