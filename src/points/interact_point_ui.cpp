/*
 * Shows a sign over the current point of interest and passes its type on to the on-screen
 * controls. SetCurrentPOI decides whether to show, hide or only tell the controls; Show and Hide
 * then start a tween of prop, from which ApplyAnimation derives height and opacity. Each late
 * frame turns the sign to the camera and corrects size and opacity for distance. Both writers of
 * opacity use the one copied material, which therefore must exist before the first animation step.
 */
#include "points/interact_point_ui.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/cameras/camera.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/sprite_renderer.h"
#include "fishing/harvest_poi.h"
#include "fishing/serialized_crab_pot_poi_data.h"
#include "input/on_screen_control_manager.h"
#include "points/conversation_poi.h"
#include "points/dock_poi.h"
#include "points/item_poi.h"
#include "points/teleport_anchor_poi.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr float clearance = 3;         // metres around a camera that flies past, without a sign in its way
constexpr float fullSizeDistance = 18; // metres; a nearer sign looks no larger

bool IsMaterialPot(const HarvestPOI& spot) {
    const auto pot = spot.Harvestable().As<SerializedCrabPotPOIData>();
    return pot && pot->IsForMaterials();
}

} // namespace

void InteractPointUI::OnCreated() {
    // A copy, so that fading this sign doesn't change the material asset; icon and frame share it
    // and fade together.
    materialCopy = Assets::CopyOf(material);
    for (const auto& renderer : {iconSpriteRenderer, frameSpriteRenderer}) renderer->materials = {materialCopy};
    Screens().InteractPointUI = this;
    // With prop still 0, this puts the sign at disappearY with no opacity before anything is
    // shown.
    ApplyAnimation();
}

void InteractPointUI::OnEnabled() { Listen(Events().OnPlayerInteractedWithPOI, &InteractPointUI::Hide); }
void InteractPointUI::OnDestroyed() { TellOnScreenControls(false, InteractPointType::UNAVAILABLE); }

void InteractPointUI::OnLateFrame() {
    const auto camera = Camera::Current();
    // Nothing is adjusted while the sign is hidden, so an opacity of 0 written by ApplyAnimation
    // stays.
    if (prop <= 0 || !camera) return;
    transform->SetRotation(camera->transform->Rotation());
    const float distance = glm::distance(camera->Position(), subContainer->transform->Position());
    // Scale grows with distance to balance perspective: at 9 metres it is 0.5, at 18 it is 1.
    // Beyond that it stays 1 and the sign looks smaller.
    subContainer->transform->SetLocalScale(Vector3(std::min(distance / fullSizeDistance, 1.0f)));
    // Replaces the plain prop that ApplyAnimation wrote. The factor is 0 up to 3 metres, 0.5 at
    // 4.5 and 1 from 6 on.
    materialCopy->SetFloat("_Alpha", prop * std::clamp(distance / clearance - 1, 0.0f, 1.0f));
}

void InteractPointUI::SetCurrentPOI(Ref<POI> poi, bool showIndicator) {
    // The same point again doesn't restart the fade; the controls are only told its type anew,
    // since a spot may have come within reach meanwhile. Null after null does nothing.
    if (poi == currentPOI) return ShowInteractionIconOnly(poi);
    currentPOI = poi;
    if (!poi) return Hide();
    showIndicator ? Show(poi) : ShowInteractionIconOnly(poi);
}

void InteractPointUI::Show(Ref<POI> poi) {
    if (!showInteractIcon || Game().Player->IsDocked) return;
    const auto& target = poi->interactPointTargetTransform;
    transform->SetPosition(target ? target->Position() : poi->Position());
    const Look look = FindInteractionPointTypeAndSprite(poi);
    iconSpriteRenderer->SetSprite(look.sprite);
    Fade(1);
    container->SetActive(true);
    TellOnScreenControls(true, look.type);
}

