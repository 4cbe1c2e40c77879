#pragma once

#include <string>
#include <vector>

#include "dangers/foghorn_defence.h"
#include "dangers/world_event.h"
#include "dangers/world_event_data.h"
#include "engine/assets/object_template.h"
#include "engine/console/console.h"
#include "engine/math/dictionary.h"
#include "engine/objects/layers.h"

namespace murkwell {

class AbilityData;
class Dock;

// Lets things happen around the boat while it is at sea: now and then it rolls for one of the events that the hour, the
// place and the player's state allow. One goes on at a time.
class WorldEventManager final : public Component {
public:
    static constexpr int order = -600;

    Ref<WorldEvent> eyeParticleWorldEvent;
    Asset<AbilityData> banishAbilityData;
    Asset<AbilityData> foghornAbilityData;
    LayerMask safeZoneHitCheckLayerMask;
    Asset<ObjectTemplate> testPointPrefab; // show where the depth was tested
    Asset<ObjectTemplate> testPointFailedPrefab;
    Ref<SceneObject> testPointContainer;

    bool SuppressSpawns = false;
    Ref<WorldEvent> CurrentEvent;

    // At once, whatever the conditions say and whatever goes on.
    void DoEvent(const Asset<WorldEventData>& worldEventData);
    void RollNowAndThen();
    void RollForEvent();
    Asset<WorldEventData> SelectInsanityEvent();
    // Leaves at the first condition that fails, or else tells in the log of each.
    bool TestWorldEvent(const Asset<WorldEventData>& worldEvent, bool exitEarly);

    bool PassesRepeatDelayForWorldEvent(const Asset<WorldEventData>& worldEvent, float time) const;
    void AddWorldEventToHistory(const Asset<WorldEventData>& worldEvent, float time);
    // For events that find no place: they may come again at the next roll.
    void OnEventSpawnAborted(const Asset<WorldEventData>& worldEvent);
    // An event that lives in the scene.
    void RegisterStaticWorldEvent(WorldEventType type, const Ref<WorldEvent>& worldEvent);

    bool DoesHitSafeZone(const Vector3& point) const;
    // Points are metres to the right of the boat, above and ahead of it.
    bool CheckDepthPath(const std::vector<Vector3>& points, float numChecks, float minDepth, bool forbidOoze) const;
    bool CheckDepthRelativePoint(const Vector3& testPos, const Transform& boat, float minDepth, bool forbidOoze) const;

    static void Describe(TypeBuilder<WorldEventManager>& type);

private:
    static void Log(const std::string& message);
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

    void UpdateFoghorn();
    Ref<WorldEvent> ObtainEvent(const WorldEventData& data) const;
    Ref<WorldEvent> NearestStaticEvent(WorldEventType type) const;
    void OnEventFinished(Ref<WorldEvent> worldEvent);
    void OnBanishToggled(bool isActive);
    void OnFoghornToggled(bool isActive);
    void OnPlayerDockedToggled(Ref<Dock> dock);
    void OnGameModeChanged();
    void OnFinaleVoyageStarted() { SuppressSpawns = true; }

    bool PassesDepthTest(const WorldEventData& data) const;
    bool PassesZoneTest(const WorldEventData& data) const;
    void ShowTestPoint(const Vector3& place, bool passes) const;

    void ListEvents();
    void StartEvent(const ConsoleArguments& arguments);
    void TestEvent(const ConsoleArguments& arguments);
    void ToggleTestMarkers(const ConsoleArguments& arguments);
    Routine DoEventLater(Asset<WorldEventData> worldEvent, float seconds);

    Dictionary<WorldEventType, std::vector<Ref<WorldEvent>>> staticWorldEvents;
    float timeOfLastRoll = 0;
    FoghornDefence foghorn; // since the event began
    bool showWorldEventTestMarkers = false;
};

} // namespace murkwell
