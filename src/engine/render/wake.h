#pragma once

#include <vector>

#include "engine/render/mesh.h"
#include "engine/render/renderer.h"

namespace engine {

// Foam around a hull, and the pieces of it that come loose at the stem, along the sides and behind the stern of a
// moving one, drift apart and melt away. Its object lies at the middle of the hull.
class Wake final : public Renderer {
public:
    float length = 6.9f; // metres of the hull, where it meets the water
    float width = 2.34f;
    float spread = 0.5f;   // speed of the waves aside, as a share of the hull's
    float fullSpeed = 8;   // metres a second from which on foam is as thick as it gets
    float lifetime = 2.2f; // seconds, of pieces that last longest

    Wake();

    const Mesh* Shape(const View& view) override;
    glm::mat4 Placement() const override { return glm::mat4(1); }

    static void Describe(TypeBuilder<Wake>& type);

protected:
    Bounds FindWorldBounds() const override;

private:
    struct Piece {
        Vector2 place; // where it came loose
        Vector2 drift; // metres a second, at first
        float size;    // metres from its middle
        float lifetime;
        int seed;
        bool isBelow; // the surface: bubbles that brighten the water
        float age = 0;
    };

    struct Paint {
        float opacity = 1;
        float white = 1; // from bubbles below the surface to foam
        float bright = 1;
    };
    // Along the waterline, in metres.
    struct Band {
        float inwards = 0;
        float outwards = 0;
        float height = 0; // of its outer edge
        Paint paint{};
    };

    void OnDisabled() override;
    void OnLateFrame() override;
    void Follow();
    void ShedAt(const Vector2& middle);
    // Places are shares of the hull's half width and half length.
    Vector2 OnHull(const Vector2& place) const;
    Vector2 Ahead() const;
    float Strength() const; // of all foam, up to 1

    // Its height is above the water. What lies inside is 1 in the middle of a piece and 0 on its edge.
    void AddCorner(const Vector2& place, float height, float inside, const Paint& paint);
    void AddBand(const Band& band);
    void AddPiece(const Piece& piece);

    std::vector<Piece> pieces;
    Vector2 lastPlace{0, 0};
    float speed = 0; // ahead
    float way = 0;   // since pieces came loose
    int shed = 0;
    bool isFollowing = false;
    Mesh mesh;
};

} // namespace engine
