/*
 * Lists the fields of the particle settings for reflection, by pointers to members; whatever works
 * through these descriptions knows a field only if it is named here.
 */
#include "engine/render/particle_settings.h"

#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"

namespace engine {

void FloatRange::Describe(TypeBuilder<FloatRange>& type) { type.Fields<&FloatRange::min, &FloatRange::max>(); }

void EmissionShape::Describe(TypeBuilder<EmissionShape>& type) {
    type.Fields<&EmissionShape::form, &EmissionShape::position, &EmissionShape::radius, &EmissionShape::thickness,
                &EmissionShape::angle, &EmissionShape::size>();
}

void SubEmitter::Describe(TypeBuilder<SubEmitter>& type) { type.Fields<&SubEmitter::system, &SubEmitter::chance>(); }

} // namespace engine
