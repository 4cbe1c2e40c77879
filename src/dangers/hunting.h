#pragma once

#include "core/prelude.h"
#include "engine/objects/layers.h"

namespace engine {
class AudioSource;
class Component;
} // namespace engine

// What those who hunt the boat have in common.
namespace murkwell {

bool HasClearLineToBoat(const Component& hunter, float reach, LayerMask layers);
// Better engines meet faster hunters. In the same unit as theirs.
float SpeedWithBoat(float speed, float slowest, float fastest);
// Blends the loops over a second or so. Who rests sounds calm.
void BlendMood(AudioSource& calm, AudioSource& angry, bool isCalm);

} // namespace murkwell
