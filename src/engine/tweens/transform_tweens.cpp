/*
 * Starts tweens of a transform by pairing a getter with a setter for TweenValue. The getter is
 * asked at the first step rather than here, so a change begins where the transform stands then.
 * Both hold the transform by reference and rely on the run, which stops stepping once it finds its
 * target gone.
 */
#include "engine/tweens/transform_tweens.h"

namespace engine {
namespace {

ValueTween<float> TweenLocalPart(Transform& transform, float Vector3::*part, float to, float seconds) {
    const auto set = [&transform, part](float value) {
        // The whole position is read anew in each step and one part of it replaced, so tweens of y
        // and z can run side by side.
        Vector3 position = transform.LocalPosition();
        position.*part = value;
        transform.SetLocalPosition(position);
    };
    return TweenValue(
        transform, [&transform, part] { return transform.LocalPosition().*part; }, set, to, seconds);
}

} // namespace

ValueTween<Vector3> TweenPosition(Transform& transform, const Vector3& to, float seconds) {
    return TweenValue(
        transform, [&transform] { return transform.Position(); },
        [&transform](const Vector3& position) { transform.SetPosition(position); }, to, seconds);
}

ValueTween<Vector3> TweenLocalPosition(Transform& transform, const Vector3& to, float seconds) {
    return TweenValue(
        transform, [&transform] { return transform.LocalPosition(); },
        [&transform](const Vector3& position) { transform.SetLocalPosition(position); }, to, seconds);
}

ValueTween<float> TweenLocalY(Transform& transform, float to, float seconds) {
    return TweenLocalPart(transform, &Vector3::y, to, seconds);
}

ValueTween<float> TweenLocalZ(Transform& transform, float to, float seconds) {
    return TweenLocalPart(transform, &Vector3::z, to, seconds);
}

ValueTween<Vector3> TweenScale(Transform& transform, const Vector3& to, float seconds) {
    return TweenValue(
        transform, [&transform] { return transform.LocalScale(); },
        [&transform](const Vector3& scale) { transform.SetLocalScale(scale); }, to, seconds);
}

// The angles become a quaternion here, which loses whole turns: from no rotation, 270 degrees
// about one axis run as 90 the other way.
ValueTween<Quaternion> TweenLocalRotation(Transform& transform, const Vector3& toDegrees, float seconds) {
    return TweenValue(
        transform, [&transform] { return transform.LocalRotation(); },
        [&transform](const Quaternion& rotation) { transform.SetLocalRotation(rotation); }, FromEuler(toDegrees),
        seconds);
}

} // namespace engine
