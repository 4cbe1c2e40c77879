/*
 * Draws triangle bodies into a square grid of heights and colours as seen from above, and measures
 * distances over such a grid. The constructor of Ground hands each body to Add, which draws its
 * faces into an Outline of its own, leaves out the pixels where the body hangs over the water, and
 * merges the rest so that the highest surface wins. DistancesTo stands apart from this: it takes
 * marks on a square picture and runs SpreadAlong over the columns, then over the rows. Rows count
 * southwards while the world's z grows northwards, so PlaceOf and Add both flip that axis.
 */
#include "authoring/ground.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <limits>

using namespace engine;

namespace authoring {
namespace {

// Being larger than any number, it gives way to the first height that std::min compares with it,
// and it marks distances that are not found yet.
constexpr float unknown = std::numeric_limits<float>::infinity();

// What one body shows to somebody above and below it, within its own box of pixels.
class Outline {
public:
    struct Seen {
        float top = Ground::none;
        float bottom = unknown;
        std::uint32_t colour = 0;
    };

    // A high corner below the low one gives an empty box instead of a negative size.
    Outline(const IntVector2& low, const IntVector2& high)
        : low(low), size(glm::max(high - low + 1, IntVector2(0))), seen(static_cast<std::size_t>(size.x) * size.y) {}

    // Corners are in pixels, with their height between.
    void AddFace(const std::array<Vector3, 3>& corners, std::uint32_t colour) {
        // Twice the signed area of the triangle between a, b and the place. The sign tells on
        // which side of the line from a to b the place lies.
        const auto side = [](const Vector3& a, const Vector3& b, float x, float y) {
            return (b.x - a.x) * (y - a.z) - (b.z - a.z) * (x - a.x);
        };
        // A positive value counts as a face that looks up. Dividing by it makes the weights
        // positive inside the face whichever way its corners run. With corners at (0, 0), (4, 0)
        // and (0, 4) it is 16, and the pixel (1, 1) gets the weights 8/16, 4/16 and the remaining
        // 0.25.
        const float whole = side(corners[0], corners[1], corners[2].x, corners[2].z);
        // A face seen edge-on covers no pixel and would divide by zero below.
        if (whole == 0) return;
        const Vector3 least = glm::min(glm::min(corners[0], corners[1]), corners[2]);
        const Vector3 most = glm::max(glm::max(corners[0], corners[1]), corners[2]);
        const IntVector2 from = glm::max(IntVector2(glm::floor(Vector2(least.x, least.z))), low);
        const IntVector2 to = glm::min(IntVector2(glm::ceil(Vector2(most.x, most.z))), low + size - 1);
        for (int y = from.y; y <= to.y; ++y) {
            for (int x = from.x; x <= to.x; ++x) {
                const float first = side(corners[1], corners[2], x, y) / whole;
                const float second = side(corners[2], corners[0], x, y) / whole;
                const float third = 1 - first - second;
                if (first < 0 || second < 0 || third < 0) continue;
                Add({x, y}, first * corners[0].y + second * corners[1].y + third * corners[2].y, whole > 0, colour);
            }
        }
    }

    // Calls take with what stands in the water, not what hangs over it.
    template <class Take>
    void ForEach(Take take) const {
        // Call ForEach only after the last AddFace, since the lowest underside decides. A pixel
        // with its underside at 0.5 is kept, one at 0.6 hangs, and one without any underside
        // counts as standing.
        constexpr float highestTide = 0.5f;
        for (std::size_t at = 0; at < seen.size(); ++at) {
            const bool isThere = seen[at].top > Ground::none;
            const bool hangs = seen[at].bottom != unknown && seen[at].bottom > highestTide;
            const int column = static_cast<int>(at) % size.x, row = static_cast<int>(at) / size.x;
            if (isThere && !hangs) take(low + IntVector2(column, row), seen[at]);
        }
    }

private:
    void Add(const IntVector2& pixel, float height, bool looksUp, std::uint32_t colour) {
        Seen& here = seen[static_cast<std::size_t>(pixel.y - low.y) * size.x + (pixel.x - low.x)];
        if (!looksUp) {
            here.bottom = std::min(here.bottom, height);
        } else if (height > here.top) {
            here.top = height;
            here.colour = colour;
        }
    }

