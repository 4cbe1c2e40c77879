#pragma once

#include <array>

#include "engine/cameras/virtual_camera.h"

namespace engine {

// One of the rings on which a free-look camera goes round what it follows.
struct CameraRig {
    float height = 0; // metres above the target
    float radius = 10;
    CameraAim aim;

    static void Describe(TypeBuilder<CameraRig>& type);
};

// The player turns it round what it follows: the horizontal axis is the angle from behind the target (or from the south
// in a binding to the world), the vertical one leads from the lowest ring at 0 to the highest at 1.
class FreeLookCamera final : public VirtualCamera {
public:
    std::array<CameraRig, 3> rigs; // the highest first
    CameraRecentering recentering; // to behind the target, as it heads now

    FreeLookCamera();

    static void Describe(TypeBuilder<FreeLookCamera>& type);

protected:
    void Steer(float seconds) override;
    Vector3 OffsetNow() const override;
    CameraAim AimNow() const override;
};

} // namespace engine
