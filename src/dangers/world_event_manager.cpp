/*
 * Starts world events, keeps track of the current one and asks it to leave when something drives
 * it off. While there is no current event, OnFrame lets the roll run, and DoEvent obtains the
 * event object, records it in the saved history and activates it. Banishing, the foghorn, docking
 * and a change of game mode go through RequestEventFinish, after which the event itself decides
 * how long it takes to go. Its finished signal comes back to OnEventFinished, which clears
 * CurrentEvent and so allows rolls again. Console commands list, start and test events.
 */
#include "dangers/world_event_manager.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/player.h"
#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/data_loader.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/peaceful_game.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"

namespace murkwell {
namespace {

const std::vector<Asset<WorldEventData>>& AllEvents() { return Game().DataLoader->allWorldEvents; }

} // namespace

void WorldEventManager::Log(const std::string& message) { CustomDebug::EditorLog("[WorldEventManager] " + message); }

void WorldEventManager::OnEnabled() {
    Game().WorldEventManager = this;
    // Counts as a roll, so the first real one waits a full interval after enabling.
    timeOfLastRoll = Clock().TimeAndDay();

    Listen(Abilities().OnToggled(banishAbilityData), &WorldEventManager::OnBanishToggled);
    Listen(Abilities().OnToggled(foghornAbilityData), &WorldEventManager::OnFoghornToggled);
    Listen(ApplicationEvents::Instance->OnGameModeChanged, &WorldEventManager::OnGameModeChanged);
    Listen(Events().OnPlayerDockedToggled, &WorldEventManager::OnPlayerDockedToggled);
    Listen(Events().OnFinaleVoyageStarted, &WorldEventManager::OnFinaleVoyageStarted);

    Console::Add(this,
                 {{"world.event.list", &WorldEventManager::ListEvents, 0, 2, "Lists all world events."},
                  {"world.event", &WorldEventManager::StartEvent, 1, 2,
                   "world.event <id> <delay>. Ignores all conditions. Optional delay."},
                  {"world.event.test", &WorldEventManager::TestEvent, 1, 1,
                   "world.event.test <id>. Tests conditions for an event. Does not spawn it."},
                  {"world.event.test-toggle-markers", &WorldEventManager::ToggleTestMarkers, 1, 1,
                   "world.event.test-toggle-markers [0-1]. Toggles whether world event test markers should be visually "
                   "displayed in the scene."}});
}

void WorldEventManager::OnDisabled() {
    // The game manager may already be gone when this component is disabled.
    if (GameManager::Instance) Game().WorldEventManager = nullptr;
}

void WorldEventManager::OnFrame() {
    // SuppressSpawns stops the rolls alone; a current event goes on and the foghorn still works on
    // it.
    if (!SuppressSpawns && Game().IsPlaying && !CurrentEvent) RollNowAndThen();
    UpdateFoghorn();
}

void WorldEventManager::UpdateFoghorn() {
    const bool isSounding = Abilities().GetIsAbilityActive(foghornAbilityData);
    // Told of every frame, sounding or not, and also without an event. What adds up before an
    // event is dropped when DoEvent resets the foghorn.
    foghorn.CountTime(isSounding);
    if (!isSounding || !CurrentEvent) return;
    // May hold for many frames in a row; RequestEventFinish ignores the repeats.
    if (foghorn.DrivesOff(*CurrentEvent->worldEventData)) CurrentEvent->RequestEventFinish();
}

void WorldEventManager::DoEvent(const Asset<WorldEventData>& worldEventData) {
    const Ref<WorldEvent> obtained = ObtainEvent(*worldEventData);
    // Nothing is obtained for type NONE, or when no static event is registered. History and
    // current event then stay as they were.
    if (!obtained) return;
    // This, the data and the listener must be in place before Activate, because an event may
    // finish inside it and OnEventFinished has to recognise it as the current one.
    CurrentEvent = obtained;
    obtained->worldEventData = worldEventData;
    // One that lives in the scene may still go on from an earlier start.
    obtained->OnEventFinished.Remove(this, &WorldEventManager::OnEventFinished);
    obtained->OnEventFinished.Add(this, &WorldEventManager::OnEventFinished);
    // Takes the time of the last roll, not the present one; this also goes for events started from
    // the console.
    AddWorldEventToHistory(worldEventData, timeOfLastRoll); // those that find no place take it back
    obtained->Activate();                                   // short ones are already over after it
    foghorn = {};
    // Takes the name from the data, as the event object may already be destroyed after a short
    // Activate.
    Events().TriggerWorldEvent(worldEventData->name);
}

// The first two types make a new object for this one time. The other two hand out objects that
// already exist and are used again.
Ref<WorldEvent> WorldEventManager::ObtainEvent(const WorldEventData& data) const {
    const Transform& boat = *Game().Player->transform;
    switch (data.eventType) {
        case WorldEventType::SPAWN_PREFAB: {
            const Vector3& offset = data.playerSpawnOffset;
            Vector3 place = boat.Position() + boat.Right() * offset.x + boat.Forward() * offset.z;
            // The height is absolute: with an offset of 2 the event appears at height 2, however
            // high the boat rides on a wave.
            place.y = offset.y;
            return Instantiate(data.prefab, place, {1, 0, 0, 0})->Get<WorldEvent>();
        }
        case WorldEventType::PLAYER_CHILD:
            // As a child of the boat's object it moves along with the boat.
            return Instantiate(data.prefab, boat.object)->Get<WorldEvent>();
        case WorldEventType::EYE_PARTICLES:
            return eyeParticleWorldEvent;
        case WorldEventType::FOG_GHOST:
            return NearestStaticEvent(data.eventType);
        case WorldEventType::NONE:
            break;
    }
    return {};
}

Ref<WorldEvent> WorldEventManager::NearestStaticEvent(WorldEventType type) const {
    const Vector3 boat = Game().Player->Position();
    Ref<WorldEvent> nearest;
    for (const auto& worldEvent : staticWorldEvents.GetOr(type, {})) {
        if (!worldEvent) continue;
        // Empty refs are skipped above. Of two at the same distance, the one registered first
        // stays.
        if (!nearest || glm::distance(worldEvent->Position(), boat) < glm::distance(nearest->Position(), boat))
            nearest = worldEvent;
    }
    return nearest;
}

void WorldEventManager::RegisterStaticWorldEvent(WorldEventType type, const Ref<WorldEvent>& worldEvent) {
    staticWorldEvents[type].push_back(worldEvent);
}

// Vanish raises this before destroying the object, so its name can still be read.
void WorldEventManager::OnEventFinished(Ref<WorldEvent> worldEvent) {
    const std::string message = "OnEventFinished(" + worldEvent->Name() + ")";
    Log(message);
    if (worldEvent == CurrentEvent) {
        // Scene events outlive their run, so the listener is taken off here and added again by the
        // next DoEvent.
        worldEvent->OnEventFinished.Remove(this, &WorldEventManager::OnEventFinished);
        CurrentEvent = nullptr;
    } else {
        CustomDebug::LogWarning("[WorldEventManager] " + message +
                                " the event that finished wasn't one we were listening for. Ignoring.");
    }
    foghorn = {};
}

void WorldEventManager::AddWorldEventToHistory(const Asset<WorldEventData>& worldEvent, float time) {
    // Keeps one time for each event name, overwriting the earlier one.
    // PassesRepeatDelayForWorldEvent reads it.
    Record().eventHistory[worldEvent->name] = time;
}

void WorldEventManager::OnEventSpawnAborted(const Asset<WorldEventData>& worldEvent) {
    Log("OnEventSpawnAborted(" + worldEvent->name + ")");
    // Removes the entry altogether instead of restoring an older time, so the repeat delay check
    // passes at the next roll.
    Record().eventHistory.Remove(worldEvent->name);
}

void WorldEventManager::OnBanishToggled(bool isActive) {
    if (!isActive || !CurrentEvent || !CurrentEvent->worldEventData->dispelByBanish) return;
    Events().TriggerThreatBanished(true);
    // Comes last because an event that leaves at once clears CurrentEvent during this call.
    CurrentEvent->RequestEventFinish();
}

void WorldEventManager::OnFoghornToggled(bool isActive) {
    // Counts a blast when the horn is switched on; the seconds of its sound are counted in
    // UpdateFoghorn.
    if (isActive) foghorn.CountBlast();
}

void WorldEventManager::OnPlayerDockedToggled(Ref<Dock> dock) {
    // The signal also comes without a dock, which leaves the event alone.
    if (!dock || !CurrentEvent) return;
    Log("OnPlayerDockedToggled() cancelling current event");
    CurrentEvent->RequestEventFinish();
}

void WorldEventManager::OnGameModeChanged() {
    if (!CurrentEvent) return;
    const WorldEventData& data = *CurrentEvent->worldEventData;
    // Stricter than the spawn test, which looks at IsSparedFrom alone: a spared event that
    // banishing can't dispel is left to run its course.
    if (IsSparedFrom(data) && data.dispelByBanish) CurrentEvent->RequestEventFinish();
}

void WorldEventManager::ListEvents() {
    std::string names;
    for (const auto& worldEvent : AllEvents()) names += worldEvent->name + ", ";
    CustomDebug::EditorLog(names);
}

namespace {

Asset<WorldEventData> FindEvent(const ConsoleArgument& id) {
    // Takes unsigned char because tolower is undefined for negative values other than EOF, which a
    // plain char may hold.
    const auto sameLetter = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    for (const auto& worldEvent : AllEvents()) {
        // The whole name must match, apart from upper and lower case; a mere beginning of it isn't
        // enough.
        if (std::ranges::equal(worldEvent->name, id.Text(), sameLetter)) return worldEvent;
    }
    return nullptr;
}

} // namespace

void WorldEventManager::StartEvent(const ConsoleArguments& arguments) {
    const float delay = NumberAt(arguments, 1);
    // An unknown id starts nothing.
    if (const auto found = FindEvent(arguments[0])) StartRoutine(DoEventLater(found, delay));
}

// Takes the event by value, since the routine goes on after StartEvent and its local variable are
// gone.
Routine WorldEventManager::DoEventLater(Asset<WorldEventData> worldEvent, float seconds) {
    co_await Seconds(seconds);
    DoEvent(worldEvent);
}

void WorldEventManager::TestEvent(const ConsoleArguments& arguments) {
    const auto found = FindEvent(arguments[0]);
    if (!found) return;
    // Without exitEarly, so the log names each failed check and not just the first.
    const bool passes = TestWorldEvent(found, false);
    Log("TestWorldEvent() result: " + Written(passes));
}

void WorldEventManager::ToggleTestMarkers(const ConsoleArguments& arguments) {
    // Just 1 turns the markers on; any other number turns them off.
    showWorldEventTestMarkers = arguments[0].Int() == 1;
}

void WorldEventManager::Describe(TypeBuilder<WorldEventManager>& type) {
    type.Base<Component>();
    // The roll time, the foghorn's count and the static events aren't listed, being filled while
    // the game runs.
    type.Fields<&WorldEventManager::eyeParticleWorldEvent, &WorldEventManager::banishAbilityData,
                &WorldEventManager::foghornAbilityData, &WorldEventManager::safeZoneHitCheckLayerMask,
                &WorldEventManager::testPointPrefab, &WorldEventManager::testPointFailedPrefab,
                &WorldEventManager::testPointContainer, &WorldEventManager::SuppressSpawns>();
    type.Property<&WorldEventManager::CurrentEvent>("CurrentEvent");
}

} // namespace murkwell
