#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/math/vectors.h"
#include "engine/objects/scene_object.h"

// Small helpers that the engine doesn't have.
namespace quillmoor {

// A whole number that outlives the run. It is read once, and written only when it changes.
class PreferenceInt {
public:
    PreferenceInt(std::string key, int defaultValue);

    int Value() const { return value; }
    void SetValue(int newValue);
    bool ValueAsBool() const { return value != 0; }
    void SetValueAsBool(bool newValue) { SetValue(newValue ? 1 : 0); }

private:
    std::string key;
    int value;
};

std::string RemoveWhitespace(std::string_view input);

engine::Vector3 With(engine::Vector3 vector, std::optional<float> x, std::optional<float> y = {},
                     std::optional<float> z = {});
bool InRangeOf(const engine::Vector3& current, const engine::Vector3& target, float range); // the edge is in range

// The last one first, so that the action may take it away.
void ForEveryChild(const engine::SceneObject& parent, const std::function<void(engine::SceneObject&)>& action);

} // namespace quillmoor
