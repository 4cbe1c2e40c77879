/*
 * Runs the screen of a destination from Show to Hide. Show notes the visit and plays the dialogue
 * that NodeToPlay picks, or goes straight to Open if there is none. When the words end,
 * OnDialogueComplete either opens the screen or leaves at once. Open shows the screen, and
 * AcceptInput lets the player act after a delay. Leaving goes through OnLeavePressComplete, and
 * isOpen tells the later steps whether the screen was hidden in the meantime.
 */
#include "docks/base_destination_ui.h"

#include <algorithm>

#include "boat/player.h"
#include "core/application_events.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/destination.h"
#include "docks/dock.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/quest_data.h"
#include "story/quest_manager.h"
#include "story/speaker_data.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

Shared<MurkwellPlayerActionPress> MakeLeaveAction(const Shared<InputAction>& control) {
    const auto action = MakeShared<MurkwellPlayerActionPress>("prompt.return-to-town", control);
    action->allowPreholding = true;
    action->SubmitAudioClip = Game().DefaultSubmitAudio();
    return action;
}

} // namespace

void BaseDestinationUI::OnCreated() {
    // Two controls leave in the same way, each with an action of its own. This one is set to show
    // in the control area.
    leaveAction = MakeLeaveAction(Input().Controls->Back);
    leaveAction->showInControlArea = true;
    leaveActionSecondary = MakeLeaveAction(Input().Controls->BackSecondary);
}

void BaseDestinationUI::OnEnabled() {
    for (const auto& action : LeaveActions()) Listen(action->OnPressComplete, &BaseDestinationUI::OnLeavePressComplete);
    GameEvents& events = Events();
    Listen(events.OnItemPickedUp, &BaseDestinationUI::OnItemPickedUp);
    Listen(events.OnItemPlaceComplete, &BaseDestinationUI::OnItemPlaceComplete);
    Listen(events.OnItemRemovedFromCursor, &BaseDestinationUI::OnItemRemovedFromCursor);
    Listen(events.OnMaintenanceModeToggled, &BaseDestinationUI::OnMaintenanceModeToggled);
    Listen(events.OnQuestGridViewChange, &BaseDestinationUI::OnQuestGridViewChange);
}

void BaseDestinationUI::Show(Ref<BaseDestination> newDestination) {
    destination = std::move(newDestination);
    isOpen = true;
    hasFinishedLoading = false;
    ApplicationEvents::Instance->TriggerUIWindowToggled(windowType, true);
    Record().RecordShopVisit(destination->id, Clock().Day);
    // Without words the layer stays at NONE until AcceptInput sets UI_WINDOW, so the window's
    // actions wait for the end of the delay.
    Input().SetActiveActionLayer(ActionLayer::NONE);
    if (destination->vCam) destination->vCam->SetEnabled(true);

    const std::string node = NodeToPlay();
    if (node.empty()) {
        Open();
    } else {
        Input().SetActiveActionLayer(ActionLayer::DIALOGUE);
        // OnDialogueComplete takes this off again, or the end of any later dialogue would open
        // this screen once more.
        Runner().onDialogueComplete.Add(this, &BaseDestinationUI::OnDialogueComplete);
        Runner().StartDialogue(node);
        if (!Runner().IsDialogueRunning()) OnDialogueComplete(); // no script has the node
    }
    // A character without a word to say has sent the player away already.
    if (isOpen) Events().TriggerDestinationVisited(destination, true);
}

// What a quest has to say here comes first.
std::string BaseDestinationUI::NodeToPlay() const {
    // The order is the step of an active quest, then the destination's override, then the
    // speaker's own node. An empty result means that the screen opens without words.
    const auto& speaker = destination->speakerData;
    const auto steps = Quests().GetStepDataForAllActiveQuests();
    const auto step = std::find_if(steps.begin(), steps.end(), [&](const Asset<QuestStepData>& one) {
        return speaker && one && one->showAtSpeaker && one->stepSpeaker == speaker && one->CanBeShown();
    });
    // The first step that fits is the one that counts. If it has no node, the choice falls through
    // to the override and the speaker.
    if (step != steps.end() && !(*step)->scriptRootNode.empty()) return (*step)->scriptRootNode;
    if (!destination->speakerRootNodeOverride.empty()) return destination->speakerRootNodeOverride;
    return speaker ? speaker->scriptRootNode : "";
}

