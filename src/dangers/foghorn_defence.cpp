/*
 * Counts the player's blasts and horn time, and compares them with what an event demands.
 */
#include "dangers/foghorn_defence.h"

#include <algorithm>

#include "dangers/world_event_data.h"
#include "engine/objects/time.h"

namespace murkwell {

void FoghornDefence::CountTime(bool isSounding) {
    // Silence wears the time down but never below zero: 2 seconds held and 3 silent leave 0, not a
    // debt.
    secondsHeld = std::max(secondsHeld + (isSounding ? Time::delta : -Time::delta), 0.0f);
}

bool FoghornDefence::DrivesOff(const WorldEventData& worldEvent) const {
    // Either way is enough alone. A foghornDispelCount of 0 is met without any blast.
    const bool isEnough =
        worldEvent.foghornDispelCount <= static_cast<float>(blasts) || secondsHeld >= worldEvent.foghornDispelTime;
    return worldEvent.dispelByFoghorn && isEnough;
}

} // namespace murkwell
