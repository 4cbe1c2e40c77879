/*
 * Declares the component that reports play to analytics, with Init to start it, LogEvent for
 * events of any name, and two direct calls for happenings that are not subscribed to here.
 */
#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/input/control.h"
#include "engine/input/input_device.h"
#include "engine/objects/component.h"
#include "engine/services/analytics.h"

namespace murkwell {

class QuestData;
class SpatialItemInstance;

// Takes note of how the game is played.
class AnalyticsManager final : public Component {
public:
    // Nothing is noted before.
    void Init();
    void LogEvent(const std::string& name, std::vector<AnalyticsParameter> parameters = {});

    void LoreRockActivated(const std::string& id, bool success);
    void PatTheDog() { LogEvent("dog_pat"); }

    static void Describe(TypeBuilder<AnalyticsManager>& type);

private:
    void OnCreated() override;

    void SubscribeToGameEvents();
    void NoteStory();
    void NoteCatches();
    void NoteBoat();
    // The handlers for play are registered under this object, so letting it go ends them together.
    void UnsubscribeFromGameEvents() { gameListener = nullptr; }
    void OnQuestCompleted(const QuestData& quest, int resolutionIndex);
    void LogCatch(const std::string& name, const SpatialItemInstance& item,
                  std::vector<AnalyticsParameter> parameters = {});

    void OnInputChanged();
    std::vector<AnalyticsParameter> GetDefaultParameters() const;

    // Sent with events during play; it holds this value until OnInputChanged first runs.
    std::string inputType = "Unknown";
    Shared<Trackable> gameListener; // while a game is played
};

} // namespace murkwell
