/*
 * Gives the creatures that chase the boat a shared sight test, a speed tied to the boat's own and
 * a crossfade between two loops. None of it keeps state: the crossfade reads its progress back
 * from the calm source's volume.
 */
#include "dangers/hunting.h"

#include <algorithm>

#include "boat/player.h"
#include "boat/player_stats.h"
#include "core/game_manager.h"
#include "engine/audio/audio_source.h"
#include "engine/math/approach.h"
#include "engine/objects/time.h"
#include "engine/physics/physics.h"

namespace murkwell {

bool HasClearLineToBoat(const Component& hunter, float reach, LayerMask layers) {
    const Vector3 direction = Normalized(Game().Player->ColliderCenter->Position() - hunter.Position());
    // With no distance to the boat there is no direction to cast in, and that counts as not seeing
    // it.
    if (direction == Vector3(0)) return false;
    const auto hit =
        Physics::Cast({.origin = hunter.Position(), .direction = direction, .length = reach, .layers = layers});
    // Hitting something else, or nothing within reach, counts as no clear line.
    return hit && hit->collider->HasTag("Player");
}

float SpeedWithBoat(float speed, float slowest, float fastest) {
    return std::clamp(speed * Game().PlayerStats->MovementSpeedModifier(), slowest, fastest);
}

void BlendMood(AudioSource& calm, AudioSource& angry, bool isCalm) {
    calm.volume = Approach(calm.volume, isCalm ? 1.0f : 0.0f, Time::delta);
    angry.volume = 1 - calm.volume;
}

} // namespace murkwell
