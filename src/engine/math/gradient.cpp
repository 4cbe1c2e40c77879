/*
 * Sorts the keys by time on construction and after reading, because evaluation finds the two keys
 * around a time by binary search.
 */
#include "engine/math/gradient.h"

#include "engine/math/colours.h"
#include "engine/math/keys.h"
#include "engine/reflection/type_builder.h"

namespace engine {

Gradient::Gradient(std::vector<Key> unsorted) : keys(std::move(unsorted)) { Sort(); }

void Gradient::Sort() { SortByTime(keys); }

Colour Gradient::Evaluate(float time) const {
    if (keys.empty()) return {};
    const auto& [last, next] = KeysAround(keys, time);
    // Outside the keys the divisor below would be 0. Between them last.time <= time < next.time,
    // so it is positive.
    if (&last == &next) return last.colour;
    return Blend(last.colour, next.colour, (time - last.time) / (next.time - last.time));
}

void Gradient::Key::Describe(TypeBuilder<Key>& type) {
    type.Name("GradientKey");
    type.Fields<&Key::time, &Key::colour>();
}

void Gradient::Describe(TypeBuilder<Gradient>& type) {
    type.Fields<&Gradient::keys>();
    type.AfterRead<&Gradient::Sort>();
}

} // namespace engine
