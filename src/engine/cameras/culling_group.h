#pragma once

#include <cstdint>
#include <vector>

#include "engine/cameras/camera.h"
#include "engine/events/callback.h"
#include "engine/events/event.h"

namespace engine {

struct BoundingSphere {
    Vector3 centre{0, 0, 0};
    float radius = 0;
};

// How a sphere of a culling group stands to the camera. Band 0 lies within the first distance limit, band 1 within the
// second, and so on; the last band lies beyond all limits.
struct SphereState {
    std::size_t index = 0;
    bool isVisible = false;
    int band = 0;
};

// Watches spheres for a camera, and tells each frame which came into view, left it or changed their distance band.
// After new spheres were set, it tells of each once. Its owner keeps it; it watches as long as it lives.
class CullingGroup final : public Trackable {
public:
    Ref<Camera> camera;
    Ref<Transform> reference;  // distances are measured from it; without one, from the camera
    std::vector<float> limits; // metres, increasing
    Event<const SphereState&> changed;

    CullingGroup();
    ~CullingGroup() override;
    CullingGroup(const CullingGroup&) = delete;

    void SetSpheres(std::vector<BoundingSphere> newSpheres);
    bool IsVisible(std::size_t index) const { return states.at(index).isVisible; }
    int BandOf(std::size_t index) const { return states.at(index).band; }
    // No more notices.
    void Dispose();

    // The frame's step.
    static void Run();

private:
    void Watch();

    std::vector<BoundingSphere> spheres;
    std::vector<SphereState> states;
    std::vector<bool> isTold;
    std::uint32_t generation = 0; // of the spheres
};

} // namespace engine
