#pragma once

#include "engine/cameras/virtual_camera.h"
#include "engine/objects/layers.h"

namespace engine {

// Gives the view to one of the cameras below it: to the one with the highest priority that sees what it looks at. It
// stays with it until something comes in between.
class BestShotCamera final : public VirtualCamera {
public:
    LayerMask blockingLayers{LayerMask::all};

    VirtualCamera& Shown(float seconds) override;

    static void Describe(TypeBuilder<BestShotCamera>& type);

private:
    void OnDisabled() override;
    bool IsClear(const VirtualCamera& shot) const;

    Ref<VirtualCamera> chosen;
};

} // namespace engine
