#include "engine/navigation/NavigationMesh.h"

#include <DetourNavMeshBuilder.h>
#include <Recast.h>

#include <algorithm>
#include <cmath>

namespace {

constexpr float CellSize = 0.3f;
constexpr float CellHeight = 0.05f;
constexpr float SmallestIsland = 30;   // square units; less is the top or the inside of an obstacle

template <class T, void (*Free)(T*)>
using Owned = std::unique_ptr<T, std::integral_constant<void (*)(T*), Free>>;

// The triangles as heights over a grid of cells. Whether one can be walked on depends on its slope alone,
// not on the order of its corners.
bool Rasterize(rcContext& context, rcHeightfield& field, const std::vector<Vec3>& corners,
               const rcConfig& config) {
    const float flattest = std::cos(config.walkableSlopeAngle * DegToRad);
    for (size_t i = 0; i + 2 < corners.size(); i += 3) {
        Vec3 normal = Normalized(Cross(corners[i + 1] - corners[i], corners[i + 2] - corners[i]));
        unsigned char area = std::abs(normal.y) >= flattest ? RC_WALKABLE_AREA : RC_NULL_AREA;
        if (!rcRasterizeTriangle(&context, &corners[i].x, &corners[i + 1].x, &corners[i + 2].x, area, field,
                                 config.walkableClimb)) {
            return false;
        }
    }
    return true;
}

rcConfig Configure(Vec3 low, Vec3 high, const WalkerSize& walker) {
    rcConfig config{};
    config.cs = CellSize;
    config.ch = CellHeight;
    // Heights are rounded up to whole cells. Counted from half a cell lower, which is taken off again at the
    // end, they are rounded to the nearest, and a floor at a round height stays exact.
    low.y = std::floor(low.y) - 1 - CellHeight / 2;
    high.y += walker.height + 1;
    for (int i = 0; i < 3; ++i) {
        config.bmin[i] = low[i];
        config.bmax[i] = high[i];
    }
    rcCalcGridSize(config.bmin, config.bmax, config.cs, &config.width, &config.height);
    config.walkableSlopeAngle = walker.slope;
    config.walkableHeight = static_cast<int>(std::ceil(walker.height / CellHeight));
    config.walkableClimb = static_cast<int>(std::floor(walker.step / CellHeight + 0.01f));
    config.walkableRadius = static_cast<int>(std::ceil(walker.radius / CellSize));
    config.maxEdgeLen = 0;
    config.maxSimplificationError = 1.0f;
    config.minRegionArea = static_cast<int>(SmallestIsland / (CellSize * CellSize));
    config.mergeRegionArea = 400;
    config.maxVertsPerPoly = DT_VERTS_PER_POLYGON;
    return config;
}

}   // namespace

