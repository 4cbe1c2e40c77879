#include "authoring/foam_mask.h"

#include <algorithm>
#include <array>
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

constexpr int pixels = 512; // from side to side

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

// A corner of a land of flat triangles, moved out of line; z: its height.
Vector3 CornerAt(const IntVector2& square, int across) {
    const int x = (square.x + across) % across, y = (square.y + across) % across;
    const auto chance = [&](int seed) { return Speckle(across + seed, x, y); };
    return {Vector2(square) + 0.6f * (Vector2(chance(2), chance(3)) - 0.5f), chance(4)};
}

// Then height is that of the triangle there.
bool IsIn(const std::array<Vector3, 3>& corners, const Vector2& place, float& height) {
    const Vector3 along = corners[1] - corners[0], aside = corners[2] - corners[0];
    const Vector2 to = place - Vector2(corners[0]);
    const float area = along.x * aside.y - aside.x * along.y;
    const float first = (to.x * aside.y - aside.x * to.y) / area, second = (along.x * to.y - to.x * along.y) / area;
    constexpr float least = -1e-4f; // seams belong to both
    if (first < least || second < least || first + second > 1 - least) return false;
    height = corners[0].z + first * along.z + second * aside.z;
    return true;
}

// Its shores have corners, as the sea's faces have. An even number of squares repeats without seams.
float FacetedHeight(const Vector2& place, int across) {
    const Vector2 inSquares = place * static_cast<float>(across);
    const IntVector2 middle(glm::floor(inSquares));
    float height = 0;
    for (int at = 0; at < 9; ++at) {
        const IntVector2 square = middle + IntVector2(at % 3 - 1, at / 3 - 1);
        const auto corner = [&](int x, int y) { return CornerAt(square + IntVector2(x, y), across); };
        const int turn =
            (square.x + square.y) & 1; // neighbours are halved crosswise, else all shores would slant alike
        const Vector3 from = corner(turn, 0), to = corner(1 - turn, 1);
        if (IsIn({from, to, corner(1 - turn, 0)}, inSquares, height)) break;
        if (IsIn({from, to, corner(turn, 1)}, inSquares, height)) break;
    }
    return height;
}

float CapThicknessAt(const Vector2& place) {
    return FacetedHeight(place, 8) + 0.8f * FacetedHeight(place, 18) + 0.4f * FacetedHeight(place, 34);
}

// How deep a place lies in its bubble, whose corners are round: 0 on the walls.
float IntoBubble(const Vector2& place, int bubblesAcross) {
    constexpr float sharpness = 9; // of the corners
    const Vector2 inSquares = place * static_cast<float>(bubblesAcross);
    const IntVector2 square(glm::floor(inSquares));
    std::array<Vector2, 25> ways; // to the middles around
    for (int at = 0; at < 25; ++at) {
        ways[at] = MiddleIn(square + IntVector2(at % 5 - 2, at / 5 - 2), bubblesAcross) - inSquares;
    }
    const Vector2 own = std::ranges::min(ways, {}, [](const Vector2& way) { return glm::dot(way, way); });
    float walls = 0;
    for (const Vector2& other : ways) {
        if (other != own) walls += std::exp(-sharpness * glm::dot((own + other) / 2.0f, glm::normalize(other - own)));
    }
    return -std::log(walls) / sharpness;
}

// Wide meshes with ever smaller holes in their threads, thicker here and thinner there.
float LaceThicknessAt(const Vector2& place) {
    const Vector2 bent = Bent(place), wavy = bent + 0.3f * (Bent(3.0f * place) - 3.0f * place);
    const float holes = std::max({IntoBubble(wavy, 5), 0.8f * IntoBubble(wavy, 13), 0.55f * IntoBubble(bent, 29)});
    return holes + 0.45f * IntoBubble(wavy, 5) + 0.07f * FacetedHeight(place, 6);
}

using Pattern = float (*)(const Vector2& place);

// For each pixel, the share of all where the pattern is lower.
std::vector<float> Shares(Pattern pattern) {
    std::vector<float> values;
    for (int at = 0; at < pixels * pixels; ++at) {
        values.push_back(pattern((Vector2(at % pixels, at / pixels) + 0.5f) / static_cast<float>(pixels)));
    }
    std::vector<int> order(values.size());
    std::iota(order.begin(), order.end(), 0);
    std::ranges::sort(order, {}, [&](int at) { return values[at]; });
    for (std::size_t rank = 0; rank < order.size(); ++rank) {
        values[order[rank]] = static_cast<float>(rank) / static_cast<float>(order.size());
    }
    return values;
}

void Draw(const std::vector<float>& reds, const std::vector<float>& greens, const std::string& address) {
    Texture picture;
    picture.SetSize(pixels, pixels);
    for (int at = 0; at < pixels * pixels; ++at)
        picture.SetTexel(at % pixels, at / pixels, {reds[at], greens[at], 0, 1});
    SavePicture(picture, address);
}

} // namespace

void DrawFoamMask(const std::string& address) {
    Draw(Shares(&ThicknessAt), std::vector<float>(pixels * pixels), address);
}
void DrawCapsMask(const std::string& address) { Draw(Shares(&CapThicknessAt), Shares(&LaceThicknessAt), address); }

} // namespace authoring
