#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

class Dock;
class DockPOIHandler;
class HarvestPOIHandler;
class InspectPOIHandler;
class ItemPOIHandler;
class POI;
class TeleportAnchorPOIHandler;

// Knows the points of interest that the boat is at, and offers the one thing to do there that matters most.
class PlayerPOIInteraction final : public Component {
public:
    Ref<DockPOIHandler> dockingHandler;
    Ref<HarvestPOIHandler> harvestHandler;
    Ref<ItemPOIHandler> itemHandler;
    Ref<InspectPOIHandler> inspectHandler;
    Ref<TeleportAnchorPOIHandler> teleportAnchorHandler;

    static void Describe(TypeBuilder<PlayerPOIInteraction>& type);

private:
    struct Offers;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnTriggerEntered(Collider& other) override;
    void OnTriggerLeft(Collider& other) override;

    void OnPOIsChanged(bool showIndicator);
    Offers FindOffers() const;
    void ActivateWinner(const Offers& offers);
    void DeactivateOthers(const Offers& offers);
    Routine SelectAtEndOfFrame(bool showIndicator);

    void OnPlayerDockedToggled(Ref<Dock> dock);
    void OnHarvestModeToggled(bool showing);
    void OnTeleportAnchorRemoved();
    void OnDialogueComplete();
    void OnFinaleCutsceneStarted();

    bool locked = false;               // by the finale, for good
    std::vector<Ref<POI>> currentPOIs; // an entry a collider, in the order in which the boat came
};

} // namespace murkwell
