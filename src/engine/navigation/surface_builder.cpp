/*
 * Builds a tiled Detour mesh for a flat surface with Recast. Obstacle triangles are first sorted
 * into the tiles they may touch; then each tile is rasterised as a plane with obstacles on it, and
 * what stays open is shrunk by the agent's radius, marked with areas and turned into polygons.
 * Tiles are worked on with a border of extra cells, so that neighbours agree along their common
 * edge and Detour can link them. The polygons are finally laid flat at the surface's height.
 */
#include "engine/navigation/surface_builder.h"

#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <span>

namespace engine {
namespace {

constexpr int cellsPerTile = 64;
constexpr float cellHeight = 0.25f;
// The most that Detour takes for one polygon.
constexpr int mostCornersPerPolygon = 6;

using Triangle = std::span<const Vector3, 3>;

// Recast's own data, freed with it.
struct Freer {
    void operator()(rcHeightfield* data) const { rcFreeHeightField(data); }
    void operator()(rcCompactHeightfield* data) const { rcFreeCompactHeightfield(data); }
    void operator()(rcContourSet* data) const { rcFreeContourSet(data); }
    void operator()(rcPolyMesh* data) const { rcFreePolyMesh(data); }
};
template <class Data>
using Recast = std::unique_ptr<Data, Freer>;

// Rounded up, so that agents don't come closer than asked: 0.6 m with cells of 0.5 m is 2 cells.
int RadiusOf(const SurfacePlan& plan) { return static_cast<int>(std::ceil(plan.agentRadius / plan.cellSize)); }
// Cells around a tile that have a say in it.
int BorderOf(const SurfacePlan& plan) { return RadiusOf(plan) + 3; }
Vector2 CornerOf(const SurfacePlan& plan) { return Vector2(plan.centre.x, plan.centre.z) - plan.size * 0.5f; }

// Which triangles may reach into which tile.
class ObstacleGrid {
public:
    ObstacleGrid(const SurfacePlan& plan, int across, int along)
        : plan(plan), across(across), along(along), tiles(static_cast<std::size_t>(across * along)) {
        // Three points in a row make a triangle. The grid keeps views into the plan's points, so
        // the plan has to outlive it.
        for (std::size_t at = 0; at + 2 < plan.obstacles.size(); at += 3) {
            Add(std::span(plan.obstacles).subspan(at).first<3>());
        }
    }

    const std::vector<Triangle>& At(int x, int z) const { return tiles[static_cast<std::size_t>(x * along + z)]; }

private:
    void Add(Triangle triangle) {
        const auto [lowest, highest] = std::minmax({triangle[0].y, triangle[1].y, triangle[2].y});
        if (highest < plan.centre.y - plan.draught || lowest > plan.centre.y + plan.headroom) return;
        const auto [left, right] = std::minmax({triangle[0].x, triangle[1].x, triangle[2].x});
        const auto [back, front] = std::minmax({triangle[0].z, triangle[1].z, triangle[2].z});
        const Vector2 corner = CornerOf(plan);
        const auto [firstX, lastX] = TilesBetween(left - corner.x, right - corner.x, across);
        const auto [firstZ, lastZ] = TilesBetween(back - corner.y, front - corner.y, along);
        for (int x = firstX; x <= lastX; ++x) {
            for (int z = firstZ; z <= lastZ; ++z) tiles[static_cast<std::size_t>(x * along + z)].push_back(triangle);
        }
    }

    std::pair<int, int> TilesBetween(float low, float high, int count) const {
        const float length = cellsPerTile * plan.cellSize;
        const float around = static_cast<float>(BorderOf(plan)) * plan.cellSize;
        const float last = static_cast<float>(count);
        // A tile also needs what lies in its border. With tiles of 32 m and a border of 2.5, a
        // triangle from 30 to 31 m goes to tile 0 and, as 33.5 / 32 is over 1, to tile 1. The
        // uneven limits make the range empty outside the surface: among 4 tiles, 4 to 3 beyond the
        // far end and 0 to -1 before the start.
        return {static_cast<int>(std::clamp(std::floor((low - around) / length), 0.0f, last)),
                static_cast<int>(std::clamp(std::floor((high + around) / length), -1.0f, last - 1))};
    }

