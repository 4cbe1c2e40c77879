#pragma once

#include <deque>

#include "engine/render/mesh.h"
#include "engine/render/renderer.h"

namespace engine {

// What a hull leaves on the sea: to each side the foam of a wave that runs away from its bow, and churned water behind
// its stern. Its object lies at the middle of the hull.
class Wake final : public Renderer {
public:
    float bow = 2.8f; // metres ahead of the object
    float stern = 2.4f;
    float hullWidth = 1.8f;
    float spread = 0.6f;   // speed of the waves aside, as a share of the hull's
    float fullSpeed = 6;   // metres a second from which on they are as strong as they get
    float lifetime = 2.6f; // seconds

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
    void AddWave(float side);
    void AddChurn();
    // A row across a wave or the churned water, whose side is 0.
    void AddRow(const Mark& mark, const Vector2& middle, const Vector2& toEdge, float side);
    void JoinRows(std::size_t firstVertex);

    std::deque<Mark> marks; // the latest one is first, and moves with the hull
    Mesh mesh;
};

} // namespace engine
