#pragma once

#include "engine/canvas/event_handlers.h"
#include "engine/events/event.h"
#include "engine/objects/lifecycle.h"

namespace engine {

// Tells components what the player does with pointers, keys and controllers, and knows the one selected object.
class EventSystem {
public:
    static inline bool acceptsMouse = true;
    static inline bool acceptsTouch = true;

    static Ref<SceneObject> Selected() { return selected; }
    static inline Event<Ref<SceneObject>> hasSelected; // after the object itself has heard of it
    // The old one hears that it is deselected before the new one hears that it is selected. A handler may select
    // another one in between; then that one stands. None clears the selection.
    static void Select(Ref<SceneObject> object, const CanvasEvent& event = {});

    // Lets go of all pointers, without clicks, and of held directions.
    static void Reset();

    // The frame's step.
    static void Run();

    // Calls all handlers of one kind on an object. False when it has none.
    template <class Handler, class Event>
    static bool Tell(const Ref<SceneObject>& object, void (Handler::*method)(const Event&), const Event& event);
    // The object itself or the nearest around it that handles such events.
    template <class Handler>
    static Ref<SceneObject> HandlerAround(const Ref<SceneObject>& object);

private:
    template <class Handler>
    static std::vector<Ref<Component>> HandlersOn(const SceneObject& object);
    static void RunKeys();
    static void SelectFirstChoice();
    static void Cancel();

    static inline Ref<SceneObject> selected;
};

template <class Handler>
std::vector<Ref<Component>> EventSystem::HandlersOn(const SceneObject& object) {
    std::vector<Ref<Component>> handlers;
    for (const auto& component : object.Components()) {
        if (component->IsActiveAndEnabled() && dynamic_cast<Handler*>(component.get())) {
            handlers.emplace_back(component.get());
        }
    }
    return handlers;
}

template <class Handler, class Event>
bool EventSystem::Tell(const Ref<SceneObject>& object, void (Handler::*method)(const Event&), const Event& event) {
    if (!object) return false;
    const auto handlers = HandlersOn<Handler>(*object);
    for (const auto& handler : handlers) {
        if (!handler || !handler->IsActiveAndEnabled()) continue;
        Guarded(*handler, typeid(Handler).name(), [&] { (dynamic_cast<Handler&>(*handler).*method)(event); });
    }
    return !handlers.empty();
}

template <class Handler>
Ref<SceneObject> EventSystem::HandlerAround(const Ref<SceneObject>& object) {
    for (Ref<SceneObject> at = object; at; at = at->Parent()) {
        if (!HandlersOn<Handler>(*at).empty()) return at;
    }
    return {};
}

} // namespace engine
