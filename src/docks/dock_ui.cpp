/*
 * Runs what the player sees while moored: an optional talk on arrival, then the buttons for
 * destinations, boat actions and speakers. Show starts one of two routines, both kept in the same
 * handle, so that a new one replaces the old. A talk ends in OnDockDialogueComplete, which builds
 * the buttons afresh and so takes in what the talk changed. The flag isShowPending marks a showing
 * that has not got through yet, and OnEnabled starts such a showing again. Leave releases the
 * camera, the boat and the controls.
 */
#include "docks/dock_ui.h"

#include <algorithm>

#include "boat/player.h"
#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/boat_actions_destination_ui.h"
#include "docks/destination.h"
#include "docks/destination_button.h"
#include "docks/dock.h"
#include "docks/dock_data.h"
#include "docks/dock_progress_ui.h"
#include "docks/speaker_button.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/rect_transform.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/screen.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_data.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/quest_data.h"
#include "story/quest_manager.h"
#include "story/speaker_data.h"
#include "ui/basic_button.h"
#include "ui/basic_button_wrapper.h"
#include "ui/controller_focus_grabber.h"
#include "ui/text_banner_ui.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr float showDelaySec = 0.2f; // after mooring
constexpr float undockHoldSec = 0.25f;

// Docks are compared by id. The speaker is checked here, so AddSpeakerButtons can use it without a
// test.
bool IsShownAt(const DockData& dock, const QuestStepData& step) {
    return step.showAtDock && step.stepSpeaker && step.stepDock && step.stepDock->id == dock.id && step.CanBeShown();
}

} // namespace

void DockUI::OnCreated() {
    leaveAction = MakeShared<MurkwellPlayerActionHold>("destination.undock", Input().Controls->Undock, undockHoldSec);
    leaveAction->showInControlArea = true;
    leaveAction->OnPressComplete.Add(this, &DockUI::Leave);
    destinationNameContainer->object->SetActive(false);
}

void DockUI::OnEnabled() {
    Listen(Events().OnPlayerDockedToggled, &DockUI::OnPlayerDockedToggled);
    Listen(Game().OnGameStarted, &DockUI::OnGameStarted);
    // The game's canvas was switched off meanwhile.
    if (isShowPending) Show(dock, 0);
}

// A boat already moored when the game starts had its camera enabled, but no buttons, because the
// showing waits for IsPlaying. The current dock is therefore handled once more.
void DockUI::OnGameStarted() { OnPlayerDockedToggled(Game().Player->CurrentDock); }

void DockUI::OnPlayerDockedToggled(Ref<Dock> newDock) {
    CustomDebug::EditorLog("[DockUI] OnPlayerDockedToggled(" + (newDock ? newDock->Name() : "") + ")");
    if (!newDock) return HideUI();
    newDock->EnableVCam();
    if (Game().IsPlaying) Show(std::move(newDock), showDelaySec);
}

void DockUI::Show(Ref<Dock> newDock, float delaySec) {
    dock = std::move(newDock);
    // No layer takes input during the delay; the talk or the finished view sets its own layer
    // later.
    Input().SetActiveActionLayer(ActionLayer::NONE);
    destinationNameLocalizedString->SetReference(dock->dockData->dockNameKey);
    const std::string node = ArrivalNode();
    // Set before the routine starts, so that a showing cut short by disabling this object can be
    // taken up again.
    isShowPending = true;
    showing.Stop();
    showing = StartRoutine(node.empty() ? ShowUIWithDelay(delaySec) : StartDialogueWithDelay(node, delaySec));
}

std::string DockUI::ArrivalNode() const {
    if (Record().CanShowFinaleHijack()) {
        // The first entry whose nodes have all been visited wins, so the order of the list
        // matters. If none fits, the dock's own node is used, and an empty one means that the
        // buttons come up without a talk.
        for (const auto& hijack : dialogueHijacks) {
            if (Runner().GetHasVisitedAllNodes(hijack.visitedNodes)) return hijack.hijackNode;
        }
    }
    return dock->dockData->dialogueRootNode;
}

