/*
 * Turns a stock number into what is seen on the water. SetParticlesAmount stores the number, and
 * Refresh applies it to the stock particles, the disturbed water, the toggled objects and the
 * special effect. ShowParticles borrows the disturbed water from a pool and HideParticles gives it
 * back; the number outlasts both, so a spot shown again has the right look at once.
 */
#include "fishing/harvestable_particles.h"

#include <algorithm>

#include "engine/assets/object_pool.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "sea/particle_system_collection.h"

namespace murkwell {
namespace {

constexpr float secondsToCalmDown = 1; // before the pool has disturbed water back

} // namespace

void HarvestableParticles::SetParticlesAmount(int amount) {
    particlesAmount = amount;
    Refresh();
}

void HarvestableParticles::ShowParticles() {
    // Ooze without a template of its own falls back to water.
    const auto& source = useOozeParticles && disturbedOozeParticles ? disturbedOozeParticles : disturbedWaterParticles;
    // Showing twice without hiding keeps the object already taken; a second one would leave the
    // first without an owner to return it.
    if (source && !instantiatedDisturbedParticles) {
        instantiatedDisturbedParticles = ObjectPool::Take(source, object);
        const auto collection = instantiatedDisturbedParticles->GetInChildren<ParticleSystemCollection>(true);
        toggleParticles = collection ? collection->particles : std::vector<Ref<ParticleSystem>>();
    }
    Refresh();
}

void HarvestableParticles::HideParticles() {
    for (const auto& system : toggleParticles) {
        if (system) system->Stop();
    }
    if (instantiatedDisturbedParticles) ObjectPool::Return(instantiatedDisturbedParticles, secondsToCalmDown);
    instantiatedDisturbedParticles = nullptr;
    // These systems belong to the object just returned. If they stayed listed, a later Refresh
    // would play or stop them while the pool has them.
    toggleParticles.clear();
}

void HarvestableParticles::Refresh() {
    if (HarvestableParticleSystem) LimitStockParticles();
    const bool hasStock = particlesAmount > 0;
    for (const auto& system : toggleParticles) {
        if (!system) continue;
        hasStock ? system->Play() : system->Stop();
    }
    for (const auto& toggled : toggleObjects) {
        if (toggled) toggled->SetActive(hasStock);
    }
    // The special effect ends with the stock and does not come back by itself when stock returns;
    // SetSpecialStatus(true) must be called again.
    if (!hasStock) SetSpecialStatus(false);
}

// What is too many fades within moments, in place of vanishing.
void HarvestableParticles::LimitStockParticles() {
    ParticleSystem& system = *HarvestableParticleSystem;
    const int most = particlesPerStock * particlesAmount;
    // With 3 per stock, an amount of 4 allows 12 particles. With 0 per stock it still allows 1, so
    // that a spot with stock is never bare; a negative product becomes 0.
    system.maxParticles = most == 0 && particlesAmount >= 1 ? 1 : std::max(most, 0);
    // If 12 are allowed and 15 are alive, numbers 12 to 14 get at most 0.2 left to live. The
    // minimum keeps those that would end sooner from being prolonged.
    for (int surplus = system.maxParticles; surplus < system.ParticleCount(); ++surplus) {
        system.SetRemainingLife(surplus, std::min(system.RemainingLife(surplus), 0.2f));
    }
}

// Flattening is one-way: a later call with false moves the depth but leaves the circle in place.
void HarvestableParticles::SetHarvestParticleOverride(float particleDepth, bool flatten) {
    if (!HarvestableParticleSystem) return;
    EmissionShape& shape = HarvestableParticleSystem->shape;
    if (flatten) {
        shape.form = EmissionForm::CIRCLE;
        shape.thickness = 0.5f;
    }
    shape.position.y = particleDepth;
}

void HarvestableParticles::SetSpecialStatus(bool isSpecial) {
    if (isSpecial && particlesAmount <= 0) return;
    // Made when first needed and then kept. Switching the effect off merely stops its systems, so
    // switching it on again reuses them.
    if (isSpecial && !specialParticleObject && specialParticleTemplate) {
        specialParticleObject = Instantiate(specialParticleTemplate, object);
        specialParticleSystemCollection = specialParticleObject->GetInChildren<ParticleSystemCollection>(true);
    }
    if (!specialParticleSystemCollection) return;
    for (const auto& system : specialParticleSystemCollection->particles) {
        if (system) isSpecial ? system->Play() : system->Stop();
    }
}

void HarvestableParticles::Describe(TypeBuilder<HarvestableParticles>& type) {
    using Particles = HarvestableParticles;
    type.Base<Component>();
    type.Fields<&Particles::HarvestableParticleSystem, &Particles::particlesPerStock,
                &Particles::specialParticleTemplate, &Particles::toggleObjects, &Particles::disturbedWaterParticles,
                &Particles::disturbedOozeParticles>();
}

} // namespace murkwell
