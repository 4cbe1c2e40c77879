#include "engine/math/gradient.h"

#include <algorithm>

#include "engine/math/colours.h"
#include "engine/reflection/type_builder.h"

namespace engine {

Gradient::Gradient(std::vector<Key> unsorted) : keys(std::move(unsorted)) {
    std::stable_sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
}

Colour Gradient::Evaluate(float time) const {
    if (keys.empty()) return {};
    const auto next =
        std::upper_bound(keys.begin(), keys.end(), time, [](float at, const Key& key) { return at < key.time; });
    if (next == keys.begin()) return keys.front().colour;
    if (next == keys.end()) return keys.back().colour;
    const Key& last = *(next - 1);
    return Blend(last.colour, next->colour, (time - last.time) / (next->time - last.time));
}

void Gradient::Key::Describe(TypeBuilder<Key>& type) {
    type.Name("GradientKey");
    type.Fields<&Key::time, &Key::colour>();
}

void Gradient::Describe(TypeBuilder<Gradient>& type) { type.Fields<&Gradient::keys>(); }

} // namespace engine
