#include "engine/render/busy_water.h"

#include <algorithm>
#include <glm/common.hpp>
#include <limits>

#include "engine/render/outline.h"

namespace engine {
namespace {

constexpr float highestWave = 1.5f;
constexpr float deepestSight = -4; // metres, into the water
constexpr float farthestSight = 7;

bool AreAll(std::span<const Vector3> corners, auto isSo) { return std::ranges::all_of(corners, isSo, &Vector3::y); }

} // namespace

void BusyWater::CentreOn(const Vector3& eye) {
    near.square = 4;
    far.square = 16;
    for (Field* field : {&near, &far}) field->CentreOn({eye.x, eye.z});
}

void BusyWater::AddSeenThrough(Renderer& renderer, const View& view) {
    if (renderer.WorldBounds().Low().y >= highestWave) return;
    AddOutline(renderer, view, [&](std::span<const Vector3> corners) {
        const bool isAway = AreAll(corners, [](float y) { return y >= highestWave; }) ||
                            AreAll(corners, [](float y) { return y <= deepestSight; });
        if (!isAway) Add(corners, Vector4(view.position, 1));
    });
}

void BusyWater::AddShadow(Renderer& renderer, const View& sun, const Vector3& sunwards) {
    if (renderer.WorldBounds().High().y <= 0) return;
    AddOutline(renderer, sun, [&](std::span<const Vector3> corners) {
        if (!AreAll(corners, [](float y) { return y <= 0; })) Add(corners, Vector4(sunwards, 0));
    });
}

void BusyWater::Add(std::span<const Vector3> corners, const Vector4& light) {
    Vector2 low(std::numeric_limits<float>::max()), high = -low;
    for (Vector3 corner : corners) {
        // What shows through is below the water, and what throws shadows above it.
        corner.y = light.w > 0 ? std::clamp(corner.y, deepestSight, 0.0f) : std::max(corner.y, 0.0f);
        const Vector3 towards = Vector3(light) - corner * light.w;
        Vector3 way = towards * (-corner.y / std::max(towards.y, 0.05f));
        if (light.w > 0) way *= std::min(farthestSight / (glm::length(way) + 0.01f), 1.0f);
        const Vector3 met = corner + way;
        low = glm::min(low, Vector2(met.x, met.z));
        high = glm::max(high, Vector2(met.x, met.z));
    }
    near.Mark(low, high);
    far.Mark(low, high);
}

bool BusyWater::Touches(const Vector2& middle, float reach) const {
    const Vector2 low = middle - reach, high = middle + reach;
    return (near.Covers(low, high) ? near : far).IsMarked(low, high);
}

void BusyWater::Field::CentreOn(const Vector2& middle) {
    corner = (glm::floor(middle / square) - static_cast<float>(size / 2)) * square;
}

bool BusyWater::Field::Covers(const Vector2& low, const Vector2& high) const {
    return glm::all(glm::greaterThanEqual(low, corner)) && glm::all(glm::lessThan(high, corner + square * size));
}

template <class Visit>
void BusyWater::Field::VisitRows(const Vector2& low, const Vector2& high, Visit visit) const {
    const Vector2 first = glm::max(glm::floor((low - corner) / square), Vector2(0));
    const Vector2 last = glm::min(glm::floor((high - corner) / square), Vector2(size - 1));
    if (first.x > last.x || first.y > last.y) return;
    const std::uint64_t squares = ~0ull >> (size - 1 - static_cast<int>(last.x - first.x)) << static_cast<int>(first.x);
    for (int row = static_cast<int>(first.y); row <= static_cast<int>(last.y); ++row) visit(row, squares);
}

void BusyWater::Field::Mark(const Vector2& low, const Vector2& high) {
    VisitRows(low, high, [this](int row, std::uint64_t squares) { rows[row] |= squares; });
}

bool BusyWater::Field::IsMarked(const Vector2& low, const Vector2& high) const {
    std::uint64_t marked = 0;
    VisitRows(low, high, [&](int row, std::uint64_t squares) { marked |= rows[row] & squares; });
    return marked != 0;
}

} // namespace engine
