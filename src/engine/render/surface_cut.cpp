/*
 * Covers the sea around the camera with triangles, wide ones far away and small ones close by.
 * Make starts from four squares, and Halve splits their triangles until they are small enough,
 * dropping what is out of view or behind the skyline. Keep sorts the rest into lists, by foam and
 * by what may show on them, and these lists become the parts of one mesh. View, foam and wave
 * height must be set before the cutting starts, since the steps below read them.
 */
#include "engine/render/surface_cut.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

#include "engine/math/noise.h"
#include "engine/render/environment.h"
#include "engine/render/gl/solid_cells.h"
#include "engine/render/sea.h"
#include "engine/render/shared_numbers.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

constexpr float widest = 4096; // side of the squares that the surface is cut from, in metres
constexpr float finest = 1.7f; // longest side of the smallest triangles
constexpr float fineness = 12; // how many of its longest sides a triangle is away
constexpr float hazy = 300;    // metres from which on triangles may be wider still
constexpr float drift = 0.19f; // how far corners are moved, as a share of the longest side there

// Numbers from -1 to 1 that belong to a place.
Vector2 ChanceAt(const Vector2& place) {
    const IntVector2 point(place * 16.0f);
    return Vector2(Speckle(1, point.x, point.y), Speckle(2, point.x, point.y)) * 2.0f - 1.0f;
}

} // namespace

const Mesh& SurfaceCut::Make(const View& from) {
    view = &from;
    mesh.vertices.clear();
    mesh.indices.clear();
    isTaken.clear();
    foam.Gather();
    waveHeight = Sea::HighestWave() + 0.2f;
    doWavesBreak = Environment::foamAmount > firstBreakers;
    // In steps of 4096 m, so that triangles keep their places while the camera moves. The eye is
    // at most 2048 m from this middle along either axis, which leaves at least 2048 m of sea on
    // each side.
    const Vector2 middle = glm::round(Vector2(view->position.x, view->position.z) / widest) * widest;
    for (const Vector2 side : {Vector2(-1, -1), Vector2(-1, 1), Vector2(1, 1), Vector2(1, -1)}) {
        AddSquare(middle, middle + side * widest);
    }
    mesh.parts.clear();
    // Empty lists make parts too, so the foamy part of a set is always at twice its number, and
    // the calm one follows it.
    for (unsigned shows = 0; shows <= ALL; ++shows) {
        MoveToMesh(foamyParts[shows], shows, false);
        MoveToMesh(calmParts[shows], shows, true);
    }
    ++mesh.version;
    return mesh;
}

void SurfaceCut::MoveToMesh(std::vector<std::uint32_t>& indices, unsigned shows, bool isCalm) {
    const auto first = static_cast<std::uint32_t>(mesh.indices.size());
    const auto count = static_cast<std::uint32_t>(indices.size());
    const bool isPlain = !(shows & GROUND);
    mesh.parts.push_back({first, count, isPlain, !(shows & IMAGES), isCalm, isPlain && shows & SHADOWS});
    mesh.indices.insert(mesh.indices.end(), indices.begin(), indices.end());
    indices.clear();
}

void SurfaceCut::AddSquare(const Vector2& inner, const Vector2& outer) {
    const Corner from = Add(inner, inner), to = Add(outer, outer);
    constexpr float diagonal = widest * glm::root_two<float>();
    Halve({{from, to, Add({outer.x, inner.y}, {outer.x, inner.y})}, diagonal});
    Halve({{to, from, Add({inner.x, outer.y}, {inner.x, outer.y})}, diagonal});
}

// The flags in isTaken must grow along with the vertices. Corners hold an index, because the
// vertices may move in memory as more are added.
SurfaceCut::Corner SurfaceCut::Add(const Vector2& place, const Vector2& shown) {
    mesh.vertices.emplace_back().position = {shown.x, foam.At(shown), shown.y};
    isTaken.push_back(false);
    return {place, static_cast<std::uint32_t>(mesh.vertices.size() - 1)};
}

// Triangles on both sides of an edge each add a vertex of their own here. The two coincide because
// chance depends on the unmoved place alone.
SurfaceCut::Corner SurfaceCut::AddBetween(const Corner& first, const Corner& second, float reach, float ownShare) {
    const Vector2 place = (first.place + second.place) * 0.5f;
    const Vector2 inLine = (Shown(first) + Shown(second)) * 0.5f;
    return Add(place, glm::mix(inLine, place + ChanceAt(place) * reach, ownShare));
}

Vector2 SurfaceCut::Shown(const Corner& corner) const {
    const Vector3& position = mesh.vertices[corner.index].position;
    return {position.x, position.z};
}

