/*
 * Carries out the cues of the finale: ice that changes its opacity, stock for a harvest spot,
 * vibrations and camera shakes. Describe publishes the cue methods by name. A game that is loaded
 * after the finale goes through SkipToFinalState instead, which sets the outcome without playing
 * the scene. Both the gradual and the immediate change of the ice end in SetIceOpacity.
 */
#include "ice/dlc1_finale_script.h"

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/managers.h"
#include "engine/animation/animator.h"
#include "engine/cameras/impulse.h"
#include "engine/objects/scene.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "engine/render/renderer.h"
#include "engine/tweens/tween.h"
#include "fishing/harvest_poi.h"
#include "saves/save_data.h"
#include "sea/particle_system_collection.h"
#include "sound/vibration_data.h"
#include "sound/vibration_manager.h"

namespace murkwell {
namespace {

// Compared with >, so a game in phase 3 is left as it is and phase 4 is the first to skip.
constexpr int lastPhaseBeforeFinale = 3;
constexpr const char* iceOpacity = "_IceOpacity";

void LogSignal(const std::string& call) { CustomDebug::EditorLog("[DLC1FinaleScript] " + call); }

void ShakeController(int number, const Asset<VibrationData>& vibration) {
    LogSignal("OnVibrationType" + std::to_string(number) + "SignalReceived()");
    Shake(vibration);
}

} // namespace

void DLC1FinaleScript::OnCreated() {
    ApplicationEvents::Instance->OnGameLoaded.Add(this, &DLC1FinaleScript::OnGameLoaded);
    // Each renderer takes a material of its own at the start, so that the opacity set later
    // doesn't show on other objects.
    for (const auto& ice : meshRenderers) ice->OwnMaterial();
}

void DLC1FinaleScript::OnGameLoaded() {
    // The phase comes from the save, so it is read once the game is loaded and not in OnCreated.
    if (Record().LORNWorldPhase() > lastPhaseBeforeFinale) SkipToFinalState();
}

// Swaps the heads, sets the ice to its destination without a tween and sends the animator on with
// a trigger of its own.
void DLC1FinaleScript::SkipToFinalState() {
    LogSignal("SkipToFinalState()");
    regularHead->SetActive(false);
    cinematicHead->SetActive(true);
    SetIceOpacity(destinationOpacity);
    animator->SetTrigger("skip");
    const auto effects = cinematicHead->Get<ParticleSystemCollection>();
    // The effects are optional. By now the rest of the final state is in place.
    if (!effects) return;
    for (const auto& effect : effects->particles) {
        // Removes the whole object of an effect and passes over empty entries.
        if (effect) Destroy(effect->object);
    }
}

void DLC1FinaleScript::MakeIceOpaque() {
    // front() must not be called on an empty vector, and without ice there is nothing to change.
    if (meshRenderers.empty()) return;
    // The first renderer speaks for all. If it stands at 0.2 and another at 0.6, the other drops
    // to 0.2 and both go on to destinationOpacity together.
    const float currentIceOpacityVal = meshRenderers.front()->OwnMaterial()->GetFloat(iceOpacity);
    TweenBetween(*this, currentIceOpacityVal, destinationOpacity, opacityChangeDuration,
                 [this](float opacity) { SetIceOpacity(opacity); });
}

void DLC1FinaleScript::SetIceOpacity(float opacity) {
    for (const auto& ice : meshRenderers) ice->OwnMaterial()->SetFloat(iceOpacity, opacity);
}

void DLC1FinaleScript::AddStock() { harvestPOI->AddStock(1, true); }

void DLC1FinaleScript::OnVibrationType1SignalReceived() { ShakeController(1, vibrationType1); }
void DLC1FinaleScript::OnVibrationType2SignalReceived() { ShakeController(2, vibrationType2); }
void DLC1FinaleScript::OnVibrationType3SignalReceived() { ShakeController(3, vibrationType3); }

void DLC1FinaleScript::OnCameraShake1SignalReceived() { ShakeCamera(1); }
void DLC1FinaleScript::OnCameraShake2SignalReceived() { ShakeCamera(2); }
void DLC1FinaleScript::OnCameraShake3SignalReceived() { ShakeCamera(3); }

void DLC1FinaleScript::ShakeCamera(int number) {
    LogSignal("OnCameraShake" + std::to_string(number) + "SignalReceived()");
    // Shake 1 fires cameraShakes[0]. A number of 0 would wrap to a huge unsigned index and fail
    // the same test as one past the end.
    const auto index = static_cast<std::size_t>(number - 1);
    if (index < cameraShakes.size()) cameraShakes[index]->Fire();
}

void DLC1FinaleScript::Describe(TypeBuilder<DLC1FinaleScript>& type) {
    using Finale = DLC1FinaleScript;
    type.Base<Component>();
    type.Fields<&Finale::meshRenderers, &Finale::destinationOpacity, &Finale::opacityChangeDuration,
                &Finale::regularHead, &Finale::cinematicHead, &Finale::animator, &Finale::harvestPOI,
                &Finale::vibrationType1, &Finale::vibrationType2, &Finale::vibrationType3, &Finale::cameraShakes>();
    // A cue bound by name depends on these strings, so they have to change together with it.
    type.Method<&Finale::MakeIceOpaque>("MakeIceOpaque");
    type.Method<&Finale::AddStock>("AddStock");
    type.Method<&Finale::SetIceOpacity>("SetIceOpacity");
    type.Method<&Finale::SkipToFinalState>("SkipToFinalState");
    type.Method<&Finale::OnVibrationType1SignalReceived>("OnVibrationType1SignalReceived");
    type.Method<&Finale::OnVibrationType2SignalReceived>("OnVibrationType2SignalReceived");
    type.Method<&Finale::OnVibrationType3SignalReceived>("OnVibrationType3SignalReceived");
    type.Method<&Finale::OnCameraShake1SignalReceived>("OnCameraShake1SignalReceived");
    type.Method<&Finale::OnCameraShake2SignalReceived>("OnCameraShake2SignalReceived");
    type.Method<&Finale::OnCameraShake3SignalReceived>("OnCameraShake3SignalReceived");
}

} // namespace murkwell
