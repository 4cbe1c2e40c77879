#pragma once

#include <array>
#include <glm/mat4x4.hpp>

#include "engine/math/bounds.h"

namespace engine {

class Mesh;

// How high the ground reaches around an eye, and with that what it hides.
class Skyline {
public:
    void CentreOn(const Vector3& eye);
    void Add(const Mesh& ground, const glm::mat4& placement);
    bool Hides(const Bounds& box) const;

private:
    static constexpr int count = 1024;

    // A small angle of the way round. All that is farther than the ground and lower than the line over it is hidden.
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
