#pragma once

#include "abilities/ability.h"
#include "engine/objects/layers.h"
#include "engine/physics/physics.h"

namespace engine {
class Camera;
class FreeLookCamera;
class VirtualCamera;
} // namespace engine

namespace murkwell {

class HarvestPOI;

// A view through a telescope. It finds the harvest spot in the middle of the view, if nothing hides it.
class SpyglassAbility final : public Ability {
public:
    void Init() override;
    bool Activate() override; // once more puts it away
    void Deactivate() override;

    static void Describe(TypeBuilder<SpyglassAbility>& type);

private:
    void OnFrame() override;
    Ref<HarvestPOI> FindFocusedSpot();
    bool IsInSight(const HarvestPOI& spot) const;
    void Focus(const Ref<HarvestPOI>& spot);
    float TurnBetweenCameras() const;

    Ref<VirtualCamera> spyglassVCam;
    Ref<FreeLookCamera> playerVCam;
    LayerMask spyglassLayerMask;
    LayerMask obscuredLayerMask;
    float maxRange = 0; // metres
    float maxAngle = 0; // degrees from the middle of the view

    Ref<Camera> cameraRef;
    std::vector<RayHit> hits;
    Ref<HarvestPOI> previousPOI; // that the screen knows of
};

} // namespace murkwell
