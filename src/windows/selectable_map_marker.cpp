/*
 * Gives map markers their selected look and lets each kind remove its own record from the save.
 * Selecting plays the shine and scales the image, and deselecting undoes both. A stamp finds its
 * record by the shared object it was given, a harvest marker by an id, so Init has to run before
 * RemoveMarkerFromData can find anything.
 */
#include "windows/selectable_map_marker.h"

#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/tweens/transform_tweens.h"
#include "fishing/harvest_poi.h"
#include "fishing/harvest_type_tag_config.h"
#include "saves/save_data.h"
#include "windows/map_stamp_config.h"

namespace murkwell {
namespace {

constexpr float scaleSeconds = 0.35f;

}

void SelectableMapMarker::ScaleTo(float factor) {
    // Ends the running tween first, so that a quick Select and Deselect do not leave two tweens
    // pulling the same transform towards different sizes.
    scaleTweener.Kill();
    scaleTweener = TweenScale(*markerImage->transform, Vector3(factor), scaleSeconds).Unscaled();
}

void SelectableMapMarker::Select() {
    if (shine) shine->Play();
    ScaleTo(selectedScaleFactor);
}

void SelectableMapMarker::Deselect() {
    if (shine) shine->Stop();
    ScaleTo(1);
}

void MapStamp::Init(const Asset<Sprite>& sprite, const Colour& colour, Shared<SerializedMapStamp> stamp) {
    markerImage->SetSprite(sprite);
    markerImage->SetColour(colour);
    StampData = std::move(stamp);
}

// Others may be equal to it.
void MapStamp::RemoveMarkerFromData() {
    auto& stamps = Record().mapStamps;
    // The save may have no list of stamps yet, in which case there is nothing to remove.
    if (stamps) std::erase_if(*stamps, [this](const auto& stamp) { return stamp == StampData; });
}

void MapHarvestPOIMarker::Init(Ref<murkwell::HarvestPOI> spot) {
    HarvestPOI = spot;
    // Kept as a copy, so that removal needs the id alone and not the spot.
    id = spot->Harvestable()->GetId();
    ShowCatch(*spot, *harvestTypeTagConfig, *markerImage, *outline);
}

void MapHarvestPOIMarker::RemoveMarkerFromData() { Record().RemoveHarvestPOIMarker(id); }

void SelectableMapMarker::Describe(TypeBuilder<SelectableMapMarker>& type) {
    type.Base<Component>();
    type.Fields<&SelectableMapMarker::markerImage, &SelectableMapMarker::shine,
                &SelectableMapMarker::selectedScaleFactor>();
}

void MapStamp::Describe(TypeBuilder<MapStamp>& type) { type.Base<SelectableMapMarker>(); }

void MapHarvestPOIMarker::Describe(TypeBuilder<MapHarvestPOIMarker>& type) {
    type.Base<SelectableMapMarker>();
    type.Fields<&MapHarvestPOIMarker::outline, &MapHarvestPOIMarker::harvestTypeTagConfig>();
}

} // namespace murkwell
