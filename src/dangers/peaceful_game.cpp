/*
 * Reads the game mode afresh on each call, so a switch to passive mode counts at once, and lets an
 * event's own data exempt it.
 */
#include "dangers/peaceful_game.h"

#include "core/managers.h"
#include "dangers/world_event_data.h"
#include "settings/settings_save_data.h"

namespace murkwell {

bool IsGamePeaceful() { return Settings().CurrentGameMode() == GameMode::PASSIVE; }

bool IsSparedFrom(const WorldEventData& worldEvent) { return IsGamePeaceful() && !worldEvent.allowInPassiveMode; }

} // namespace murkwell
