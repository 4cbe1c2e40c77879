#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"

namespace engine {
class Animator;
class Joint;
class Light;
class Mesh;
class MeshRenderer;
class ParticleSystem;
class RigidBody;
} // namespace engine

namespace murkwell {

class LightFlickerEffect;
class Net;

// Where the game finds the parts of the boat's model.
class BoatModelProxy final : public Component {
public:
    Ref<MeshRenderer> BoatMeshRenderer; // the hull. Its second material shines with the lamps.
    std::vector<Ref<MeshRenderer>> LightMeshRenderers;
    std::vector<Ref<Light>> Lights;
    std::vector<Ref<SceneObject>> LightBeams;
    Ref<Transform> DeployPosition; // of crab pots
    std::vector<Ref<Net>> AllNets;
    std::vector<Asset<Mesh>> DamageStateMeshes; // the sound hull first
    Ref<murkwell::LightFlickerEffect> LightFlickerEffect;
    Ref<ParticleSystem> ChimneySmoke;
    Ref<SceneObject> TrawlNetOozeCollider;
    std::vector<Ref<Joint>> joints; // loose parts hang on them

    void SetLightStrength(float strength);
    Ref<Animator> GetTrawlNetAnimator() const; // of the net that is shown
    void SetRigidBody(Ref<RigidBody> rigidBody);

    static void Describe(TypeBuilder<BoatModelProxy>& type);
};

} // namespace murkwell
