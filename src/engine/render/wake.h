#pragma once

#include <deque>

#include "engine/render/mesh.h"
#include "engine/render/renderer.h"

namespace engine {

// Foam that a moving hull leaves on the sea, as one sheet: it begins all around the hull, and the waves from the bow,
// the wash along the sides and the churned water behind the stern spread and fade together. Its object lies at the
// middle of the hull.
class Wake final : public Renderer {
public:
    float bow = 3.5f; // metres ahead of the object, where the hull meets the water
    float stern = 3.5f;
    float hullWidth = 2.6f;
    float spread = 0.7f;   // speed of the waves aside, as a share of the hull's
    float fullSpeed = 8;   // metres a second from which on they are as strong as they get
    float lifetime = 2.5f; // seconds

    Wake();

    const Mesh* Shape(const View& view) override;
    glm::mat4 Placement() const override { return glm::mat4(1); }

    static void Describe(TypeBuilder<Wake>& type);

protected:
    Bounds FindWorldBounds() const override;

private:
    // Where the hull was.
    struct Mark {
        Vector2 place;
        Vector2 ahead;
        float way;   // that it had come, in metres
        float speed; // ahead
        float age = 0;
    };

    void OnDisabled() override;
    void OnLateFrame() override;
    void Follow();
    // Its corners hold how thick foam lies there, and how much of its life is left.
    void AddRow(const Mark& mark);
    void JoinRows();

    std::deque<Mark> marks; // the latest one is first, and moves with the hull
    Mesh mesh;
};

} // namespace engine
