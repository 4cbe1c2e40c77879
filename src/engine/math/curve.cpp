/*
 * Evaluates a curve as cubic pieces that meet the value and slope of the keys on both sides.
 * KeysAround looks for these keys by time, so the keys are sorted on construction and again after
 * reading.
 */
#include "engine/math/curve.h"

#include <cmath>

#include "engine/math/keys.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

float ValueBetween(const Curve::Key& from, const Curve::Key& to, float time) {
    if (!std::isfinite(from.outTangent) || !std::isfinite(to.inTangent)) return from.value;
    const float length = to.time - from.time;
    // The keys must differ in time, since this divides by their distance.
    const float t = (time - from.time) / length;
    const float towardsEnd = t * t * (3 - 2 * t);
    // Slopes are per unit of time while t runs from 0 to 1, hence the length. From (0, 0) to (2,
    // 4) with slopes of 2, time 0.5 gives t = 0.25 and 0.625 + 0.5625 - 0.1875 = 1, on the
    // straight line.
    const float left = t * (1 - t) * (1 - t) * length * from.outTangent;
    const float right = t * t * (t - 1) * length * to.inTangent;
    return from.value + (to.value - from.value) * towardsEnd + left + right;
}

} // namespace

Curve::Curve(std::vector<Key> unsorted) : keys(std::move(unsorted)) { Sort(); }

void Curve::Sort() { SortByTime(keys); }

Curve Curve::Constant(float value) { return Curve(std::vector{Key{0, value, 0, 0}}); }

Curve Curve::Linear(float fromTime, float fromValue, float toTime, float toValue) {
    // Equal times would divide by 0.
    const float slope = toTime == fromTime ? 0 : (toValue - fromValue) / (toTime - fromTime);
    return Curve({{fromTime, fromValue, slope, slope}, {toTime, toValue, slope, slope}});
}

Curve Curve::Ease(float fromTime, float fromValue, float toTime, float toValue) {
    return Curve({{fromTime, fromValue, 0, 0}, {toTime, toValue, 0, 0}});
}

float Curve::Evaluate(float time) const {
    if (keys.empty()) return 0;
    const auto& [last, next] = KeysAround(keys, time);
    // The same key twice means that there is nothing to blend, as before the first key or after
    // the last.
    return &last == &next ? last.value : ValueBetween(last, next, time);
}

void Curve::Key::Describe(TypeBuilder<Key>& type) {
    type.Name("CurveKey");
    type.Fields<&Key::time, &Key::value, &Key::inTangent, &Key::outTangent>();
}

void Curve::Describe(TypeBuilder<Curve>& type) {
    type.Fields<&Curve::keys>();
    // Reading fills the keys without the constructor, so they are sorted here.
    type.AfterRead<&Curve::Sort>();
}

} // namespace engine
