/*
 * Destroys an object after a delay as long as the longest start lifetime among its particle
 * systems, either on request or as soon as it is enabled.
 */
#include "places/particle_ends.h"

#include <algorithm>

#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"

namespace murkwell {
namespace {

// Lifetimes of 2 and 5 give 5. Null entries are skipped, and an empty list gives 0, which means no
// delay.
float LongestLife(const std::vector<Ref<ParticleSystem>>& systems) {
    float longest = 0;
    for (const auto& system : systems) {
        if (system) longest = std::max(longest, system->MaxStartLifetime());
    }
    return longest;
}

} // namespace

void SafeParticleDestroyer::Destroy() {
    // Stopped before the wait, since a particle born during it could outlive the object.
    for (const auto& system : particlesToDestroy) {
        if (system) system->Stop();
    }
    engine::Destroy(object, LongestLife(particlesToDestroy));
}

void SelfDestructingParticles::OnEnabled() { Destroy(object, LongestLife(particlesToDestroy)); }

void SafeParticleDestroyer::Describe(TypeBuilder<SafeParticleDestroyer>& type) {
    type.Base<Component>();
    type.Fields<&SafeParticleDestroyer::particlesToDestroy>();
    type.Method<&SafeParticleDestroyer::Destroy>("Destroy");
}
void SelfDestructingParticles::Describe(TypeBuilder<SelfDestructingParticles>& type) {
    type.Base<Component>();
    type.Fields<&SelfDestructingParticles::particlesToDestroy>();
}

} // namespace murkwell
