/*
 * Turns triangles into a Detour navigation mesh by way of voxels. The triangles are rasterized
 * into a heightfield, the walkable part is narrowed by the margin and traced into polygons, and
 * the polygons are packed into a single tile. Each stage needs the output of the one before, and a
 * failure in any of them makes the result null. The voxel sizes are shared by all stages, because
 * polygon vertices are counted in voxels until the tile scales them back to units.
 */
#include "engine/navigation/MeshBaking.h"

#include <recastnavigation/DetourAlloc.h>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <algorithm>
#include <vector>

#include "base/Format.h"
#include "base/Log.h"

namespace {

constexpr float kVoxelWidth = 0.2f;
constexpr float kVoxelHeight = 0.01f;
// With voxels 0.2 units wide, the diagonal of the space must stay below 409.6 units.
constexpr float kMostVoxelsAcross = 2048;
/// Further from the origin a float is coarser than a voxel is high.
constexpr float kFurthestCoordinate = 50'000;
constexpr float kSteepestSlope = 45;
// In voxels.
constexpr int kHeadroom = 100;
// With voxels 0.01 units high, this is 0.3 units, and the headroom is 1 unit.
constexpr int kHighestStep = 30;
constexpr float kOutlineError = 1.3f;

// Recast's objects must go back to the free function that matches their allocation, so the deleter
// is a function pointer given at construction.
template <class T>
using RecastOwned = std::unique_ptr<T, void (*)(T*)>;

/// The triangles' bounds with a free voxel all round. Voxels round heights up, so their floor lies a hair above a whole
/// number of them: a ground at a round height then comes out at that height.
Bounds VoxelSpaceOf(std::span<const Mesh::Triangle> triangles) {
    // Needs at least one triangle. `BakeWalkablePolygons` checks this first.
    Bounds bounds{triangles.front()[0]};
    for (const Mesh::Triangle& triangle : triangles) {
        for (const Vector3 corner : triangle) bounds.Include(corner);
    }
    const Vector3 border{kVoxelWidth, kVoxelHeight, kVoxelWidth};
    Vector3 min = bounds.Min() - border;
    // If the lowest corner is at height 0, `min.y` changes from -0.01 to -0.0099. The corner is
    // then 0.99 voxels up, is rounded up to one voxel and comes out at 0.0001.
    min.y = (std::floor(min.y / kVoxelHeight) + 0.01f) * kVoxelHeight;
    return Bounds::FromMinMax(min, bounds.Max() + border);
}

/// Also not if a number is infinite or none.
bool IsOfSaneSize(const Bounds& space) {
    // Comparisons with NaN are false, so NaN is rejected only as long as the tests have this form.
    // A negated `>=` would let it pass.
    return space.size.Length() / kVoxelWidth < kMostVoxelsAcross && space.center.Length() < kFurthestCoordinate;
}

bool Voxelize(rcContext& context, std::span<const Mesh::Triangle> triangles, rcHeightfield& solid) {
    const Bounds space = VoxelSpaceOf(triangles);
    const Vector3 min = space.Min();
    const Vector3 max = space.Max();
    // Must come before the grid is sized, because the voxel counts are integers and grow with the
    // extent of the space.
    if (!IsOfSaneSize(space)) {
        Log::Error(Format("Nobody can walk on a ground {0} units across and {1} from the origin", space.size.Length(),
                          space.center.Length()));
        return false;
    }
    int width = 0;
    int depth = 0;
    // Recast reads three consecutive floats from the address of `x`, here and in the calls below.
    rcCalcGridSize(&min.x, &max.x, kVoxelWidth, &width, &depth);
    if (!rcCreateHeightfield(&context, solid, width, depth, &min.x, &max.x, kVoxelWidth, kVoxelHeight)) return false;
    for (const auto& [a, b, c] : triangles) {
        // `Angle` returns 0 for a zero vector, so without the first test a triangle without area
        // would count as level ground.
        const bool isWalkable =
            Cross(b - a, c - a).y > 0 && Angle(Cross(b - a, c - a), Vector3::Up()) <= kSteepestSlope;
        // Triangles that are too steep are still rasterized, because they take headroom from the
        // ground below them.
        const unsigned char area = isWalkable ? RC_WALKABLE_AREA : RC_NULL_AREA;
        if (!rcRasterizeTriangle(&context, &a.x, &b.x, &c.x, area, solid, kHighestStep)) return false;
    }
    // Must follow the loop, since any later triangle could still lower the ceiling above a span.
    rcFilterWalkableLowHeightSpans(&context, kHeadroom, solid);
    return true;
}

bool TracePolygons(rcContext& context, rcHeightfield& solid, float margin, rcPolyMesh& polygons) {
    const RecastOwned<rcCompactHeightfield> open(rcAllocCompactHeightfield(), rcFreeCompactHeightfield);
    const RecastOwned<rcContourSet> outlines(rcAllocContourSet(), rcFreeContourSet);
    // A margin of 0.4 becomes 2 voxels. The upper limit of 100 voxels is 20 units.
    const int marginInVoxels = std::clamp(Maths::RoundToInt(margin / kVoxelWidth), 0, 100);
    // The first failure ends the chain. Ground without any walkable part passes all the calls but
    // yields no polygons, hence the last test.
    return rcBuildCompactHeightfield(&context, kHeadroom, kHighestStep, solid, *open) &&
           rcErodeWalkableArea(&context, marginInVoxels, *open) &&
           rcBuildRegionsMonotone(&context, *open, /*borderSize=*/0, /*minRegionArea=*/4, /*mergeRegionArea=*/400) &&
           rcBuildContours(&context, *open, kOutlineError, /*maxEdgeLen=*/0, *outlines) &&
           rcBuildPolyMesh(&context, *outlines, DT_VERTS_PER_POLYGON, polygons) && polygons.npolys > 0;
}

std::unique_ptr<dtNavMesh> LinkPolygons(rcPolyMesh& polygons) {
    // A search passes only polygons that have a flag.
    std::fill_n(polygons.flags, polygons.npolys, 1);
    // The braces set all fields to zero, so the tile has no detail mesh and no off-mesh
    // connections.
    dtNavMeshCreateParams tile{};
    tile.verts = polygons.verts;
    tile.vertCount = polygons.nverts;
    tile.polys = polygons.polys;
    tile.polyAreas = polygons.areas;
    tile.polyFlags = polygons.flags;
    tile.polyCount = polygons.npolys;
    tile.nvp = polygons.nvp;
    rcVcopy(tile.bmin, polygons.bmin);
    rcVcopy(tile.bmax, polygons.bmax);
    tile.cs = kVoxelWidth;
    tile.ch = kVoxelHeight;
    tile.walkableHeight = kHeadroom * kVoxelHeight;
    tile.walkableClimb = kHighestStep * kVoxelHeight;

    unsigned char* data = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&tile, &data, &size)) return nullptr;
    auto linked = std::make_unique<dtNavMesh>();
    // With this flag the mesh owns `data` and frees it, but only if `init` succeeds. After a
    // failure it must be freed here.
    if (dtStatusSucceed(linked->init(data, size, DT_TILE_FREE_DATA))) return linked;
    dtFree(data);
    return nullptr;
}

}  // namespace

std::unique_ptr<dtNavMesh> BakeWalkablePolygons(std::span<const Mesh::Triangle> triangles, float margin) {
    rcContext context(/*state=*/false);
    const RecastOwned<rcHeightfield> solid(rcAllocHeightfield(), rcFreeHeightField);
    const RecastOwned<rcPolyMesh> polygons(rcAllocPolyMesh(), rcFreePolyMesh);
    // The test for emptiness must come first, because `Voxelize` reads the first triangle.
    const bool traced =
        !triangles.empty() && Voxelize(context, triangles, *solid) && TracePolygons(context, *solid, margin, *polygons);
    return traced ? LinkPolygons(*polygons) : nullptr;
}
