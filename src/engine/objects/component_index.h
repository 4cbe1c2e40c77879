#pragma once

#include <functional>
#include <vector>

#include "engine/objects/component.h"

namespace engine {

// All components of the loaded scenes, by class, so that nobody walks the scenes to find one.
class ComponentIndex {
public:
    static void Add(Component& component);
    static void Remove(Component& component);

    // The oldest first. matches is asked once a class.
    static std::vector<Component*> Matching(const std::function<bool(Component&)>& matches);
    static std::vector<Component*> All();
};

} // namespace engine
