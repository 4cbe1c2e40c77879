/*
 * Runs the points of interest that start talks. They register with the POI manager on their first
 * frame, and RefreshStatus works out from the visited dialogue nodes, or from the save, whether a
 * point can still be used. The moving kind also steers the boat to a berth as its talk starts. The
 * explosive kind lends itself to the dialogue runner for the length of the talk and records its
 * explosion in the save.
 */
#include "fishing/conversation_poi.h"

#include "boat/player.h"
#include "boat/player_controller.h"
#include "core/game_manager.h"
#include "engine/animation/animator.h"
#include "engine/cameras/impulse.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/objects/scene_object.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "fishing/poi_manager.h"
#include "saves/save_data.h"
#include "sound/vibration_manager.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {

void ConversationPOI::OnFirstFrame() {
    Game().POIManager->AddPOI(POIType::Conversation, this);
    RefreshStatus();
}
void AutoMovePOI::OnFirstFrame() { Game().POIManager->AddPOI(POIType::AutoMove, this); }
void ExplosivePOI::OnFirstFrame() {
    Game().POIManager->AddPOI(POIType::Explosive, this);
    RefreshStatus();
}

void ConversationPOI::OnFrame() {
    if (isDueRefresh) RefreshStatus();
}

// Returns false so that callers can switch the object off and pass on the answer in one step.
bool ConversationPOI::SwitchOff() {
    object->SetActive(false);
    return false;
}

bool ConversationPOI::RefreshStatus() {
    // Leaves isDueRefresh as it was, so a refresh that is due is tried again on the next frame.
    if (!GameManager::Instance || !Game().DialogueRunner) return false;
    bool isUsable = !enabledByOtherNodeVisit || Runner().GetHasVisitedAllNodes(enableNodeNames);
    if (isOneTimeOnly && Runner().GetHasVisitedNode(conversationNodeName)) isUsable = SwitchOff();
    // A point that isn't usable yet ends up here too, so with this setting the whole object goes
    // off and not just its collider.
    if (shouldDisableOnOtherNodeVisit && (!isUsable || Runner().GetHasVisitedAnyNodes(otherNodeNames))) {
        isUsable = SwitchOff();
    }
    isDueRefresh = false;
    if (interactCollider) interactCollider->SetEnabled(isUsable);
    return isUsable;
}

bool ConversationPOI::CanBeGhostWindTarget() const {
    // The collider holds the result of the last refresh, so the dialogue needn't be asked again.
    return canBeGhostWindTarget && interactCollider && interactCollider->IsEnabled();
}

void AutoMovePOI::OnConversationStarted() {
    RefreshStatus();
    PlayerController& controller = *Game().Player->Controller;
    controller.SetAutoMoveTarget(autoMoveDestination);
    // The destination gives the heading as well as the place, so it has to be turned the way the
    // boat should face.
    if (includeRotation) controller.SetAutoRotateTarget(autoMoveDestination->Forward());
}

bool ExplosivePOI::RefreshStatus() {
    // The id is the key to the save, so two points that share one would also share their
    // explosion.
    if (Record().GetBoolVariable(id + SAVE_DATA_SUFFIX, false)) return SwitchOff();
    if (shouldDisableOnOtherNodeVisit && Runner().GetHasVisitedAnyNodes(otherNodeNames)) return SwitchOff();
    return true;
}

// Gives the running dialogue a way to reach this point, until the talk completes.
void ExplosivePOI::OnConversationStarted() { Runner().CurrentExplosivePOI = this; }

void ExplosivePOI::OnConversationCompleted() {
    Runner().CurrentExplosivePOI = nullptr;
    RefreshStatus();
}

void ExplosivePOI::Detonate() {
    if (impulseSource) impulseSource->Fire();
    if (animator) animator->SetTrigger("explode");
    // The object stays on here, so its animation can play. The next RefreshStatus, such as the one
    // at the end of the talk, finds this flag and switches it off.
    Record().SetBoolVariable(id + SAVE_DATA_SUFFIX, true);
    Shake(ExplodeVibration);
}

void ConversationPOI::Describe(TypeBuilder<ConversationPOI>& type) {
    using Point = ConversationPOI;
    type.Base<POI>();
    type.Fields<&Point::isOneTimeOnly, &Point::releaseCameraOnComplete, &Point::conversationNodeName,
                &Point::enabledByOtherNodeVisit, &Point::enableNodeNames, &Point::shouldDisableOnOtherNodeVisit,
                &Point::otherNodeNames, &Point::vCam, &Point::interactCollider>();
}
void AutoMovePOI::Describe(TypeBuilder<AutoMovePOI>& type) {
    type.Base<ConversationPOI>();
    type.Fields<&AutoMovePOI::autoMoveDestination, &AutoMovePOI::includeRotation>();
}
void ExplosivePOI::Describe(TypeBuilder<ExplosivePOI>& type) {
    type.Base<ConversationPOI>();
    type.Fields<&ExplosivePOI::id, &ExplosivePOI::animator, &ExplosivePOI::impulseSource,
                &ExplosivePOI::ExplodeVibration>();
}
void InspectPOI::Describe(TypeBuilder<InspectPOI>& type) { type.Base<ConversationPOI>(); }

} // namespace murkwell
