/*
 * Plays recorded curves on a transform or a canvas rectangle, over and over. On the first frame
 * the controller settles its target and copies the curves out of the data by name, one for each
 * axis of position, rotation and scale. After that each frame moves the timer on and writes the
 * values at that time. Curves set in the data later are not picked up, but animationLength is read
 * anew each frame.
 */
#include "places/animation_curve_controller.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "engine/canvas/rect_transform.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {
namespace {

bool IsEmpty(const std::array<Curve, 3>& curves) {
    return std::ranges::all_of(curves, [](const Curve& curve) { return curve.Keys().empty(); });
}

} // namespace

Curve AnimationCurveData::CurveOf(const std::string& property) const {
    const auto found = std::ranges::find_if(
        curves, [&](const CurveData& entry) { return entry.name.find(property) != std::string::npos; });
    // An empty curve stands for "not animated", which IsEmpty and Evaluate test for.
    return found == curves.end() ? Curve() : found->curve;
}

void AnimationCurveController::OnFirstFrame() {
    if (!targetTransform) targetTransform = transform;
    // Comes before the lookups, since it decides which names they use: a rectangle has an anchored
    // position and a size where an object has a position and a scale.
    rectTransform = RectTransform::Of(targetTransform->object.Get());
    if (!curveData) return CustomDebug::LogWarning("No AnimationCurveData assigned.");
    position = CurvesOf(rectTransform ? "m_AnchoredPosition" : "m_LocalPosition");
    rotation = CurvesOf("localEulerAnglesRaw");
    scale = CurvesOf(rectTransform ? "m_SizeDelta" : "m_LocalScale");
}

AnimationCurveController::Curves AnimationCurveController::CurvesOf(const std::string& property) const {
    return {curveData->CurveOf(property + "_x"), curveData->CurveOf(property + "_y"),
            curveData->CurveOf(property + "_z")};
}

void AnimationCurveController::OnFrame() {
    if (!curveData || !targetTransform) return;
    // Time beyond the end is dropped, not carried over. With a length of 1 and a timer at 0.99, a
    // frame of 0.02 gives 1.01, and the next frame starts at 0.
    timer = timer >= curveData->animationLength ? 0 : timer + Time::delta;
    rectTransform ? MoveRectangle() : MoveObject();
}

// The curves have the names of local values, but they hold places and turns in the world.
void AnimationCurveController::MoveObject() {
    Transform& target = *targetTransform;
    // A group without curves is not written at all. In one with some, the other axes are written
    // back with their present values.
    if (!IsEmpty(position)) target.SetPosition(Evaluate(position, target.Position()));
    if (!IsEmpty(rotation)) target.SetEulerAngles(Evaluate(rotation, target.EulerAngles()));
    if (!IsEmpty(scale)) target.SetLocalScale(Evaluate(scale, target.LocalScale()));
}

void AnimationCurveController::MoveRectangle() {
    RectTransform& target = *rectTransform;
    // Place and size have two axes, so they get a z of 0 for Evaluate and lose it again after; a z
    // curve has no effect here.
    target.SetAnchoredPosition(Vector2(Evaluate(position, Vector3(target.AnchoredPosition(), 0))));
    if (!IsEmpty(rotation)) target.SetLocalEulerAngles(Evaluate(rotation, target.LocalEulerAngles()));
    target.SetSizeDelta(Vector2(Evaluate(scale, Vector3(target.SizeDelta(), 0))));
}

Vector3 AnimationCurveController::Evaluate(const Curves& curves, Vector3 value) const {
    for (int axis = 0; axis < 3; ++axis) {
        if (!curves[axis].Keys().empty()) value[axis] = curves[axis].Evaluate(timer);
    }
    return value;
}

void AnimationCurveData::CurveData::Describe(TypeBuilder<CurveData>& type) {
    type.Fields<&CurveData::name, &CurveData::curve>();
}
void AnimationCurveData::Describe(TypeBuilder<AnimationCurveData>& type) {
    type.Base<DataAsset>();
    type.Fields<&AnimationCurveData::curves, &AnimationCurveData::animationLength>();
}
void AnimationCurveController::Describe(TypeBuilder<AnimationCurveController>& type) {
    type.Base<Component>();
    type.Fields<&AnimationCurveController::curveData, &AnimationCurveController::targetTransform>();
}

} // namespace murkwell
