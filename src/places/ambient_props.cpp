#include "places/ambient_props.h"

#include <glm/geometric.hpp>

#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/audio/audio_source.h"
#include "engine/cameras/camera.h"
#include "engine/math/random.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "places/particle_ends.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {

void DistanceScaler::OnFrame() {
    const auto camera = Camera::Main();
    if (!camera) return;
    const Vector3 away = camera->Position() - Position();
    transform->SetLocalScale(Vector3(1 + glm::length(Vector2(away.x, away.z)) * scale));
}

void ConstantlyRotateOnY::OnFrame() {
    Vector3 turns = transform->LocalEulerAngles();
    turns.y += (counterClockwise ? -rotateSpeed : rotateSpeed) * Time::delta;
    transform->SetLocalEulerAngles(turns);
}

void Dog::Bark() {
    audioSource->clip = Random::Pick(barkClips);
    audioSource->Play();
}

void DSAltarFlame::OnCreated() {
    if (Game().DialogueRunner) return AddCommand();
    ApplicationEvents::Instance->OnGameLoaded.Add(this, &DSAltarFlame::AddCommand);
}

void DSAltarFlame::AddCommand() { Runner().AddCommand("ToggleDSAltarFlame", this, &DSAltarFlame::ToggleDSAltarFlame); }

void DSAltarFlame::ToggleDSAltarFlame(bool enable) {
    if (enable) {
        toggleObject->SetActive(true);
    } else if (safeParticleDestroyer) {
        safeParticleDestroyer->Destroy();
    }
}

void DistanceScaler::Describe(TypeBuilder<DistanceScaler>& type) {
    type.Base<Component>();
    type.Fields<&DistanceScaler::scale>();
}
void ConstantlyRotateOnY::Describe(TypeBuilder<ConstantlyRotateOnY>& type) {
    type.Base<Component>();
    type.Fields<&ConstantlyRotateOnY::rotateSpeed, &ConstantlyRotateOnY::counterClockwise>();
}
void Dog::Describe(TypeBuilder<Dog>& type) {
    type.Base<Component>();
    type.Fields<&Dog::barkClips, &Dog::audioSource>();
    type.Method<&Dog::Bark>("Bark");
}
void DSAltarFlame::Describe(TypeBuilder<DSAltarFlame>& type) {
    type.Base<Component>();
    type.Fields<&DSAltarFlame::toggleObject, &DSAltarFlame::safeParticleDestroyer>();
}

} // namespace murkwell