void InteractPointUI::Hide() {
    // Forgetting the point makes the next SetCurrentPOI with the same one count as a change, so
    // its sign can return.
    currentPOI = nullptr;
    Fade(0);
    // Must follow Fade, which replaces the tween. The container stays active until the fade is
    // over, or the sign would vanish at once.
    fadeTween.OnCompleted(this, &InteractPointUI::FinishHiding);
}

void InteractPointUI::FinishHiding() {
    container->SetActive(false);
    TellOnScreenControls(false, InteractPointType::UNAVAILABLE);
}

void InteractPointUI::ShowInteractionIconOnly(Ref<POI> poi) {
    if (poi) TellOnScreenControls(true, FindInteractionPointTypeAndSprite(poi).type);
}

void InteractPointUI::Fade(float to) {
    // Ends the earlier tween, so that two never drive prop against each other. The new one starts
    // from the present prop, and a sign caught halfway doesn't jump.
    fadeTween.Kill();
    fadeTween = TweenValue(*this, &InteractPointUI::prop, to, fadeDurationSec).Ease(Easing::OUT_EXPONENTIAL);
    fadeTween.OnStep(this, &InteractPointUI::ApplyAnimation);
}

void InteractPointUI::ApplyAnimation() {
    materialCopy->SetFloat("_Alpha", prop);
    // Runs from disappearY at 0 to appearY at 1: with heights of -2 and 2, a prop of 0.25 gives
    // -1. The clamp keeps it between the two.
    const float risen = disappearY + (appearY - disappearY) * std::clamp(prop, 0.0f, 1.0f);
    Vector3 place = subContainer->transform->Position();
    place.y = Position().y + risen;
    subContainer->transform->SetPosition(place);
}

InteractPointUI::Look InteractPointUI::FindInteractionPointTypeAndSprite(const Ref<POI>& poi) const {
    // The order of the tests matters. A material pot would also pass as a crab pot if asked later,
    // and pots come before the reach test, so they never show as unavailable.
    if (const auto spot = poi.As<HarvestPOI>()) {
        if (IsMaterialPot(*spot)) return {InteractPointType::CRAB, murkwellSprite};
        if (spot->IsCrabPotPOI()) return {InteractPointType::CRAB, crabSprite};
        if (!spot->IsWithinReach()) return {InteractPointType::UNAVAILABLE, unavailableSprite};
        if (spot->IsMurkwellPOI()) return {InteractPointType::MURKWELL, murkwellSprite};
        return {InteractPointType::FISH, fishSprite};
    }
    if (poi.As<ItemPOI>()) return {InteractPointType::ITEM, itemSprite};
    if (poi.As<DockPOI>()) return {InteractPointType::DOCK, dockSprite};
    if (poi.As<TeleportAnchorPOI>()) return {InteractPointType::TELEPORT, teleportAnchorSprite};
    if (poi.As<ConversationPOI>()) return {InteractPointType::INSPECT, inspectSprite};
    // Other kinds of point get the defaults of Look: unavailable, with no sprite.
    return {};
}

void InteractPointUI::TellOnScreenControls(bool isVisible, InteractPointType type) {
    // OnDestroyed comes through here too, so the game manager or the controls may be absent; then
    // nobody is told.
    const auto& game = GameManager::Instance;
    if (game && game->OnScreenControlManager) {
        game->OnScreenControlManager->UpdateInteractPointVisibility(isVisible, type);
    }
}

void InteractPointUI::Describe(TypeBuilder<InteractPointUI>& type) {
    using Point = InteractPointUI;
    type.Base<Component>();
    type.Fields<&Point::iconSpriteRenderer, &Point::frameSpriteRenderer, &Point::container, &Point::subContainer,
                &Point::material, &Point::appearY, &Point::disappearY, &Point::fadeDurationSec, &Point::dockSprite,
                &Point::fishSprite, &Point::murkwellSprite, &Point::crabSprite, &Point::inspectSprite,
                &Point::itemSprite, &Point::unavailableSprite, &Point::teleportAnchorSprite>();
}

} // namespace murkwell