void SurfaceCut::Halve(const Triangle& triangle) {
    const auto& [first, second, right] = triangle.corners;
    const float length = triangle.length, half = length * glm::one_over_root_two<float>();
    const Vector2 middle = (first.place + second.place) * 0.5f;
    // Half the length reaches the unmoved corners; the rest leaves room for drift and waves.
    if (!view->Sees({middle.x, 0, middle.y}, length * (0.5f + 2 * drift) + waveHeight)) return;
    const bool isWorthALook = length > 20 && length < 200;
    if (isWorthALook && view->skyline.Hides({{middle.x, 0, middle.y}, {length * 0.42f, waveHeight, length * 0.42f}}))
        return;
    const unsigned shows = ShownBy(triangle);
    const Face face{(Shown(first) + Shown(second) + Shown(right)) / 3.0f, ChanceAt((middle + right.place) * 0.5f)};
    const float longest = LongestAt(middle);
    // This choice may depend only on the longest side and its middle, which the neighbour shares.
    // Anything taken from the third corner would open cracks.
    if (length <= longest) return Keep(triangle, face, shows);
    // With a length of 16 and a half of 11.3, a limit of 16 gives 0, 14 gives 0.43 and 11.3 gives
    // 1. So the new corner has its full form by the time the halves may be split themselves.
    const float ownShare = std::min((length - longest) / (length - half), 1.0f);
    const Corner between = AddBetween(first, second, longest * drift, ownShare);
    Halve({{right, first, between}, half, face, ownShare, shows});
    Halve({{second, right, between}, half, face, ownShare, shows});
}

// There the water mirrors too little for images to show.
bool SurfaceCut::IsRightBelow(const Vector2& low, const Vector2& high) const {
    const Vector2 eye(view->position.x, view->position.z);
    // Measured to the farthest corner of the rectangle, so all of it must lie within 16 m,
    // whatever the height of the eye.
    return glm::length(glm::max(glm::abs(low - eye), glm::abs(high - eye))) < 16;
}

unsigned SurfaceCut::ShownBy(const Triangle& triangle) const {
    const auto& [first, second, right] = triangle.corners;
    const float moved = drift * triangle.length;
    const Vector2 low = glm::min(glm::min(first.place, second.place), right.place) - moved;
    const Vector2 high = glm::max(glm::max(first.place, second.place), right.place) + moved;
    const Bounds box = Bounds::Between({low.x, -waveHeight, low.y}, {high.x, waveHeight, high.y});
    // Only a triangle whose whole still had GROUND can keep it here, so the search narrows with
    // each halving.
    if (triangle.shows & GROUND && view->busyWater.Touches(low, high)) return ALL;
    unsigned shows = 0;
    if (triangle.shows & SHADOWS && view->shadedWater.Touches(low, high)) shows |= SHADOWS;
    if (triangle.shows & IMAGES && !IsRightBelow(low, high) && ShowsIn(view->images, box, *view)) shows |= IMAGES;
    return shows;
}

float SurfaceCut::LongestAt(const Vector2& place) const {
    const float away = glm::distance(Vector3(place.x, 0, place.y), view->position);
    // At 120 m this gives 14 m, at 300 m 50 m. Since it never falls below the finest length,
    // halving comes to an end.
    return std::max(away * (1 + away / hazy) / fineness, finest);
}

// The last corner carries the middle and chance of its face, so it can't be the last of two faces.
// Turning the corners looks for a free one and keeps their winding.
void SurfaceCut::Keep(const Triangle& triangle, const Face& own, unsigned shows) {
    std::array corners{triangle.corners[0].index, triangle.corners[1].index, triangle.corners[2].index};
    for (int turn = 0; turn < 3 && isTaken[corners[2]]; ++turn) {
        std::rotate(corners.begin(), corners.begin() + 1, corners.end());
    }
    // After three turns the corners are back in their first order, so this copies the vertex that
    // stands last.
    if (isTaken[corners[2]]) corners[2] = Add({}, Shown(triangle.corners[2])).index;
    isTaken[corners[2]] = true;
    const Vector2 middle = glm::mix(triangle.parent.middle, own.middle, triangle.ownShare);
    // Taken only now, as Add may have moved the vertices.
    MeshVertex& last = mesh.vertices[corners[2]];
    last.normal = {middle.x, 0, middle.y};
    last.uv = glm::mix(triangle.parent.chance, own.chance, triangle.ownShare);
    const bool isFoamy = IsFoamy(triangle);
    // Foam too far away to have a form still needs the full shader set.
    if (!isFoamy && IsCovered(triangle)) shows = ALL;
    auto& indices = isFoamy ? foamyParts[shows] : calmParts[shows];
    indices.insert(indices.end(), corners.begin(), corners.end());
}

// From afar foam has no form: that of breakers, which is large, only beyond where the shader lets them fade.
bool SurfaceCut::IsFoamy(const Triangle& triangle) const {
    // Lengths shrink by the root of 2, so the limit of 27.2 m lets in triangles of up to 22.6 m,
    // with foam on them or not.
    if (doWavesBreak) return triangle.length <= 16 * finest;
    return triangle.length <= 3 * finest && IsCovered(triangle);
}

bool SurfaceCut::IsCovered(const Triangle& triangle) const {
    return std::ranges::any_of(triangle.corners,
                               [this](const Corner& corner) { return mesh.vertices[corner.index].position.y > 0; });
}

} // namespace engine
