/*
 * Places the buttons of a moored boat over it and shows a header for the selected one. Init takes
 * the destination and sets up the buttons that are on offer. OnEnabled starts a routine that fits
 * the frame to them at the end of the frame and lets them be clicked a little later. OnLateFrame
 * moves the whole panel after the boat and reads destination, so Init has to come first.
 */
#include "docks/boat_actions_destination_ui.h"

#include <algorithm>

#include "core/managers.h"
#include "docks/destination.h"
#include "docks/destination_button.h"
#include "engine/cameras/camera.h"
#include "engine/canvas/rect_transform.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "texts/language_manager.h"
#include "ui/basic_button_wrapper.h"

namespace murkwell {

void BoatActionsDestinationUI::OnEnabled() {
    // The header waits for a selection, and the frame for the width that FitAndAcceptClicks gives
    // it.
    headerContainer->SetActive(false);
    frameTransform->object->SetActive(false);
    StartRoutine(FitAndAcceptClicks());
}

void BoatActionsDestinationUI::Init(Ref<BoatActionsDestination> newDestination) {
    destination = std::move(newDestination);
    // Leaving the dock is offered without a condition, while rest and research need their ids
    // among the unlocked destinations.
    Offer(undockDestinationButton, destination->undockDestination);
    OfferIfAvailable(restDestinationButton, destination->restDestination);
    OfferIfAvailable(researchDestinationButton, destination->researchDestination);
    OnLateFrame(); // it is drawn before its first update
}

void BoatActionsDestinationUI::OfferIfAvailable(const Ref<SubDestinationButton>& button,
                                                Ref<BaseDestination> destinationOfButton) {
    const auto& unlocked = Record().availableDestinations;
    const bool isAvailable = unlocked.Contains(destinationOfButton->id);
    button->object->SetActive(isAvailable);
    if (isAvailable) Offer(button, std::move(destinationOfButton));
}

void BoatActionsDestinationUI::Offer(const Ref<SubDestinationButton>& button,
                                     Ref<BaseDestination> destinationOfButton) {
    button->Init(std::move(destinationOfButton));
    button->OnButtonSelectAction.Add(this, &BoatActionsDestinationUI::OnButtonSelected);
    button->OnButtonDeselectAction.Add(this, &BoatActionsDestinationUI::OnButtonDeselected);
    // Clicks stay off until FitAndAcceptClicks goes through offered, so a button missing from that
    // list would stay dead.
    button->basicButtonWrapper->SetCanBeClicked(false);
    offered.push_back(button);
}

Routine BoatActionsDestinationUI::FitAndAcceptClicks() {
    // The width is read after the wait, so that the layout can take in which buttons are shown.
    co_await EndOfFrame();
    const float width = buttonContainerTransform->Width();
    // The minimum holds for the header alone: with a minWidth of 200 and buttons 120 wide, the
    // header gets 200 and the frame 120.
    headerTransform->SetWidth(std::max(minWidth, width));
    frameTransform->SetWidth(width);
    frameTransform->object->SetActive(true);
    co_await Seconds(inputDelay);
    for (const auto& button : offered) button->basicButtonWrapper->SetCanBeClicked(true);
}

void BoatActionsDestinationUI::OnButtonSelected(Ref<BaseDestination> selected) {
    // The id of a destination is also its key in the string table. The text is set before the
    // header appears, so that the former one does not show.
    localizedHeaderString->SetReference(LanguageManager::STRING_TABLE, selected->id);
    localizedHeaderString->Refresh();
    headerContainer->SetActive(true);
}

void BoatActionsDestinationUI::OnButtonDeselected(Ref<BaseDestination>) { headerContainer->SetActive(false); }

// High enough for the header below the buttons, where it covers no sign of the dock.
void BoatActionsDestinationUI::OnLateFrame() {
    constexpr float margin = 8; // pixels
    const Vector3 point = Camera::Main()->WorldToScreen(destination->Position());
    // The difference is how far the header reaches below the panel's position, wherever the panel
    // is now. With the panel at 300 and the header's edge at 240, lowest is 60 + 8 = 68: a boat at
    // a height of 50 puts the panel at 68, and one at 400 leaves it at 400.
    const float lowest = transform->Position().y - headerTransform->AreaOnScreen().y + margin;
    transform->SetPosition({point.x, std::max(point.y, lowest), 0});
}

void BoatActionsDestinationUI::Describe(TypeBuilder<BoatActionsDestinationUI>& type) {
    type.Base<Component>();
    type.Fields<&BoatActionsDestinationUI::headerContainer, &BoatActionsDestinationUI::buttonContainerTransform,
                &BoatActionsDestinationUI::headerTransform, &BoatActionsDestinationUI::frameTransform,
                &BoatActionsDestinationUI::minWidth, &BoatActionsDestinationUI::localizedHeaderString,
                &BoatActionsDestinationUI::undockDestinationButton, &BoatActionsDestinationUI::restDestinationButton,
                &BoatActionsDestinationUI::researchDestinationButton, &BoatActionsDestinationUI::inputDelay>();
}

} // namespace murkwell
