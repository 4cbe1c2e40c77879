#include "authoring/foam_mask.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <limits>
#include <numeric>
#include <vector>

#include "authoring/sea_chart.h"
#include "engine/math/noise.h"
#include "engine/render/texture.h"

using namespace engine;

namespace authoring {
namespace {

constexpr int pixels = 256; // from side to side

// Places run from 0 to 1 over the picture.
Vector2 Bent(const Vector2& place) {
    const Vector2 turn = place * glm::two_pi<float>();
    const float x = std::sin(turn.x + 2 * turn.y) + 0.5f * std::sin(5 * turn.y - 3 * turn.x);
    const float y = std::sin(2 * turn.x - turn.y + 1) + 0.5f * std::sin(4 * turn.x + 3 * turn.y + 2);
    return place + 0.025f * Vector2(x, y);
}

// The middle of the bubble in a square of the grid, in squares.
Vector2 MiddleIn(const IntVector2& square, int across) {
    const int x = (square.x + across) % across, y = (square.y + across) % across;
    return Vector2(square) + 0.5f + 0.95f * (Vector2(Speckle(across, x, y), Speckle(across + 1, x, y)) - 0.5f);
}

// How much farther the second bubble's middle is than the nearest: 0 on the wall between them.
float FromWall(const Vector2& place, int bubblesAcross) {
    const Vector2 inSquares = place * static_cast<float>(bubblesAcross);
    const IntVector2 square(glm::floor(inSquares));
    float nearest = std::numeric_limits<float>::max(), second = nearest;
    for (int y = -2; y <= 2; ++y) {
        for (int x = -2; x <= 2; ++x) {
            const float away = glm::distance(inSquares, MiddleIn(square + IntVector2(x, y), bubblesAcross));
            second = std::min(second, std::max(nearest, away));
            nearest = std::min(nearest, away);
        }
    }
    return second - nearest;
}

float ThicknessAt(const Vector2& place) {
    const Vector2 bent = Bent(place), turn = place * glm::two_pi<float>();
    const float patches = std::sin(turn.x + turn.y + 2) + std::sin(2 * turn.y - turn.x);
    return FromWall(bent, 5) + 0.25f * FromWall(bent, 13) + 0.08f * patches;
}

} // namespace

void DrawFoamMask(const std::string& address) {
    std::vector<float> thicknesses;
    for (int at = 0; at < pixels * pixels; ++at) {
        thicknesses.push_back(ThicknessAt((Vector2(at % pixels, at / pixels) + 0.5f) / static_cast<float>(pixels)));
    }
    std::vector<int> order(thicknesses.size());
    std::iota(order.begin(), order.end(), 0);
    std::ranges::sort(order, {}, [&](int at) { return thicknesses[at]; });
    Texture picture;
    picture.SetSize(pixels, pixels);
    for (std::size_t rank = 0; rank < order.size(); ++rank) {
        const float share = static_cast<float>(rank) / static_cast<float>(order.size());
        picture.SetTexel(order[rank] % pixels, order[rank] / pixels, {share, share, share, 1});
    }
    SavePicture(picture, address);
}

} // namespace authoring
