#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/graphic_effect.h"
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"

namespace murkwell {

class HarvestPOI;
class HarvestTypeTagConfig;
struct SerializedMapStamp;

// Shows through the spyglass where something lies that is marked on the map, and how far away it is. What is beside
// the view stays at its rim and fades.
class SpyglassMapStamp final : public Component {
public:
    std::string HarvestPOIID; // empty for a stamp

    void Init(const Asset<Sprite>& sprite, const Colour& colour, const SerializedMapStamp& stamp);
    void Init(const HarvestPOI& spot);

    static void Describe(TypeBuilder<SpyglassMapStamp>& type);

private:
    void OnLateFrame() override;
    void StayInView();
    void UpdatePlayerDistance();

    Ref<RectTransform> rectTransform;
    float radius = 0; // from the canvas's centre
    Ref<CanvasGroup> canvasGroup;
    Ref<Image> stampImage;
    Ref<Text> distanceTextField;
    float smallScale = 1; // at farDistance and beyond
    float regularScale = 1;
    float closeDistance = 0; // metres
    float farDistance = 0;
    Asset<Material> silhouetteMaterial; // of pinned spots
    Ref<Outline> outline;
    Asset<HarvestTypeTagConfig> harvestTypeTagConfig;
    Vector3 worldPosition{0, 0, 0};
    float timeUntilDistanceUpdate = -1; // scaled seconds
};

} // namespace murkwell
