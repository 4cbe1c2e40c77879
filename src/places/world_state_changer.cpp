/*
 * Runs lists of world actions once their conditions hold, and runs the saved ones again when the
 * changer is enabled. WorldStateChanger gathers the configurations, lets them restore themselves
 * through CheckPersistence(), then marks itself dueForRefresh; dock events set the same mark. The
 * next frame clears it and has the configurations that aren't done evaluate their conditions and
 * act. The done flag ties both paths together: Do() sets it, and it keeps a restored configuration
 * from being evaluated.
 */
#include "places/world_state_changer.h"

#include <algorithm>

#include "boat/player.h"
#include "boat/player_zone_detector.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/dock.h"
#include "docks/dock_data.h"
#include "engine/objects/scene.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {
namespace {

// Modes other than these two ignore the list. An empty whitelist lets nothing through, an empty
// blacklist everything.
template <class T>
bool Allows(ConditionMode mode, const std::vector<T>& list, const T& value) {
    const bool isListed = std::ranges::find(list, value) != list.end();
    if (mode == ConditionMode::WHITELIST) return isListed;
    return mode != ConditionMode::BLACKLIST || !isListed;
}

} // namespace

void WorldStateChangerConfig::CheckPersistence() {
    CustomDebug::EditorLog("[WorldStateChangerConfig] CheckPersistence()");
    if (!persists) return;
    // Read from the save before the first evaluation, so a configuration done in an earlier
    // session is restored whatever its conditions say now.
    done = Record().GetBoolVariable(persistenceBoolKey, false);
    if (!done) return;
    CustomDebug::EditorLog("[WorldStateChangerConfig] CheckPersistence() was saved, so re-performing actions");
    Do();
}

void WorldStateChangerConfig::Do() {
    Log("Do()");
    for (const auto& action : actions) action->Do();
    // Set without persists too, so such a configuration doesn't act again at the next docking.
    done = true;
    if (persists) Record().SetBoolVariable(persistenceBoolKey, true);
}

bool WorldStateChangerConfig::EvaluateCondition() const {
    const auto& player = Game().Player;
    if (!player) return false;
    const bool isDocked = bool(player->CurrentDock);
    // Docked, only triggerOnDock counts; at sea, only triggerOnUndock. With the matching one off,
    // the lists aren't looked at.
    if (isDocked ? !triggerOnDock : !triggerOnUndock) {
        Log(std::string("EvaluateCondition() doesn't evaluate on ") + (isDocked ? "dock." : "undock."));
        return false;
    }
    Log("EvaluateCondition()");
    // All three are worked out before they are judged, so the log names each one that fails.
    const bool dialogue = IsDialogueConditionMet();
    const bool zone = Allows(zoneConditionMode, zones, player->PlayerZoneDetector->GetCurrentZone());
    const bool dock = IsDockConditionMet(*player);
    for (const auto& [kind, isMet] : {std::pair{"dialogue", dialogue}, {"zone", zone}, {"dock", dock}}) {
        if (!isMet) CustomDebug::EditorLog("[WorldStateChangedConfig: " + Name() + "] " + kind + " condition failed.");
    }
    return dialogue && zone && dock;
}

bool WorldStateChangerConfig::IsDialogueConditionMet() const {
    using enum ConditionMode;
    const MurkwellDialogueRunner& talks = Runner();
    if (dialogueConditionMode == ALL && !talks.GetHasVisitedAllNodes(visitedTheseDialogueNodes)) return false;
    if (dialogueConditionMode == ANY && !talks.GetHasVisitedAnyNodes(visitedTheseDialogueNodes)) return false;
    // ALL and ANY ask the same here: with three nodes listed, one visited is enough to fail.
    const bool mustBeUnheard = unvisitedDialogueConditionMode == ALL || unvisitedDialogueConditionMode == ANY;
    return !mustBeUnheard || !talks.GetHasVisitedAnyNodes(unvisitedTheseDialogueNodes);
}

bool WorldStateChangerConfig::IsDockConditionMet(const Player& player) const {
    const auto& dock = player.CurrentDock ? player.CurrentDock : player.PreviousDock;
    // A boat with neither a current nor a previous dock passes before the mode is read, even with
    // a whitelist.
    return !dock || Allows(dockConditionMode, docks, dock->dockData);
}

void WorldStateChangerConfig::Log(const std::string& text) const {
    CustomDebug::EditorLog("[WorldStateChangerConfig: " + Name() + "] " + text);
}

void WorldStateChanger::OnEnabled() {
    FindConfigs();
    for (const auto& config : allConfigs) config->CheckPersistence();
    Listen(Events().OnPlayerDockedToggled, &WorldStateChanger::OnPlayerDockedToggled);
    // Has the conditions looked at on the next frame without waiting for a dock event.
    dueForRefresh = true;
}

void WorldStateChanger::FindConfigs() { allConfigs = Scenes::FindAll<WorldStateChangerConfig>(true); }

void WorldStateChanger::OnPlayerDockedToggled(Ref<Dock>) {
    CustomDebug::EditorLog("[WorldStateChanger] OnPlayerDockedToggled()");
    dueForRefresh = true;
}

void WorldStateChanger::OnFrame() {
    // The mark is cleared before the work, so several dock events between two frames bring one
    // look, and an event raised by an action is kept for the next frame.
    if (!std::exchange(dueForRefresh, false)) return;
    for (const auto& config : allConfigs) {
        // Goes in list order: what an earlier configuration changed already counts for a later
        // one.
        if (config && !config->Done() && config->EvaluateCondition()) config->Do();
    }
}

void WorldStateChangerConfig::Describe(TypeBuilder<WorldStateChangerConfig>& type) {
    using Config = WorldStateChangerConfig;
    type.Base<Component>();
    type.Fields<&Config::persists, &Config::persistenceBoolKey, &Config::triggerOnDock, &Config::triggerOnUndock,
                &Config::actions, &Config::visitedTheseDialogueNodes, &Config::dialogueConditionMode,
                &Config::unvisitedTheseDialogueNodes, &Config::unvisitedDialogueConditionMode, &Config::zones,
                &Config::zoneConditionMode, &Config::docks, &Config::dockConditionMode>();
    type.Property<&Config::done>("done");
}
void WorldStateChanger::Describe(TypeBuilder<WorldStateChanger>& type) {
    type.Base<Component>();
    type.Fields<&WorldStateChanger::allConfigs>();
    type.Method<&WorldStateChanger::FindConfigs>("FindConfigs");
}

} // namespace murkwell
