#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/vectors.h"
#include "places/scatter/baked_instance.h"

namespace authoring {

// A square of the world.
struct Area {
    engine::Vector2 centre{0, 0};
    float size = 0; // metres
};

// What stands in the sea as seen from above, pixel by pixel, from the north-western corner on.
class Ground {
public:
    static constexpr float none = -1e6f;

    Ground(const std::vector<murkwell::CombineInstance>& bodies, const Area& area, int pixels);

    engine::Vector2 PlaceOf(std::size_t pixel) const;

    const Area area;
    const int pixels; // from side to side
    const float metresAPixel;
    std::vector<float> heights; // above the sea
    std::vector<std::uint32_t> colours;

private:
    void Add(const murkwell::CombineInstance& body);
};

// How far each pixel is from the next one that is marked, in pixels.
std::vector<float> DistancesTo(const std::vector<bool>& marked, int pixels);

} // namespace authoring
