#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "engine/math/vectors.h"

namespace engine {

class Renderer;
struct View;

// Where something shows through the water around a camera, or throws its shadow on it. The rest can be drawn plainly.
class BusyWater {
public:
    void CentreOn(const Vector3& eye);

    void AddSeenThrough(Renderer& renderer, const View& view);
    void AddShadow(Renderer& renderer, const View& sun, const Vector3& sunwards);

    bool Touches(const Vector2& middle, float reach) const;

private:
    static constexpr int size = 64;

    // Squares on the sea, one bit each.
    struct Field {
        float square = 1; // its side, in metres
        Vector2 corner{0, 0};
        std::array<std::uint64_t, size> rows{};

        void CentreOn(const Vector2& middle);
        void Mark(const Vector2& low, const Vector2& high);
        bool IsMarked(const Vector2& low, const Vector2& high) const;
        bool Covers(const Vector2& low, const Vector2& high) const;
        template <class Visit>
        void VisitRows(const Vector2& low, const Vector2& high, Visit visit) const;
    };

    // Where lines through the corners towards the light, or from a lamp or an eye (w: 1), meet the water.
    void Add(std::span<const Vector3> corners, const Vector4& light);

    Field near, far;
};

} // namespace engine
