#pragma once

#include <string_view>

#include "core/prelude.h"
#include "engine/math/vectors.h"

namespace engine {
class Renderer;
class Transform;
template <class T>
class TypeBuilder;
} // namespace engine

// How the bodies of those that come to the boat look and turn.
namespace murkwell {

// A value of all materials of a body and of what it carries.
void SetOnBody(const Renderer& body, std::string_view value, float amount);
// Towards where it has gone since it was at its last place, which is brought up to date.
void TurnAlongWay(Transform& body, Vector3& lastPlace, float share);

// How deep something swims: the closer the boat, the deeper.
struct Ducking {
    float distance = 0; // metres from which on it ducks
    float upY = 0;
    float duckedY = 0;

    void Move(Transform& body, float distanceToBoat) const; // a frame's way to its height

    static void Describe(TypeBuilder<Ducking>& type);
};

} // namespace murkwell
