/*
 * Turns the colliders the boat touches into one active handler and one sign. Entering and leaving
 * keep currentPOIs up to date; each change, and each event that ends docking, harvesting or a
 * talk, leads to OnPOIsChanged. There FindOffers picks one candidate for each kind, Offer ranks
 * the kinds and switches the handlers, and the point it returns goes to the sign. The finale locks
 * all this, after which only hiding is left.
 */
#include "points/player_poi_interaction.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/dock.h"
#include "engine/objects/scene_object.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_poi.h"
#include "fishing/harvest_poi_handler.h"
#include "points/conversation_poi.h"
#include "points/dock_poi.h"
#include "points/dock_poi_handler.h"
#include "points/inspect_poi_handler.h"
#include "points/interact_point_ui.h"
#include "points/item_poi.h"
#include "points/item_poi_handler.h"
#include "points/teleport_anchor_poi.h"
#include "points/teleport_anchor_poi_handler.h"
#include "story/murkwell_dialogue_runner.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

// The collider may sit on a child object of the point, so its parents are searched; null means it
// belongs to no point.
Ref<POI> PointOf(const Collider& collider) { return collider.object->GetInParents<POI>(true); }

void ShowPoint(const Ref<POI>& point, bool showIndicator) {
    const auto& interface = Game().UI;
    if (interface && interface->InteractPointUI) interface->InteractPointUI->SetCurrentPOI(point, showIndicator);
}

} // namespace

void PlayerPOIInteraction::OnEnabled() {
    GameEvents& events = Events();
    Listen(events.OnPlayerDockedToggled, &PlayerPOIInteraction::OnPlayerDockedToggled);
    Listen(events.OnPlayerIsDockingToggled, &PlayerPOIInteraction::OnPlayerIsDockingToggled);
    Listen(events.OnHarvestModeToggled, &PlayerPOIInteraction::OnHarvestModeToggled);
    Listen(events.OnFinaleCutsceneStarted, &PlayerPOIInteraction::OnFinaleCutsceneStarted);
    Listen(events.OnTeleportAnchorRemoved, &PlayerPOIInteraction::OnTeleportAnchorRemoved);
    // Looked up only on enabling: without a runner at that time, the end of a talk triggers no new
    // selection from here.
    if (const auto& runner = Game().DialogueRunner) {
        Listen(runner->onDialogueComplete, &PlayerPOIInteraction::OnDialogueComplete);
    }
}

void PlayerPOIInteraction::OnTriggerEntered(Collider& other) {
    const auto point = PointOf(other);
    if (!point) return;
    // Added even if the point is listed already, since each collider needs its own entry to take
    // away later.
    currentPOIs.push_back(point);
    OnPOIsChanged(true);
}

void PlayerPOIInteraction::OnTriggerLeft(Collider& other) {
    const auto point = PointOf(other);
    if (!point) return;
    const auto entry = std::ranges::find(currentPOIs, point);
    // Removes one entry. With A, A, B, leaving one collider of A gives A, B, and A is still on
    // offer.
    if (entry != currentPOIs.end()) currentPOIs.erase(entry);
    // ItemPOI, for one, disables its collider when its stock is gone; no entry of such a point may
    // stay behind.
    if (!other.IsEnabled()) std::erase(currentPOIs, point); // the boat has left it with all its colliders
    OnPOIsChanged(true);
}

void PlayerPOIInteraction::OnPOIsChanged(bool showIndicator) {
    if (locked) return ShowPoint({}, true);
    // Returns without touching handlers or sign, so whatever ends such a state has to ask for a
    // new selection.
    if (!Game().IsPlaying || dockingHandler->isDockingInProgress) return; // nothing calls a boat away from its berth
    ShowPoint(Offer(FindOffers()), showIndicator);
}

