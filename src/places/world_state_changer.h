#pragma once

#include <string>
#include <vector>

#include "boat/zone_enum.h"
#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "places/world_state_action.h"
#include "story/story_enums.h"

namespace murkwell {

class Dock;
class DockData;
class Player;

// Changes the world once its condition holds: what the player has heard, and where the boat is.
class WorldStateChangerConfig final : public Component {
public:
    bool persists = false; // kept in the save, and done again whenever the scene starts
    std::string persistenceBoolKey;
    bool triggerOnDock = true;
    bool triggerOnUndock = true;
    std::vector<Shared<WorldStateAction>> actions;
    std::vector<std::string> visitedTheseDialogueNodes;
    ConditionMode dialogueConditionMode = ConditionMode::NULL_MODE;
    std::vector<std::string> unvisitedTheseDialogueNodes;
    ConditionMode unvisitedDialogueConditionMode = ConditionMode::NULL_MODE;
    std::vector<ZoneEnum> zones;
    ConditionMode zoneConditionMode = ConditionMode::NULL_MODE;
    std::vector<Asset<DockData>> docks; // at sea, the dock that the boat came from counts
    ConditionMode dockConditionMode = ConditionMode::NULL_MODE;

    bool Done() const { return done; }
    void CheckPersistence();
    bool EvaluateCondition() const;
    void Do();

    static void Describe(TypeBuilder<WorldStateChangerConfig>& type);

private:
    bool IsDialogueConditionMet() const;
    bool IsDockConditionMet(const Player& player) const;
    void Log(const std::string& text) const;

    bool done = false;
};

// Changes the world as the story goes on. It looks at its configurations when the scene starts, and whenever the boat
// has docked or cast off.
class WorldStateChanger final : public Component {
public:
    std::vector<Ref<WorldStateChangerConfig>> allConfigs; // of the scene

    void FindConfigs();

    static void Describe(TypeBuilder<WorldStateChanger>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnPlayerDockedToggled(Ref<Dock> dock);

    bool dueForRefresh = false;
};

} // namespace murkwell
