#pragma once

#include <deque>
#include <span>

#include "engine/render/mesh.h"
#include "engine/render/renderer.h"

namespace engine {

// Foam around a hull and, of a moving one, a white body behind the stern and an arm from each side of the bow, which
// thin out, open into holes and fade as lace. Its object lies at the middle of the hull.
class Wake final : public Renderer {
public:
    float length = 6.9f; // metres of the hull, where it meets the water
    float width = 2.34f;
    float spread = 0.36f; // speed of the waves aside, as a share of the hull's
    float fullSpeed = 8;  // metres a second from which on foam is as thick as it gets
    float lifetime = 3;   // seconds until foam is gone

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
        float way = 0; // metres sailed until there
        float speed = 0;
        int number = 0;
        float age = 0;
    };
    // A place on the waterline where foam begins, in shares of the hull's half width and half length.
    struct Source {
        Vector2 place;
        float drift;  // aside, as a share of that of the waves from the bow
        float foam;   // how thick it begins
        float fading; // how much sooner it thins out than evenly
        float inMask; // metres aside
        float heap;   // metres that it is thrown up
    };
    static const Source arm[5], body[7];

    struct Strip {
        std::span<const Source> sources;
        float side = 1;      // 1 to the right, -1 to the left
        float finer = 1;     // than others its foam breaks up along the way
        bool closes = false; // again, behind the hull that has parted the water
    };

    struct Foam {
        float thick; // share of the water that it whitens; above 1 it has no holes
        float bright = 1;
        float opacity = 1;
    };

    // A place on the waterline.
    struct Edge {
        Vector2 place, outwards;
        float lapping; // how far the water reaches there, around 1
    };

    void OnDisabled() override;
    void OnLateFrame() override;
    void Follow();
    // A place in shares of the hull's half width and half length.
    Vector2 OnHull(const Vector2& place, const Vector2& ahead) const;
    float StrengthAt(const Mark& mark) const; // of all foam, up to 1

    void AddCorner(const Vector2& place, float height, const Vector2& inMask, const Foam& foam);
    void JoinRows(std::uint32_t across);
    void AddCollar();
    void AddRipples();
    Edge EdgeAt(int corner, const Mark& now) const;
    void AddStrip(const Strip& strip);
    void AddFoam(const Mark& mark, const Source& source, const Strip& strip);

    std::deque<Mark> marks; // the newest first
    Mesh mesh;
};

} // namespace engine
