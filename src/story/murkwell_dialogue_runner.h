#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "docks/dock_enums.h"
#include "engine/audio/audio_clip.h"
#include "engine/dialogue/dialogue_runner.h"
#include "engine/math/decimal.h"
#include "story/story_enums.h"

namespace murkwell {

class ExplosivePOI;
class SerializableGrid;

// Runs conversations. Scripts reach the game through the words of dialogue_words.h, and steer with the flags here how
// the view shows what comes next.
class MurkwellDialogueRunner final : public engine::DialogueRunner {
public:
    static constexpr int order = -600;

    Asset<AudioClip> dialogueCompleteSFX;
    bool ShouldImmediatelyResolveNextLine = false; // without typing it
    bool ShouldAutoResolveNextLine = false;        // once it is fully shown, without a press
    bool ShouldShowUnavailableOptions = false;     // until a script says otherwise, also in later talks
    bool DidPlayAnyLines = false;                  // since the last completed talk
    QuestGridResult LastQuestGridResult = QuestGridResult::INCOMPLETE;
    Ref<ExplosivePOI> CurrentExplosivePOI; // that the talk is about
    std::string PreviousNodeName;          // the node entered last

    // Whoever starts a talk also chooses its input layer and camera, afterwards: its first line comes a frame later.
    void StartDialogue(const std::string& nodeName);

    bool GetHasVisitedNode(const std::string& nodeName) const;
    bool GetHasVisitedAllNodes(const std::vector<std::string>& nodeNames) const;
    bool GetHasVisitedAnyNodes(const std::vector<std::string>& nodeNames) const;

    // Takes the amount from the funds when they are enough; -1 pays all that is left of the debt.
    void RepayDebt(DockProgressType type, Decimal amount);

    // What the words of the same names do, for the developer's commands too. An item that finds no room is lost, and
    // counts for nothing.
    void AddItemById(const std::string& id, SerializableGrid& grid, int quantity);
    void RemoveItemById(const std::string& id, int removeCount); // from the hold, or the cabin; -1 is all in the hold
    bool GetHasSpaceForItem(const std::string& id) const;
    void ChangeFunds(const Decimal& changeAmount);
    void SetTemporalMarker(const std::string& id, bool replace);
    int GetHoursSinceTemporalMarker(const std::string& id) const;
    int GetDaysSinceTemporalMarker(const std::string& id) const;
    int GetActiveTrapState(int id) const; // 0: it waits for bait
    void SetActiveTrapState(int id, int state);
    void SetVexWorldPhase(int phase);
    void SetIcebreakerEquipped(bool isEquipped);
    void ChangeBoatColor(int area, int index); // 0 is the roof, 1 the hull
    void ChangeBoatFlag(int flagIndex);
    void ChangeBoatBunting(int buntingNum); // 0 takes it down
    void ChangeBoatHorn(int hornNum);

    void OnQuestGridExit(int result); // the grid that a talk has shown wants to close

    static void Describe(TypeBuilder<MurkwellDialogueRunner>& type);

private:
    void OnCreated() override;
    void RecordNodeStart(std::string nodeName) { PreviousNodeName = std::move(nodeName); }
    void FireDialogueCompletedEvent();
    void AddTerminalCommands();
};

} // namespace murkwell
