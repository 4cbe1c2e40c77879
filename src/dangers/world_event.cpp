/*
 * Carries an event to its end, once asked or when it gives up. Vanish raises the finished signal
 * before it destroys the object, so listeners can still read the event.
 */
#include "dangers/world_event.h"

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "dangers/world_event_data.h"
#include "dangers/world_event_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void WorldEvent::RequestEventFinish() {
    if (finishRequested) return;
    Log("RequestEventFinish()");
    finishRequested = true;
    Leave();
}

void WorldEvent::Vanish() {
    Log("EventFinished()");
    EventFinished();
    Destroy(object);
}

void WorldEvent::Abort() {
    // Takes back the history entry that DoEvent wrote before Activate, so no repeat delay follows.
    Game().WorldEventManager->OnEventSpawnAborted(worldEventData);
    finishRequested = true;
    Vanish();
}

void WorldEvent::Log(const std::string& message) const { CustomDebug::EditorLog("[" + Type().name + "] " + message); }

void WorldEvent::Describe(TypeBuilder<WorldEvent>& type) {
    type.Base<Component>();
    type.Fields<&WorldEvent::worldEventData>();
}

} // namespace murkwell