    const SurfacePlan& plan;
    const int across, along;
    std::vector<std::vector<Triangle>> tiles;
};

// The mesh is made tile by tile, so that wide waters stay cheap and exact.
class TileBuilder {
public:
    TileBuilder(const SurfacePlan& plan, const std::vector<Triangle>& obstacles, int x, int z)
        : plan(plan), obstacles(obstacles), tileX(x), tileZ(z), radius(RadiusOf(plan)), border(BorderOf(plan)) {
        const float length = cellsPerTile * plan.cellSize;
        const Vector2 corner = CornerOf(plan);
        const float bottom = plan.centre.y - plan.draught;
        low = {corner.x + static_cast<float>(x) * length, bottom, corner.y + static_cast<float>(z) * length};
        // The last tile ends with the surface: at 100 m and 32 m a tile, the fourth is 4 m wide.
        high = {std::min(low.x + length, corner.x + plan.size.x), bottom + plan.headroom + plan.draught,
                std::min(low.z + length, corner.y + plan.size.y)};
    }

    bool AddTo(dtNavMesh& mesh) {
        const auto polygons = MakePolygons();
        // A tile without polygons, such as one covered by an obstacle, adds nothing and still
        // counts as done.
        return !polygons || polygons->npolys == 0 || AddTile(mesh, *polygons);
    }

private:
    Recast<rcPolyMesh> MakePolygons() {
        auto open = MarkOpenCells();
        if (!open || !rcErodeWalkableArea(&context, radius, *open)) return nullptr;
        for (const MarkedArea& area : plan.areas) {
            // Recast keeps area 0 for blocked cells, hence the + 1, which AddTile takes back.
            // Blocked cells stay blocked, and where boxes overlap the later one wins.
            rcMarkBoxArea(&context, &area.least.x, &area.most.x, static_cast<unsigned char>(area.number + 1), *open);
        }
        Recast<rcContourSet> contours(rcAllocContourSet());
        Recast<rcPolyMesh> polygons(rcAllocPolyMesh());
        // Isolated regions of fewer than 4 cells are dropped, and those below 20 are merged with a
        // neighbour where possible. The border is left out here, so polygons end at the tile's own
        // edge.
        const bool isMade = rcBuildRegionsMonotone(&context, *open, border, 4, 20) &&
                            rcBuildContours(&context, *open, 1.0f, 0, *contours) &&
                            rcBuildPolyMesh(&context, *contours, mostCornersPerPolygon, *polygons);
        return isMade ? std::move(polygons) : nullptr;
    }

    // Cells that nothing rises into or hangs over.
    Recast<rcCompactHeightfield> MarkOpenCells() {
        const float around = static_cast<float>(border) * plan.cellSize;
        const Vector3 from = low - Vector3(around, 0, around);
        const Vector3 to = high + Vector3(around, 0, around);
        const int width = static_cast<int>(std::ceil((to.x - from.x) / plan.cellSize));
        const int depth = static_cast<int>(std::ceil((to.z - from.z) / plan.cellSize));
        Recast<rcHeightfield> cells(rcAllocHeightfield());
        if (!rcCreateHeightfield(&context, *cells, width, depth, &from.x, &to.x, plan.cellSize, cellHeight)) return {};
        // The plane comes first because, where spans merge, an obstacle that rises higher brings
        // its blocked area along; added afterwards, the plane would open the cell again.
        AddPlane(*cells);
        for (const Triangle& triangle : obstacles) AddTriangle(*cells, triangle, RC_NULL_AREA);
        // Counted from the plane, which lies the draught below the surface: 1000.5 m in steps of
        // 0.25 are 4002. An obstacle hanging in that space closes the cell below it.
        const int headroom = static_cast<int>(std::ceil((plan.headroom + plan.draught) / cellHeight));
        rcFilterWalkableLowHeightSpans(&context, headroom, *cells);
        Recast<rcCompactHeightfield> open(rcAllocCompactHeightfield());
        if (!rcBuildCompactHeightfield(&context, 1, 0, *cells, *open)) return {};
        return open;
    }

    void AddPlane(rcHeightfield& cells) {
        const Vector2 half = plan.size * 0.5f;
        std::array<Vector3, 4> corners;
        for (std::size_t index = 0; index < 4; ++index) {
            // Bit 0 of the index picks the side in x, bit 1 that in z. Cells beyond the plane stay
            // empty, so the shrinking also keeps agents their radius away from the surface's edge.
            corners[index] = {plan.centre.x + (index & 1 ? half.x : -half.x), low.y,
                              plan.centre.z + (index & 2 ? half.y : -half.y)};
        }
        AddTriangle(cells, std::array{corners[0], corners[1], corners[2]}, 1);
        AddTriangle(cells, std::array{corners[1], corners[3], corners[2]}, 1);
    }