void BaseDestinationUI::OnDialogueComplete() {
    Runner().onDialogueComplete.Remove(this, &BaseDestinationUI::OnDialogueComplete);
    if (!Screens().exitDestinationRequested) return Open();
    // The request is used up here, or it would also end the next visit. OnLeavePressComplete is
    // virtual, so a derived screen cleans up as it does after a press.
    Screens().exitDestinationRequested = false;
    OnLeavePressComplete();
}

void BaseDestinationUI::Open() {
    ShowMainUI();
    // ShowMainUI can be overridden and may have hidden the screen already. Then hasFinishedLoading
    // has to stay false and no input may be accepted.
    if (!isOpen) return;
    if (hasInput) {
        StartRoutine(AcceptInput());
    } else {
        hasFinishedLoading = true;
    }
}

Routine BaseDestinationUI::AcceptInput() {
    co_await Seconds(inputDelaySec);
    // The leave actions are in place before their layer becomes active, and hasFinishedLoading
    // comes last, so whoever sees it true can count on both.
    RefreshShowLeaveAction();
    Input().SetActiveActionLayer(ActionLayer::UI_WINDOW);
    hasFinishedLoading = true;
}

void BaseDestinationUI::ShowMainUI() {
    // This comes before SetActive, so at the first showing an override cannot count on
    // leaveAction, which OnCreated makes.
    ConfigureActionHandlers();
    object->SetActive(true);
}

std::vector<Shared<MurkwellPlayerActionBase>> BaseDestinationUI::LeaveActions() const {
    // OnCreated makes both actions together, so a look at the first is enough. The empty list lets
    // the callers go on without a check of their own.
    if (!leaveAction) return {};
    return {leaveAction, leaveActionSecondary};
}

void BaseDestinationUI::OnItemPlaceComplete(Ref<GridObject>, bool result) {
    if (result) RefreshShowLeaveAction();
}

void BaseDestinationUI::RefreshShowLeaveAction() {
    // An item on the cursor or an open quest grid takes the leave actions away. The handlers for
    // picking up, placing and the grid view come back here, so that leaving returns as soon as
    // both are over.
    const bool canLeave = hasInput && !Grids().IsCurrentlyHoldingObject() && !Screens().IsShowingQuestGrid;
    if (canLeave) {
        Input().AddActionListener(LeaveActions(), ActionLayer::UI_WINDOW);
    } else {
        Input().RemoveActionListener(LeaveActions(), ActionLayer::UI_WINDOW);
    }
}

void BaseDestinationUI::OnMaintenanceModeToggled(bool isActive) {
    if (isActive) {
        Grids().ClearActionHandlers();
    } else {
        ConfigureActionHandlers();
    }
}

void BaseDestinationUI::OnLeavePressComplete() {
    const auto& dock = Game().Player->CurrentDock;
    const auto& camera = destination->vCam;
    // The dock's own camera stays on, as the view returns to the dock. With no current dock the
    // camera is left as it is.
    if (camera && dock && camera != dock->GetVCam()) camera->SetEnabled(false);
    // The end of repair mode brings handlers back, which then go with all others.
    Grids().SetRepairMode(false, false);
    Game().Player->CanMoveInstalledItems = false;
    Grids().ClearActionHandlers();
    Input().RemoveActionListener(LeaveActions(), ActionLayer::UI_WINDOW);
    Screens().HideCurrentDestination(0);
}

void BaseDestinationUI::Hide() {
    // Open and Show look at isOpen after calls that may end up here, and stop when it is false.
    isOpen = false;
    Grids().ClearActionHandlers();
    hasFinishedLoading = false;
    object->SetActive(false);
    // The event carries an empty destination, so listeners cannot learn from it which one was
    // left.
    Events().TriggerDestinationVisited({}, false);
}

void BaseDestinationUI::Describe(TypeBuilder<BaseDestinationUI>& type) {
    type.Base<Component>();
    type.Fields<&BaseDestinationUI::windowType, &BaseDestinationUI::hasInput, &BaseDestinationUI::inputDelaySec>();
    type.Property<&BaseDestinationUI::hasFinishedLoading>("HasFinishedLoading");
}

} // namespace murkwell
