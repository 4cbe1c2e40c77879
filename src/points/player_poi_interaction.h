#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

class ConversationPOI;
class Dock;
class DockPOI;
class DockPOIHandler;
class HarvestPOI;
class HarvestPOIHandler;
class InspectPOIHandler;
class ItemPOI;
class ItemPOIHandler;
class POI;
class TeleportAnchorPOI;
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
    // One thing of each kind that can be used now.
    struct Offers {
        Ref<TeleportAnchorPOI> anchor;
        Ref<HarvestPOI> harvest;
        Ref<ItemPOI> item;
        Ref<DockPOI> dock;
        Ref<ConversationPOI> conversation;
    };

    void OnEnabled() override;
    void OnTriggerEntered(Collider& other) override;
    void OnTriggerLeft(Collider& other) override;

    void OnPOIsChanged(bool showIndicator);
    Offers FindOffers() const;
    Ref<POI> Offer(const Offers& offers);
    template <class Handler, class Point>
    Ref<POI> ActivateOnly(const Ref<Handler>& chosen, const Point& point);
    template <class Handler>
    void DeactivateAllBut(const Ref<Handler>& chosen);
    void SelectLater(bool showIndicator);
    Routine SelectAtEndOfFrame(bool showIndicator);

    void OnPlayerDockedToggled(Ref<Dock> dock);
    void OnPlayerIsDockingToggled(bool isDocking);
    void OnHarvestModeToggled(bool showing);
    void OnTeleportAnchorRemoved() { SelectLater(true); }
    void OnDialogueComplete() { SelectLater(false); }
    void OnFinaleCutsceneStarted();

    bool locked = false;               // by the finale, for good
    std::vector<Ref<POI>> currentPOIs; // an entry a collider, in the order in which the boat came
};

} // namespace murkwell
