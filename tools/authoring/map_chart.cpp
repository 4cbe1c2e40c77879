/*
 * Paints the players' map from a SeaChart that is reckoned at twice the picture's width.
 * SaveMapChart builds the chart, then a MapPainter that first measures every pixel's distance to
 * land and to water. For each pixel of the picture it averages four colours from ColourOf, which
 * picks Land or Sea and inks the shoreline over it. Lines of equal height or depth are not traced:
 * each pixel estimates by itself how far it is from the line.
 */
#include "authoring/map_chart.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/math/colours.h"
#include "engine/math/noise.h"

using namespace engine;

namespace authoring {
namespace {

constexpr int side = 1536;  // pixels
constexpr int fineness = 2; // strokes are drawn so many times larger, and smoothed

constexpr Colour paper{0.86f, 0.78f, 0.6f, 1}, ink{0.17f, 0.15f, 0.14f, 1}, blueInk{0.15f, 0.29f, 0.35f, 1};
struct Water {
    float depth;
    Colour colour;
};
// Must stay sorted by depth for the binary search in WaterAt.
constexpr Water waters[] = {{0, {0.84f, 0.86f, 0.73f, 1}},  {5, {0.74f, 0.82f, 0.73f, 1}},
                            {15, {0.6f, 0.74f, 0.7f, 1}},   {35, {0.46f, 0.62f, 0.63f, 1}},
                            {60, {0.36f, 0.52f, 0.56f, 1}}, {90, {0.29f, 0.43f, 0.49f, 1}}};

// Blends the two entries around a depth: 10 lies halfway between 5 and 15. From 90 on the last
// colour holds. The depth must not be below 0, as there is no entry before the first.
Colour WaterAt(float depth) {
    const auto* deeper = std::ranges::upper_bound(waters, depth, {}, &Water::depth);
    if (deeper == std::end(waters)) return waters[std::size(waters) - 1].colour;
    const Water& before = deeper[-1];
    return Blend(before.colour, deeper->colour, (depth - before.depth) / (deeper->depth - before.depth));
}

// How much of a stroke lies on a place so many pixels from its middle.
float Stroke(float away, float width) { return std::clamp(width / 2 + 0.5f - std::abs(away), 0.0f, 1.0f); }

class MapPainter {
public:
    // Keeps references to the chart and the depth lines, so both must outlive the painter.
    MapPainter(const SeaChart& chart, const std::vector<float>& depthLines)
        : chart(chart), depthLines(depthLines), pixels(chart.ground.pixels) {
        std::vector<bool> isLand(chart.depths.size());
        for (std::size_t at = 0; at < isLand.size(); ++at) isLand[at] = chart.ground.heights[at] > 0;
        toLand = DistancesTo(isLand, pixels);
        // The same marks turned round, so each pixel has a distance of 0 in exactly one of the two
        // lists.
        isLand.flip();
        toWater = DistancesTo(isLand, pixels);
    }

    Colour ColourOf(int x, int y) const {
        const std::size_t at = static_cast<std::size_t>(y) * pixels + x;
        const bool isLand = toLand[at] == 0;
        const Colour colour = isLand ? Land(x, y) : Sea(x, y);
        // The shore runs between pixels, half a pixel from the middles on either side. A pixel at
        // distance 1 is inked fully, one at 2 by 0.3, one at 3 not at all.
        return Blend(colour, ink, Stroke(isLand ? toWater[at] - 0.5f : toLand[at] - 0.5f, 2.6f));
    }

private:
    // Differences to the next pixel to the east and to the south.
    Vector2 SlopeOf(const std::vector<float>& values, int x, int y) const {
        const auto value = [&](int column, int row) {
            // Beyond the last row or column the border value repeats, so the slope across the
            // border is 0.
            return values[static_cast<std::size_t>(std::min(row, pixels - 1)) * pixels + std::min(column, pixels - 1)];
        };
        return {value(x + 1, y) - value(x, y), value(x, y + 1) - value(x, y)};
    }
    float Contour(const std::vector<float>& values, int x, int y, float level, float width) const {
        // Dividing the difference in value by the steepness gives the distance in pixels. At a
        // depth of 10.2, with 0.25 a pixel, the line for 10 is 0.8 pixels away.
        const float steepness = glm::length(SlopeOf(values, x, y));
        const float away = values[static_cast<std::size_t>(y) * pixels + x] - level;
        // Flat stretches get no line; they would divide by almost nothing, or be inked all over
        // when they lie at the level.
        return steepness > 1e-4f ? Stroke(away / steepness, width) : 0;
    }

