#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/canvas/graphic_effect.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "engine/tweens/tween.h"

namespace murkwell {

class HarvestPOI;
class HarvestTypeTagConfig;
struct SerializedMapStamp;

// A marker on the map that the player has put there, and can take away again.
class SelectableMapMarker : public Component {
public:
    Ref<Image> markerImage;
    Ref<ShineEffect> shine; // may be absent
    float selectedScaleFactor = 1;

    void Select();
    void Deselect();
    virtual void RemoveMarkerFromData() {}

    static void Describe(TypeBuilder<SelectableMapMarker>& type);

private:
    void ScaleTo(float factor);

    Tween scaleTweener;
};

class MapStamp final : public SelectableMapMarker {
public:
    Shared<SerializedMapStamp> StampData; // the very one of the save

    void Init(const Asset<Sprite>& sprite, const Colour& colour, Shared<SerializedMapStamp> stamp);
    void RemoveMarkerFromData() override;

    static void Describe(TypeBuilder<MapStamp>& type);
};

// A harvest spot that was pinned with the spyglass.
class MapHarvestPOIMarker final : public SelectableMapMarker {
public:
    Ref<murkwell::HarvestPOI> HarvestPOI;

    void Init(Ref<murkwell::HarvestPOI> spot);
    void RemoveMarkerFromData() override;

    static void Describe(TypeBuilder<MapHarvestPOIMarker>& type);

private:
    Ref<Outline> outline;
    Asset<HarvestTypeTagConfig> harvestTypeTagConfig;
    std::string id;
};

} // namespace murkwell
