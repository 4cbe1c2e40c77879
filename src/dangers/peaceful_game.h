#pragma once

namespace murkwell {

class WorldEventData;

// A peaceful game spares the boat: nobody hunts it or strikes it, and whoever is after it when the player makes the
// game peaceful lets go.
bool IsGamePeaceful();

// The rest goes on: whales, lights in the fog and what only frightens.
bool IsSparedFrom(const WorldEventData& worldEvent);

} // namespace murkwell
