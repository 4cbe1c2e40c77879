#pragma once

#include <optional>
#include <string_view>

#include "engine/objects/scene_object.h"

namespace engine {

// A call of the object's first component that has the method, still without its argument. None when no component has
// it.
std::optional<WiredCall> FindWiredCall(const SceneObject& object, std::string_view method);

} // namespace engine