// The node is taken by value because the routine goes on after Show has returned and its local
// string is gone.
Routine DockUI::StartDialogueWithDelay(std::string node, float delaySec) {
    CustomDebug::EditorLog("[DockUI] StartDialogueWithDelay()");
    co_await Seconds(delaySec);
    while (Game().IsPaused) co_await NextFrame(); // else open settings would take its keys along when they close
    StartTalk(node);
}

void DockUI::StartTalk(const std::string& node) {
    isShowPending = false;
    // Added before the dialogue starts, so that an end reported during the start is heard as well.
    Runner().onDialogueComplete.Add(this, &DockUI::OnDockDialogueComplete);
    Input().SetActiveActionLayer(ActionLayer::DIALOGUE);
    Runner().StartDialogue(node);
    if (!Runner().IsDialogueRunning()) OnDockDialogueComplete(); // no script has the node
}

void DockUI::OnDockDialogueComplete() {
    CustomDebug::EditorLog("[DockUI] OnDockDialogueComplete()");
    // The camera may be empty, as a talk on arrival chooses none.
    if (speakerVCam) speakerVCam->SetEnabled(false);
    Events().TriggerSpeakerVisited({}, false);
    Screens().HideDialogueView();
    Runner().onDialogueComplete.Remove(this, &DockUI::OnDockDialogueComplete);
    showing.Stop();
    showing = StartRoutine(ShowUIWithDelay(0));
}

Routine DockUI::ShowUIWithDelay(float delaySec) {
    CustomDebug::EditorLog("[DockUI] ShowUIWithDelay(" + dock->Name() + ")");
    // The dock's cameras are set again first, since a talk may have changed which one a
    // conditional dock uses.
    RefreshVCams();
    // Clearing before building keeps a repeated showing from doubling the buttons or the settings
    // listener.
    ClearUI();
    if (delaySec > 0) co_await Seconds(delaySec);
    while (Game().IsPaused) co_await NextFrame(); // as before a talk
    ApplicationEvents::Instance->TriggerUIWindowToggled(UIWindowType::DOCK, true);
    // The order matters: neighbours can be linked only when all destination buttons exist, and the
    // boat actions supply the primary button if no destination did. Selecting it comes last.
    AddDestinationButtons();
    ConnectVexDestinationButtons();
    AddBoatActions();
    AddSpeakerButtons();
    dockProgressUI->Init(*dock->dockData);
    destinationNameContainer->AnimateIn();
    ApplicationEvents::Instance->OnToggleSettings.Add(this, &DockUI::OnSettingsToggled);
    Input().AddActionListener({leaveAction}, ActionLayer::DOCKED);
    Input().SetActiveActionLayer(ActionLayer::DOCKED);
    SelectPrimaryButton();
    isShowPending = false;
}

void DockUI::AddDestinationButtons() {
    const auto destinations = dock->GetDestinations();
    for (const auto& destination : destinations) {
        if (!destination->IsAvailable()) continue;
        const auto& source =
            destination->useFixedScreenPosition ? vexDestinationButtonTemplate : destinationButtonTemplate;
        const auto button = Instantiate<DestinationButton>(source, destinationButtonContainer);
        button->Init(destination);
        button->object->name = destination->id;
        destinationButtonObjects.push_back(button->object);
        destinationButtons.push_back(button);
        // Only the first destination in the dock's list can become primary. If it is not
        // available, the next one does not take its place; the undock button does.
        if (destination == destinations.front()) primaryDestinationButton = button->basicButtonWrapper;
    }
}

