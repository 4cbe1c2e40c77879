/*
 * Tweens for a transform: the call itself starts them, and the value given is the final one rather
 * than an offset.
 */
#pragma once

#include "engine/objects/transform.h"
#include "engine/tweens/tween.h"

namespace engine {

ValueTween<Vector3> TweenPosition(Transform& transform, const Vector3& to, float seconds);
ValueTween<Vector3> TweenLocalPosition(Transform& transform, const Vector3& to, float seconds);
// One coordinate changes, and the other two stay free for other tweens.
ValueTween<float> TweenLocalY(Transform& transform, float to, float seconds);
ValueTween<float> TweenLocalZ(Transform& transform, float to, float seconds);
ValueTween<Vector3> TweenScale(Transform& transform, const Vector3& to, float seconds);
// The shorter way round.
ValueTween<Quaternion> TweenLocalRotation(Transform& transform, const Vector3& toDegrees, float seconds);

} // namespace engine
