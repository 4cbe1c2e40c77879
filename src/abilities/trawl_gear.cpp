/*
 * Keeps the trawl gear in order behind the boat. One component remembers the net's starting pose
 * and restores it when disabled; the other redraws the two cables between net and boat.
 */
#include "abilities/trawl_gear.h"

#include "engine/objects/transform.h"
#include "engine/physics/rigid_body.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/line_renderer.h"

namespace murkwell {

void TrawlResetter::OnFirstFrame() {
    position = body->transform->LocalPosition();
    angles = body->transform->LocalEulerAngles();
}

void TrawlResetter::OnDisabled() {
    // Before the first frame the stored pose is still all zeros, and writing it would move the net
    // to its parent's origin.
    if (!HadFirstFrame() || !body) return;
    // Without this the net would keep its old speed from the last haul.
    body->SetVelocity({0, 0, 0});
    body->transform->SetLocalEulerAngles(angles);
    body->transform->SetLocalPosition(position);
}

// Both ends can move, so the points are set anew on each frame.
void TrawlLineUpdater::OnFrame() {
    line1->SetPoint(0, NetL->Position());
    line1->SetPoint(1, TrawlL->Position());
    line2->SetPoint(0, NetR->Position());
    line2->SetPoint(1, TrawlR->Position());
}

void TrawlResetter::Describe(TypeBuilder<TrawlResetter>& type) {
    type.Base<Component>();
    type.Fields<&TrawlResetter::body>();
}

void TrawlLineUpdater::Describe(TypeBuilder<TrawlLineUpdater>& type) {
    type.Base<Component>();
    type.Fields<&TrawlLineUpdater::line1, &TrawlLineUpdater::line2, &TrawlLineUpdater::NetL, &TrawlLineUpdater::NetR,
                &TrawlLineUpdater::TrawlL, &TrawlLineUpdater::TrawlR>();
}

} // namespace murkwell
