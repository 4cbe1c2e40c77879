#pragma once

#include "points/poi.h"

namespace murkwell {

// The boat can travel from one to its partner, which it finds whenever another one is set up.
class TeleportAnchorPOI final : public POI {
public:
    Ref<TeleportAnchorPOI> PairedAnchor;
    bool canBeRetrieved = false; // by the player, who placed it
    bool PendingDelete = false;  // it still stands on the list of all anchors
    Ref<SceneObject> effects;    // shown while it has a partner

    void LookForAnchorPair();
    void ClearAnchorPair() { PairWith({}); }

    static void Describe(TypeBuilder<TeleportAnchorPOI>& type);

private:
    void OnEnabled() override;
    void OnFinaleCutsceneStarted();
    void PairWith(Ref<TeleportAnchorPOI> partner);
};

} // namespace murkwell
