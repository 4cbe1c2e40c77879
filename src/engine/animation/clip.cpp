/*
 * Finds which notices of a clip are due in a span of time, and turns a notice into a call that can
 * be made on an object. The argument is kept as text until then, because the method found on the
 * target decides which type it must be read as.
 */
#include "engine/animation/clip.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/assets/link_reader.h"
#include "engine/objects/wired_calls.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

JsonValue::Kind KindFor(const ValueType& type, const std::string& text) {
    if (type.kind == ValueKind::BOOL && (text == "true" || text == "false")) return JsonValue::BOOL;
    // Relies on the order of ValueKind: the number kinds must lie from INT32 to DECIMAL.
    const bool isNumber = type.kind >= ValueKind::INT32 && type.kind <= ValueKind::DECIMAL;
    return isNumber ? JsonValue::NUMBER : JsonValue::TEXT;
}

} // namespace

WiredCall Notice::For(const SceneObject& target) const {
    auto call = FindWiredCall(target, method);
    if (!call) throw std::runtime_error("no component of " + target.name + " has the method " + method);
    const ValueType* parameter = call->method->Parameter();
    if (!parameter) {
        if (!argument.text.empty()) throw std::runtime_error(method + " takes no argument");
        return *call;
    }
    const auto value = parameter->Make();
    const JsonValue written{KindFor(*parameter, argument.text), 0, "argument", argument.text, {}};
    // The text is wrapped as a JSON value so that the LinkReader can read it into the new value of
    // the parameter's type.
    if (!LinkReader(method).Read(*parameter, value.get(), written)) {
        throw std::runtime_error("\"" + argument.text + "\" is no argument for " + method);
    }
    call->argument = value;
    return *call;
}

std::vector<const Notice*> Clip::NoticesBetween(double after, double upTo) const {
    std::vector<std::pair<double, const Notice*>> due;
    const bool isRepeating = isLooping && length > 0;
    const double rounds = isRepeating ? std::floor(upTo / length) : 0;
    // With a length of 2 and a notice at 0.5, the span from 1.9 to 4.6 covers rounds 0 to 2. The
    // notice falls at 0.5, 2.5 and 4.5, and the last two are due. The max keeps a start below 0
    // from adding a round before the first.
    for (double round = isRepeating ? std::max(std::floor(after / length), 0.0) : 0; round <= rounds; ++round) {
        for (const Notice& notice : notices) {
            const double time = round * length + std::min(notice.time, length);
            // The start is left out and the end included, so spans that follow each other give no
            // notice twice.
            if (time > after && time <= upTo) due.emplace_back(time, &notice);
        }
    }
    // Stable, so that at equal times the end of a round comes before the start of the next.
    std::ranges::stable_sort(due, {}, [](const auto& entry) { return entry.first; });
    std::vector<const Notice*> inOrder;
    for (const auto& [time, notice] : due) inOrder.push_back(notice);
    return inOrder;
}

void Notice::Describe(TypeBuilder<Notice>& type) {
    type.Fields<&Notice::time, &Notice::object, &Notice::method, &Notice::argument>();
}

void ValueTrack::Describe(TypeBuilder<ValueTrack>& type) {
    type.Fields<&ValueTrack::object, &ValueTrack::value, &ValueTrack::curves, &ValueTrack::parameter>();
}

void Clip::Describe(TypeBuilder<Clip>& type) {
    type.Fields<&Clip::length, &Clip::isLooping, &Clip::values, &Clip::notices>();
}

} // namespace engine
