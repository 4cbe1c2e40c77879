/*
 * Keeps map elements at a fixed apparent size by scaling them against the map. Changes only set
 * IsDirty, and the next late frame handles them in one pass.
 */
#include "windows/map_element_scale_maintainer.h"

#include <algorithm>

#include "engine/reflection/type_builder.h"

namespace murkwell {

void MapElementScaleMaintainer::AddElement(Ref<RectTransform> element) {
    transforms.push_back(std::move(element));
    IsDirty = true;
}

void MapElementScaleMaintainer::RemoveElement(const Ref<RectTransform>& element) {
    const auto found = std::ranges::find(transforms, element);
    if (found != transforms.end()) transforms.erase(found);
    IsDirty = true;
}

void MapElementScaleMaintainer::OnLateFrame() {
    // No scales are compared here, so a zoom takes effect only once IsDirty is set.
    if (!std::exchange(IsDirty, false)) return;
    // With a fixed scale of 1 and a map at 2, elements get 0.5. The map's scale mustn't be 0.
    const float newScale = fixedScale / mapTransform->LocalScale().x;
    for (const auto& element : transforms) {
        if (element) element->SetLocalScale(Vector3(newScale));
    }
}

void MapElementScaleMaintainer::Describe(TypeBuilder<MapElementScaleMaintainer>& type) {
    using Maintainer = MapElementScaleMaintainer;
    type.Base<Component>();
    type.Fields<&Maintainer::transforms, &Maintainer::mapTransform, &Maintainer::fixedScale>();
}

} // namespace murkwell
