#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/transform.h"

namespace murkwell {

// A dial that turns with the camera. Its markings stay upright.
class CompassUI final : public Component {
public:
    std::vector<Ref<Transform>> markerObjects;
    Ref<Transform> compassFace;
    bool skewX = false; // it tilts with the camera too

    static void Describe(TypeBuilder<CompassUI>& type);

private:
    void OnFirstFrame() override;
    void OnFrame() override;

    Ref<Transform> cam;
};

} // namespace murkwell
