/*
 * Shapes an island from noise and builds its mesh. RiseAt tells how far within the coast a place
 * lies, HillAt and CliffAt turn that into metres, and HeightAt chooses between them by form, while
 * GroundAt measures the finished faces instead. OnRead goes from checked numbers to corners,
 * colours and the order of faces, and FromAfar repeats it on a coarser copy where that would look
 * different.
 */
#include "engine/render/land.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <limits>
#include <span>

#include "engine/math/noise.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/number_check.h"

namespace engine {
namespace {

float Hills(int seed, const Vector2& place) { return Noise(place.x + static_cast<float>(seed) * 17.3f, place.y); }

// Of a face above or below a place; lower than everything where it does not cover the place.
float HeightOn(const Vector3& a, const Vector3& b, const Vector3& c, const Vector2& place) {
    // Twice the area, seen from above, of the triangle with the place. Its sign depends on which
    // way round the corners go, so a place is covered when all three are of one sign or 0.
    const auto area = [&](const Vector3& from, const Vector3& to) {
        return (to.x - from.x) * (place.y - from.z) - (to.z - from.z) * (place.x - from.x);
    };
    const float ofA = area(b, c), ofB = area(c, a), ofC = area(a, b), whole = ofA + ofB + ofC;
    const bool covers = std::min({ofA, ofB, ofC}) >= 0 || std::max({ofA, ofB, ofC}) <= 0;
    // An upright face has no area from above, and the division below would fail.
    if (!covers || whole == 0) return -std::numeric_limits<float>::infinity();
    return (a.y * ofA + b.y * ofB + c.y * ofC) / whole;
}

} // namespace

// How far a place lies within the coast: 1 far inside, 0 at the shore and below 0 in the water.
float Land::RiseAt(const Vector2& place) const {
    const Vector2 within = place / size * 2.0f;
    const float away = glm::length(within);
    // Walls stand around the middle without gaps, so there only the direction counts.
    const Vector2 shore = form == LandForm::CLIFFS && away > 0 ? place * (0.75f / away) : place;
    const float coast = 0.75f + 0.5f * (Hills(seed + 3, shore / 28.0f) - 0.5f);
    // With a size of 120 and noise of 0.5, the shore lies at 0.75 * 60 = 45 metres from the
    // middle, and the rise reaches 1 at 9 metres.
    return std::clamp((coast - away) / 0.6f, -0.6f, 1.0f);
}

float Land::HillAt(const Vector2& place) const {
    const float rise = RiseAt(place);
    const float hills = 0.65f * Hills(seed, place / 24.0f) + 0.35f * Hills(seed + 4, place / 9.0f);
    const float top = rise * (1 - roughness + roughness * 1.8f * hills);
    // Both branches meet at -0.4, so the beach has no step. With a height of 18, a top of 0.25
    // gives 18 * 0.125 + 2.5 - 0.4 = 4.35 metres.
    return top > 0 ? height * top * std::sqrt(top) + 2.5f * std::min(top * 6, 1.0f) - 0.4f
                   : floor * std::min(-rise * 2.2f, 1.0f) - 0.4f;
}

float Land::Levelled(float height, const Vector2& place) const {
    constexpr float bank = 3.5f; // metres from a plot to the ground as it was
    for (const Plot& plot : plots) {
        const float away = glm::distance(place, Vector2(plot.middle.x, plot.middle.z));
        // The edges are swapped, so the share falls outwards: a radius of 4 is level up to 4
        // metres and unchanged from 7.5 on. Where plots overlap, the later one has the last word.
        height = std::lerp(height, plot.middle.y, glm::smoothstep(plot.radius + bank, plot.radius, away));
    }
    return height;
}

float Land::CliffAt(const Vector2& place) const {
    const float rise = RiseAt(place);
    if (rise < 0) return floor * std::min(-rise * 2.2f, 1.0f);
    const float top = height * (1 - roughness * Hills(seed, place / 30.0f));
    // The wall: it starts at a fifth of the top right at the shore and is complete at a rise of
    // 0.1.
    return top * std::min(0.2f + rise * 8, 1.0f);
}

Vector2 Land::MiddleOf(const Pillar& pillar) const {
    // Compared with 0, as odd rows below 0 leave -1 and have to be shifted as well.
    const float shift = pillar.y % 2 == 0 ? 0.0f : 0.5f;
    return {(static_cast<float>(pillar.x) + shift) * cell, static_cast<float>(pillar.y) * cell * pillarRow};
}

Land::Pillar Land::PillarAt(const Vector2& place) const {
    const auto inRow = [&](int row) {
        const float shift = row % 2 == 0 ? 0.0f : 0.5f;
        return Pillar(static_cast<int>(std::round(place.x / cell - shift)), row);
    };
    const int row = static_cast<int>(std::floor(place.y / cell / pillarRow));
    // The place lies between these two rows, so the nearest middle is in one of them.
    const Pillar here = inRow(row), next = inRow(row + 1);
    return glm::distance(MiddleOf(here), place) < glm::distance(MiddleOf(next), place) ? here : next;
}

float Land::TopOf(const Pillar& pillar, const Vector2& place) const {
    const Vector2 middle = MiddleOf(pillar), way = place - middle;
    const float hill = HillAt(middle);
    const Vector2 slope = Vector2(HillAt(middle + Vector2(cell, 0)), HillAt(middle + Vector2(0, cell))) - hill;
    const float chance = Speckle(seed + 5, pillar.x, pillar.y) - 0.5f;
    // One chance for the whole pillar keeps its top in one plane. Near the water the hill limits
    // it: a chance of 0.25 on a hill of 2 metres adds just 0.5.
    return hill + glm::dot(slope, way) / cell + chance * std::min(cell, std::abs(hill));
}

float Land::HeightAt(const Vector2& place) const {
    // Plots level hills only; the other forms don't look at them.
    if (form == LandForm::HILLS) return Levelled(HillAt(place), place);
    if (form == LandForm::CLIFFS) return CliffAt(place);
    const Pillar pillar = PillarAt(place);
    return TopOf(pillar, MiddleOf(pillar));
}

float Land::GroundAt(const Vector2& place) const {
    float ground = -std::numeric_limits<float>::infinity();
    for (std::size_t face = 0; face < indices.size(); face += 3) {
        const auto corner = [&](int index) -> const Vector3& { return vertices[indices[face + index]].position; };
        ground = std::max(ground, HeightOn(corner(0), corner(1), corner(2), place));
    }
    return std::isfinite(ground) ? ground : floor;
}

void Land::OnRead() {
    CheckNumbers();
    // A copy from FromAfar still brings the old mesh along.
    vertices.clear();
    indices.clear();
    isFaceted = isGround = true;
    if (form == LandForm::HILLS) AddGround();
    if (form == LandForm::CLIFFS) AddCliffs();
    if (form == LandForm::COLUMNS) AddPillars();
    const std::vector<std::uint32_t> colours = Paint();
    Update();
    // OpenGL by default takes flat values from a face's last corner. This has to come before
    // HideFacesBelow, which changes the order of the faces that the colours follow.
    for (std::size_t face = 0; face < colours.size(); ++face) vertices[indices[face * 3 + 2]].colour = colours[face];
    HideFacesBelow(-4); // what lies higher shows through the water
}

Mesh Land::FromAfar(float finest) const {
    Land coarse = *this;
    coarse.cell = std::max(cell, finest * 1.5f);
    if (finest > 1) coarse.paths.clear();
    const bool looksStepped = form == LandForm::COLUMNS && finest * 2.5f > cell;
    if (looksStepped) coarse.form = LandForm::HILLS;
    // Then the copied mesh will do: a cell of 4 and a finest of 1 change nothing, as 1.5 and 2.5
    // both stay below 4.
    const bool looksTheSame = coarse.cell == cell && coarse.paths.size() == paths.size() && !looksStepped;
    if (!looksTheSame) coarse.OnRead();
    if (finest > 1) coarse.HideFacesBelow(-1); // from there the water is a mirror
    return coarse;
}

void Land::CheckNumbers() {
    // Size and cell are divided by later on, so they are checked before anything is built.
    const Land usual;
    CheckNumber(*this, "size", size.x, 1, 10000, usual.size.x);
    CheckNumber(*this, "size", size.y, 1, 10000, usual.size.y);
    CheckNumber(*this, "cell", cell, 1, 1000, usual.cell);
}

void Land::HideFacesBelow(float height) {
    const auto isDeep = [&](std::uint32_t corner) { return vertices[corner].position.y < height; };
    std::vector<std::uint32_t> shown, hidden;
    for (std::size_t face = 0; face < indices.size(); face += 3) {
        const auto corners = std::span(indices).subspan(face, 3);
        // A face with even one corner higher up stays shown, so no gap opens at that depth.
        auto& faces = std::ranges::all_of(corners, isDeep) ? hidden : shown;
        faces.insert(faces.end(), corners.begin(), corners.end());
    }
    // Only the shown faces are drawn, but the others stay behind them in the indices, where
    // GroundAt still finds them. Of 10 faces with 4 deep ones, the part covers 18 indices and 12
    // follow.
    parts = {{0, static_cast<std::uint32_t>(shown.size())}};
    shown.insert(shown.end(), hidden.begin(), hidden.end());
    indices = std::move(shown);
}

void Land::Describe(TypeBuilder<Land>& type) {
    type.Base<DataAsset>();
    // Corners and faces are not among the fields, as OnRead builds them from these.
    type.Fields<&Land::form, &Land::size, &Land::height, &Land::floor, &Land::roughness, &Land::cell,
                &Land::steepestMeadow, &Land::seed, &Land::sand, &Land::grass, &Land::rock, &Land::layers, &Land::earth,
                &Land::plots, &Land::paths>();
}
void Plot::Describe(TypeBuilder<Plot>& type) { type.Fields<&Plot::middle, &Plot::radius>(); }
void Footpath::Describe(TypeBuilder<Footpath>& type) { type.Fields<&Footpath::points>(); }

} // namespace engine
