#pragma once

#include <string_view>

#include "core/prelude.h"
#include "engine/math/vectors.h"

namespace engine {
class Renderer;
class Transform;
} // namespace engine

// How the bodies of those that come to the boat look and turn.
namespace murkwell {

// A value of all materials of a body and of what it carries.
void SetOnBody(const Renderer& body, std::string_view value, float amount);
// Towards where it has gone since it was at its last place, which is brought up to date.
void TurnAlongWay(Transform& body, Vector3& lastPlace, float share);

} // namespace murkwell