// A destination names its neighbours as lists of candidates, and the first one that has a button
// is linked. If the left list holds A and B and only B is shown, left leads to B. If none is
// shown, the neighbour stays as it was.
void DockUI::ConnectVexDestinationButtons() {
    const auto firstShown = [this](const std::vector<Ref<BaseDestination>>& candidates) -> Ref<Selectable> {
        for (const auto& candidate : candidates) {
            for (const auto& button : destinationButtons) {
                if (button->destination == candidate) return button->basicButtonWrapper->button;
            }
        }
        return {};
    };
    const auto connect = [&](Ref<Selectable>& neighbour, const std::vector<Ref<BaseDestination>>& candidates) {
        if (auto found = firstShown(candidates)) neighbour = std::move(found);
    };
    for (const auto& button : destinationButtons) {
        const auto selectable = button->GetSelectableWithNavigationPriority();
        if (!selectable) continue;
        const BaseDestination& destination = *button->destination;
        connect(selectable->leftSelectable, destination.selectOnLeft);
        connect(selectable->rightSelectable, destination.selectOnRight);
        connect(selectable->downSelectable, destination.selectOnDown);
        connect(selectable->upSelectable, destination.selectOnUp);
    }
}

// Over the boat, at whichever berth it lies.
void DockUI::AddBoatActions() {
    const Vector3 boat = Game().Player->Position();
    Transform& place = *dock->boatActionsDestination->transform;
    // Only x and z follow the boat; the height stays as it was placed.
    place.SetPosition({boat.x, place.Position().y, boat.z});
    const auto actions =
        Instantiate<BoatActionsDestinationUI>(boatActionsDestinationTemplate, destinationButtonContainer);
    actions->Init(dock->boatActionsDestination);
    destinationButtonObjects.push_back(actions->object);
    if (!primaryDestinationButton) primaryDestinationButton = actions->undockDestinationButton->basicButtonWrapper;
}

// Those who have a word to say for a quest come first.
void DockUI::AddSpeakerButtons() {
    // The index counts the buttons made so far across both loops, so quest speakers and the others
    // form one column without gaps.
    int index = 0;
    std::vector<std::string> shown;
    for (const auto& step : Quests().GetStepDataForAllActiveQuests()) {
        if (!IsShownAt(*dock->dockData, *step)) continue;
        AddSpeakerButton(step->stepSpeaker, step->scriptRootNode, true, index++);
        // Remembered by name, so that the second loop does not offer the same speaker again. A
        // quest step shows its speaker even if the save does not list that speaker as available.
        shown.push_back(step->stepSpeaker->name);
    }
    const auto& available = Record().availableSpeakers;
    for (const auto& speaker : dock->dockData->speakers) {
        const bool isHere = speaker->alwaysAvailable || available.Contains(speaker->name);
        if (!isHere || std::find(shown.begin(), shown.end(), speaker->name) != shown.end()) continue;
        const bool highlight = HighlightCondition::AnyHolds(speaker->highlightConditions);
        AddSpeakerButton(speaker, speaker->scriptRootNode, highlight, index++);
        shown.push_back(speaker->name);
    }
}

void DockUI::AddSpeakerButton(const Asset<SpeakerData>& speaker, const std::string& dialogueRootNode, bool highlight,
                              int index) {
    constexpr float gap = 10;
    const auto button = Instantiate<SpeakerButton>(speakerButtonTemplate, speakerButtonContainer);
    RectTransform& rectangle = *RectTransform::Of(button->object.Get());
    // Starts beyond the left edge by the button's width, 50 units and the safe area: a width of
    // 200 with no safe area gives -250.
    const float hiddenX = -(rectangle.Width() + 50 + Screen::SafeArea().x);
    const float place = static_cast<float>(index);
    // Stacks the buttons with a gap below each: for a height of 60, indexes 0, 1 and 2 are placed
    // at 10, 80 and 150. The delay below grows with the index, so they slide in one after another.
    rectangle.SetAnchoredPosition({hiddenX, (place + 1) * gap + rectangle.Height() * place});
    button->Init(speaker, dialogueRootNode, highlight);
    button->object->name = speaker->name;
    button->OnSubmitAction = {this, &DockUI::OnSpeakerButtonSubmitted};
    TweenAnchoredX(rectangle, 0, 0.35f)
        .Ease(Easing::OUT_EXPONENTIAL)
        .Delay(baseSpeakerButtonAppearDelaySec + perSpeakerButtonAppearDelaySec * place);
}