std::shared_ptr<NavigationMesh> NavigationMesh::Build(const std::vector<Vec3>& corners, Vec3 low, Vec3 high,
                                                      const WalkerSize& walker) {
    rcContext context(false);
    rcConfig config = Configure(low, high, walker);

    Owned<rcHeightfield, rcFreeHeightField> field(rcAllocHeightfield());
    if (!rcCreateHeightfield(&context, *field, config.width, config.height, config.bmin, config.bmax,
                             config.cs, config.ch) ||
        !Rasterize(context, *field, corners, config)) {
        return nullptr;
    }
    rcFilterLowHangingWalkableObstacles(&context, config.walkableClimb, *field);
    rcFilterLedgeSpans(&context, config.walkableHeight, config.walkableClimb, *field);
    rcFilterWalkableLowHeightSpans(&context, config.walkableHeight, *field);

    Owned<rcCompactHeightfield, rcFreeCompactHeightfield> open(rcAllocCompactHeightfield());
    Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    Owned<rcPolyMesh, rcFreePolyMesh> polygons(rcAllocPolyMesh());
    Owned<rcPolyMeshDetail, rcFreePolyMeshDetail> heights(rcAllocPolyMeshDetail());
    bool isBuilt =
        rcBuildCompactHeightfield(&context, config.walkableHeight, config.walkableClimb, *field, *open) &&
        rcErodeWalkableArea(&context, config.walkableRadius, *open) &&
        rcBuildDistanceField(&context, *open) &&
        rcBuildRegions(&context, *open, 0, config.minRegionArea, config.mergeRegionArea) &&
        rcBuildContours(&context, *open, config.maxSimplificationError, config.maxEdgeLen, *contours) &&
        rcBuildPolyMesh(&context, *contours, config.maxVertsPerPoly, *polygons) && polygons->npolys > 0 &&
        rcBuildPolyMeshDetail(&context, *polygons, *open, CellSize * 6, CellHeight * 2, *heights);
    if (!isBuilt) return nullptr;
    std::fill_n(polygons->flags, polygons->npolys, static_cast<unsigned short>(1));
    polygons->bmin[1] -= CellHeight / 2;
    polygons->bmax[1] -= CellHeight / 2;
    for (int i = 0; i < heights->nverts; ++i) heights->verts[i * 3 + 1] -= CellHeight / 2;

    dtNavMeshCreateParams params{};
    params.verts = polygons->verts;
    params.vertCount = polygons->nverts;
    params.polys = polygons->polys;
    params.polyAreas = polygons->areas;
    params.polyFlags = polygons->flags;
    params.polyCount = polygons->npolys;
    params.nvp = polygons->nvp;
    params.detailMeshes = heights->meshes;
    params.detailVerts = heights->verts;
    params.detailVertsCount = heights->nverts;
    params.detailTris = heights->tris;
    params.detailTriCount = heights->ntris;
    params.walkableHeight = walker.height;
    params.walkableRadius = walker.radius;
    params.walkableClimb = walker.step;
    std::copy_n(polygons->bmin, 3, params.bmin);
    std::copy_n(polygons->bmax, 3, params.bmax);
    params.cs = config.cs;
    params.ch = config.ch;
    params.buildBvTree = true;
    unsigned char* data = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&params, &data, &size)) return nullptr;

    std::shared_ptr<NavigationMesh> result(new NavigationMesh);
    result->mesh = dtAllocNavMesh();
    result->query = dtAllocNavMeshQuery();
    if (dtStatusFailed(result->mesh->init(data, size, DT_TILE_FREE_DATA))) {
        dtFree(data);
        return nullptr;
    }
    constexpr int SearchNodes = 2048;
    if (dtStatusFailed(result->query->init(result->mesh, SearchNodes))) return nullptr;
    return result;
}

NavigationMesh::~NavigationMesh() {
    dtFreeNavMeshQuery(query);
    dtFreeNavMesh(mesh);
}

NavigationMesh::Place NavigationMesh::FindNearest(const Vec3& point, float reach) const {
    // Straight below or above first: to somebody in the air, the top of an obstacle beside him may be nearer.
    constexpr float Height = 20;
    for (float aside : {0.1f, reach}) {
        Vec3 box{aside, Height, aside};
        Place place;
        bool isOver = false;
        query->findNearestPoly(&point.x, &box.x, &filter, &place.polygon, &place.point.x, &isOver);
        if (place && (isOver || aside == reach)) return place;
    }
    return {};
}

std::vector<dtPolyRef> NavigationMesh::FindWay(const Place& from, Place& to) const {
    std::vector<dtPolyRef> way(256);
    int count = 0;
    query->findPath(from.polygon, to.polygon, &from.point.x, &to.point.x, &filter, way.data(), &count,
                    static_cast<int>(way.size()));
    way.resize(static_cast<size_t>(count));
    if (!way.empty() && way.back() != to.polygon) {
        to.polygon = way.back();
        Vec3 wanted = to.point;
        query->closestPointOnPoly(to.polygon, &wanted.x, &to.point.x, nullptr);
    }
    return way;
}
