/*
 * Tells the engine's reflection which field of the component it handles: the list of particle
 * systems.
 */
#include "sea/particle_system_collection.h"

#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"

namespace murkwell {

void ParticleSystemCollection::Describe(TypeBuilder<ParticleSystemCollection>& type) {
    type.Base<Component>();
    type.Fields<&ParticleSystemCollection::particles>();
}

} // namespace murkwell
