#pragma once

#include "engine/math/vectors.h"
#include "engine/objects/trackable.h"
#include "engine/reflection/enum_table.h"

namespace engine {

template <class T>
class TypeBuilder;

struct FloatRange {
    float min = 1;
    float max = 1;

    static void Describe(TypeBuilder<FloatRange>& type);
};

enum class EmissionForm { SPHERE, CIRCLE, CONE, BOX };
inline EnumTable Describe(EmissionForm) {
    return EnumTable::Of<EmissionForm::SPHERE, EmissionForm::CIRCLE, EmissionForm::CONE, EmissionForm::BOX>();
}

// Where particles begin and which way they go, in the object's space. Spheres and circles send them outwards, cones and
// boxes upwards; circles and cones stand on the ground.
struct EmissionShape {
    EmissionForm form = EmissionForm::CONE;
    Vector3 position{0, 0, 0};
    float radius = 1;
    float thickness = 1;   // from 0, only the edge, to 1, all of it
    float angle = 25;      // of a cone: degrees from its middle to its edge
    Vector3 size{1, 1, 1}; // of a box

    static void Describe(TypeBuilder<EmissionShape>& type);
};

// STREAK: along its movement too, but a mere triangle that ends in a point, for what falls in great numbers.
// SMOKE: round puffs, which the wind takes and draws out.
enum class ParticleFacing { CAMERA, MOVEMENT, STREAK, SKY, SMOKE };
inline EnumTable Describe(ParticleFacing) {
    return EnumTable::Of<ParticleFacing::CAMERA, ParticleFacing::MOVEMENT, ParticleFacing::STREAK, ParticleFacing::SKY,
                         ParticleFacing::SMOKE>();
}

class ParticleSystem;

// Emits particles of another system where its owner's end.
struct SubEmitter {
    Ref<ParticleSystem> system;
    float chance = 1;

    static void Describe(TypeBuilder<SubEmitter>& type);
};

} // namespace engine
