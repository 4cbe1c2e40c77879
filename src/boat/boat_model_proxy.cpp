/*
 * Passes on to the parts of the boat's model what concerns several of them at once: the strength
 * of the lights, the net on show and the body that loose parts hang from. It only holds references
 * to these parts and remembers no choice. The net is therefore looked up at each call and follows
 * whatever has been switched on since.
 */
#include "boat/boat_model_proxy.h"

#include "boat/light_flicker_effect.h"
#include "boat/net.h"
#include "engine/animation/animator.h"
#include "engine/objects/scene_object.h"
#include "engine/physics/joint.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/light.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/particle_system.h"

namespace murkwell {

void BoatModelProxy::SetLightStrength(float strength) {
    // The hull's second material gets the same value as the first one of each lamp, so that both
    // shine alike.
    BoatMeshRenderer->materials.at(1)->SetFloat("_LightStrength", strength);
    for (const auto& lamp : LightMeshRenderers) lamp->materials.at(0)->SetFloat("_LightStrength", strength);
}

Ref<Animator> BoatModelProxy::GetTrawlNetAnimator() const {
    for (const auto& net : AllNets) {
        // The first net that is switched on wins. RefreshNets in BoatSubModelToggler may hide them
        // all, so callers must be ready for an empty result.
        if (net->IsActiveAndEnabled()) return net->object->Get<Animator>();
    }
    return {};
}

void BoatModelProxy::SetRigidBody(Ref<RigidBody> rigidBody) {
    for (const auto& joint : joints) joint->connectedBody = rigidBody;
}

void BoatModelProxy::Describe(TypeBuilder<BoatModelProxy>& type) {
    type.Base<Component>();
    type.Fields<&BoatModelProxy::BoatMeshRenderer, &BoatModelProxy::LightMeshRenderers, &BoatModelProxy::Lights,
                &BoatModelProxy::LightBeams, &BoatModelProxy::DeployPosition, &BoatModelProxy::AllNets,
                &BoatModelProxy::DamageStateMeshes, &BoatModelProxy::LightFlickerEffect, &BoatModelProxy::ChimneySmoke,
                &BoatModelProxy::TrawlNetOozeCollider, &BoatModelProxy::joints>();
}

void Net::Describe(TypeBuilder<Net>& type) {
    type.Base<Component>();
    type.Fields<&Net::netType>();
}

} // namespace murkwell
