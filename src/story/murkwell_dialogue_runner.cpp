/*
 * Sets up the game's dialogue runner and ties talks to game events. On creation it publishes
 * itself, registers the script words and listens to its own node and completion events.
 * StartDialogue begins a node, the view marks that a line was played, and completion then raises
 * the game's event and sound.
 */
#include "story/murkwell_dialogue_runner.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "sound/audio_player.h"
#include "story/dialogue_words.h"

namespace murkwell {

void MurkwellDialogueRunner::OnCreated() {
    CustomDebug::EditorLog("[MurkwellDialogueRunner] OnCreated()");
    AddTerminalCommands();
    // FinaleCutsceneLogic registers its command through this pointer, so it must be set before
    // that component is created.
    Game().DialogueRunner = this;
    AddItemQuestions(*this);
    AddItemCommands(*this);
    AddTradeWords(*this);
    AddTimeWords(*this);
    AddShowWords(*this);
    AddWorldWords(*this);
    AddQuestWords(*this);
    AddGridWords(*this);
    onDialogueComplete.Add(this, &MurkwellDialogueRunner::FireDialogueCompletedEvent);
    onNodeStart.Add(this, &MurkwellDialogueRunner::RecordNodeStart);
}

void MurkwellDialogueRunner::StartDialogue(const std::string& nodeName) {
    CustomDebug::EditorLog("[MurkwellDialogueRunner] StartDialogue(" + nodeName + ")");
    StartNode(nodeName);
    Events().TriggerDialogueStarted();
}

void MurkwellDialogueRunner::FireDialogueCompletedEvent() {
    // Reads and resets the flag in one step. A talk that showed no line ends without event or
    // sound, and the next talk starts from false.
    if (!std::exchange(DidPlayAnyLines, false)) return;
    Events().TriggerDialogueCompleted();
    AudioPlayer& audio = *Game().AudioPlayer;
    audio.PlaySFX(dialogueCompleteSFX, AudioLayer::SFX_UI);
    audio.StopLoopingDialogueAudio();
}

bool MurkwellDialogueRunner::GetHasVisitedNode(const std::string& nodeName) const {
    // The view adds a node when it completes, so one still running for the first time is not yet
    // visited.
    return Record().visitedNodes.Contains(nodeName);
}
bool MurkwellDialogueRunner::GetHasVisitedAllNodes(const std::vector<std::string>& nodeNames) const {
    // An empty list gives true here, but false in GetHasVisitedAnyNodes.
    return std::ranges::all_of(nodeNames, [this](const auto& name) { return GetHasVisitedNode(name); });
}
bool MurkwellDialogueRunner::GetHasVisitedAnyNodes(const std::vector<std::string>& nodeNames) const {
    return std::ranges::any_of(nodeNames, [this](const auto& name) { return GetHasVisitedNode(name); });
}

void MurkwellDialogueRunner::Describe(TypeBuilder<MurkwellDialogueRunner>& type) {
    type.Base<engine::DialogueRunner>();
    type.Fields<&MurkwellDialogueRunner::dialogueCompleteSFX>();
}

} // namespace murkwell
