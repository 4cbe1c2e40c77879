/*
 * Keeps an anchor paired with another one while it is in use. The anchor enters itself in the
 * POIManager, looks through that list again whenever an anchor is added, and lets go of its
 * partner when one is removed or the finale starts.
 */
#include "fishing/teleport_anchor_poi.h"

#include <algorithm>

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "fishing/poi_manager.h"

namespace murkwell {

void TeleportAnchorPOI::OnEnabled() {
    Game().POIManager->AddPOI(POIType::TeleportAnchor, this);
    GameEvents& events = Events();
    Listen(events.OnTeleportAnchorAdded, &TeleportAnchorPOI::LookForAnchorPair);
    Listen(events.OnTeleportAnchorRemoved, &TeleportAnchorPOI::ClearAnchorPair);
    Listen(events.OnFinaleCutsceneStarted, &TeleportAnchorPOI::OnFinaleCutsceneStarted);
}

// Takes the first other anchor that is enabled and not about to be deleted. With A, B and C in the
// list, A gets B, while B and C both get A. Finding none ends the current pairing.
void TeleportAnchorPOI::LookForAnchorPair() {
    const auto& anchors = Game().POIManager->GetTeleportAnchorPOIs();
    const auto found = std::ranges::find_if(anchors, [this](const auto& other) {
        return other && other.Get() != this && !other->PendingDelete && other->IsActiveAndEnabled();
    });
    PairWith(found == anchors.end() ? nullptr : *found);
}

// Sets this side only; the partner finds its own. The effects, if there are some, show just while
// there is a partner.
void TeleportAnchorPOI::PairWith(Ref<TeleportAnchorPOI> partner) {
    PairedAnchor = partner;
    if (effects) effects->SetActive(bool(partner));
}

void TeleportAnchorPOI::OnFinaleCutsceneStarted() {
    ClearAnchorPair();
    object->SetActive(false);
}

void TeleportAnchorPOI::Describe(TypeBuilder<TeleportAnchorPOI>& type) {
    type.Base<POI>();
    type.Fields<&TeleportAnchorPOI::canBeRetrieved, &TeleportAnchorPOI::effects>();
    type.Property<&TeleportAnchorPOI::PairedAnchor>("PairedAnchor");
}

} // namespace murkwell
