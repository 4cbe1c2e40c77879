#pragma once

#include <array>
#include <glm/mat4x4.hpp>

#include "engine/math/bounds.h"

namespace engine {

class Land;

// How high lands reach around an eye, and with that what they hide.
class Skyline {
public:
    void CentreOn(const Vector3& eye);
    void Add(const Land& land, const glm::mat4& placement);
    bool Hides(const Bounds& box) const;

private:
    static constexpr int count = 1024;

    // A small angle of the way round. All that is farther than the land and lower than the line over it is hidden.
    struct Column {
        float slope = -1e9f;
        float distance = 0;
    };
    struct Sight {
        float column, slope, distance;
    };
    Sight SightOf(const Vector3& place) const;
    void Raise(const Sight& first, const Sight& second);

    Vector3 eye{0, 0, 0};
    bool isEmpty = true;
    std::array<Column, count> columns;
};

} // namespace engine
