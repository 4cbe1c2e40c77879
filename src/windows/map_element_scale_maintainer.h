#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/canvas/rect_transform.h"
#include "engine/objects/component.h"

namespace murkwell {

// Keeps markers and names as large as they are while the map below them grows and shrinks.
class MapElementScaleMaintainer final : public Component {
public:
    bool IsDirty = false; // the map has another scale, or there are others to keep

    void AddElement(Ref<RectTransform> element);
    void RemoveElement(const Ref<RectTransform>& element);

    static void Describe(TypeBuilder<MapElementScaleMaintainer>& type);

private:
    void OnEnabled() override { IsDirty = true; }
    void OnLateFrame() override;

    std::vector<Ref<RectTransform>> transforms;
    Ref<RectTransform> mapTransform;
    float fixedScale = 1; // on the screen
};

} // namespace murkwell
