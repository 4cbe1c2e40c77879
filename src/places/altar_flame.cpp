/*
 * Lets a dialogue command light and put out a flame. The command is registered with the dialogue
 * runner at once if there is one, and otherwise when the game has loaded.
 */
#include "places/altar_flame.h"

#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "places/particle_ends.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {

void DSAltarFlame::OnCreated() {
    if (Game().DialogueRunner) return AddCommand();
    ApplicationEvents::Instance->OnGameLoaded.Add(this, &DSAltarFlame::AddCommand);
}

void DSAltarFlame::AddCommand() { Runner().AddCommand("ToggleDSAltarFlame", this, &DSAltarFlame::ToggleDSAltarFlame); }

void DSAltarFlame::ToggleDSAltarFlame(bool enable) {
    if (enable) {
        toggleObject->SetActive(true);
    } else if (safeParticleDestroyer) {
        // Putting out goes through the destroyer; toggleObject is not switched off here. Without a
        // destroyer, false does nothing.
        safeParticleDestroyer->Destroy();
    }
}

void DSAltarFlame::Describe(TypeBuilder<DSAltarFlame>& type) {
    type.Base<Component>();
    type.Fields<&DSAltarFlame::toggleObject, &DSAltarFlame::safeParticleDestroyer>();
}

} // namespace murkwell