    Colour Sea(int x, int y) const {
        const std::size_t at = static_cast<std::size_t>(y) * pixels + x;
        Colour colour = WaterAt(chart.depths[at]);
        for (const float depth : depthLines) {
            colour = Blend(colour, blueInk, 0.45f * Contour(chart.depths, x, y, depth, 1.6f));
        }
        // Without any land the distances are infinite and Stroke gives 0, so no shore lines
        // appear.
        constexpr std::pair<float, float> shoreLines[] = {{7, 0.5f}, {15, 0.35f}, {25, 0.2f}}; // pixels, strength
        for (const auto& [away, strength] : shoreLines) {
            colour = Blend(colour, blueInk, strength * Stroke(toLand[at] - away, 1.4f));
        }
        return colour;
    }

    // Light comes from the north-west.
    Colour Land(int x, int y) const {
        constexpr float heightOfLines = 10; // metres
        const std::size_t at = static_cast<std::size_t>(y) * pixels + x;
        const auto& heights = chart.ground.heights;
        // Clamped because a neighbour where nothing stands, at Ground::none, would make a slope of
        // about a million.
        const Vector2 slope = glm::clamp(SlopeOf(heights, x, y) / chart.ground.metresAPixel, -1.5f, 1.5f);
        // Ground that rises to the east and south faces the light and gets brighter: slopes of 0.5
        // both ways give 1.22.
        const float light = std::clamp(1 + 0.22f * (slope.x + slope.y), 0.7f, 1.25f);
        const Colour own = Blend(Unpack(chart.ground.colours[at]), paper, 0.5f);
        const Colour lit{own.r * light, own.g * light, own.b * light, 1};
        // The nearest multiple of ten, but at least 10, so that no line is drawn at sea level
        // beside the shoreline: 26 metres look for the line at 30, 3 metres for the one at 10.
        const float level = std::max(std::round(heights[at] / heightOfLines), 1.0f) * heightOfLines;
        return Blend(lit, ink, 0.3f * Contour(heights, x, y, level, 1.2f));
    }

    const SeaChart& chart;
    const std::vector<float>& depthLines;
    const int pixels;
    std::vector<float> toLand, toWater; // in pixels
};

} // namespace

void SaveMapChart(const SeaWorld& world, const Area& area, const std::vector<float>& depthLines,
                  const std::string& address) {
    const SeaChart chart(world, area, side * fineness);
    const MapPainter painter(chart, depthLines);
    Texture picture;
    picture.SetSize(side, side);
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            const float stain = 0.95f + 0.1f * Noise(x * 9.0f / side, y * 9.0f / side); // the paper is old
            Vector3 sum(0);
            // Parts 0 to 3 are the two by two fine pixels under this one, row by row.
            for (int part = 0; part < fineness * fineness; ++part) {
                const Colour fine = painter.ColourOf(x * fineness + part % fineness, y * fineness + part / fineness);
                sum += Vector3(fine.r, fine.g, fine.b) / static_cast<float>(fineness * fineness);
            }
            picture.SetTexel(x, y, {sum.x * stain, sum.y * stain, sum.z * stain, 1});
        }
    }
    SavePicture(picture, address);
}

} // namespace authoring
