#pragma once

#include "engine/Component.h"

#include <memory>

class NavigationMesh;

// The ground that agents walk on, made from all solid colliders in a volume around the object. It is built
// when the object is created, and again whenever obstacles have come or gone and somebody asks for it.
//
// What moves by itself is neither ground nor obstacle: agents, bodies that can be pushed, and everything
// below them.
class WalkableSurface : public Component {
public:
    Vec3 size{100, 20, 100};     // of the volume
    float walkerRadius = 0.5f;   // agents keep so far from walls
    float walkerHeight = 2;
    float highestStep = 0.4f;
    float steepestSlope = 45;   // degrees

    void Build();
    static void BuildAll();
    // For the middle of a fight, where that takes too long: on another thread. The old ground holds meanwhile.
    void BuildSoon();
    static void BuildAllSoon();

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

    // The surface under or nearest to a point; for agents.
    static std::shared_ptr<NavigationMesh> MeshAt(const Vec3& point);

private:
    using MeshWork = std::function<std::shared_ptr<NavigationMesh>()>;
    MeshWork Survey() const;
    Routine BuildInBackground();
    void Use(std::shared_ptr<NavigationMesh> built);

    std::shared_ptr<NavigationMesh> mesh;
};
