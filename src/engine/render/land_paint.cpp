/*
 * Gives each face of the land a colour and splits faces of hills where two kinds of ground meet.
 * Paint measures all vertices, then has Cut turn one face at a time into patches: CutHill parts
 * beach, meadow and rock, and Tread lays the footpaths over them. All cutting goes through CutOff,
 * which moves a part out of one patch into another. The faces must be complete before Paint runs,
 * as it replaces indices and returns one colour for each new face, in the same order.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <glm/geometric.hpp>
#include <utility>

#include "engine/math/colours.h"
#include "engine/math/noise.h"
#include "engine/render/land.h"

namespace engine {
namespace {

enum class Ground { SEA_FLOOR, WET_SAND, SAND, GRASS, ROCK, EARTH };

// The measures travel with the position, so that CutOff can blend them at a new corner and later
// cuts can still use them.
struct Corner {
    Vector3 position;
    float aboveBeach; // metres
    float steepness;  // metres that the land rises in one
};

// A flat part of a face with one colour. It has no corner that points inwards.
struct Patch {
    Ground ground = Ground::GRASS;
    std::vector<Corner> corners;
};

// Cuts off what lies where a measure, which grows evenly across the patch, is above 0.
template <class Measure>
Patch CutOff(Patch& patch, Ground ground, const Measure& measure) {
    const auto measured = [&](const Corner& corner) {
        const float value = measure(corner);
        return std::abs(value) < 0.01f ? 0 : value; // no splinters
    };
    const auto isOff = [&](const Corner& corner) { return measured(corner) > 0; };
    // An empty patch ends here too, so cuts can follow one another without a check.
    if (std::ranges::none_of(patch.corners, isOff)) return {ground, {}};
    if (std::ranges::all_of(patch.corners, isOff)) return {ground, std::exchange(patch.corners, {})};
    Patch rest{patch.ground, {}}, off{ground, {}};
    for (Patch* part : {&rest, &off}) part->corners.reserve(patch.corners.size() + 1);
    for (std::size_t index = 0; index < patch.corners.size(); ++index) {
        const Corner &here = patch.corners[index], &next = patch.corners[(index + 1) % patch.corners.size()];
        const float at = measured(here), then = measured(next);
        // A corner right on the line belongs to both parts, so no further one is made next to it.
        if (at >= 0) off.corners.push_back(here);
        if (at <= 0) rest.corners.push_back(here);
        if (at * then >= 0) continue;
        // Measures of 2 and -1 give 2 / (2 + 1), so the cut lies two thirds of the way to the next
        // corner, where the measure is 0.
        const float share = at / (at - then);
        const Corner between{glm::mix(here.position, next.position, share),
                             glm::mix(here.aboveBeach, next.aboveBeach, share),
                             glm::mix(here.steepness, next.steepness, share)};
        off.corners.push_back(between);
        rest.corners.push_back(between);
    }
    if (rest.corners.size() < 3) rest.corners.clear();
    if (off.corners.size() < 3) off.corners.clear();
    patch = std::move(rest);
    return off;
}

// A path from one of its points to the next.
class Stretch {
public:
    // Points hold a place in x and y and the path's width in z. The two places must differ, or
    // ahead would be divided by a length of 0.
    Stretch(const Vector3& from, const Vector3& to)
        : start(from),
          widths(from.z, to.z),
          length(glm::distance(Vector2(from), Vector2(to))),
          ahead((Vector2(to) - start) / length) {}

    // Cuts a patch where the path leads over it.
    void Tread(Patch& patch, std::vector<Patch>& patches) const {
        // Only the copy is cut, so that the patch can be handed on whole if nothing of it lies
        // between the four sides.
        Patch trodden = patch;
        std::vector<Patch> others;
        for (int side = 0; side < 4 && !trodden.corners.empty(); ++side) {
            const auto measure = [&](const Corner& corner) { return Outside(corner, side); };
            others.push_back(CutOff(trodden, patch.ground, measure));
        }
        if (trodden.corners.empty()) return patches.push_back(std::move(patch));
        trodden.ground = Ground::EARTH;
        patches.push_back(std::move(trodden));
        patches.insert(patches.end(), others.begin(), others.end());
    }

    // False does not prove that the path crosses: a patch near a corner of the stretch can lie
    // outside without being wholly beyond one side. Tread then keeps it uncut.
    bool IsBeside(const Patch& patch) const {
        for (int side = 0; side < 4; ++side) {
            const auto isOutside = [&](const Corner& corner) { return Outside(corner, side) >= 0; };
            if (std::ranges::all_of(patch.corners, isOutside)) return true;
        }
        return false;
    }

private:
    // How far a corner lies outside of one of the four sides.
    float Outside(const Corner& corner, int side) const {
        const Vector2 place = Vector2(corner.position.x, corner.position.z) - start;
        const float along = glm::dot(place, ahead);
        // Both ends reach past their points by a fifth of the first width, 0.4 for a width of 2,
        // so that stretches overlap at a bend.
        if (side < 2) return (side == 0 ? -along : along - length) - widths.x * 0.2f;
        const float aside = glm::dot(place, Vector2(-ahead.y, ahead.x));
        // Widths of 2 and 4 give 3 halfway along, so 1.5 to each side.
        return (side == 2 ? aside : -aside) - glm::mix(widths.x, widths.y, along / length) / 2;
    }

    Vector2 start, widths;
    float length;
    // Has to be declared after start and length, since members are set in this order and its value
    // is made from both.
    Vector2 ahead;
};

void Tread(std::vector<Patch>& patches, const Footpath& path) {
    for (std::size_t point = 1; point < path.points.size(); ++point) {
        const Vector3 &from = path.points[point - 1], &to = path.points[point];
        if (Vector2(from) == Vector2(to)) continue;
        const Stretch stretch(from, to);
        if (std::ranges::all_of(patches, [&](const Patch& patch) { return stretch.IsBeside(patch); })) continue;
        // Emptied first, because the stretch appends its pieces to the same list.
        std::vector<Patch> before = std::exchange(patches, {});
        for (Patch& patch : before) stretch.Tread(patch, patches);
    }
}

Corner CornerAt(const Land& land, const Vector3& position) {
    if (land.form != LandForm::HILLS) return {position, 0, 0};
    const Vector2 place(position.x, position.z);
    const float beach = 1.3f + 1.3f * Noise(place.x / 6 + static_cast<float>(land.seed) * 3.1f, place.y / 6);
    const auto rise = [&](const Vector2& step) { return land.HeightAt(place + step) - land.HeightAt(place - step); };
    // The two heights are taken 2 metres apart, hence the half: a rise of 1.2 along one axis alone
    // is a steepness of 0.6.
    return {position, position.y - beach, glm::length(Vector2(rise({1, 0}), rise({0, 1}))) / 2};
}

// Beach, meadow and rock meet in lines that go on from face to face.
void CutHill(const Land& land, const std::array<Corner, 3>& face, std::vector<Patch>& patches) {
    Patch meadow{Ground::GRASS, {face.begin(), face.end()}};
    // The order counts, as wet and deep are cut from what the cut before took off. At a height of
    // 0.2 with the beach up to 1.95, a corner is 1.75 below it and so sand, wet as 0.5 - 0.2 is
    // above 0, but no sea floor as -0.3 - 0.2 is not.
    Patch sand = CutOff(meadow, Ground::SAND, [](const Corner& corner) { return -corner.aboveBeach; });
    Patch wet = CutOff(sand, Ground::WET_SAND, [](const Corner& corner) { return 0.5f - corner.position.y; });
    Patch deep = CutOff(wet, Ground::SEA_FLOOR, [](const Corner& corner) { return -0.3f - corner.position.y; });
    // Taken from the meadow alone, so steep sand stays sand.
    Patch rock =
        CutOff(meadow, Ground::ROCK, [&](const Corner& corner) { return corner.steepness - land.steepestMeadow; });
    for (Patch* patch : {&meadow, &sand, &wet, &deep, &rock}) {
        if (!patch->corners.empty()) patches.push_back(std::move(*patch));
    }
}

// Steep faces are rock, low ones sand.
Ground GroundOf(const Land& land, const std::array<Corner, 3>& face, int which) {
    const Vector3 &a = face[0].position, &b = face[1].position, &c = face[2].position;
    const float beach = 1.6f + Speckle(land.seed + 2, which) * 0.5f;
    // Comes before the slope, so a low face is sand however steep it is.
    if ((a.y + b.y + c.y) / 3 < beach) return Ground::SAND;
    const Vector3 facing = glm::normalize(glm::cross(a - c, b - c));
    return facing.y < 0.72f ? Ground::ROCK : Ground::GRASS;
}

void Cut(const Land& land, const std::array<Corner, 3>& face, int which, std::vector<Patch>& patches) {
    patches.clear();
    if (land.form != LandForm::HILLS) {
        patches.push_back({GroundOf(land, face, which), {face.begin(), face.end()}});
        return;
    }
    CutHill(land, face, patches);
    for (const Footpath& path : land.paths) Tread(patches, path);
    // Cuts leave empty patches behind, and Paint takes a face for uncut only if a single patch
    // remains.
    std::erase_if(patches, [](const Patch& patch) { return patch.corners.empty(); });
}

// Meadows are dry here and lush there.
Colour GrassAt(const Land& land, const Vector3& place) {
    // A Noise of 1 makes this 0.5, which brings red to 1.25, green to 1.06 and blue to 0.95 of the
    // land's own grass.
    const float dryness = Noise(place.x / 13 + static_cast<float>(land.seed) * 5.3f, place.z / 13) - 0.5f;
    return {land.grass.r * (1 + 0.5f * dryness), land.grass.g * (1 + 0.12f * dryness),
            land.grass.b * (1 - 0.1f * dryness), 1};
}

// Darker layers run through it, most at its foot.
Colour RockAt(const Land& land, const Vector3& place) {
    const float layer = glm::smoothstep(0.45f, 0.7f, Noise(place.y / 3.5f, static_cast<float>(land.seed)));
    // The edges run from high to low: 1 up to a height of 2, 0.5 at 5.5 and 0 from 9 on. The alpha
    // of layers scales the whole share.
    const float share = land.layers.a * std::max(0.6f * layer, glm::smoothstep(9.0f, 2.0f, place.y));
    return {std::lerp(land.rock.r, land.layers.r, share), std::lerp(land.rock.g, land.layers.g, share),
            std::lerp(land.rock.b, land.layers.b, share), 1};
}

Colour ColourOf(const Land& land, Ground ground, const Vector3& place) {
    switch (ground) {
        case Ground::GRASS:
            return GrassAt(land, place);
        case Ground::ROCK:
            return RockAt(land, place);
        case Ground::EARTH:
            return land.earth;
        case Ground::WET_SAND:
            return {land.sand.r * 0.8f, land.sand.g * 0.78f, land.sand.b * 0.78f, 1};
        default:
            return land.sand;
    }
}

} // namespace

std::vector<std::uint32_t> Land::Paint() {
    std::vector<std::uint32_t> faces, colours;
    std::vector<Patch> patches;
    std::vector<Corner> atVertices;
    // Measured by vertex and not by face, so faces that share two vertices cut their common edge
    // at the same place.
    for (const MeshVertex& vertex : vertices) atVertices.push_back(CornerAt(*this, vertex.position));
    for (std::size_t face = 0; face < indices.size(); face += 3) {
        const std::array corners{indices[face], indices[face + 1], indices[face + 2]};
        const std::array places{atVertices[corners[0]], atVertices[corners[1]], atVertices[corners[2]]};
        const Vector3 middle = (places[0].position + places[1].position + places[2].position) / 3.0f;
        const float shade = 0.93f + 0.14f * Speckle(seed + 1, static_cast<int>(face));
        const auto add = [&](Ground ground, std::uint32_t a, std::uint32_t b, std::uint32_t c) {
            const Colour colour = ColourOf(*this, ground, middle);
            faces.insert(faces.end(), {a, b, c});
            colours.push_back(Pack({colour.r * shade, colour.g * shade, colour.b * shade, 1}));
        };
        Cut(*this, places, static_cast<int>(face), patches);
        // Such a face keeps its own corners, so vertices grow only where a face is split.
        if (patches.size() == 1) {
            add(patches.front().ground, corners[0], corners[1], corners[2]);
            continue;
        }
        for (const Patch& patch : patches) {
            const auto first = static_cast<std::uint32_t>(vertices.size());
            for (const Corner& corner : patch.corners) AddCorner(corner.position);
            const std::uint32_t end = first + static_cast<std::uint32_t>(patch.corners.size());
            // A fan from the first corner fills the patch only because no corner points inwards; 5
            // corners give 3 faces.
            for (std::uint32_t corner = first + 2; corner < end; ++corner) add(patch.ground, first, corner - 1, corner);
        }
    }
    // Replaced only after the loop, which reads the old faces to its end.
    indices = std::move(faces);
    return colours;
}

} // namespace engine
