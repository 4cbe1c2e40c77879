/*
 * Turns the boat's lamps, their beams and the glow of their glass on and off together, along with
 * a sanity modifier. Activate works as a switch, and both directions end in Shine, which writes to
 * whichever boat model the player has now. When the model changes, the current state is applied
 * afresh to the new one.
 */
#include "abilities/light_ability.h"

#include "abilities/ability_data.h"
#include "boat/boat_model_proxy.h"
#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/light.h"
#include "sound/vibration_manager.h"

namespace murkwell {
namespace {

constexpr float burning = 4;

} // namespace

void LightAbility::OnEnabled() {
    Listen(Events().OnBoatModelChanged, &LightAbility::OnBoatModelChanged);
    // A model that was already there raises no event for this listener, so its lamps are set here.
    if (playerRef && playerRef->BoatModelProxy) OnBoatModelChanged();
}

// The lamps' glass is shared by all boats to come.
void LightAbility::OnDestroyed() {
    if (playerRef && playerRef->BoatModelProxy) playerRef->BoatModelProxy->SetLightStrength(0);
    Ability::OnDestroyed();
}

bool LightAbility::Activate() {
    CustomDebug::EditorLog("[LightAbility] Activate()");
    if (Locked) return false;
    if (isActive) {
        Deactivate();
    } else {
        isActive = true;
        DoActivate();
        Ability::Activate();
    }
    // Reached when switching on and when switching off, but not while locked.
    Shake(CurrentVersion().primaryVibration);
    return isActive;
}

void LightAbility::Deactivate() {
    if (Locked) return;
    if (isActive) Shine(false);
    // Runs even if the lamps were not lit, so the modifier cannot stay on after a deactivation
    // that gets past the lock.
    sanityModifier->SetActive(false);
    Ability::Deactivate();
}

void LightAbility::DoActivate() {
    Shine(true);
    sanityModifier->SetActive(true);
}

// Another boat may have left the glass of its lamps glowing.
void LightAbility::OnBoatModelChanged() { isActive ? DoActivate() : Shine(false); }

// Needs both the player and its boat model, which OnEnabled checks before calling.
void LightAbility::Shine(bool isOn) {
    BoatModelProxy& model = *playerRef->BoatModelProxy;
    model.SetLightStrength(isOn ? burning : 0);
    for (const auto& light : model.Lights) light->object->SetActive(isOn);
    for (const auto& beam : model.LightBeams) beam->SetActive(isOn);
}

void LightAbility::Describe(TypeBuilder<LightAbility>& type) {
    type.Base<Ability>();
    type.Fields<&LightAbility::playerRef, &LightAbility::sanityModifier>();
}

} // namespace murkwell
