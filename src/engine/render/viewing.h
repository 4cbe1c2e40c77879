#pragma once

#include <glm/mat4x4.hpp>
#include <vector>

#include "engine/math/bounds.h"

namespace engine {

class Camera;
class Renderer;

// What a camera sees at this moment.
struct View {
    const Camera* camera;
    glm::mat4 worldToCamera;
    glm::mat4 cameraToClip;
    glm::mat4 worldToClip;
    Vector3 position;
    Vector3 ahead;
    std::vector<Renderer*> seen;

    explicit View(const Camera& camera);
    bool Sees(const Bounds& bounds) const;

private:
    Vector4 sides[6]; // planes that face inwards
};

// Finds out which renderers each camera sees, tells them, and has it drawn when there is something to draw on.
class Viewing {
public:
    static void Add(Renderer& renderer);
    static void Remove(Renderer& renderer);

    // All cameras, in their order: the frame's step.
    static void Run();
    static void DrawNow(Camera& camera);

private:
    static void FindSeen(View& view);
    static void TellChanges();
};

} // namespace engine
