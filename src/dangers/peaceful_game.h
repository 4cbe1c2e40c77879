#pragma once

namespace murkwell {

class WorldEventData;

// In a peaceful game nobody hunts the boat, and whoever is after it when the player makes the game peaceful lets go.
bool IsGamePeaceful();

// The rest goes on: whales, lights in the fog and what only frightens.
bool IsSparedFrom(const WorldEventData& worldEvent);

} // namespace murkwell
