#pragma once

#include <optional>
#include <string_view>

#include "engine/objects/scene_object.h"

namespace engine {

// The object's first component of the class with that name, or of one derived from it. nullptr when there is none.
Component* FindComponent(const SceneObject& object, std::string_view className);

// A call of the object's first component that has the method, still without its argument. "Door.Open" asks for a
// component of that class. None when no component has it.
std::optional<WiredCall> FindWiredCall(const SceneObject& object, std::string_view method);

} // namespace engine
