/*
 * Helpers for stored settings, text, vectors and the object tree. PreferenceInt keeps a copy of
 * its stored number, so reads cost nothing and the store is touched only at construction and on a
 * real change.
 */
#include "core/quillmoor_core.h"

#include <algorithm>
#include <cctype>

#include "engine/services/preferences.h"

namespace quillmoor {

PreferenceInt::PreferenceInt(std::string key, int defaultValue)
    : key(std::move(key)), value(engine::Preferences::GetInt(this->key, defaultValue)) {}

void PreferenceInt::SetValue(int newValue) {
    if (newValue == value) return;
    value = newValue;
    engine::Preferences::SetInt(key, value);
}

std::string RemoveWhitespace(std::string_view input) {
    std::string kept(input);
    // isspace is undefined for negative values, hence the unsigned character.
    std::erase_if(kept, [](unsigned char character) { return std::isspace(character); });
    return kept;
}

engine::Vector3 With(engine::Vector3 vector, std::optional<float> x, std::optional<float> y, std::optional<float> z) {
    return {x.value_or(vector.x), y.value_or(vector.y), z.value_or(vector.z)};
}

bool InRangeOf(const engine::Vector3& current, const engine::Vector3& target, float range) {
    const engine::Vector3 way = target - current;
    // Compares squares to spare the root: an offset of 3 and 4 with range 5 is 25 <= 25.
    return glm::dot(way, way) <= range * range;
}

void ForEveryChild(const engine::SceneObject& parent, const std::function<void(engine::SceneObject&)>& action) {
    // Taking away the current child shifts only those already visited. The test comes before the
    // decrement, so an unsigned index stops properly at 0.
    for (auto index = parent.ChildCount(); index-- > 0;) action(*parent.Child(index));
}

} // namespace quillmoor
