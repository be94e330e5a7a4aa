#pragma once

#include <BulletCollision/BroadphaseCollision/btBroadphaseInterface.h>
#include <BulletCollision/BroadphaseCollision/btDbvt.h>
#include <BulletCollision/BroadphaseCollision/btOverlappingPairCache.h>

#include <vector>

namespace Physics {

// Tells Bullet which of its bodies are near each other. Its own search sorts by addresses in memory, which
// differ from run to run and would change how things fall.
class PairFinder : public btBroadphaseInterface {
public:
    btBroadphaseProxy* createProxy(const btVector3& low, const btVector3& high, int shapeType, void* object,
                                   int group, int mask, btDispatcher* dispatcher) override;
    void destroyProxy(btBroadphaseProxy* proxy, btDispatcher* dispatcher) override;
    void setAabb(btBroadphaseProxy* proxy, const btVector3& low, const btVector3& high,
                 btDispatcher* dispatcher) override;
    void getAabb(btBroadphaseProxy* proxy, btVector3& low, btVector3& high) const override;
    void calculateOverlappingPairs(btDispatcher* dispatcher) override;
    btOverlappingPairCache* getOverlappingPairCache() override { return &pairs; }
    const btOverlappingPairCache* getOverlappingPairCache() const override { return &pairs; }
    void getBroadphaseAabb(btVector3& low, btVector3& high) const override;

    // Everybody else asks Physics::Space.
    void rayTest(const btVector3&, const btVector3&, btBroadphaseRayCallback&, const btVector3&,
                 const btVector3&) override {}
    void aabbTest(const btVector3&, const btVector3&, btBroadphaseAabbCallback&) override {}
    void printStats() override {}

private:
    struct Proxy;

    btHashedOverlappingPairCache pairs;
    btDbvt pushed, others;   // only pushed ones look for partners
    std::vector<Proxy*> moved;
    int lastNumber = 0;
};

}   // namespace Physics
