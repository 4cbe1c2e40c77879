/*
 * Declares the panel of a moored boat's actions: Init fills it, each enabling fits it and delays
 * its clicks, and each late frame sets its place on the screen.
 */
#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/async/routine.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"

namespace engine {
class RectTransform;
}

namespace murkwell {

class BaseDestination;
class BoatActionsDestination;
class SubDestinationButton;

// The buttons over the moored boat. A header says what the selected one does.
class BoatActionsDestinationUI final : public Component {
public:
    Ref<SubDestinationButton> undockDestinationButton;
    Ref<SubDestinationButton> restDestinationButton;
    Ref<SubDestinationButton> researchDestinationButton;

    // Has to come before the first late frame, which reads destination. It adds listeners and
    // entries to offered and takes none away.
    void Init(Ref<BoatActionsDestination> newDestination);

    static void Describe(TypeBuilder<BoatActionsDestinationUI>& type);

private:
    void OnEnabled() override;
    void OnLateFrame() override;

    void Offer(const Ref<SubDestinationButton>& button, Ref<BaseDestination> destinationOfButton);
    void OfferIfAvailable(const Ref<SubDestinationButton>& button, Ref<BaseDestination> destinationOfButton);
    Routine FitAndAcceptClicks();
    void OnButtonSelected(Ref<BaseDestination> selected);
    void OnButtonDeselected(Ref<BaseDestination> deselected);

    Ref<SceneObject> headerContainer;
    Ref<RectTransform> buttonContainerTransform;
    Ref<RectTransform> headerTransform;
    Ref<RectTransform> frameTransform;
    // Of the header; at 0 it is as wide as the buttons.
    float minWidth = 0;
    Ref<LocalisedText> localizedHeaderString;
    // Counted from when the frame appears.
    float inputDelay = 0.1f; // seconds
    Ref<BoatActionsDestination> destination;
    // Holds the buttons that Offer has set up, which are those to make clickable; hidden ones stay
    // out.
    std::vector<Ref<SubDestinationButton>> offered;
};

} // namespace murkwell
