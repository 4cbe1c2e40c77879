#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/objects/component.h"

namespace engine {
class ParticleSystem;
}

namespace murkwell {

class ParticleSystemCollection;

// Shows by what moves in the water how much there is to catch.
class HarvestableParticles final : public Component {
public:
    Ref<ParticleSystem> HarvestableParticleSystem; // fish, or whatever stands for the stock
    int particlesPerStock = 1;
    Asset<ObjectTemplate> specialParticleTemplate;
    std::vector<Ref<SceneObject>> toggleObjects; // shown only while there is stock
    Asset<ObjectTemplate> disturbedWaterParticles;
    Asset<ObjectTemplate> disturbedOozeParticles;
    bool useOozeParticles = false;

    int ParticlesAmount() const { return particlesAmount; }
    void SetParticlesAmount(int amount); // the stock
    void ShowParticles();
    void HideParticles();
    void SetHarvestParticleOverride(float particleDepth, bool flatten);
    void SetSpecialStatus(bool isSpecial);

    static void Describe(TypeBuilder<HarvestableParticles>& type);

private:
    void Refresh();
    void LimitStockParticles();

    int particlesAmount = 0;
    std::vector<Ref<ParticleSystem>> toggleParticles;
    Ref<SceneObject> instantiatedDisturbedParticles;
    Ref<SceneObject> specialParticleObject;
    Ref<ParticleSystemCollection> specialParticleSystemCollection;
};

} // namespace murkwell
