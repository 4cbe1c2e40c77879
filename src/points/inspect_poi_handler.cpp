/*
 * Runs a talk from its trigger to its end. A talk starts either by a press of the inspect action,
 * which Activate puts on offer, or at once when the boat enters a ConversationTrigger; both ways
 * set ConversationStarter and meet in StartDialogue. That switches the action off, the input to
 * the dialogue layer and the camera on, and OnDialogueComplete undoes these when the runner
 * reports the end. The action itself comes back last, through a short routine.
 */
#include "points/inspect_poi_handler.h"

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/async/waits.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/objects/scene_object.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action.h"
#include "points/conversation_poi.h"
#include "points/conversation_trigger.h"
#include "story/murkwell_dialogue_runner.h"
#include "ui/slide_panel.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr float pauseAfterTalk = 0.25f; // so that the last press of a talk doesn't start it again

} // namespace

void InspectPOIHandler::OnCreated() {
    inspectAction = MakeShared<MurkwellPlayerActionPress>("prompt.inspect", Input().Controls->Interact);
    inspectAction->showInControlArea = true;
    inspectAction->allowPreholding = true;
    inspectAction->OnPressComplete.Add(this, &InspectPOIHandler::OnPressComplete);
}

void InspectPOIHandler::Activate(Ref<ConversationPOI> poi) {
    CustomDebug::EditorLog("[InspectPOIHandler] Activate(" + poi->Name() + ")");
    if (!poi->RefreshStatus()) return;
    ConversationStarter = poi;
    IsHandlerActive = true;
    Input().KeepActionListener({inspectAction}, ActionLayer::BASE);
}

// Leaves talking alone, so a talk that is under way still ends through OnDialogueComplete when the
// boat drifts off.
void InspectPOIHandler::Deactivate() {
    CustomDebug::EditorLog("[InspectPOIHandler] Deactivate()");
    Input().RemoveActionListener({inspectAction}, ActionLayer::BASE);
    IsHandlerActive = false;
}

void InspectPOIHandler::OnPressComplete() {
    CustomDebug::EditorLog("[InspectPOIHandler] OnPressComplete()");
    Events().TriggerPlayerInteractedWithPOI();
    StartDialogue();
}

void InspectPOIHandler::OnTriggerEntered(Collider& other) {
    const auto trigger = other.object->Get<ConversationTrigger>();
    if (!trigger || !trigger->RefreshStatus()) return;
    ConversationStarter = trigger;
    StartDialogue();
}

void InspectPOIHandler::StartDialogue() {
    CustomDebug::EditorLog("[InspectPOIHandler] StartDialogue()");
    // Both are asked, so a dialogue window still on the screen blocks a new talk even if the
    // runner has stopped.
    const bool isTalking = Screens().IsShowing(UIWindowType::DIALOGUE) || Runner().IsDialogueRunning();
    if (isTalking || !ConversationStarter) return;
    const std::string& node = ConversationStarter->ConversationNodeName();
    if (ConversationStarter->IsOneTimeOnly() && Runner().GetHasVisitedNode(node)) return;
    // Comes after the early returns on purpose: only the end of a talk enables the action again,
    // so disabling it without starting one would leave it dead.
    inspectAction->Disable(true);
    Runner().StartDialogue(node);
    Input().SetActiveActionLayer(ActionLayer::DIALOGUE);
    // Added for each talk and removed at its end, so this handler answers only for talks it
    // started and once for each.
    Runner().onDialogueComplete.Add(this, &InspectPOIHandler::OnDialogueComplete);
    // The end of the talk must reach the starter whose camera was switched on here, even if
    // ConversationStarter has changed by then.
    talking = ConversationStarter;
    if (const auto camera = talking->VCam()) camera->object->SetActive(true);
    talking->OnConversationStarted();
}

void InspectPOIHandler::OnDialogueComplete() {
    CustomDebug::EditorLog("[InspectPOIHandler] OnDialogueComplete()");
    Runner().onDialogueComplete.Remove(this, &InspectPOIHandler::OnDialogueComplete);
    Screens().HideDialogueView();
    const auto& cargo = Screens().inventorySlidePanel; // may have been open before the talk
    Input().SetActiveActionLayer(cargo && cargo->willShow ? ActionLayer::UI_WINDOW : ActionLayer::BASE);
    if (talking) {
        const auto camera = talking->VCam();
        // A starter that doesn't release its camera keeps the view after the talk.
        if (camera && talking->ReleaseCameraOnComplete()) camera->object->SetActive(false);
        talking->OnConversationCompleted();
    }
    StartRoutine(OfferAgain());
}

Routine InspectPOIHandler::OfferAgain() {
    co_await Seconds(pauseAfterTalk);
    inspectAction->Enable();
}

void InspectPOIHandler::Describe(TypeBuilder<InspectPOIHandler>& type) { type.Base<Component>(); }

} // namespace murkwell
