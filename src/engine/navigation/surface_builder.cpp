#include "engine/navigation/surface_builder.h"

#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <span>

#include "engine/math/bounds.h"

namespace engine {
namespace {

constexpr int cellsPerTile = 64;
constexpr float cellHeight = 0.25f;
constexpr int mostCornersPerPolygon = 6;

// Recast's own data, freed with it.
struct Freer {
    void operator()(rcHeightfield* data) const { rcFreeHeightField(data); }
    void operator()(rcCompactHeightfield* data) const { rcFreeCompactHeightfield(data); }
    void operator()(rcContourSet* data) const { rcFreeContourSet(data); }
    void operator()(rcPolyMesh* data) const { rcFreePolyMesh(data); }
};
template <class Data>
using Recast = std::unique_ptr<Data, Freer>;

// The mesh is made tile by tile, so that wide waters stay cheap and exact.
class TileBuilder {
public:
    TileBuilder(const SurfacePlan& plan, int x, int z) : plan(plan), tileX(x), tileZ(z) {
        radius = static_cast<int>(std::ceil(plan.agentRadius / plan.cellSize));
        border = radius + 3;
        const float length = cellsPerTile * plan.cellSize;
        const Vector2 corner = Vector2(plan.centre.x, plan.centre.z) - plan.size * 0.5f;
        const float bottom = plan.centre.y - plan.draught;
        low = {corner.x + static_cast<float>(x) * length, bottom, corner.y + static_cast<float>(z) * length};
        high = {std::min(low.x + length, corner.x + plan.size.x), bottom + plan.headroom + plan.draught,
                std::min(low.z + length, corner.y + plan.size.y)};
    }

    bool AddTo(dtNavMesh& mesh) {
        const auto polygons = MakePolygons();
        return !polygons || polygons->npolys == 0 || AddTile(mesh, *polygons);
    }

private:
    Recast<rcPolyMesh> MakePolygons() {
        auto open = MarkOpenCells();
        if (!open || !rcErodeWalkableArea(&context, radius, *open)) return nullptr;
        for (const MarkedArea& area : plan.areas) {
            rcMarkBoxArea(&context, &area.least.x, &area.most.x, static_cast<unsigned char>(area.number + 1), *open);
        }
        Recast<rcContourSet> contours(rcAllocContourSet());
        Recast<rcPolyMesh> polygons(rcAllocPolyMesh());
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
        AddPlane(*cells);
        const Bounds space = Bounds::Between(from, to);
        for (std::size_t at = 0; at + 2 < plan.obstacles.size(); at += 3) {
            const auto triangle = std::span(plan.obstacles).subspan(at, 3);
            if (MayMeet(triangle, space)) AddTriangle(*cells, triangle, RC_NULL_AREA);
        }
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
            corners[index] = {plan.centre.x + (index & 1 ? half.x : -half.x), low.y,
                              plan.centre.z + (index & 2 ? half.y : -half.y)};
        }
        AddTriangle(cells, std::array{corners[0], corners[1], corners[2]}, 1);
        AddTriangle(cells, std::array{corners[1], corners[3], corners[2]}, 1);
    }

    void AddTriangle(rcHeightfield& cells, std::span<const Vector3> corners, unsigned char area) {
        rcRasterizeTriangle(&context, &corners[0].x, &corners[1].x, &corners[2].x, area, cells, 0);
    }

    static bool MayMeet(std::span<const Vector3> triangle, const Bounds& space) {
        const Vector3 least = glm::min(glm::min(triangle[0], triangle[1]), triangle[2]);
        const Vector3 most = glm::max(glm::max(triangle[0], triangle[1]), triangle[2]);
        return glm::all(glm::lessThanEqual(least, space.High())) && glm::all(glm::greaterThanEqual(most, space.Low()));
    }

    bool AddTile(dtNavMesh& mesh, rcPolyMesh& polygons) {
        for (int index = 0; index < polygons.nverts; ++index) polygons.verts[index * 3 + 1] = 0;
        for (int index = 0; index < polygons.npolys; ++index) {
            polygons.areas[index] -= 1;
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
        if (dtStatusSucceed(mesh.addTile(data, size, DT_TILE_FREE_DATA, 0, nullptr))) return true;
        dtFree(data);
        return false;
    }

    const SurfacePlan& plan;
    rcContext context{false};
    int tileX, tileZ;
    int radius, border;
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
    parameters.maxPolys = static_cast<int>((1u << 22) / tiles);
    if (dtStatusFailed(mesh->init(&parameters))) return nullptr;
    bool isWhole = true;
    for (int x = 0; x < across; ++x) {
        for (int z = 0; z < along; ++z) isWhole &= TileBuilder(plan, x, z).AddTo(*mesh);
    }
    return isWhole ? std::move(mesh) : nullptr;
}

} // namespace engine