// Of most kinds the boat came to the last one; it stays with its first fishing spot, but its own pots come before.
PlayerPOIInteraction::Offers PlayerPOIInteraction::FindOffers() const {
    Offers offers;
    for (const auto& point : currentPOIs) {
        if (const auto anchor = point.As<TeleportAnchorPOI>()) {
            // An anchor without its pair leads nowhere and is passed over.
            if (anchor->PairedAnchor) offers.anchor = anchor;
        } else if (const auto spot = point.As<HarvestPOI>()) {
            const bool isValid = spot->Harvestable() && spot->IsHarvestable() == HarvestQueryEnum::VALID;
            // For spots F1, F2 and pots P1, P2 in that order, F1 is taken, F2 skipped, P1 replaces
            // F1 and P2 replaces P1. A later plain spot doesn't displace a pot.
            if (isValid && (!offers.harvest || spot->IsCrabPotPOI())) offers.harvest = spot;
        } else if (const auto item = point.As<ItemPOI>()) {
            offers.item = item;
        } else if (const auto dock = point.As<DockPOI>()) {
            offers.dock = dock;
        } else if (const auto conversation = point.As<ConversationPOI>()) {
            offers.conversation = conversation;
        }
    }
    return offers;
}

Ref<POI> PlayerPOIInteraction::Offer(const Offers& offers) {
    // The order of these tests is the ranking: the first kind present wins and the rest are
    // switched off.
    if (offers.anchor) return ActivateOnly(teleportAnchorHandler, offers.anchor);
    if (offers.harvest && Screens().IsHarvesting) {
        // The harvest handler keeps running but isn't activated anew in the middle of a harvest.
        DeactivateAllBut(harvestHandler);
        return {}; // nothing else to do, and no sign before the camera
    }
    if (offers.harvest) return ActivateOnly(harvestHandler, offers.harvest);
    if (offers.item) return ActivateOnly(itemHandler, offers.item);
    if (offers.dock) return ActivateOnly(dockingHandler, offers.dock);
    if (offers.conversation) return ActivateOnly(inspectHandler, offers.conversation);
    // A null reference equals none of the handlers, so every active one is switched off.
    DeactivateAllBut(Ref<Component>());
    return {};
}

template <class Handler, class Point>
Ref<POI> PlayerPOIInteraction::ActivateOnly(const Ref<Handler>& chosen, const Point& point) {
    // The others let go before the chosen one takes over, so two don't offer an action at once.
    // The chosen one isn't deactivated first, so its Activate may be called while it is already
    // active.
    DeactivateAllBut(chosen);
    chosen->Activate(point);
    return point;
}

template <class Handler>
void PlayerPOIInteraction::DeactivateAllBut(const Ref<Handler>& chosen) {
    const auto deactivate = [&chosen](const auto& handler) {
        if (handler != chosen && handler->IsHandlerActive) handler->Deactivate();
    };
    deactivate(dockingHandler);
    deactivate(harvestHandler);
    deactivate(itemHandler);
    deactivate(inspectHandler);
    deactivate(teleportAnchorHandler);
}

void PlayerPOIInteraction::SelectLater(bool showIndicator) { StartRoutine(SelectAtEndOfFrame(showIndicator)); }

Routine PlayerPOIInteraction::SelectAtEndOfFrame(bool showIndicator) {
    // Waiting lets the event finish its round first, so the selection reads docking and harvest
    // states that have settled.
    co_await EndOfFrame();
    OnPOIsChanged(showIndicator);
}

void PlayerPOIInteraction::OnPlayerDockedToggled(Ref<Dock> dock) {
    // No dock means the boat has left. The false keeps the floating sign away and only the
    // on-screen controls are told.
    if (!dock) OnPOIsChanged(false);
}

void PlayerPOIInteraction::OnPlayerIsDockingToggled(bool isDocking) {
    if (!isDocking) SelectLater(true);
}

void PlayerPOIInteraction::OnHarvestModeToggled(bool showing) {
    if (!showing) SelectLater(true);
}

void PlayerPOIInteraction::OnFinaleCutsceneStarted() {
    CustomDebug::EditorLog("[PlayerPOIInteraction] OnFinaleCutsceneStarted()");
    // OnPOIsChanged now returns before it reaches any handler, so the handlers have to be switched
    // off here.
    locked = true;
    teleportAnchorHandler->Deactivate();
    harvestHandler->Deactivate();
    itemHandler->Deactivate();
    inspectHandler->Deactivate();
}

void PlayerPOIInteraction::Describe(TypeBuilder<PlayerPOIInteraction>& type) {
    using Interaction = PlayerPOIInteraction;
    type.Base<Component>();
    // DeactivateAllBut uses all five without a null check, so each must be set before the first
    // selection.
    type.Fields<&Interaction::dockingHandler, &Interaction::harvestHandler, &Interaction::itemHandler,
                &Interaction::inspectHandler, &Interaction::teleportAnchorHandler>();
}

} // namespace murkwell
