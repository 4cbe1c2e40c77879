#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"

namespace engine {
class Transform;
}

// How the minigames draw what they have in common.
namespace murkwell {

void TurnTo(Transform& transform, float degrees); // on the canvas, against the clock
Colour ColourOfTarget(bool isTrophy);

} // namespace murkwell