    void AddTriangle(rcHeightfield& cells, Triangle corners, unsigned char area) {
        rcRasterizeTriangle(&context, &corners[0].x, &corners[1].x, &corners[2].x, area, cells, 0);
    }

    bool AddTile(dtNavMesh& mesh, rcPolyMesh& polygons) {
        // Vertex heights count from bmin, which is set to the surface's height below; 0 lifts the
        // polygons from the measured plane up to the surface.
        for (int index = 0; index < polygons.nverts; ++index) polygons.verts[index * 3 + 1] = 0;
        for (int index = 0; index < polygons.npolys; ++index) {
            polygons.areas[index] -= 1;
            // Area 3 gets flag 8, the bit that FilterFor lets through. The open surface is 1 - 1 =
            // 0 and gets flag 1.
            polygons.flags[index] = static_cast<unsigned short>(1 << polygons.areas[index]);
        }
        dtNavMeshCreateParams tile{};
        tile.verts = polygons.verts;
        tile.vertCount = polygons.nverts;
        tile.polys = polygons.polys;
        tile.polyFlags = polygons.flags;
        tile.polyAreas = polygons.areas;
        tile.polyCount = polygons.npolys;
        tile.nvp = polygons.nvp;
        tile.tileX = tileX;
        tile.tileY = tileZ;
        std::copy_n(polygons.bmin, 3, tile.bmin);
        std::copy_n(polygons.bmax, 3, tile.bmax);
        tile.bmin[1] = plan.centre.y;
        tile.bmax[1] = plan.centre.y + 1;
        tile.walkableHeight = 1;
        tile.walkableRadius = plan.agentRadius;
        tile.walkableClimb = cellHeight;
        tile.cs = plan.cellSize;
        tile.ch = cellHeight;
        tile.buildBvTree = true;
        unsigned char* data = nullptr;
        int size = 0;
        if (!dtCreateNavMeshData(&tile, &data, &size)) return false;
        // With this flag the mesh frees the data, but not when it refuses the tile; then that is
        // done here.
        if (dtStatusSucceed(mesh.addTile(data, size, DT_TILE_FREE_DATA, 0, nullptr))) return true;
        dtFree(data);
        return false;
    }

    const SurfacePlan& plan;
    const std::vector<Triangle>& obstacles;
    rcContext context{false};
    const int tileX, tileZ;
    const int radius, border;
    Vector3 low, high;
};

} // namespace

std::unique_ptr<dtNavMesh, DetourDeleter> BuildSurface(const SurfacePlan& plan) {
    const float length = cellsPerTile * plan.cellSize;
    const int across = static_cast<int>(std::ceil(plan.size.x / length));
    const int along = static_cast<int>(std::ceil(plan.size.y / length));
    std::unique_ptr<dtNavMesh, DetourDeleter> mesh(dtAllocNavMesh());
    dtNavMeshParams parameters{};
    parameters.orig[0] = plan.centre.x - plan.size.x * 0.5f;
    parameters.orig[1] = plan.centre.y;
    parameters.orig[2] = plan.centre.z - plan.size.y * 0.5f;
    parameters.tileWidth = parameters.tileHeight = length;
    // A reference to a polygon has 22 bits for the tile and its place in it.
    const auto tiles = std::bit_ceil(static_cast<unsigned>(std::max(across * along, 1)));
    parameters.maxTiles = static_cast<int>(tiles);
    // For 5 by 4 tiles, bit_ceil gives 32, which takes 5 bits and leaves 17, or 131072 polygons a
    // tile. Detour's init fails when fewer than 10 of the 32 bits remain for its salt.
    parameters.maxPolys = static_cast<int>((1u << 22) / tiles);
    if (dtStatusFailed(mesh->init(&parameters))) return nullptr;
    const ObstacleGrid obstacles(plan, across, along);
    bool isWhole = true;
    for (int x = 0; x < across; ++x) {
        // The &= goes on with the remaining tiles after a failure; one refused tile makes the
        // whole result null.
        for (int z = 0; z < along; ++z) isWhole &= TileBuilder(plan, obstacles.At(x, z), x, z).AddTo(*mesh);
    }
    return isWhole ? std::move(mesh) : nullptr;
}

} // namespace engine
