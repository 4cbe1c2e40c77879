#include "engine/objects/wired_calls.h"

namespace engine {

std::optional<WiredCall> FindWiredCall(const SceneObject& object, std::string_view method) {
    for (const auto& component : object.Components()) {
        void* target = component->Type().fromTrackable(component.get());
        const MethodInfo* found = component->Type().FindMethod(method, target);
        if (found) return WiredCall{.owner = component.get(), .object = target, .method = found, .argument = nullptr};
    }
    return std::nullopt;
}

} // namespace engine
