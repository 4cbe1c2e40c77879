#pragma once

#include <array>
#include <cstdint>
#include <glm/mat4x4.hpp>
#include <vector>

#include "engine/math/bounds.h"
#include "engine/objects/layers.h"
#include "engine/render/busy_water.h"
#include "engine/render/cells.h"
#include "engine/render/skyline.h"

namespace engine {

class Camera;
class Renderer;

std::array<Vector3, 8> CornersOf(const Bounds& bounds);

// What can be seen from somewhere at this moment.
struct View {
    const Camera* camera = nullptr;   // none for other points of view
    const View* shadedView = nullptr; // of the sun's: things throw the shadows of the forms that this one sees
    glm::mat4 worldToCamera;
    glm::mat4 cameraToClip;
    glm::mat4 worldToClip;
    Vector3 position;
    Vector3 ahead;
    std::vector<Renderer*> seen;
    Skyline skyline;     // filled when it is drawn
    BusyWater busyWater; // where its ground and what stands in it show
    BusyWater shadedWater;
    Cells images; // where its water mirrors things

    explicit View(const Camera& camera);
    View(const glm::mat4& worldToCamera, const glm::mat4& cameraToClip);
    // With a w of 1, or without perspective the direction towards it and 0.
    Vector4 Eye() const;
    bool IsFlat() const { return cameraToClip[3][3] != 0; } // without perspective
    bool Sees(const Bounds& bounds) const;
    bool Sees(const Vector3& centre, float radius) const;
    // How many metres there are hardly wider than a point of a picture or a shadow; 0 near the camera or without
    // perspective.
    float FinestAt(const Bounds& bounds) const;

private:
    std::array<Vector4, 6> sides; // planes that face inwards
};

// Finds out which renderers cameras see, and tells them.
class Viewing {
public:
    static void Add(Renderer& renderer);
    static void Remove(Renderer& renderer);
    static inline std::uint64_t changes = 0; // counts both

    static View From(const Camera& camera);
    // Those on the layers that lie within the view.
    static void FindSeen(View& view, LayerMask layers);

    // What any of a frame's views shows is visible.
    static void NoteSeen(const View& view);
    // Tells those that are seen now or no longer. Listeners may end what a picture still shows, so it must be whole.
    static void TellChanges();
};

} // namespace engine
