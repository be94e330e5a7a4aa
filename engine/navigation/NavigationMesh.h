#pragma once

#include "engine/Math.h"

#include <DetourNavMesh.h>
#include <DetourNavMeshQuery.h>

#include <memory>
#include <vector>

// What kind of walker a mesh is made for.
struct WalkerSize {
    float radius = 0.5f;
    float height = 2;
    float step = 0.4f;   // the highest that it takes
    float slope = 45;    // the steepest, in degrees
};

// The walkable ground as connected polygons. For the navigation folder alone: it shows the library's types.
class NavigationMesh {
public:
    struct Place {
        dtPolyRef polygon = 0;   // 0: none
        Vec3 point{0};
        explicit operator bool() const { return polygon != 0; }
    };

    // From triangles, three corners each, as far as they lie between `low` and `high`. None when there is
    // nothing to walk on.
    static std::shared_ptr<NavigationMesh> Build(const std::vector<Vec3>& corners, Vec3 low, Vec3 high,
                                                 const WalkerSize& walker);
    ~NavigationMesh();

    // Looks up and down rather than aside, and aside no farther than `reach`.
    Place FindNearest(const Vec3& point, float reach = 4) const;
    // The polygons on the way; they end at the nearest reachable place, which `to` becomes.
    std::vector<dtPolyRef> FindWay(const Place& from, Place& to) const;

    dtNavMeshQuery& Query() const { return *query; }
    const dtQueryFilter& Filter() const { return filter; }

    bool isOutdated = false;   // its surface has got another one, or is gone

private:
    NavigationMesh() = default;

    dtNavMesh* mesh = nullptr;
    dtNavMeshQuery* query = nullptr;
    dtQueryFilter filter;
};
