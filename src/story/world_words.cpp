/*
 * Gives dialogue scripts their functions and commands for the state of the world. AddWorldWords
 * binds each name to a lambda, a free function or a method of the runner; functions answer a
 * question and commands act. Most of them read or write the save record, and several changes also
 * raise a game event so that other systems can follow. The record is written before its event is
 * raised, so listeners that read it find the new value.
 */
#include "boat/player.h"
#include "boat/player_zone_detector.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "ooze/ooze_patch_manager.h"
#include "points/conversation_poi.h"
#include "saves/save_data.h"
#include "saves/save_manager.h"
#include "sea/time_controller.h"
#include "sea/weather_controller.h"
#include "start/auto_splitter_data.h"
#include "story/dialogue_words.h"
#include "story/murkwell_dialogue_runner.h"

// Words for the world: its phases, its dangers and its end.
namespace murkwell {
namespace {

// Builds the record's key for a trap, for instance trap-3-state for id 3. Reading and writing both
// go through here, so they cannot drift apart; changing the pattern would lose states that are
// already saved.
std::string TrapKey(int id) { return "trap-" + std::to_string(id) + "-state"; }

const Ref<OozePatchManager>& Ooze() { return Game().OozePatchManager; }
int AreaWithOoze() { return Ooze() ? Ooze()->GetAreaIndexWithOozePresent() : -1; } // -1 without any

void IncreaseWorldPhase() {
    Record().SetWorldPhase(Record().WorldPhase() + 1);
    Events().TriggerWorldPhaseChanged(Record().WorldPhase());
}

// The order matters: the save has to happen before ForbidSave is set. After that the clock is
// frozen, and only then do listeners hear that the voyage has begun.
void DoFinalePreparations() {
    Game().SaveManager->Save(); // for whoever loses the boat, or goes on after the end
    Record().ForbidSave = true;
    Clock().ToggleFreezeTime(true);
    Events().TriggerFinaleVoyageStarted();
}

} // namespace

// A trap whose state was never set reads as 0.
int MurkwellDialogueRunner::GetActiveTrapState(int id) const { return Record().GetIntVariable(TrapKey(id), 0); }
void MurkwellDialogueRunner::SetActiveTrapState(int id, int state) { Record().SetIntVariable(TrapKey(id), state); }

void MurkwellDialogueRunner::SetVexWorldPhase(int phase) {
    Record().SetVEXWorldPhase(phase);
    Events().TriggerVEXWorldPhaseChanged(phase);
}

void MurkwellDialogueRunner::SetIcebreakerEquipped(bool isEquipped) {
    Record().SetIsIcebreakerEquipped(isEquipped);
    Events().TriggerIcebreakerEquipChanged();
}

// The names are what scripts call, so renaming one here breaks the scripts that use it. The runner
// is passed along with each entry, which lets methods of the runner be bound in the same way as
// lambdas.
void AddWorldWords(MurkwellDialogueRunner& runner) {
    const auto function = [&runner](const char* name, auto answer) { runner.AddFunction(name, &runner, answer); };
    const auto command = [&runner](const char* name, auto act) { runner.AddCommand(name, &runner, act); };

    function("GetCurrentZone", [] { return engine::NameOf(Game().Player->PlayerZoneDetector->GetCurrentZone()); });
    function("GetWorldPhase", [] { return Record().WorldPhase(); });
    command("IncreaseWorldPhase", &IncreaseWorldPhase);
    function("GetLornWorldPhase", [] { return Record().LORNWorldPhase(); });
    command("IncreaseLornWorldPhase", [] { Record().SetLORNWorldPhase(Record().LORNWorldPhase() + 1); });
    function("GetVexWorldPhase", [] { return Record().VEXWorldPhase(); });
    command("SetVexWorldPhase", &MurkwellDialogueRunner::SetVexWorldPhase);
    // Counts in a static member of AutoSplitterData, not in the save record.
    command("RecordRelicHandedIn", [] { ++AutoSplitterData::relicsRelinquished; });

    function("GetActiveTrapState", &MurkwellDialogueRunner::GetActiveTrapState);
    command("SetActiveTrapState", &MurkwellDialogueRunner::SetActiveTrapState);
    command("ChangeWeather",
            [](const std::string& weatherName) { Game().WeatherController->ChangeWeather(weatherName); });
    command("EmitLightning", [] { Game().WeatherController->EmitLightning(); });
    function("GetPlayerSanity", [] { return Game().Player->Sanity->CurrentSanity(); });
    // Does nothing when the runner has no current explosive. The lambda holds the runner by
    // reference, so the command must not outlive it.
    command("DetonateExplosives", [&runner] {
        if (runner.CurrentExplosivePOI) runner.CurrentExplosivePOI->Detonate();
    });
    // Asking can change the world: if no area has ooze, a random one is filled and its index
    // returned. Without a patch manager the answer stays -1.
    function("GetOozePatchArea", [] {
        const int area = AreaWithOoze();
        return area == -1 && Ooze() ? Ooze()->RepopulateRandomAreaWithOoze() : area;
    });
    // Unlike GetOozePatchArea, this only looks and never spreads ooze.
    function("GetIsAnyOozeInWorld", [] { return AreaWithOoze() != -1; });
    command("ShowRigTentacles", [] { Events().TriggerShowRigTentacles(); });
    command("SetIcebreakerEquipped", &MurkwellDialogueRunner::SetIcebreakerEquipped);
    command("DoFinalePreparations", &DoFinalePreparations);
    command("DoFinaleCutscenePreparations", [] { Events().TriggerFinaleCutsceneStarted(); });
}

} // namespace murkwell
