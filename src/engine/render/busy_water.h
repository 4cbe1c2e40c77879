#pragma once

#include <array>
#include <cstdint>

#include "engine/math/bounds.h"

namespace engine {

class Renderer;
class Sea;
struct View;

// Where something shows on the water around a camera. The rest can be drawn plainly.
class BusyWater {
public:
    void CentreOn(const Vector3& eye);

    void AddSeenThrough(Renderer& renderer, const View& view, const Sea& sea);
    void AddShadow(Renderer& renderer, const View& sun, const Vector3& sunwards);

    bool Touches(const Vector2& low, const Vector2& high) const;

private:
    static constexpr int size = 64;

    float highestWave = 0;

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

    // Where lines from the box, between those heights, meet the water on their way to the eye (w: 1) or away from the
    // sun, if that isn't too far.
    void Add(const Bounds& box, float lowest, float highest, const Vector4& light, float farthest);

    std::array<Field, 4> fields; // the finest first
};

} // namespace engine
