#pragma once

#include <concepts>
#include <cstdint>

#include "engine/async/routine.h"
#include "engine/events/event.h"
#include "engine/math/vectors.h"
#include "engine/objects/trackable.h"
#include "engine/reflection/type_info.h"

namespace engine {

class Collider;
struct Contact;
class SceneObject;
class Transform;
template <class T>
class TypeBuilder;

// Behaviour of a scene object. The engine makes components from content or through SceneObject::Add and calls their
// On... functions; each call is caught on its own, so a failing component does not stop the others.
class Component : public Trackable {
public:
    // A class that must be created and updated before or after others declares a value of its own.
    static constexpr int order = 0;

    // Set by the engine before the first callback.
    Ref<SceneObject> object;
    Ref<Transform> transform;

    ~Component() override;

    bool IsEnabled() const { return isEnabled; }
    // Runs OnEnabled or OnDisabled inside the call when the object is active.
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const { return isRunning; }
    bool HadFirstFrame() const { return hadFirstFrame; }
    const TypeInfo& Type() const { return *type; } // the class that it was made as
    // Differs from that of every other component of the run, and is never 0.
    int InstanceId() const { return static_cast<int>(age); }

    Vector3 Position() const;
    const std::string& Name() const; // of its object

    // Runs at once up to its first wait. On an inactive object it does not start.
    RoutineHandle StartRoutine(Routine routine);
    void StopAllRoutines();

    // Calls the method whenever the event is raised, until this component is disabled: for OnEnabled. What shall be
    // heard from OnCreated to OnDestroyed goes into the event by its own Add.
    template <class... Args, class Me, class Result, class... Taken>
    void Listen(Event<Args...>& event, Result (Me::*method)(Taken...)) {
        subscriptions.Add(event, static_cast<Me*>(this), method);
    }

    // Once, at the first activation of the object.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    // Once, before the first step or update.
    virtual void OnFirstFrame() {}
    virtual void OnFrame() {}
    // After the updates of all components.
    virtual void OnLateFrame() {}
    virtual void OnFixedStep() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}

    // After an animation has set described fields.
    virtual void OnFieldsAnimated() {}

    virtual void OnApplicationPaused(bool /*paused*/) {}
    virtual void OnApplicationFocus(bool /*focused*/) {}
    virtual void OnApplicationQuit() {}

    virtual void OnCollisionEntered(const Contact& /*contact*/) {}
    virtual void OnCollisionLeft(const Contact& /*contact*/) {}
    virtual void OnTriggerEntered(Collider& /*other*/) {}
    virtual void OnTriggerStayed(Collider& /*other*/) {}
    virtual void OnTriggerLeft(Collider& /*other*/) {}

    static void Describe(TypeBuilder<Component>& type);

    template <class T>
    static ComponentTraits TraitsOf() {
        // A function that T keeps to itself can't be named here either: then it is an override too.
        constexpr bool hasFrame = !requires { requires std::same_as<decltype(&T::OnFrame), void (Component::*)()>; };
        constexpr bool hasLateFrame = !requires {
            requires std::same_as<decltype(&T::OnLateFrame), void (Component::*)()>;
        };
        constexpr bool hasFixedStep = !requires {
            requires std::same_as<decltype(&T::OnFixedStep), void (Component::*)()>;
        };
        return {.isComponent = true,
                .order = T::order,
                .callbacks = static_cast<std::uint8_t>((hasFrame ? ComponentTraits::FRAME : 0) |
                                                       (hasLateFrame ? ComponentTraits::LATE_FRAME : 0) |
                                                       (hasFixedStep ? ComponentTraits::FIXED_STEP : 0))};
    }

protected:
    Component() = default;

private:
    friend class ComponentIndex;
    friend class Lifecycle;
    friend class SceneObject;
    friend class UpdateList;

    void SetObjectActive(bool active); // for calls that content wires to an object

    const TypeInfo* type = nullptr;
    std::uint64_t age = 0;          // grows with every component made
    std::uint32_t placeInClass = 0; // among all components of its class
    std::uint8_t listedIn = 0;      // the update lists that hold it
    bool isEnabled = true;
    bool isCreated = false;
    bool isRunning = false; // enabled, on an active object
    bool isDestroyed = false;
    bool hadFirstFrame = false;
    Subscriptions subscriptions; // end when it is disabled
};

} // namespace engine
