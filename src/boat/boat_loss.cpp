/*
 * Stages the loss of the boat when the player dies. The engine falls silent, and then the model
 * decides: if it is already hidden, only the swallowed object appears, otherwise the timeline of
 * the sinking plays. Whatever swallows the boat must thus hide the model before the death event.
 * lightSeconds times both the flicker and the darkening of the panes, so that the lamps and the
 * cabin go out together.
 */
#include "boat/boat_loss.h"

#include <algorithm>

#include "boat/boat_model_proxy.h"
#include "boat/light_flicker_effect.h"
#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/animation/animator.h"
#include "engine/animation/timeline_player.h"
#include "engine/async/timed_calls.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/light.h"
#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"

namespace murkwell {

void BoatLoss::OnEnabled() { Listen(Events().OnPlayerDeath, &BoatLoss::OnPlayerDeath); }

void BoatLoss::OnPlayerDeath() {
    Player& player = *Game().Player;
    player.ToggleBoatEngineAudio(false);
    const BoatModelProxy& model = *player.BoatModelProxy;
    if (!model.object->IsActive()) return swallowed->SetActive(true);
    if (const auto net = model.GetTrawlNetAnimator()) net->SetBool("isDeployed", false); // it would stand in the air
    sinking->SetActive(true);
    model.object->Get<TimelinePlayer>()->Play();
    TimedCalls::Once({this, &BoatLoss::DarkenCabin}, lightSeconds);
    const auto burns = [](const Ref<Light>& lamp) { return lamp->object->IsActive(); };
    // One burning lamp is enough for the flicker. With none it is left out, though the panes still
    // darken later.
    if (std::ranges::any_of(model.Lights, burns)) {
        model.LightFlickerEffect->BeginFlicker(lampStrength, lightSeconds, false);
    }
}

// Replaces the hull's second material, the one that SetLightStrength makes shine.
void BoatLoss::DarkenCabin() { Game().Player->BoatModelProxy->BoatMeshRenderer->materials.at(1) = darkPanes; }

void BoatLoss::Describe(TypeBuilder<BoatLoss>& type) {
    type.Base<Component>();
    type.Fields<&BoatLoss::sinking, &BoatLoss::swallowed, &BoatLoss::lampStrength, &BoatLoss::lightSeconds,
                &BoatLoss::darkPanes>();
}

} // namespace murkwell
