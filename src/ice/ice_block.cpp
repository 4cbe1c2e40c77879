/*
 * Shatters a floe when the icebreaker enters its trigger. The floe hands its transform to a
 * controller, which brings its particle effect and impulse source to that place, plays a random
 * clip there and adds a vibration. The floe then destroys itself.
 */
#include "ice/ice_block.h"

#include "core/game_manager.h"
#include "engine/cameras/impulse.h"
#include "engine/math/random.h"
#include "engine/objects/scene_object.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "sound/audio_player.h"
#include "sound/vibration_data.h"
#include "sound/vibration_manager.h"

namespace murkwell {
namespace {

constexpr int splinters = 12;

} // namespace

void IceBlockController::OnIceBlockShatter(const Transform& floe) {
    // Moved before it emits, because the one effect may still stand where the last floe burst.
    shatterEffect->transform->SetPosition(floe.Position());
    shatterEffect->Emit(splinters);
    Game().AudioPlayer->PlaySFX(Random::Pick(shatterClips), floe.Position(), 1, audioMixerGroup,
                                {AudioRolloff::LINEAR, audioCloseDistance, audioFarDistance}, false);
    impulseSource->transform->SetPosition(floe.Position());
    impulseSource->Fire();
    Shake(vibrationData);
}

void IceBlock::OnTriggerEntered(Collider& other) {
    if (!other.HasTag("Icebreaker")) return;
    // Has to come before Destroy, as the controller reads the floe's position.
    iceBlockController->OnIceBlockShatter(*transform);
    Destroy(object);
}

void IceBlock::Randomize() {
    transform->SetEulerAngles({0, Random::Range(0.0f, 360.0f), 0});
    // One draw serves all three axes, so a floe keeps its proportions: 0.8 makes it 0.8 times as
    // large each way.
    transform->SetLocalScale(Vector3(Random::Range(0.65f, 1.0f)));
}

void IceBlockController::Describe(TypeBuilder<IceBlockController>& type) {
    using Field = IceBlockController;
    type.Base<Component>();
    type.Fields<&Field::vibrationData, &Field::impulseSource, &Field::shatterEffect, &Field::shatterClips,
                &Field::audioMixerGroup, &Field::audioCloseDistance, &Field::audioFarDistance>();
}
void IceBlock::Describe(TypeBuilder<IceBlock>& type) {
    type.Base<Component>();
    type.Fields<&IceBlock::iceBlockController>();
    type.Method<&IceBlock::Randomize>("Randomize");
}

} // namespace murkwell
