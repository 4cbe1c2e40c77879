/*
 * Turns names from content into components and methods, by going through an object's components in
 * order and up each one's base classes.
 */
#include "engine/objects/wired_calls.h"

namespace engine {
namespace {

bool IsCalled(const TypeInfo& type, std::string_view name) {
    return type.name == name || (type.Base() && IsCalled(*type.Base(), name));
}

} // namespace

Component* FindComponent(const SceneObject& object, std::string_view className) {
    for (const auto& component : object.Components()) {
        if (IsCalled(component->Type(), className)) return component.get();
    }
    return nullptr;
}

std::optional<WiredCall> FindWiredCall(const SceneObject& object, std::string_view method) {
    // Splits at the first dot. Without one, className stays empty and a component of any class
    // will do.
    const auto dot = method.find('.');
    const std::string_view className = dot == method.npos ? "" : method.substr(0, dot);
    if (dot != method.npos) method.remove_prefix(dot + 1);
    for (const auto& component : object.Components()) {
        if (!className.empty() && !IsCalled(component->Type(), className)) continue;
        void* target = component->Type().fromTrackable(component.get());
        const MethodInfo* found = component->Type().FindMethod(method, target);
        // A component of the right class that lacks the method does not end the search; a later
        // one may have it.
        if (found) return WiredCall{.owner = component.get(), .object = target, .method = found, .argument = nullptr};
    }
    return std::nullopt;
}

} // namespace engine
