#pragma once

#include <string_view>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/math/vectors.h"

namespace engine {
class AudioSource;
class Component;
class Renderer;
class Transform;
} // namespace engine

// What the things that happen around the boat have in common.
namespace murkwell {

class VibrationData;
class VFXVolumeFader;

Transform& BoatTransform();
float DistanceToBoat(const Component& thing);
// So far to the right of the boat and ahead of it, at the height of the sea.
Vector3 PlaceBesideBoat(const Vector3& offset);

void Shake(const Asset<VibrationData>& pattern, bool takesOver = true);
void FadeIn(AudioSource& source, float volume, float seconds); // from silence
void FadeOut(AudioSource& source, float seconds);
void FadeOut(VFXVolumeFader& fader, float seconds);

// A value of all materials of a body and of what it carries.
void SetOnBody(const Renderer& body, std::string_view value, float amount);
// Towards where it has gone since it was at its last place, which is brought up to date.
void TurnAlongWay(Transform& body, Vector3& lastPlace, float share);

} // namespace murkwell
