/*
 * Keeps a list of the enabled lights for AllEnabled: OnEnabled adds a light and OnDisabled takes
 * it out, which must happen before the light is destroyed, as the list holds bare pointers.
 */
#include "engine/render/light.h"

#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

std::vector<Light*> enabledLights;

} // namespace

const std::vector<Light*>& Light::AllEnabled() { return enabledLights; }

void Light::OnEnabled() { enabledLights.push_back(this); }

void Light::OnDisabled() { std::erase(enabledLights, this); }

void Light::Describe(TypeBuilder<Light>& type) {
    type.Base<Component>();
    type.Fields<&Light::kind, &Light::colour, &Light::intensity, &Light::range, &Light::spotAngle, &Light::castsShadow,
                &Light::burnsByDay>();
}

} // namespace engine