    // size has to be declared before seen, whose length is reckoned from it.
    IntVector2 low, size;
    std::vector<Seen> seen;
};

// Squares of distances along one line, of which some are known.
void SpreadAlong(std::vector<float>& line, std::vector<int>& centres, std::vector<float>& starts) {
    // Each known entry is the foot of a parabola, and the result is the lowest of them at every
    // place. centres holds the parabolas that are lowest somewhere, starts where each begins to be
    // so. Both must be as long as the line.
    const int count = static_cast<int>(line.size());
    int last = -1;
    const auto meeting = [&](int a, int b) {
        return (line[b] + static_cast<float>(b) * b - line[a] - static_cast<float>(a) * a) / (2.0f * (b - a));
    };
    for (int at = 0; at < count; ++at) {
        // Two unknown entries would make meeting subtract infinity from infinity.
        if (line[at] == unknown) continue;
        while (last >= 0 && meeting(centres[last], at) <= starts[last]) --last;
        ++last;
        // Zeros at 1 and 5 meet at (25 - 1) / 8 = 3, so the second parabola rules from there on.
        starts[last] = last == 0 ? -unknown : meeting(centres[last - 1], at);
        centres[last] = at;
    }
    // A line without known entries stays unknown; the pass across it may still fill it.
    if (last < 0) return;
    // The loop overwrites entries that later places still need as their centre's value.
    const std::vector<float> known = line;
    for (int at = 0, nearest = 0; at < count; ++at) {
        while (nearest < last && starts[nearest + 1] < at) ++nearest;
        const float away = static_cast<float>(at - centres[nearest]);
        line[at] = known[centres[nearest]] + away * away;
    }
}

} // namespace

Ground::Ground(const std::vector<murkwell::CombineInstance>& bodies, const Area& area, int pixels)
    : area(area),
      pixels(pixels),
      metresAPixel(area.size / pixels),
      heights(static_cast<std::size_t>(pixels) * pixels, none),
      colours(heights.size()) {
    for (const auto& body : bodies) Add(body);
}

Vector2 Ground::PlaceOf(std::size_t pixel) const {
    // Middles of pixels, as shares from the centre: with 4 pixels over 8 metres around the origin,
    // pixel 0 lies at (-3, 3). toPixels in Add is the inverse and must change along with this.
    const Vector2 share((pixel % pixels + 0.5f) / pixels - 0.5f, 0.5f - (pixel / pixels + 0.5f) / pixels);
    return area.centre + share * area.size;
}

void Ground::Add(const murkwell::CombineInstance& body) {
    const Mesh& mesh = *body.mesh;
    const Bounds bounds = mesh.bounds.Moved(body.placement);
    const auto toPixels = [&](const Vector3& place) {
        const Vector2 away = (Vector2(place.x, place.z) - area.centre) / metresAPixel;
        const float middle = (pixels - 1) / 2.0f;
        return Vector3(middle + away.x, place.y, middle - away.y);
    };
    // The low corner has the smallest z and thus the largest row, so the box below takes its rows
    // crosswise.
    const Vector3 west = toPixels(bounds.Low()), east = toPixels(bounds.High());
    const Vector2 last(static_cast<float>(pixels - 1));
    if (east.x < 0 || west.z < 0 || west.x > last.x || east.z > last.y) return;
    Outline outline(glm::clamp(Vector2(west.x, east.z), Vector2(0), last),
                    glm::clamp(Vector2(east.x, west.z) + 1.0f, Vector2(0), last));
    for (std::size_t face = 0; face + 2 < mesh.indices.size(); face += 3) {
        std::array<Vector3, 3> corners;
        for (std::size_t corner = 0; corner < 3; ++corner) {
            const Vector3& position = mesh.vertices[mesh.indices[face + corner]].position;
            corners[corner] = toPixels(Vector3(body.placement * Vector4(position, 1)));
        }
        // A face has a single colour, that of its third corner.
        outline.AddFace(corners, mesh.vertices[mesh.indices[face + 2]].colour);
    }
    // Hanging is judged for each body by itself, so a bridge does not hide the land beneath it.
    outline.ForEach([&](const IntVector2& pixel, const Outline::Seen& seen) {
        const std::size_t at = static_cast<std::size_t>(pixel.y) * pixels + pixel.x;
        if (seen.top <= heights[at]) return;
        heights[at] = seen.top;
        colours[at] = seen.colour;
    });
}

// marked must hold pixels * pixels entries. For a single mark 3 columns and 4 rows away, the
// columns give 16, the rows add 9, and the root is 5. Without any mark all distances are infinite.
std::vector<float> DistancesTo(const std::vector<bool>& marked, int pixels) {
    const auto side = static_cast<std::size_t>(pixels);
    std::vector<float> squares(marked.size());
    for (std::size_t at = 0; at < marked.size(); ++at) squares[at] = marked[at] ? 0 : unknown;
    std::vector<float> line(side), starts(side);
    std::vector<int> centres(side);
    const auto spread = [&](std::size_t start, std::size_t step) {
        for (std::size_t at = 0; at < side; ++at) line[at] = squares[start + at * step];
        SpreadAlong(line, centres, starts);
        for (std::size_t at = 0; at < side; ++at) squares[start + at * step] = line[at];
    };
    for (std::size_t column = 0; column < side; ++column) spread(column, side);
    for (std::size_t row = 0; row < side; ++row) spread(row * side, 1);
    for (float& square : squares) square = std::sqrt(square);
    return squares;
}

} // namespace authoring
