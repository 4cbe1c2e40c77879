/*
 * Runs a docking attempt from key press to mooring. Activate offers the action for a dock; a press
 * picks the closest slot and sets the boat steering to it, and holding on resolves the action once
 * the boat lies there. Letting go, or an event such as a pause or a teleport, calls the attempt
 * off. PlayerRef must be set before Activate is called.
 */
#include "points/dock_poi_handler.h"

#include <glm/geometric.hpp>

#include "abilities/ability_data.h"
#include "boat/player.h"
#include "boat/player_camera.h"
#include "boat/player_controller.h"
#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "core/vector_utils.h"
#include "docks/dock.h"
#include "engine/math/rotations.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action.h"
#include "platform/chroma_manager.h"
#include "points/dock_poi.h"
#include "sound/docking_audio.h"

namespace murkwell {

void DockPOIHandler::OnCreated() {
    dockAction = MakeShared<MurkwellPlayerActionHoldDelegate>("prompt.dock", Input().Controls->Interact);
    dockAction->showInControlArea = true;
    dockAction->allowPreholding = true;
}

void DockPOIHandler::OnEnabled() {
    Listen(dockAction->OnPressComplete, &DockPOIHandler::OnPressComplete);
    Listen(dockAction->OnPressBegin, &DockPOIHandler::OnPressBegin);
    Listen(dockAction->OnPressHold, &DockPOIHandler::OnProgressChange);
    GameEvents& events = Events();
    Listen(events.OnPlayerDockedToggled, &DockPOIHandler::OnPlayerDockedToggled);
    Listen(events.OnPlayerDeath, &DockPOIHandler::CancelIfDocking);
    // Pausing and resuming both end an attempt, as the handler takes no argument. A popup does so
    // just when it opens.
    Listen(events.OnPauseChange, &DockPOIHandler::CancelIfDocking);
    Listen(events.OnPopupWindowToggled, &DockPOIHandler::OnPopupWindowToggled);
    Listen(events.OnGameWindowToggled, &DockPOIHandler::CancelIfDocking);
    Listen(events.OnTeleportBegin, &DockPOIHandler::CancelIfDocking);
    Listen(events.OnPlayerAbilityToggled, &DockPOIHandler::OnPlayerAbilityToggled);
    Listen(ApplicationEvents::Instance->OnInputActionLayerChanged, &DockPOIHandler::CancelIfDocking);
}

void DockPOIHandler::Activate(Ref<DockPOI> dockPoi) {
    targetDockPOI = dockPoi;
    IsHandlerActive = true;
    // While docked the target is merely remembered; OnPlayerDockedToggled calls this again after
    // casting off, and then the action is offered.
    if (!PlayerRef->IsDocked) Input().AddActionListener({dockAction}, ActionLayer::BASE);
}

void DockPOIHandler::Deactivate() {
    // Otherwise the boat would go on steering itself to a dock that is no longer the target.
    CancelIfDocking();
    Input().RemoveActionListener({dockAction}, ActionLayer::BASE);
    targetDockPOI = nullptr;
    IsHandlerActive = false;
    // Casting off with the key held may have turned this off, and the next dock should start
    // afresh.
    dockAction->allowPreholding = true;
}

// Leaves the action offered and the target set, so the player can press again.
void DockPOIHandler::CancelDockingAttempt() {
    isDockingInProgress = false;
    Events().TogglePlayerIsDocking(false);
    StopSteering();
    ToggleCamera(false);
}

void DockPOIHandler::OnPressBegin() {
    targetDockSlotIndex = VectorUtils::GetClosestIndex(*PlayerRef->transform, targetDockPOI->dockSlots);
    // Removed first, so that repeated presses leave a single listener.
    dockAction->OnPressEnd.Remove(this, &DockPOIHandler::OnPressEnd);
    Listen(dockAction->OnPressEnd, &DockPOIHandler::OnPressEnd);
    isDockingInProgress = true;
    // With no slot nothing steers, and IsMoored answers false for the rest of the press.
    if (targetDockSlotIndex < 0) return CustomDebug::EditorLogError("Couldn't find closest dock slot");
    Events().TogglePlayerIsDocking(true);
    SteerTo(targetDockPOI->dockSlots[static_cast<std::size_t>(targetDockSlotIndex)]);
}

// The boat moors facing whichever way along the berth needs less turning.
void DockPOIHandler::SteerTo(const Ref<Transform>& slot) {
    targetDockPos = {slot->Position().x, slot->Position().z};
    const Vector3 ahead = slot->Forward();
    // With the berth facing (0, 0, 1) and the boat (0.6, 0, -0.8) the product is -0.8, so the boat
    // moors facing (0, 0, -1). A product of 0 also turns the direction round.
    targetDockRotation = glm::dot(transform->Forward(), ahead) > 0 ? ahead : -ahead;
    PlayerRef->Controller->SetAutoMoveTarget(slot);
    PlayerRef->Controller->SetAutoRotateTarget(targetDockRotation);
    if (dockingAudio) dockingAudio->ToggleDockingLoop(true);
}

void DockPOIHandler::StopSteering() {
    if (dockingAudio) dockingAudio->ToggleDockingLoop(false);
    PlayerRef->Controller->ClearAutoMoveTarget();
    PlayerRef->Controller->ClearAutoRotateTarget();
}

void DockPOIHandler::ToggleCamera(bool isDocking) {
    const auto& camera = Game().PlayerCamera;
    if (camera) camera->ToggleDockingCameraMode(isDocking);
}

void DockPOIHandler::OnProgressChange() {
    // With the default of 0.5 a boat already in place still needs half a second of holding.
    if (IsMoored() && dockAction->currentHoldTime >= minHoldTime) dockAction->Resolve();
}

bool DockPOIHandler::IsMoored() const {
    if (!targetDockPOI || targetDockSlotIndex < 0) return false;
    const Vector3 place = PlayerRef->Controller->Position();
    // Both limits are strict, so with a threshold left at its default of 0 the boat never counts
    // as moored.
    return glm::distance(Vector2(place.x, place.z), targetDockPos) < dockProximityThreshold &&
           AngleBetween(transform->Forward(), targetDockRotation) < dockRotationThreshold;
}

void DockPOIHandler::OnPressEnd() {
    dockAction->OnPressEnd.Remove(this, &DockPOIHandler::OnPressEnd);
    // IsMoored stays false from here until another press picks a slot.
    targetDockSlotIndex = -1;
    CancelDockingAttempt();
}

void DockPOIHandler::OnPressComplete() {
    // Or letting go of the key after docking would run OnPressEnd and call off an attempt that has
    // already succeeded.
    dockAction->OnPressEnd.Remove(this, &DockPOIHandler::OnPressEnd);
    isDockingInProgress = false;
    Events().TogglePlayerIsDocking(false);
    StopSteering();
    Events().TriggerPlayerInteractedWithPOI();
    Input().RemoveActionListener({dockAction}, ActionLayer::BASE);
    PlayerRef->Dock(targetDockPOI->dock, targetDockSlotIndex, true);
}

void DockPOIHandler::CancelIfDocking() {
    // These events also come when nobody is docking, and the boat's automatic steering should then
    // be left alone.
    if (isDockingInProgress) CancelDockingAttempt();
}

void DockPOIHandler::OnPopupWindowToggled(bool showing) {
    if (showing) CancelIfDocking();
}

void DockPOIHandler::OnPlayerAbilityToggled(Asset<AbilityData> abilityData, bool active) {
    // Abilities are compared by name, and switching the camera off again changes nothing.
    if (active && cameraAbility && abilityData->name == cameraAbility->name) CancelDockingAttempt();
}

void DockPOIHandler::OnPlayerDockedToggled(Ref<Dock> dock) {
    // A dock means the boat has just moored; none means it has cast off.
    if (dock) {
        Input().RemoveActionListener({dockAction}, ActionLayer::BASE);
    } else if (targetDockPOI) {
        dockAction->allowPreholding = !dockAction->IsHeld(); // the press that cast off doesn't moor again
        Activate(targetDockPOI);
    }
    const auto& chroma = Game().ChromaManager;
    if (!chroma) return;
    chroma->StopAllAnimations();
    chroma->PlayAnimation(MurkwellChromaAnimation::SAILING);
}

void DockPOIHandler::Describe(TypeBuilder<DockPOIHandler>& type) {
    using Handler = DockPOIHandler;
    type.Base<Component>();
    type.Fields<&Handler::dockProximityThreshold, &Handler::dockRotationThreshold, &Handler::dockingAudio,
                &Handler::manifestAbility, &Handler::cameraAbility, &Handler::minHoldTime>();
}

} // namespace murkwell
