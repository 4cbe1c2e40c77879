/*
 * Passes a component's requests on to whatever does the work: Lifecycle for switching, Routines
 * for routines, the transform and the object for place and name. Describe lists what reflection
 * offers.
 */
#include "engine/objects/component.h"

#include "engine/objects/lifecycle.h"
#include "engine/reflection/type_builder.h"

namespace engine {

Component::~Component() = default;

void Component::SetEnabled(bool enabled) { Lifecycle::SetEnabled(*this, enabled); }

Vector3 Component::Position() const { return transform->Position(); }

// Returns a reference, so the text for a missing object must be static to outlive the call.
const std::string& Component::Name() const {
    static const std::string none = "(destroyed)";
    return object ? object->name : none;
}

// isDestroyed is tested first, so a destroyed component never reaches for its object. A refused
// start gives an empty handle.
RoutineHandle Component::StartRoutine(Routine routine) {
    if (isDestroyed || !object->IsActive()) return {};
    return Routines::Start(*this, std::move(routine));
}

void Component::SetObjectActive(bool active) { object->SetActive(active); }

void Component::StopAllRoutines() { Routines::StopAll(*this); }

void Component::Describe(TypeBuilder<Component>& type) {
    type.Field<&Component::isEnabled>("enabled").NotSaved();
    type.Method<&Component::SetEnabled>("SetEnabled");
    type.Method<&Component::SetObjectActive>("SetActive");
    type.Property<&Component::IsActiveAndEnabled>("isActiveAndEnabled");
    type.Property<&Component::object>("object");
    type.Property<&Component::transform>("transform");
}

} // namespace engine
