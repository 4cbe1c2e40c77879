#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/async/routine.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace engine {
class VirtualCamera;
}

namespace murkwell {

class BasicButtonWrapper;
class ControllerFocusGrabber;
class DestinationButton;
class Dock;
class DockProgressUI;
class MurkwellPlayerActionHold;
class SpeakerData;
class TextBannerUI;

// A talk that takes the place of a dock's own on arrival, once all its nodes were visited.
struct DialogueHijack {
    std::vector<std::string> visitedNodes;
    std::string hijackNode;

    static void Describe(TypeBuilder<DialogueHijack>& type);
};

// What the player can do while the boat is moored: destinations to visit, characters to talk to, and the boat's own
// actions. It is built anew each time that it shows, and gone while a destination, a talk or the cargo is open.
class DockUI final : public Component {
public:
    void Show(Ref<Dock> newDock, float delaySec); // after the dock's talk, if it has one
    void HideUI();
    void Leave();
    void RefreshVCams();

    static void Describe(TypeBuilder<DockUI>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;

    void OnGameStarted();
    void OnPlayerDockedToggled(Ref<Dock> newDock);
    std::string ArrivalNode() const;
    Routine StartDialogueWithDelay(std::string node, float delaySec);
    void OnDockDialogueComplete();
    void StartTalk(const std::string& node);

    Routine ShowUIWithDelay(float delaySec);
    void AddDestinationButtons();
    void ConnectVexDestinationButtons();
    void AddBoatActions();
    void AddSpeakerButtons();
    void AddSpeakerButton(const Asset<SpeakerData>& speaker, const std::string& dialogueRootNode, bool highlight,
                          int index);
    void OnSpeakerButtonSubmitted(std::string dialogueRootNode, Asset<SpeakerData> speaker);
    void SelectPrimaryButton();
    void ClearUI();
    void OnSettingsToggled(bool isShowing);

    Asset<ObjectTemplate> boatActionsDestinationTemplate;
    Asset<ObjectTemplate> destinationButtonTemplate;
    Asset<ObjectTemplate> vexDestinationButtonTemplate;
    Asset<ObjectTemplate> speakerButtonTemplate;
    Ref<TextBannerUI> destinationNameContainer;
    Ref<SceneObject> speakerButtonContainer;
    Ref<LocalisedText> destinationNameLocalizedString;
    Ref<SceneObject> destinationButtonContainer;
    Ref<DockProgressUI> dockProgressUI;
    Ref<ControllerFocusGrabber> controllerFocusGrabber;
    float baseSpeakerButtonAppearDelaySec = 0;
    float perSpeakerButtonAppearDelaySec = 0;
    std::vector<DialogueHijack> dialogueHijacks;

    std::vector<Ref<SceneObject>> destinationButtonObjects;
    std::vector<Ref<DestinationButton>> destinationButtons;
    Shared<MurkwellPlayerActionHold> leaveAction;
    Ref<Dock> dock;
    RoutineHandle showing; // the latest; it ends the one before
    bool isShowPending = false;
    Ref<BasicButtonWrapper> primaryDestinationButton;
    Ref<VirtualCamera> speakerVCam;
};

} // namespace murkwell
