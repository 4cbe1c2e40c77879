/*
 * Gives dialogue scripts their words for the look of the boat, for sounds, portraits and
 * animations, and a few for abilities and analytics. The boat commands write the choice to the
 * save before they raise their event, so a listener that reads the save finds the new value. The
 * sound and portrait words pass straight on to the audio player and the screens.
 * ShowAndWaitForAnimation is different: it is a coroutine that puts the input layer aside and goes
 * on only after the completion event with its own id.
 */
#include "abilities/player_ability_manager.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/async/waits.h"
#include "input/murkwell_input_manager.h"
#include "platform/analytics_manager.h"
#include "saves/save_data.h"
#include "sound/audio_player.h"
#include "story/cutscenes/triggerable_animation.h"
#include "story/dialogue_words.h"
#include "story/murkwell_dialogue_runner.h"
#include "ui/ui_controller.h"

// Words for what the player sees and hears: his boat's paint and flags, sounds, portraits and animations.
namespace murkwell {
namespace {

AudioPlayer& Sounds() { return *Game().AudioPlayer; }

// Gives the number of the first flag found, not of the lowest. The hold comes before the storage,
// so with flag-5 in the hold and flag-2 in the storage the answer is 5. Without a flag from 1 to 7
// it is 0.
int FindFlag() {
    for (const SerializableGrid* grid : {&Hold(), &Record().Storage()}) {
        for (const auto& item : grid->GetAllItemsOfType(ItemType::GENERAL, ItemSubtype::GENERAL)) {
            for (int flag = 1; flag <= 7; ++flag) {
                if (item->id == "flag-" + std::to_string(flag)) return flag;
            }
        }
    }
    return 0;
}

// Scripts know a snapshot only as text, so its name is looked up in the enum's table. It has to
// match exactly, capitals included. A name that isn't there starts no transition.
void TransitionToSnapshot(const std::string& snapshotName, float durationSec) {
    for (const auto& [name, value] : EnumTableOf<SnapshotType>().members) {
        if (name == snapshotName) Sounds().TransitionToSnapshot(static_cast<SnapshotType>(value), durationSec);
    }
}

// These two stand outside of the routine, since GCC 12 destroys twice what function objects in one have captured.
Callback<std::string> SetWhenOver(const std::string& animationId, const std::shared_ptr<bool>& isOver) {
    // Captures copies of the id and of the shared pointer, so the listener stays valid after this
    // function has returned. The event reports other animations too, hence the comparison.
    return {Game().DialogueRunner.Get(), [=](const std::string& id) {
                if (id == animationId) *isOver = true;
            }};
}
Wait UntilSet(const std::shared_ptr<bool>& isSet) {
    // The condition holds its own share of the flag, so the flag lives as long as the wait does.
    return Until([isSet] { return *isSet; });
}

// Nothing takes input until the animation is over.
Routine ShowAndWaitForAnimation(std::string animationId) {
    // Has to come before the input is taken away. With nobody to play the animation its completion
    // would not be reported, and the wait below would not end.
    if (!Triggerable::CanPlay(animationId)) {
        CustomDebug::LogError("[MurkwellDialogueRunner] ShowAndWaitForAnimation(" + animationId +
                              ") finds nobody who could play it");
        co_return;
    }
    MurkwellInputManager& input = Input();
    const auto isOver = std::make_shared<bool>(false);
    // Kept in a variable, because the same callback that is added has to be removed at the end.
    const auto listener = SetWhenOver(animationId, isOver);
    // Listens before it asks for the start, so that an animation that is over at once isn't
    // missed.
    Events().OnAnimationCompleted.Add(listener);
    Events().TriggerAnimationStartRequested(animationId);
    // Remembers the layer that is active after the start request. That one comes back at the end,
    // instead of a fixed one.
    const ActionLayer layer = input.GetActiveActionLayer();
    input.SetActiveActionLayer(ActionLayer::NONE);
    co_await UntilSet(isOver);
    input.SetActiveActionLayer(layer);
    Events().OnAnimationCompleted.Remove(listener);
}

} // namespace

void MurkwellDialogueRunner::ChangeBoatColor(int area, int index) {
    CustomDebug::EditorLog("[MurkwellDialogueRunner] ChangeBoatColor(" + std::to_string(area) + ", " +
                           std::to_string(index) + ")");
    // Area 0 is the roof and area 1 the hull. No other number stores a colour.
    if (area == 0) Record().SetRoofColorIndex(index);
    if (area == 1) Record().SetHullColorIndex(index);
    Record().SetHasChangedBoatColors(true);
    Events().TriggerBoatColorsChanged(area, index);
}

void MurkwellDialogueRunner::ChangeBoatFlag(int flagIndex) {
    CustomDebug::EditorLog("[MurkwellDialogueRunner] ChangeBoatFlag(" + std::to_string(flagIndex) + ")");
    Record().SetBoatFlagStyle(flagIndex);
    Events().TriggerBoatFlagChanged(flagIndex);
}

void MurkwellDialogueRunner::ChangeBoatBunting(int buntingNum) {
    CustomDebug::EditorLog("[MurkwellDialogueRunner] ChangeBoatBunting(" + std::to_string(buntingNum) + ")");
    // The script gives a number that is used as a switch: 0 takes the bunting down, anything else
    // puts it up.
    Record().SetIsBoatBuntingEnabled(buntingNum != 0);
    Events().TriggerBoatBuntingChanged(buntingNum != 0);
}

void MurkwellDialogueRunner::ChangeBoatHorn(int hornNum) {
    CustomDebug::EditorLog("[MurkwellDialogueRunner] ChangeBoatHorn(" + std::to_string(hornNum) + ")");
    // The horn is kept among the free variables of the save, so scripts can also read it with
    // GetIntVariable under this key. Its event carries no index, unlike the flag's, so listeners
    // have to look the style up.
    Record().SetIntVariable("foghorn-style-index", hornNum);
    Events().TriggerFoghornStyleChanged();
}

void AddShowWords(MurkwellDialogueRunner& runner) {
    const auto function = [&runner](const char* name, auto answer) { runner.AddFunction(name, &runner, answer); };
    const auto command = [&runner](const char* name, auto act) { runner.AddCommand(name, &runner, act); };
    using Text = std::string;

    command("ChangeBoatColor", &MurkwellDialogueRunner::ChangeBoatColor);
    command("ChangeBoatFlag", &MurkwellDialogueRunner::ChangeBoatFlag);
    command("ChangeBoatBunting", &MurkwellDialogueRunner::ChangeBoatBunting);
    command("ChangeBoatHorn", &MurkwellDialogueRunner::ChangeBoatHorn);
    // Ownership is a saved bool whose key is made of a prefix and the id: "red" becomes
    // "has-paint-red". Getter and setter must build the same key. Flags have a prefix of their
    // own, so a paint and a flag may share an id.
    function("GetHasPaint", [](const Text& id) { return Record().GetBoolVariable("has-paint-" + id, false); });
    command("SetHasPaint",
            [](const Text& id, bool hasPaint) { Record().SetBoolVariable("has-paint-" + id, hasPaint); });
    function("GetHasFlag", [](const Text& id) { return Record().GetBoolVariable("has-flag-" + id, false); });
    command("SetHasFlag", [](const Text& id, bool hasFlag) { Record().SetBoolVariable("has-flag-" + id, hasFlag); });
    function("GetIdOfFlagInInventoryAndStorage", &FindFlag);

    command("UnlockAbility", [](const Text& abilityName) { Abilities().UnlockAbility(abilityName); });

    command("PlayClip",
            [](const Text& clipName) { Sounds().PlaySFX(AssetReference<AudioClip>{clipName}, AudioLayer::SFX_UI); });
    command("PlayLoopingDialogueAudio", [](const Text& clipName) { Sounds().PlayLoopingDialogueAudio(clipName); });
    command("StopLoopingDialogueAudio", [] { Sounds().StopLoopingDialogueAudio(); });
    command("RestartWorldMusic", [] { Sounds().RestartWorldMusic(); });
    command("TransitionToAudioMixerSnapshot", &TransitionToSnapshot);

    command("ShowPortrait", [](const Text& id) { Screens().ShowDialoguePortrait(id); });
    command("HidePortrait", [] { Screens().HideDialoguePortrait(); });
    command("ClearDialogue", [] { Screens().ClearDialogue(); });
    command("ShowAndWaitForAnimation", &ShowAndWaitForAnimation);

    command("TrackLoreAnalytic",
            [](const Text& id, bool success) { Game().AnalyticsManager->LoreRockActivated(id, success); });
    command("TrackDogAnalytic", [] { Game().AnalyticsManager->PatTheDog(); });
}

} // namespace murkwell