// Both parameters are values, because HideUI destroys the button that sent them while they are
// still needed.
void DockUI::OnSpeakerButtonSubmitted(std::string dialogueRootNode, Asset<SpeakerData> speaker) {
    HideUI(); // which gives the controls back, before the talk takes them
    Events().TriggerSpeakerVisited(speaker, true);
    // A speaker without an entry gets no camera of their own, and the view stays with the dock's.
    if (const auto* camera = dock->speakerVCams.Find(speaker->name)) {
        speakerVCam = *camera;
        speakerVCam->SetEnabled(true);
    }
    StartTalk(dialogueRootNode);
}

void DockUI::SelectPrimaryButton() {
    // Not null here, since AddBoatActions has filled it if no destination did.
    primaryDestinationButton->timeUntilTransition = 0;
    primaryDestinationButton->SetSelectable(controllerFocusGrabber);
    controllerFocusGrabber->SelectSelectable();
}

// The settings need the focus for themselves, so the grabber rests while they are open.
void DockUI::OnSettingsToggled(bool isShowing) {
    if (controllerFocusGrabber) controllerFocusGrabber->SetEnabled(!isShowing);
}

// The first choice counts, though another finger may let go of its button in the same frame.
void DockUI::ClearUI() {
    for (const auto& button : object->GetAllInChildren<BasicButtonWrapper>()) {
        button->SetCanBeClickedDontClearFocus(false);
    }
    // Speaker buttons are not in this list; they go with the children of their container below.
    for (const auto& button : destinationButtonObjects) Destroy(button);
    destinationButtonObjects.clear();
    destinationButtons.clear();
    // Has to be empty before the next build, as AddBoatActions steps in only when no primary
    // button is set.
    primaryDestinationButton = nullptr;
    DestroyChildren(*speakerButtonContainer);
    ApplicationEvents::Instance->OnToggleSettings.Remove(this, &DockUI::OnSettingsToggled);
}

void DockUI::HideUI() {
    // Otherwise the next OnEnabled would bring back a view that was closed on purpose.
    isShowPending = false;
    showing.Stop();
    ClearUI();
    dockProgressUI->Hide();
    destinationNameContainer->AnimateOut();
    ApplicationEvents::Instance->TriggerUIWindowToggled(UIWindowType::DOCK, false);
}

// Called once the undock key has been held for its full time. It undoes what the showing set up,
// the leave action in the DOCKED layer included, and then hands the input to the BASE layer.
void DockUI::Leave() {
    dock->DisableVCam();
    Game().Player->Undock();
    Input().RemoveActionListener({leaveAction}, ActionLayer::DOCKED);
    Input().SetActiveActionLayer(ActionLayer::BASE);
    // Lets ArrivalNode consider the hijacks again at the next mooring.
    Record().SetCanShowFinaleHijack(true);
}

void DockUI::RefreshVCams() {
    CustomDebug::EditorLog("[DockUI] RefreshVCams()");
    dock->RefreshVCams();
}

void DialogueHijack::Describe(TypeBuilder<DialogueHijack>& type) {
    type.Fields<&DialogueHijack::visitedNodes, &DialogueHijack::hijackNode>();
}

void DockUI::Describe(TypeBuilder<DockUI>& type) {
    type.Base<Component>();
    type.Fields<&DockUI::boatActionsDestinationTemplate, &DockUI::destinationButtonTemplate,
                &DockUI::vexDestinationButtonTemplate, &DockUI::speakerButtonTemplate,
                &DockUI::destinationNameContainer, &DockUI::speakerButtonContainer,
                &DockUI::destinationNameLocalizedString, &DockUI::destinationButtonContainer, &DockUI::dockProgressUI,
                &DockUI::controllerFocusGrabber, &DockUI::baseSpeakerButtonAppearDelaySec,
                &DockUI::perSpeakerButtonAppearDelaySec, &DockUI::dialogueHijacks>();
    // Registered by name as well, so it can be reached through reflection and not just through
    // leaveAction; a rename has to keep the two in step.
    type.Method<&DockUI::Leave>("Leave");
}

} // namespace murkwell
