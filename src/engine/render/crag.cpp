/*
 * Makes a faceted rock out of a few numbers as soon as they have been read. OnRead stacks rings of
 * corners, three for each ledge, closes them with a summit and joins them by AddFaces. Colours
 * come last, since ColourOf reads normals, which nothing here sets before Update. Chance comes
 * from Speckle with the seed, a different offset for each purpose, so the same numbers give the
 * same rock.
 */
#include "engine/render/crag.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <iterator>

#include "engine/math/colours.h"
#include "engine/math/noise.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/number_check.h"

namespace engine {
namespace {

// Each ledge has a wall from its foot over its waist to its brow, and a slope from there to the foot of the next one.
struct LedgeRing {
    float inwards; // shares of the way to the next ledge
    float upwards;
};
constexpr LedgeRing ledgeRings[] = {{0, 0}, {0.06f, 0.38f}, {0.2f, 0.72f}};
constexpr int ringsOfLedge = static_cast<int>(std::size(ledgeRings));

} // namespace

void Crag::OnRead() {
    // Has to come before the loops, as CornerAt divides by both ledges and sides.
    CheckNumbers();
    vertices.clear();
    indices.clear();
    isFaceted = isGround = true;
    for (int ring = 0; ring < ledges * ringsOfLedge; ++ring) {
        // A corner's index is ring * sides + side, and the summit is the very last; AddFaces
        // relies on both.
        for (int side = 0; side < sides; ++side) vertices.emplace_back().position = CornerAt(ring, side);
    }
    vertices.emplace_back().position = {lean.x, size.y, lean.y};
    AddFaces();
    parts = {{0, static_cast<std::uint32_t>(indices.size())}};
    Update();
    const int faces = static_cast<int>(indices.size() / 3);
    // A face's colour goes to its third corner, the one whose normal ColourOf reads.
    for (int face = 0; face < faces; ++face) vertices[indices[face * 3 + 2]].colour = Pack(ColourOf(face));
}

void Crag::CheckNumbers() {
    const Crag usual;
    CheckNumber(*this, "ledges", ledges, 1, 100, usual.ledges);
    CheckNumber(*this, "sides", sides, 3, 1000, usual.sides);
}

Vector3 Crag::CornerAt(int ring, int side) const {
    const auto chance = [&](int which) { return Speckle(seed + which, side, ring) - 0.5f; };
    const LedgeRing& form = ledgeRings[ring % ringsOfLedge];
    const float ledge = static_cast<float>(ring / ringsOfLedge), count = static_cast<float>(ledges);
    // With 4 ledges, ring 5 is the brow of the second: before chance, its height is (1 + 0.72) / 4
    // = 0.43 and its width (1 + 0.2) / 4 less than 1, so 0.7. The lowest ring gets no chance in
    // height, which keeps the foot even.
    const float height = ring == 0 ? 0 : (ledge + form.upwards + chance(1) * 0.3f) / count;
    const float width = (1 - (ledge + form.inwards) / count) * WidthAt(side) * (1 + chance(2) * 0.06f);
    // The first chance is the same for all rings, so ridges run on from ledge to ledge. With
    // chances from 0 to 1 both add up to at most 0.375 of a side, too little for neighbours to
    // change places.
    const float shift = (Speckle(seed + 3, side) - 0.5f) * 0.6f + chance(4) * 0.15f;
    const float angle = (static_cast<float>(side) + shift) * glm::two_pi<float>() / static_cast<float>(sides);
    const Vector2 outwards = Vector2(std::sin(angle), std::cos(angle)) * Vector2(size.x, size.z) / 2.0f;
    const Vector2 place = outwards * width + lean * height;
    // The dip raises one side and lowers the other in proportion to x, so the layers lie aslant.
    return {place.x, height * size.y + place.x * dip, place.y};
}

// Buttresses and gullies take turns, and run from the foot to the summit.
float Crag::WidthAt(int side) const {
    const float chance = Speckle(seed, side);
    // Even sides are cut in deeper: with a cleft of 0.4 and a chance of 0.5 they keep 0.7 of the
    // width, odd ones 0.94. When the number of sides is odd, the last and the first are both even
    // ones.
    return 1 - cleft * (side % 2 == 0 ? 0.5f + 0.5f * chance : 0.3f * chance);
}

void Crag::AddFaces() {
    const auto count = static_cast<std::uint32_t>(sides), summit = static_cast<std::uint32_t>(vertices.size()) - 1;
    for (std::uint32_t corner = 0; corner < summit; ++corner) {
        // The last corner of a ring joins its first: with 8 sides, 15 is followed by 8.
        const std::uint32_t next = corner % count + 1 == count ? corner + 1 - count : corner + 1;
        // Corners of the top ring have no ring above, so each makes one triangle with the summit;
        // the others make two, divided along a diagonal picked by chance.
        if (corner + count >= summit) {
            indices.insert(indices.end(), {corner, next, summit});
        } else if (Speckle(seed + 5, static_cast<int>(corner)) < 0.5f) {
            indices.insert(indices.end(), {corner, next, corner + count, corner + count, next, next + count});
        } else {
            indices.insert(indices.end(), {corner, next, next + count, corner, next + count, corner + count});
        }
    }
}

// Each layer of rock is a little darker at its foot.
Colour Crag::ColourOf(int face) const {
    const float shade = 0.95f + 0.1f * Speckle(seed + 6, face);
    const auto shaded = [](const Colour& colour, float by) {
        return Colour{colour.r * by, colour.g * by, colour.b * by, 1};
    };
    const MeshVertex& corner = vertices[indices[face * 3 + 2]];
    // Faces less than about 53 degrees from level carry grass.
    if (corner.normal.y > 0.6f) return shaded(grass, shade);
    // Counts on AddFaces making two faces for each side, ring by ring. With 8 sides, face 50 is in
    // ring 3, the foot of the second ledge, and gets the darker 0.88. The top ring has half as
    // many faces but is the last, so its number still comes out right.
    const int ring = face / (sides * 2);
    const float layer = 0.92f + 0.16f * Speckle(seed + 7, ring / ringsOfLedge);
    return shaded(rock, shade * layer * (ring % ringsOfLedge == 0 ? 0.88f : 1.04f));
}

void Crag::Describe(TypeBuilder<Crag>& type) {
    // Only the numbers and colours that shape the rock are listed, not the corners and indices,
    // which OnRead makes from them.
    type.Base<DataAsset>();
    type.Fields<&Crag::size, &Crag::ledges, &Crag::sides, &Crag::cleft, &Crag::dip, &Crag::lean, &Crag::seed,
                &Crag::rock, &Crag::grass>();
}

} // namespace engine
