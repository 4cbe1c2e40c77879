/*
 * Keeps a marker on the canvas over a point in the world. One of the two Init methods sets the
 * look and the point, for a stamp from the save or for a harvest spot. After that the late frame
 * step projects the point, pulls the marker back to the rim if it lies too far out, and now and
 * then renews the distance text and the size.
 */
#include "abilities/spyglass_map_stamp.h"

#include <glm/geometric.hpp>

#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/cameras/camera.h"
#include "engine/math/approach.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/material.h"
#include "fishing/harvest_poi.h"
#include "fishing/harvest_type_tag_config.h"
#include "saves/save_data.h"
#include "texts/language_manager.h"
#include "windows/map_stamp_config.h"

namespace murkwell {
namespace {

constexpr float timeBetweenDistanceUpdates = 0.5f;

}

// Puts back what the other Init changes, the material and the outline. The id is emptied so that a
// search for a spot can't hit a stamp.
void SpyglassMapStamp::Init(const Asset<Sprite>& sprite, const Colour& colour, const SerializedMapStamp& stamp) {
    stampImage->SetSprite(sprite);
    stampImage->SetColour(colour);
    stampImage->SetMaterial(nullptr);
    outline->SetEnabled(false);
    worldPosition = {stamp.x, 0, stamp.z};
    HarvestPOIID.clear();
}

void SpyglassMapStamp::Init(const HarvestPOI& spot) {
    stampImage->SetMaterial(silhouetteMaterial);
    ShowCatch(spot, *harvestTypeTagConfig, *stampImage, *outline);
    worldPosition = {spot.Position().x, 0, spot.Position().z};
    HarvestPOIID = spot.Harvestable()->GetId();
}

// A depth of zero or less means the point isn't in front of the camera, where its projected place
// would mislead. The countdown rests meanwhile. It starts at -1, so the text is filled in on the
// first visible frame and then about twice a second.
void SpyglassMapStamp::OnLateFrame() {
    const Vector3 place = Camera::Main()->WorldToScreen(worldPosition);
    rectTransform->SetPosition({place.x, place.y, 0});
    const bool isOnScreen = place.z > 0;
    stampImage->SetEnabled(isOnScreen);
    distanceTextField->SetEnabled(isOnScreen);
    if (!isOnScreen) return;
    StayInView();
    timeUntilDistanceUpdate -= Time::delta;
    if (timeUntilDistanceUpdate >= 0) return;
    timeUntilDistanceUpdate = timeBetweenDistanceUpdates;
    UpdatePlayerDistance();
}

// Works on the true place that was set just before. With a radius of 100, a marker 200 from the
// centre gets an alpha of 0.5 and is drawn at 100 in the same direction; from 300 on it is
// invisible.
void SpyglassMapStamp::StayInView() {
    const Vector2 place = rectTransform->AnchoredPosition();
    canvasGroup->SetAlpha(1 - FractionOf(glm::length(place), radius, 3 * radius));
    rectTransform->SetAnchoredPosition(MoveTowards(Vector2(0), place, radius));
}

void SpyglassMapStamp::UpdatePlayerDistance() {
    const auto& game = Game();
    const float distance = glm::distance(worldPosition, game.Player->Position());
    distanceTextField->SetText(game.LanguageManager->FormatLongDistanceString(distance));
    // The far limit comes first, so the fraction grows as the boat comes closer. Halfway between
    // the limits, scales of 0.5 and 1 give 0.75.
    const float nearness = FractionOf(distance, farDistance, closeDistance);
    rectTransform->SetLocalScale(Vector3(smallScale + (regularScale - smallScale) * nearness));
}

void SpyglassMapStamp::Describe(TypeBuilder<SpyglassMapStamp>& type) {
    using Stamp = SpyglassMapStamp;
    type.Base<Component>();
    type.Fields<&Stamp::rectTransform, &Stamp::radius, &Stamp::canvasGroup, &Stamp::stampImage,
                &Stamp::distanceTextField, &Stamp::smallScale, &Stamp::regularScale, &Stamp::closeDistance,
                &Stamp::farDistance, &Stamp::silhouetteMaterial, &Stamp::outline, &Stamp::harvestTypeTagConfig>();
}

} // namespace murkwell
